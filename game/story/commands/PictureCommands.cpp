// Places and things on the stage. Arg4 and Arg5 are the place of what a row draws, in pixels, Arg6 seconds to fade (0.2).
//
// Bg, BgEvent          Arg1 label of the sheet Texture, Arg3 layer. An event picture sends the artists away until the next
//                      Bg, unless Arg2 is false
// BgOff, BgEventOff    no place at all
// Sprite               Arg1 its name from now on, Arg2 label of the sheet Texture (the same), Arg3 layer
// SpriteOff            Arg1 its name, or a layer; AllSpriteLayers (when empty), AllSpriteObjects
// Particle             Arg1 its name from now on, Arg2 label of the sheet Particle (the same), Arg3 layer and, after a comma,
//                      the object below which it flies; Arg4 place, Arg5 angles, Arg6 size: up to three numbers
// ParticleOff          Arg1 its name, or a layer; empty: all. Arg2 Default, Clear, StopEmitting
// LayerOff             Arg1 layer that is emptied
// LayerReset           Arg1 layer that goes back to its place, or All
// ChangeLayer          Arg1 object, Arg2 KeepGlobal (it stays on the screen where it is), KeepLocal, ResetLocal, Arg3 layer
// SetPivot             Arg1 object that turns and grows about another point from now on: Arg2 Left, Center, Right or a share
//                      of its width, Arg3 Bottom, Center, Top or a share; Arg4 and Arg5 pixels from there; Arg6 whose width
//                      and height: SpritePos (the picture's), SpritePosLocal, SpritePosNoSize, WorldSpace (the screen's),
//                      Direct (the object's)
// ResetPivot           Arg1 object
// CaptureImage         Arg1 name of the new picture, Arg2 camera that is taken, Arg3 layer
#include "game/AppLog.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/stage/AdvGraphicObjectParticle.h"
#include "game/story/stage/effects/AdvMovement.h"

namespace game {

namespace {

using enum AdvColumnName;

// Rows that let something come or go.
class FadingCommand : public AdvCommand {
  protected:
    explicit FadingCommand(const StringGridRow& row)
        : AdvCommand(row), _fadeTime(row.ParseCellOptional(Arg6, 0.2f)) {}
    float Seconds(const AdvEngine& engine) const { return engine.Page().ToSkippedTime(_fadeTime); }

    float _fadeTime;
};

// Rows that draw a picture of the sheet Texture.
class PictureCommand : public FadingCommand {
  protected:
    PictureCommand(const StringGridRow& row, AdvSettingDataManager& settings, std::string label)
        : FadingCommand(row), _label(std::move(label)), _layer(row.Cell(Arg3)) {
        if (!settings.Texture().Contains(_label)) LogError(_label + " is not contained in file setting", LabelColumn());
        if ((_graphics = settings.Texture().FindGraphicInfoList(_label))) AddGraphicListToLoad(*_graphics);
        CheckPlace();
    }
    AdvGraphicOperationArg Arg() const { return {_graphics ? _graphics->Main() : nullptr, _fadeTime}; }

    std::string _label, _layer;
    const AdvGraphicInfoList* _graphics = nullptr;

  private:
    AdvColumnName LabelColumn() const { return RowData().Cell(Arg1) == _label ? Arg1 : Arg2; }
};

void CheckLayer(const AdvCommand& command, const std::string& layer, bool isKnown) {
    if (!layer.empty() && !isKnown) command.LogError(layer + " is not contained in layer setting", Arg3);
}

// ---- Places

class AdvCommandBg : public PictureCommand {
  public:
    AdvCommandBg(const StringGridRow& row, AdvSettingDataManager& settings)
        : PictureCommand(row, settings, row.ParseCell<std::string>(Arg1)) {
        CheckLayer(*this, _layer, settings.Layer().Contains(_layer, AdvLayerType::Bg));
    }
    void DoCommand(AdvEngine& engine) override {
        engine.GraphicManager().IsEventMode = false;
        DrawPlace(engine);
    }

  protected:
    void DrawPlace(AdvEngine& engine) const {
        const AdvGraphicManager& graphics = engine.GraphicManager();
        const AdvGraphicOperationArg arg = Arg();
        if (!arg.GraphicInfo) return;
        const AdvGraphicGroup& places = engine.GraphicManager().BgManager();
        AdvGraphicLayer* layer = places.FindLayerOrDefault(_layer);
        AdvGraphicObject* place = layer ? layer->DrawToDefault(graphics.BgSpriteName, arg) : nullptr;
        if (place) place->SetCommandArg(RowData());
    }
};
const CommandName<AdvCommandBg> bg("Bg");

class AdvCommandBgEvent : public AdvCommandBg {
  public:
    AdvCommandBgEvent(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommandBg(row, settings), _isEvent(row.ParseCellOptional(Arg2, true)) {}
    void DoCommand(AdvEngine& engine) override {
        engine.SystemSaveData().GalleryData.AddCgLabel(_label);
        engine.GraphicManager().IsEventMode = _isEvent;
        DrawPlace(engine);
        if (_isEvent) engine.GraphicManager().CharacterManager().FadeOutAll(Seconds(engine));
    }

  private:
    bool _isEvent;
};
const CommandName<AdvCommandBgEvent> bgEvent("BgEvent");

class AdvCommandBgOff : public FadingCommand {
  public:
    explicit AdvCommandBgOff(const StringGridRow& row) : FadingCommand(row) {}
    void DoCommand(AdvEngine& engine) override { engine.GraphicManager().BgManager().FadeOutAll(Seconds(engine)); }
};
const CommandName<AdvCommandBgOff> bgOff("BgOff"), bgEventOff("BgEventOff");

// ---- Things

std::string NameOr(const StringGridRow& row, AdvColumnName column, AdvColumnName otherwise) {
    return std::string(row.Cell(row.IsEmptyCell(column) ? otherwise : column));
}

class AdvCommandSprite : public PictureCommand {
  public:
    AdvCommandSprite(const StringGridRow& row, AdvSettingDataManager& settings)
        : PictureCommand(row, settings, NameOr(row, Arg2, Arg1)),
          _name(row.ParseCell<std::string>(Arg1)),
          _defaultLayer(settings.Layer().FindDefaultLayer(AdvLayerType::Sprite)->Key()) {
        CheckLayer(*this, _layer, settings.Layer().Contains(_layer));
    }
    void DoCommand(AdvEngine& engine) override {
        const AdvGraphicManager& graphics = engine.GraphicManager();
        const AdvGraphicOperationArg arg = Arg();
        if (!arg.GraphicInfo) return;
        // What is there already stays on its layer, or leaves it for the new one.
        AdvGraphicLayer* present = graphics.FindLayerByObjectName(_name, false);
        const std::string& layer = !_layer.empty() ? _layer : present ? present->Name() : _defaultLayer;
        if (present && present->Name() != layer) present->FadeOut(_name, Seconds(engine));
        if (auto* thing = graphics.DrawObjectOnLayer(layer, _name, arg)) thing->SetCommandArg(RowData());
    }

  private:
    std::string _name, _defaultLayer;
};
const CommandName<AdvCommandSprite> sprite("Sprite");

class AdvCommandSpriteOff : public FadingCommand {
  public:
    explicit AdvCommandSpriteOff(const StringGridRow& row) : FadingCommand(row) {}
    std::optional<AdvColumnName> TargetColumn() const override { return Arg1; }
    void DoCommand(AdvEngine& engine) override {
        const std::string_view name = RowData().Cell(Arg1);
        const float seconds = Seconds(engine);
        AdvGraphicManager& graphics = engine.GraphicManager();
        const auto isThing = [](const AdvGraphicObject& object) { return object.CheckType(AdvGraphicType::Sprite); };
        if (name.empty() || name == "AllSpriteLayers") graphics.SpriteManager().FadeOutAll(seconds);
        else if (name == "AllSpriteObjects") graphics.FadeOutAllObjects(AdvGraphicType::Sprite, seconds);
        else if (AdvGraphicLayer* around = graphics.FindLayerByObjectName(name)) around->FadeOut(name, seconds);
        else if (AdvGraphicLayer* layer = graphics.FindLayer(name)) layer->FadeOutAll(seconds, isThing);
        else graphics.LogNotFound(Join("Not found ", name, " Please input sprite name or layer name"));
    }
};
const CommandName<AdvCommandSpriteOff> spriteOff("SpriteOff");

// ---- What flies

class AdvCommandParticle : public AdvCommand {
  public:
    AdvCommandParticle(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommand(row),
          _name(row.ParseCell<std::string>(Arg1)),
          _place(ReadVector(Arg4, 0)),
          _angles(ReadVector(Arg5, 0)),
          _size(ReadVector(Arg6, 1)) {
        const std::string label = NameOr(row, Arg2, Arg1);
        if (!settings.Particle().Contains(label)) LogError(label + " is not contained in file setting");
        _graphic = settings.Particle().FindGraphicInfo(label);
        if (_graphic) AddFileToLoad(_graphic->File);
        const auto where = row.ParseCellOptionalArray<std::string>(Arg3, {""});
        _layer = where[0];
        if (where.size() > 1) _parent = where[1];
        if (_layer.empty()) _layer = settings.Layer().FindDefaultLayer(AdvLayerType::Sprite)->Key();
        CheckLayer(*this, _layer, settings.Layer().Contains(_layer));
    }
    void DoCommand(AdvEngine& engine) override {
        if (!_graphic) return;
        AdvGraphicObject* drawn = engine.GraphicManager().DrawObjectOnLayer(_layer, _name, {_graphic, 0});
        if (!drawn) return;
        Object& object = drawn->GetObject();
        if (auto* flying = dynamic_cast<AdvGraphicObjectParticle*>(drawn->TargetObject()); flying && !_parent.empty())
            flying->FlyBelow(_parent);
        AdvMovement::Place(object, _place * drawn->Layer()->Pixel(), _angles, _size);
        drawn->TargetObject()->SetCommandArg(RowData());
    }

  private:
    Vec3 ReadVector(AdvColumnName column, float otherwise) const {
        const auto parts = RowData().ParseCellOptionalArray<float>(column);
        Vec3 vector(otherwise);
        for (size_t i = 0; i < std::min<size_t>(parts.size(), 3); ++i) vector[int(i)] = parts[i];
        return vector;
    }

    std::string _name, _layer, _parent;
    Vec3 _place, _angles, _size;
    AdvGraphicInfoPtr _graphic;
};
const CommandName<AdvCommandParticle> particle("Particle");

class AdvCommandParticleOff : public AdvCommand {
  public:
    explicit AdvCommandParticleOff(const StringGridRow& row)
        : AdvCommand(row), _mode(row.ParseCellOptional(Arg2, ParticleStopMode::Default)) {}
    std::optional<AdvColumnName> TargetColumn() const override { return Arg1; }
    void DoCommand(AdvEngine& engine) override {
        const AdvGraphicManager& graphics = engine.GraphicManager();
        const std::string_view name = RowData().Cell(Arg1);
        AdvGraphicLayer* layer = name.empty() || graphics.FindParticle(name) ? nullptr : graphics.FindLayer(name);
        if (layer) layer->StopParticles(_mode);
        else graphics.StopParticles(_mode, name);
    }

  private:
    ParticleStopMode _mode;
};
const CommandName<AdvCommandParticleOff> particleOff("ParticleOff");

// ---- Layers

class LayerCommand : public FadingCommand {
  protected:
    LayerCommand(const StringGridRow& row, AdvSettingDataManager& settings, AdvColumnName column, bool mayBeAll = false)
        : FadingCommand(row), _layer(row.ParseCell<std::string>(column)) {
        if (!settings.Layer().Contains(_layer) && !(mayBeAll && _layer == "All")) LogError(Message(), column);
    }
    std::string Message() const { return "Not found " + _layer + " Please input Layer name"; }
    std::string _layer;
};

class AdvCommandLayerOff : public LayerCommand {
  public:
    AdvCommandLayerOff(const StringGridRow& row, AdvSettingDataManager& settings)
        : LayerCommand(row, settings, Arg1) {}
    void DoCommand(AdvEngine& engine) override {
        if (AdvGraphicLayer* layer = engine.GraphicManager().FindLayer(_layer)) layer->FadeOutAll(Seconds(engine));
        else engine.GraphicManager().LogNotFound(Message());
    }
};
const CommandName<AdvCommandLayerOff> layerOff("LayerOff");

class AdvCommandLayerReset : public LayerCommand {
  public:
    AdvCommandLayerReset(const StringGridRow& row, AdvSettingDataManager& settings)
        : LayerCommand(row, settings, Arg1, true) {}
    void DoCommand(AdvEngine& engine) override {
        const AdvGraphicManager& graphics = engine.GraphicManager();
        if (_layer == "All") graphics.ResetAllCanvasTransforms();
        else if (AdvGraphicLayer* layer = graphics.FindLayer(_layer)) layer->ResetCanvasTransform();
        else graphics.LogNotFound(Message());
    }
};
const CommandName<AdvCommandLayerReset> layerReset("LayerReset");

class AdvCommandChangeLayer : public LayerCommand {
  public:
    AdvCommandChangeLayer(const StringGridRow& row, AdvSettingDataManager& settings)
        : LayerCommand(row, settings, Arg3),
          _name(row.ParseCell<std::string>(Arg1)),
          _mode(row.ParseCellOptional(Arg2, ChangeLayerMode::KeepGlobal)) {}
    std::optional<AdvColumnName> TargetColumn() const override { return Arg1; }
    void DoCommand(AdvEngine& engine) override {
        engine.GraphicManager().ChangeLayer(_name, _layer, _mode, Seconds(engine));
    }

  private:
    std::string _name;
    ChangeLayerMode _mode;
};
const CommandName<AdvCommandChangeLayer> changeLayer("ChangeLayer");

// ---- Pivots

class AdvCommandSetPivot : public AdvCommand {
  public:
    explicit AdvCommandSetPivot(const StringGridRow& row)
        : AdvCommand(row),
          _name(row.ParseCell<std::string>(Arg1)),
          _pivot(ReadShare(Arg2, "Left", "Right"), ReadShare(Arg3, "Bottom", "Top")),
          _offset(row.ParseCellOptional(Arg4, 0.f), row.ParseCellOptional(Arg5, 0.f)),
          _type(row.ParseCellOptional(Arg6, AdvPositionType::SpritePos)) {}
    std::optional<AdvColumnName> TargetColumn() const override { return Arg1; }
    void DoCommand(AdvEngine& engine) override {
        if (AdvGraphicObject* object = engine.GraphicManager().FindObject(_name)) object->SetPivot(_pivot, _offset, _type);
        else engine.GraphicManager().LogNotFound(_name + " is not found");
    }

  private:
    float ReadShare(AdvColumnName column, std::string_view least, std::string_view most) const {
        const std::string_view cell = RowData().Cell(column);
        return cell == least ? 0 : cell == "Center" ? 0.5f : cell == most ? 1 : RowData().ParseCell<float>(column);
    }

    std::string _name;
    Vec2 _pivot, _offset;
    AdvPositionType _type;
};
const CommandName<AdvCommandSetPivot> setPivot("SetPivot");

class AdvCommandResetPivot : public AdvCommand {
  public:
    explicit AdvCommandResetPivot(const StringGridRow& row)
        : AdvCommand(row), _name(row.ParseCell<std::string>(Arg1)) {}
    std::optional<AdvColumnName> TargetColumn() const override { return Arg1; }
    void DoCommand(AdvEngine& engine) override {
        if (AdvGraphicObject* object = engine.GraphicManager().FindObject(_name)) object->ResetPivot();
        else engine.GraphicManager().LogNotFound(_name + " is not found");
    }

  private:
    std::string _name;
};
const CommandName<AdvCommandResetPivot> resetPivot("ResetPivot");

// ---- Pictures of the stage itself

class AdvCommandCaptureImage : public AdvCommand {
  public:
    AdvCommandCaptureImage(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommand(row),
          _name(row.ParseCell<std::string>(Arg1)),
          _camera(row.ParseCell<std::string>(Arg2)),
          _layer(row.ParseCell<std::string>(Arg3)) {
        CheckCamera(Arg2);
        CheckLayer(*this, _layer, settings.Layer().Contains(_layer));
    }
    void DoCommand(AdvEngine& engine) override {
        engine.GraphicManager().CaptureImage(_name, _camera, _layer);
        _isWaiting = true;
    }
    // One frame: then it is there.
    bool UpdateWait(AdvEngine&) override { return std::exchange(_isWaiting, false); }

  private:
    std::string _name, _camera, _layer;
    bool _isWaiting = false;
};
const CommandName<AdvCommandCaptureImage> captureImage("CaptureImage");

}  // namespace

}  // namespace game
