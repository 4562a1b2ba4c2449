// Effects on what is seen. Arg6 is how long they take, in seconds, or a small animation of the sheets that drives them. All
// have a WaitType.
//
//                Arg1            Arg2                 Arg3                  Arg4             Arg5          Arg6
// FadeOut        colour [white]  camera               mask: RuleTextures.h  soft edge [0.2]                0.2
// FadeIn         colour [white]  camera               mask                  soft edge                      0.2
// RuleFadeOut    what            mask                 soft edge [0.2]                                      0.2
// RuleFadeIn     what            mask                 soft edge                                            0.2
// Tween          what            MoveTo, ColorTo ...  x=100 time=0.5        easeOutBack      pingPong=2
// Shake          what                                 x=30 y=30             ease             loop=0
// ZoomCamera     camera          how near [as it is]  x of what is looked at, then y in Arg4: pixels from the middle  0.2
// ImageEffect    camera          ImageEffectPatterns  animation                                            0
// ImageEffectOff camera          the same, or All                                                          0
// PlayAnimation  what            animation            goes on after a load [true]
//
// "What" is the name of a picture, a layer or a message window, or Camera, Graphics or MessageWindow. AdvTweenData.h lists
// the tweens; with loop=0 they don't end, and hold a thread only if a tap may end them (Skippable): those are over after a
// load. A newer row takes over what an older one still moves.
#include "game/AppLog.h"
#include "game/story/script/AdvCommandEffectBase.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/stage/effects/AdvAnimationPlayer.h"
#include "game/story/stage/effects/AdvTweenPlayer.h"
#include "game/story/stage/effects/ImageEffectPatterns.h"
#include "game/story/stage/effects/ImageEffects.h"
#include "game/story/stage/effects/RuleTextures.h"

namespace game {

namespace {

using enum AdvColumnName;

constexpr float usualTime = 0.2f;  // seconds

// One of two commands that differ in a word.
template <class Command, bool isFirst>
struct With : Command {
    With(const StringGridRow& row, AdvSettingDataManager& settings) : Command(row, settings, isFirst) {}
};

// How long an effect takes, or what drives it.
struct EffectTime {
    float seconds = usualTime;
    const AdvAnimationData* clip = nullptr;

    EffectTime(const AdvCommand& command, AdvColumnName column, AdvSettingDataManager& settings) {
        const std::string_view text = command.RowData().Cell(column);
        if (text.empty() || TryParseText(text, seconds)) return;
        seconds = usualTime;
        clip = FindClip(command, column, settings);
    }
    static const AdvAnimationData* FindClip(const AdvCommand& command, AdvColumnName column,
                                            AdvSettingDataManager& settings) {
        const std::string_view name = command.RowData().Cell(column);
        const AdvAnimationData* clip = settings.Animation().FindData(name);
        if (!clip) command.LogError(Join("Animation ", name, " is not found"), column);
        return clip;
    }
};

// Writers are told of masks that don't exist; readers see another one.
std::string ParseRule(const AdvCommand& command, AdvColumnName column) {
    const std::string name(command.RowData().Cell(column));
    const bool mayBeEmpty = column != AdvColumnName::Arg2;  // a fade in one colour
    if (!IsRuleTexture(name) && !(name.empty() && mayBeEmpty))
        command.LogError(Join("Not Found Rule Texture [ ", name, " ]"), column);
    return name;
}

// ---- What cameras show

class CameraEffectCommand : public AdvCommandEffectBase {
  public:
    CameraEffectCommand(const StringGridRow& row, std::string camera)
        : AdvCommandEffectBase(row, AdvEffectTargetType::Camera, std::move(camera)) {}

    bool SkipEffect() override {
        if (_effect) _effect->SkipFade();
        if (_player) _player->SkipToEnd();
        return true;
    }
    bool IsLoop() const override { return _player && _player->IsLoop(); }

  protected:
    static Object& CameraOf(Object& target) { return target.GetInChildren<Camera>(true).at(0)->GetObject(); }
    // From a fade or a clip that still runs: it goes on from where it is, and leaves only if this row says so.
    static void TakeOver(ImageEffectBase& effect, bool isLeaving) {
        const float strength = effect.strength;
        effect.isLeaving = false;
        effect.StopFade();
        AdvMovement::Release(effect);
        effect.strength = strength;
        effect.isLeaving = isLeaving;
    }

    Ref<ImageEffectBase> _effect;
    Ref<AdvAnimationPlayer> _player;
};

class AdvCommandFade : public CameraEffectCommand {
  public:
    AdvCommandFade(const StringGridRow& row, AdvSettingDataManager& settings, bool isFadeIn)
        : CameraEffectCommand(row, row.ParseCellOptional(Arg2, std::string("SpriteCamera"))), _isFadeIn(isFadeIn),
          _color(row.ParseCellOptional(Arg1, Color())), _ruleName(ParseRule(*this, Arg3)),
          _vague(row.ParseCellOptional(Arg4, 0.2f)), _time(*this, Arg6, settings) {
        CheckCamera(Arg2);
    }

    void OnStartEffect(Object& target, AdvEngine& engine, EffectEnd end) override {
        Object& camera = CameraOf(target);
        const float covered = RemoveOther(camera);
        bool wasEnabled = false;
        ImageEffectBase& cover =
            *ImageEffectPatterns::GetOrAddEffect(_ruleName.empty() ? "ColorFade" : "RuleFade", camera, wasEnabled);
        TakeOver(cover, _isFadeIn);
        if (!wasEnabled) cover.strength = _isFadeIn && !_ruleName.empty() ? 1 : covered;
        cover.SetEnabled(true);
        Paint(cover);
        _effect = cover;

        const float seconds = engine.Page().ToSkippedTime(_time.seconds);
        const Clock clock = engine.Time().GetClock();
        if (_time.clip) {
            _player = AdvAnimationPlayer::Play(camera, *_time.clip, [effect = _effect, end] {
                if (effect && effect->isLeaving) effect->GetObject().Remove(*effect);
                end();
            });
        } else if (_isFadeIn) {
            cover.FadeAway(seconds, clock, end);
        } else {
            cover.FadeTo(_ruleName.empty() ? _color.a : 1, seconds, clock, end);
        }
    }

  private:
    // One cover at a time. A colour begins as strong as the mask that it takes over from.
    float RemoveOther(Object& camera) const {
        ImageEffectBase* other = nullptr;
        if (_ruleName.empty()) other = camera.Get<RuleFade>();
        else other = camera.Get<ColorFade>();
        const float covered = other && other->IsEnabled() && _ruleName.empty() ? other->strength : 0;
        if (other) camera.Remove(*other);
        return covered;
    }
    void Paint(ImageEffectBase& cover) const {
        if (auto* fade = dynamic_cast<ColorFade*>(&cover)) fade->color = _color;
        if (auto* fade = dynamic_cast<RuleFade*>(&cover))
            fade->color = _color, fade->ruleTexture = _ruleName, fade->vague = _vague;
    }

    bool _isFadeIn;
    Color _color;
    std::string _ruleName;
    float _vague;
    EffectTime _time;
};
const CommandName<With<AdvCommandFade, true>> fadeIn("FadeIn");
const CommandName<With<AdvCommandFade, false>> fadeOut("FadeOut");

class AdvCommandImageEffect : public CameraEffectCommand {
  public:
    AdvCommandImageEffect(const StringGridRow& row, AdvSettingDataManager& settings, bool isOff)
        : CameraEffectCommand(row, row.ParseCell<std::string>(Arg1)), _isOff(isOff),
          _pattern(row.ParseCell<std::string>(Arg2)), _seconds(row.ParseCellOptional(Arg6, 0.0f)) {
        CheckCamera(Arg1);
        if (!row.IsEmptyCell(Arg3)) _clip = EffectTime::FindClip(*this, Arg3, settings);
        if (_pattern != "All") CheckWord(Arg2, ImageEffectPatterns::Names());
    }

    void OnStartEffect(Object& target, AdvEngine& engine, EffectEnd end) override {
        Object& camera = CameraOf(target);
        if (_pattern == "All") {
            for (const auto components = camera.Components(); auto& component : components) {
                auto* effect = dynamic_cast<ImageEffectBase*>(component.get());
                if (effect && !dynamic_cast<ColorFade*>(effect)) camera.Remove(*effect);
            }
            return end();
        }
        bool wasEnabled = false;
        _effect = ImageEffectPatterns::GetOrAddEffect(_pattern, camera, wasEnabled);
        if (!_effect) return end();
        TakeOver(*_effect, _isOff);
        if (!wasEnabled) _effect->strength = 0;
        _effect->SetEnabled(true);
        if (_isOff && !wasEnabled) {  // it wasn't there
            camera.Remove(*_effect);
            return end();
        }
        const float seconds = engine.Page().ToSkippedTime(_seconds);
        const Clock clock = engine.Time().GetClock();
        if (_clip) {
            _player = AdvAnimationPlayer::Play(camera, *_clip, [effect = _effect, end] {
                if (effect && effect->isLeaving) effect->GetObject().Remove(*effect);
                end();
            });
            _player->EnableSave = GoesOnAfterLoad();
            _effect->FadeTo(_isOff ? 0 : 1, seconds, clock, {});
        } else if (_isOff) {
            _effect->FadeAway(seconds, clock, end);
        } else {
            _effect->FadeTo(1, seconds, clock, end);
        }
    }

  private:
    bool _isOff;
    std::string _pattern;
    float _seconds;
    const AdvAnimationData* _clip = nullptr;
};
const CommandName<With<AdvCommandImageEffect, false>> imageEffect("ImageEffect");
const CommandName<With<AdvCommandImageEffect, true>> imageEffectOff("ImageEffectOff");

class AdvCommandZoomCamera : public AdvCommandEffectBase {
  public:
    explicit AdvCommandZoomCamera(const StringGridRow& row)
        : AdvCommandEffectBase(row, AdvEffectTargetType::Camera, row.ParseCell<std::string>(Arg1)),
          _zoom(row.TryParseCell<float>(Arg2)), _seconds(row.ParseCellOptional(Arg6, usualTime)) {
        CheckCamera(Arg1);
        if (!row.IsEmptyCell(Arg3) || !row.IsEmptyCell(Arg4))
            _center = {row.ParseCellOptional(Arg3, 0.0f), row.ParseCellOptional(Arg4, 0.0f)};
    }

    void OnStartEffect(Object& target, AdvEngine& engine, EffectEnd end) override {
        _camera = target.GetInChildren<LetterBoxCamera>(true).at(0);
        _camera->ZoomTo(_zoom, _center, engine.Page().ToSkippedTime(_seconds), end);
    }
    bool SkipEffect() override {
        if (_camera) _camera->SkipZoom();
        return true;
    }

  private:
    std::optional<float> _zoom;
    std::optional<Vec2> _center;
    float _seconds;
    Ref<LetterBoxCamera> _camera;
};
const CommandName<AdvCommandZoomCamera> zoomCamera("ZoomCamera");

// ---- Pictures that come and go through a mask

class AdvCommandRuleFade : public AdvCommandEffectBase {
  public:
    AdvCommandRuleFade(const StringGridRow& row, AdvSettingDataManager& settings, bool isFadeIn)
        : AdvCommandEffectBase(row), _isFadeIn(isFadeIn) {
        const EffectTime time(*this, Arg6, settings);
        _args = {ParseRule(*this, Arg2), row.ParseCellOptional(Arg3, 0.2f), time.seconds, time.clip};
    }

    void OnStartEffect(Object& target, AdvEngine&, EffectEnd end) override {
        const auto faders = target.GetInChildren<IAdvFadeSkippable>(true);
        if (faders.empty()) {
            AppLog::Error("Can't find [ ", TargetName(), " ]");
            return end();
        }
        _target = target;
        if (_isFadeIn) faders[0]->RuleFadeIn(_args, end);
        else faders[0]->RuleFadeOut(_args, end);
    }
    bool SkipEffect() override {
        if (_target)
            for (IAdvFadeSkippable* fader : _target->GetInChildren<IAdvFadeSkippable>(true)) fader->SkipRuleFade();
        return true;
    }
    bool IsLoop() const override { return _args.Animation && _args.Animation->IsLoop(); }

  private:
    bool _isFadeIn;
    AdvRuleFadeArgs _args;
    Ref<Object> _target;
};
const CommandName<With<AdvCommandRuleFade, true>> ruleFadeIn("RuleFadeIn");
const CommandName<With<AdvCommandRuleFade, false>> ruleFadeOut("RuleFadeOut");

// ---- Movements

class AdvCommandTween : public AdvCommandEffectBase {
  public:
    explicit AdvCommandTween(const StringGridRow& row)
        : AdvCommandTween(row, row.ParseCell<std::string>(Arg2), std::string(row.Cell(Arg3))) {}

    void OnStartEffect(Object& target, AdvEngine&, EffectEnd end) override {
        if (!target.IsActive()) return end();
        _player = AdvTweenPlayer::Play(target, _data, end);
        if (_player) _player->EnableSave = GoesOnAfterLoad();
    }
    bool SkipEffect() override {
        if (_player) _player->SkipToEnd();
        return true;
    }
    // Nothing trembles twice. From what else moves the new one takes over where it is.
    void OnRunAgain() override {
        if (_player && _player->Trembles()) _player->SkipToEnd();
    }
    bool IsLoop() const override { return _data.IsEndlessLoop(); }

  protected:
    AdvCommandTween(const StringGridRow& row, std::string type, std::string options)
        : AdvCommandEffectBase(row),
          _data(std::move(type), std::move(options), std::string(row.Cell(Arg4)), std::string(row.Cell(Arg5))) {
        if (row.IsEmptyCell(AdvColumnName::WaitType)) ParseWaitType(Arg6);
        if (_data.Type() == AdvTweenType::Stop) SetWaitType(AdvCommandWaitType::Add);
        if (!_data.ErrorMessage().empty()) LogError(_data.ErrorMessage(), Arg3);
    }

  private:
    AdvTweenData _data;
    Ref<AdvTweenPlayer> _player;
};
const CommandName<AdvCommandTween> tween("Tween");

class AdvCommandShake : public AdvCommandTween {
  public:
    explicit AdvCommandShake(const StringGridRow& row)
        : AdvCommandTween(row, "ShakePosition", Options(std::string(row.Cell(Arg3)))) {}

  private:
    static std::string Options(std::string text) {
        const auto words = SplitText(text, " =");
        const bool hasWay = std::ranges::any_of(words, [](std::string_view word) { return word == "x" || word == "y"; });
        return hasWay ? text : text + " x=30 y=30";
    }
};
const CommandName<AdvCommandShake> shake("Shake");

class AdvCommandPlayAnimation : public AdvCommandEffectBase {
  public:
    AdvCommandPlayAnimation(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommandEffectBase(row), _clip(EffectTime::FindClip(*this, Arg2, settings)),
          _enableSave(row.ParseCellOptional(Arg3, true)) {}

    void OnStartEffect(Object& target, AdvEngine&, EffectEnd end) override {
        if (!_clip) return end();
        if (auto* before = target.Get<AdvAnimationPlayer>()) before->SkipToEnd();
        _player = AdvAnimationPlayer::Play(target, *_clip, end);
        _player->EnableSave = _enableSave && GoesOnAfterLoad();
    }
    bool SkipEffect() override {
        if (_player) _player->SkipToEnd();
        return true;
    }
    bool IsLoop() const override { return _clip && _clip->IsLoop(); }

  private:
    const AdvAnimationData* _clip;
    bool _enableSave;
    Ref<AdvAnimationPlayer> _player;
};
const CommandName<AdvCommandPlayAnimation> playAnimation("PlayAnimation");

}  // namespace

}  // namespace game
