// Effects over the whole screen of a story. Arg6 is how long they take, in seconds; nobody shortens it by skipping a page.
//
//                  Arg1              Arg2                 Arg3         Arg4       Arg6           WaitType
// ExFadeOut        colour [white]                                                0.2            yes
// ExFadeIn         colour [white]                                                0.2            yes
// ExWipeIn         Iris, Twotone,    Twotone: u, ul, l,                          2              yes
//                  Time or Quick     dl, d, dr, r, ur
// ExWipeOut                          seconds before [0]                          2              always waits
// ExPlaceName      the place                                                     2, it stays    yes
// ExStoryTitle     the title         "Episode 1"                                 2, it stays    always waits
// ExImageEffect    Grayscale, Sepia, who stands in its    300,200:     strength  0.2            yes
//                  Negaposi, Blur,   middle               not all
//                  Mosaic
// ExImageEffectOff                                                               0.2            yes
// ExDirectionalLight  colour         how strong it is
// ExCharacterMaterial who              1: as a silhouette
//
// ExFadeOut covers windows, too; FadeOut only the pictures. Time needs 1.5 s to cover all.
#include "engine/core/Letters.h"
#include "game/story/script/AdvCommandWaitBase.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/stage/effects/AdvScreenEffects.h"

namespace game {

namespace {

using enum AdvColumnName;

class ScreenCommand : public AdvCommandWaitBase {
  public:
    ScreenCommand(const StringGridRow& row, float seconds)
        : AdvCommandWaitBase(row), _seconds(std::max(row.ParseCellOptional(Arg6, seconds), 0.0f)) {}

  protected:
    virtual void Start(AdvScreenEffects& screen, AdvEngine& engine, EffectEnd end) = 0;
    virtual void Skip(AdvScreenEffects&) {}

    float _seconds;
    Ref<AdvScreenEffects> _screen;

  private:
    void OnStart(AdvEngine& engine, EffectEnd end) final {
        _screen = engine.EffectManager().Screen();
        if (_screen) Start(*_screen, engine, end);
        else end();
    }
    bool SkipEffect() final {
        if (_screen) Skip(*_screen);
        return true;
    }
};

// ---- Fades

class AdvCommandExFadeOut : public ScreenCommand {
  public:
    explicit AdvCommandExFadeOut(const StringGridRow& row)
        : ScreenCommand(row, 0.2f), _color(row.ParseCellOptional(Arg1, Color())) {}

  protected:
    Color _color;

  private:
    void Start(AdvScreenEffects& screen, AdvEngine&, EffectEnd end) override {
        screen.Fade().FadeOut(_seconds, _color, end);
    }
    void Skip(AdvScreenEffects& screen) override { screen.Fade().FadeSkip(); }
    // One that another fade has replaced is over with that one.
    bool IsWaiting() const override { return _screen && _screen->Fade().IsFading(); }
};
const CommandName<AdvCommandExFadeOut> fadeOut("ExFadeOut");

class AdvCommandExFadeIn : public AdvCommandExFadeOut {
  public:
    using AdvCommandExFadeOut::AdvCommandExFadeOut;

  private:
    void Start(AdvScreenEffects& screen, AdvEngine&, EffectEnd end) override {
        screen.Fade().FadeIn(_seconds, _color, end);
    }
};
const CommandName<AdvCommandExFadeIn> fadeIn("ExFadeIn");

// ---- Wipes

Color ParseColor(std::string_view text) {
    Color color(0, 0, 0, 0);
    TryParseText(text, color);
    return color;
}

class AdvCommandExWipeIn : public ScreenCommand {
  public:
    explicit AdvCommandExWipeIn(const StringGridRow& row)
        : ScreenCommand(row, 2), _kind(row.ParseCell<std::string>(Arg1)), _option(row.Cell(Arg2)) {
        CheckWord(Arg1, IAdvWipePattern::Names());
        if (_kind == "Twotone") CheckWord(Arg2, ToLower(_option), IAdvWipePattern::Directions);
    }

  private:
    void Start(AdvScreenEffects& screen, AdvEngine& engine, EffectEnd end) override {
        const WipeLook look{_kind, _option, ParseColor(engine.UnitColor), ParseColor(engine.DotColor)};
        screen.Wipe().StartWipe(look, _seconds, end);
    }
    std::string _kind, _option;
};
const CommandName<AdvCommandExWipeIn> wipeIn("ExWipeIn");

class AdvCommandExWipeOut : public ScreenCommand {
  public:
    explicit AdvCommandExWipeOut(const StringGridRow& row)
        : ScreenCommand(row, 2), _waitTime(row.ParseCellOptional(Arg2, 0.0f)) {
        SetWaitType(AdvCommandWaitType::Default);
    }

  private:
    void Start(AdvScreenEffects& screen, AdvEngine&, EffectEnd end) override {
        screen.Wipe().StopWipe(_seconds, _waitTime, end);
    }
    float _waitTime;
};
const CommandName<AdvCommandExWipeOut> wipeOut("ExWipeOut");

// ---- Captions

class AdvCommandExPlaceName : public ScreenCommand {
  public:
    explicit AdvCommandExPlaceName(const StringGridRow& row)
        : ScreenCommand(row, 2), _name(row.ParseCell<std::string>(Arg1)) {}

  private:
    void Start(AdvScreenEffects& screen, AdvEngine&, EffectEnd end) override {
        screen.PlaceName().StartAnimation(_name, _seconds, end);
    }
    void Skip(AdvScreenEffects& screen) override { screen.PlaceName().SkipAnimation(); }
    std::string _name;
};
const CommandName<AdvCommandExPlaceName> placeName("ExPlaceName");

class AdvCommandExStoryTitle : public ScreenCommand {
  public:
    explicit AdvCommandExStoryTitle(const StringGridRow& row)
        : ScreenCommand(row, 2), _title(row.ParseCell<std::string>(Arg1)), _number(row.ParseCell<std::string>(Arg2)) {
        SetWaitType(AdvCommandWaitType::Default);
    }

  private:
    void Start(AdvScreenEffects& screen, AdvEngine&, EffectEnd end) override {
        screen.Title().StartAnimation(_title, _number, _seconds, end);
    }
    void Skip(AdvScreenEffects& screen) override { screen.Title().SkipAnimation(); }
    std::string _title, _number;
};
const CommandName<AdvCommandExStoryTitle> storyTitle("ExStoryTitle");

// ---- Coloured glass

class AdvCommandExImageEffect : public ScreenCommand {
  public:
    explicit AdvCommandExImageEffect(const StringGridRow& row) : ScreenCommand(row, 0.2f) {
        _image.name = row.ParseCell<std::string>(Arg1);
        _image.around = row.Cell(Arg2);
        CheckWord(Arg1, CameraOpaqueImageEffect::Names());
        if (const auto size = row.ParseCellOptionalArray<int>(Arg3); size.size() >= 2) _image.size = {size[0], size[1]};
        if (!row.IsEmptyCell(Arg4)) _image.parameter = row.ParseCellOptional(Arg4, 0.45f);
    }

  private:
    void Start(AdvScreenEffects& screen, AdvEngine&, EffectEnd end) override {
        screen.Glass().StartImageEffect(_image, _seconds, end);
    }
    void Skip(AdvScreenEffects& screen) override { screen.Glass().EffectSkip(); }
    std::optional<AdvColumnName> TargetColumn() const override { return Arg2; }

    OpaqueImage _image;
};
const CommandName<AdvCommandExImageEffect> imageEffect("ExImageEffect");

class AdvCommandExImageEffectOff : public ScreenCommand {
  public:
    explicit AdvCommandExImageEffectOff(const StringGridRow& row) : ScreenCommand(row, 0.2f) {}

  private:
    void Start(AdvScreenEffects& screen, AdvEngine&, EffectEnd end) override {
        screen.Glass().StopImageEffect(_seconds, end);
    }
    void Skip(AdvScreenEffects& screen) override { screen.Glass().EffectSkip(); }
};
const CommandName<AdvCommandExImageEffectOff> imageEffectOff("ExImageEffectOff");

// ---- Light

class AdvCommandExDirectionalLight : public AdvCommand {
  public:
    explicit AdvCommandExDirectionalLight(const StringGridRow& row)
        : AdvCommand(row), _color(row.TryParseCell<Color>(Arg1)), _intensity(row.TryParseCell<float>(Arg2)) {}
    void DoCommand(AdvEngine& engine) override {
        AdvScreenEffects* screen = engine.EffectManager().Screen();
        if (screen && _color) screen->Light().SetColor(*_color);
        if (screen && _intensity) screen->Light().SetIntensity(*_intensity);
    }

  private:
    std::optional<Color> _color;
    std::optional<float> _intensity;
};
const CommandName<AdvCommandExDirectionalLight> light("ExDirectionalLight");

class AdvCommandExCharacterMaterial : public AdvCommand {
  public:
    explicit AdvCommandExCharacterMaterial(const StringGridRow& row)
        : AdvCommand(row), _label(row.ParseCell<std::string>(Arg1)),
          _isSilhouette(row.ParseCellOptional(Arg2, 0.0f) != 0) {}
    std::optional<AdvColumnName> TargetColumn() const override { return Arg1; }
    void DoCommand(AdvEngine& engine) override {
        if (AdvGraphicObject* artist = engine.GraphicManager().FindObject(_label))
            artist->GetObject().Broadcast("SetSilhouetteEnable", _isSilhouette);
    }

  private:
    std::string _label;
    bool _isSilhouette;
};
const CommandName<AdvCommandExCharacterMaterial> characterMaterial("ExCharacterMaterial");

}  // namespace

}  // namespace game
