// A sheet of the stage with the pictures on it, each known by its name. One of them is the layer's default object: what is
// drawn as such takes its place. Pictures that are on their way out are no longer found by name.
//
// A layer of artists counts in the world's units, all others in pixels: a hundred of them are one unit. Rows say pixels
// everywhere.
#pragma once

#include "engine/ui/Canvas.h"
#include "game/story/settings/AdvLayerSetting.h"
#include "game/story/stage/AdvGraphicObject.h"

namespace game {

class LetterBoxCamera;

// How a picture moves to another layer: it stays where it is on the screen, or keeps or loses its own place.
enum class ChangeLayerMode { KeepGlobal, KeepLocal, ResetLocal };
ENUM_NAMES(ChangeLayerMode, KeepGlobal, KeepLocal, ResetLocal)

enum class ParticleStopMode { Default, Clear, StopEmitting };
ENUM_NAMES(ParticleStopMode, Default, Clear, StopEmitting)

struct AdvGraphicOperationArg {
    AdvGraphicInfoPtr GraphicInfo;
    float FadeTime = 0;  // seconds, when nobody skips
};

class AdvGraphicLayer : public Component, public IAdvFadeSkippable {
  public:
    virtual void Init(AdvGraphicManager& manager);
    const std::string& Name() const { return GetObject().name; }
    const AdvLayerSettingData& SettingData() const { return *_setting; }
    AdvLayerType LayerType() const { return _setting->Type; }
    float Pixel() const;  // the length of one in its coordinates
    Canvas& GetCanvas() const { return *Get<Canvas>(); }
    AdvEffectColor& EffectColor() const { return *Get<AdvEffectColor>(); }
    virtual Object& Root() const { return GetObject(); }
    AdvGraphicManager& Manager() const { return *_manager; }
    // Back to where the sheet puts it, without its movements and their colours.
    virtual void ResetCanvasTransform() = 0;

    // ---- Drawing. None when there is nothing to draw: the log says why.
    AdvGraphicObject* DrawToDefault(const std::string& name, const AdvGraphicOperationArg& arg);
    AdvGraphicObject* DrawObject(const std::string& name, const AdvGraphicOperationArg& arg);
    AdvGraphicObject* DefaultObject() const { return _default.Get(); }
    bool IsDefaultObjectName(std::string_view name) const { return _default && _default->Name() == name; }

    const std::vector<Ref<AdvGraphicObject>>& CurrentGraphics() const { return _current; }
    AdvGraphicObject* FindObject(std::string_view name) const;
    AdvGraphicObject* FindFadingObject(std::string_view name) const;

    // Forgets it, and it alone: another one may have its name.
    void RemoveObject(const AdvGraphicObject& object);
    // Takes it over from another layer; as the default object it replaces the one before.
    void ChangeLayer(AdvGraphicObject& object, bool asDefault, ChangeLayerMode mode, float fadeTime);

    // ---- Fades: of everything that the test accepts
    using Test = std::function<bool(const AdvGraphicObject&)>;
    static bool All(const AdvGraphicObject&) { return true; }
    void FadeOut(std::string_view name, float seconds);
    void FadeOutAll(float seconds, const Test& test = All);
    bool IsFading(const Test& test = All) const;
    void SkipFade(const Test& test = All);
    void RuleFadeIn(const AdvRuleFadeArgs& args, std::function<void()> end) override;
    void RuleFadeOut(const AdvRuleFadeArgs& args, std::function<void()> end) override;
    void SkipRuleFade() override;

    // It is on its way out from now on.
    void Leave(AdvGraphicObject& object);
    void StopParticles(ParticleStopMode mode, std::string_view name = {});  // empty: all

    void Clear();
    bool IsLoading() const;

    void Write(BinaryWriter& writer);
    void Read(BinaryReader& reader);

  protected:
    void ClearMovements() const;
    const AdvLayerSettingData* _setting = nullptr;
    Vec3 _place{0};  // by the sheet, in a window of this shape

  private:
    AdvGraphicObject& CreateObject(const std::string& name, const AdvGraphicInfo& info);
    void LeaveBelow(const AdvGraphicObject& picture);  // what flies with it goes with it

    AdvGraphicManager* _manager = nullptr;
    std::vector<Ref<AdvGraphicObject>> _current;
    std::vector<Ref<AdvGraphicObject>> _leaving;
    Ref<AdvGraphicObject> _default;
    FIELDS(AdvGraphicLayer, ())
};

// Made from a row of the sheet Layer.
class AdvGraphicLayerDefault : public AdvGraphicLayer {
  public:
    void InitFromSetting(const AdvLayerSettingData& setting);
    void ResetCanvasTransform() override;

  private:
    FIELDS(AdvGraphicLayerDefault, (AdvGraphicLayer))
    void Refit();  // into a screen of another size; what moves it goes on

    Ref<LetterBoxCamera> _camera;
};

// One that stands in the scene's file.
class AdvGraphicLayerInScene : public AdvGraphicLayer {
  public:
    void Init(AdvGraphicManager& manager) override;
    Object& Root() const override { return rootObjects ? *rootObjects : GetObject(); }
    void ResetCanvasTransform() override;
    AdvLayerType SceneLayerType() const { return layerType; }

  private:
    void Wake() override;

    AdvLayerType layerType = AdvLayerType::Sprite;
    LayoutAlignment alignment = LayoutAlignment::None;
    bool flipX = false, flipY = false;
    Ref<Object> rootObjects;
    FIELDS(AdvGraphicLayerInScene, (AdvGraphicLayer), layerType, alignment, flipX, flipY, rootObjects)

    Inject<AdvGraphicManager> _graphics;
    std::unique_ptr<AdvLayerSettingData> _ownSetting;
    Vec3 _initialPosition{0}, _initialScale{1};
    Vec2 _initialSize{0};
    Quat _initialRotation{1, 0, 0, 0};
};

}  // namespace game
