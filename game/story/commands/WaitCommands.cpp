// Wait             Arg6 seconds
// WaitInput        a tap, or Arg6 seconds
// WaitCustom       until the game's own interface sets AdvUiManager::IsInputTrigCustom: no screen does,
//                  and the importer warns
// WaitConditional  Arg1: while this condition holds, but at least Arg6 seconds
// WaitEffectTime   Arg6 seconds, as an effect: WaitType says who waits for them
// WaitFadeObjects  until Arg1 has faded: names of pictures and layers, All, or AllBgObjects, AllBgLayers and the same
//                  with Character and Sprite
// SkipEffect       ends the running effects: Arg1 All or NoWait, Arg2 true for loops, too
#include "engine/core/Log.h"
#include "game/story/commands/CellExpression.h"
#include "game/story/script/AdvCommandWaitBase.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/stage/effects/AdvMovement.h"

namespace game {

namespace {

using enum AdvColumnName;

double EndTime(AdvEngine& engine, float seconds) { return engine.Time().Time() + engine.Page().ToSkippedTime(seconds); }

class AdvCommandWait : public AdvCommand {
  public:
    explicit AdvCommandWait(const StringGridRow& row) : AdvCommandWait(row, row.ParseCell<float>(Arg6)) {}
    void DoCommand(AdvEngine& engine) override { _end = EndTime(engine, _seconds); }
    bool UpdateWait(AdvEngine& engine) override { return engine.Time().Time() < _end; }

  protected:
    AdvCommandWait(const StringGridRow& row, float seconds) : AdvCommand(row), _seconds(seconds) {}
    float _seconds;

  private:
    double _end = 0;
};
const CommandName<AdvCommandWait> wait("Wait");

class AdvCommandWaitInput : public AdvCommandWait {
  public:
    explicit AdvCommandWaitInput(const StringGridRow& row) : AdvCommandWait(row, row.ParseCellOptional(Arg6, -1.f)) {}

    void DoCommand(AdvEngine& engine) override {
        if (CurrentThread().IsMainThread()) engine.Page().IsWaitingInputCommand = true;
        AdvCommandWait::DoCommand(engine);
    }
    bool UpdateWait(AdvEngine& engine) override {
        const bool isInTime = _seconds <= 0 || AdvCommandWait::UpdateWait(engine);
        if (isInTime && !CurrentThread().IsSkipOrInput()) return true;
        engine.Page().StopVoiceOnClick();
        if (CurrentThread().IsMainThread()) engine.Page().IsWaitingInputCommand = false;
        return false;
    }
};
const CommandName<AdvCommandWaitInput> waitInput("WaitInput");

class AdvCommandWaitCustom : public AdvCommand {
  public:
    using AdvCommand::AdvCommand;
    void DoCommand(AdvEngine&) override {}
    bool UpdateWait(AdvEngine&) override { return !CurrentThread().IsInputTrigCustom(); }
};
const CommandName<AdvCommandWaitCustom> waitCustom("WaitCustom");

class AdvCommandWaitConditional : public AdvCommandWait {
  public:
    AdvCommandWaitConditional(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommandWait(row, row.ParseCellOptional(Arg6, 0.f)),
          _condition(*this, Arg1, settings, CellExpression::Kind::Condition) {
        row.Require(Arg1);
    }
    bool UpdateWait(AdvEngine& engine) override {
        return AdvCommandWait::UpdateWait(engine) || (_condition.Parser() && _condition.Holds(engine));
    }

  private:
    CellExpression _condition;
};
const CommandName<AdvCommandWaitConditional> waitConditional("WaitConditional");

class AdvCommandWaitEffectTime : public AdvCommandWaitBase {
  public:
    explicit AdvCommandWaitEffectTime(const StringGridRow& row)
        : AdvCommandWaitBase(row, AdvCommandWaitType::Default), _seconds(row.ParseCell<float>(Arg6)) {}

    void OnStart(AdvEngine& engine, EffectEnd) override {
        _time = &engine.Time();
        _end = EndTime(engine, _seconds);
    }
    bool IsWaiting() const override { return _time->Time() < _end; }
    bool SkipEffect() override {
        _end = 0;
        return true;
    }

  private:
    float _seconds;
    AdvTime* _time = nullptr;
    double _end = 0;
};
const CommandName<AdvCommandWaitEffectTime> waitEffectTime("WaitEffectTime");

class AdvCommandWaitFadeObjects : public AdvCommandWaitBase {
  public:
    explicit AdvCommandWaitFadeObjects(const StringGridRow& row)
        : AdvCommandWaitBase(row, AdvCommandWaitType::Default),
          _names(row.ParseCellOptionalArray<std::string>(Arg1, {"All"})) {}

    void OnStart(AdvEngine& engine, EffectEnd) override { _graphics = &engine.GraphicManager(); }
    bool IsWaiting() const override {
        return std::ranges::any_of(_names, [this](const std::string& name) { return IsFadingOf(name); });
    }
    bool SkipEffect() override {
        for (const std::string& name : _names) SkipFadeOf(name);
        return true;
    }

  private:
    static constexpr const char* kinds[] = {"Bg", "Character", "Sprite"};

    static std::optional<AdvGraphicType> ObjectsOf(std::string_view name) {
        for (int kind = 0; kind < 3; ++kind)
            if (name == Join("All", kinds[kind], "Objects")) return AdvGraphicType(kind);
        return {};
    }
    std::vector<Ref<AdvGraphicLayer>> LayersOf(std::string_view name) const {
        std::vector<Ref<AdvGraphicLayer>> layers;
        for (size_t kind = 0; kind < 3; ++kind)
            if (name == "All" || name == Join("All", kinds[kind], "Layers"))
                std::ranges::copy(_graphics->Groups()[kind].Layers(), std::back_inserter(layers));
        return layers;
    }
    bool IsFadingOf(const std::string& name) const {
        if (const auto type = ObjectsOf(name)) return _graphics->IsFadingObjects(*type);
        return std::ranges::any_of(LayersOf(name), [](const auto& layer) { return layer->IsFading(); }) ||
               _graphics->IsFading(name);
    }
    void SkipFadeOf(const std::string& name) const {
        if (const auto type = ObjectsOf(name)) return _graphics->SkipFadeObjects(*type);
        for (const auto& layer : LayersOf(name)) layer->SkipFade();
        if (_graphics->IsFading(name)) _graphics->SkipFade(name);
    }

    std::vector<std::string> _names;
    AdvGraphicManager* _graphics = nullptr;
};
const CommandName<AdvCommandWaitFadeObjects> waitFadeObjects("WaitFadeObjects");

enum class AdvSkipEffectType { All, NoWait };
ENUM_NAMES(AdvSkipEffectType, All, NoWait)

class AdvCommandSkipEffect : public AdvCommand {
  public:
    explicit AdvCommandSkipEffect(const StringGridRow& row)
        : AdvCommand(row),
          _type(row.ParseCellOptional(Arg1, AdvSkipEffectType::All)),
          _includesLoops(row.ParseCellOptional(Arg2, false)) {}
    void DoCommand(AdvEngine&) override {
        AdvWaitManager& effects = CurrentThread().WaitManager();
        if (_type == AdvSkipEffectType::All) effects.SkipAllEffects(_includesLoops);
        else effects.SkipOtherEffects(_includesLoops);
        if (_includesLoops && CurrentThread().IsMainThread()) AdvMovement::SkipRestored();
    }

  private:
    AdvSkipEffectType _type;
    bool _includesLoops;
};
const CommandName<AdvCommandSkipEffect> skipEffect("SkipEffect");

}  // namespace

}  // namespace game
