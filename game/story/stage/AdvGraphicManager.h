// The pictures of a story in their layers: places, artists, things. Commands reach them by name:
//
//   graphics.BgManager().DrawToDefault(graphics.BgSpriteName, {info, 0.2f});
//   if (AdvGraphicObject* object = graphics.FindObject("Koharu")) object->SetPivot(...);
//
// They stand below an AdvStageRoot in the story's scene. Without one the story is silent: there are no layers, nothing is
// found, and nobody is told about it.
#pragma once

#include "game/story/AdvTime.h"
#include "game/story/PageNow.h"
#include "game/story/saves/IAdvSaveParticipant.h"
#include "game/story/stage/AdvGraphicGroup.h"
#include "game/story/stage/AdvGraphicRenderTextureManager.h"
#include "game/story/stage/CameraManager.h"

namespace game {

class AdvSettingDataManager;

class AdvGraphicManager : public IAdvSaveParticipant {
  public:
    float PixelsToUnits = 100;
    std::string BgSpriteName = "BG";                   // every place is drawn as the object of this name
    bool ResetCharacterTransformOnChangeLayer = true;  // an artist on another layer stands where that layer says
    bool IgnoreKeepPositionOnCrossFade = false;        // what takes another's place stands where it would without it
    Event<AdvGraphicObject&> OnInitGraphicObject;
    Event<AdvGraphicObject&, const AdvGraphicInfo&> OnDrawGraphicObject;

    // Artists stay away while a picture tells the story.
    bool IsEventMode = false;

    // ---- The stage
    bool IsSilent() const { return !_root; }
    Object* Root() const { return _root.Get(); }
    // Builds the layers that the setting sheets name; those that are there already keep their pictures.
    void BootInit(AdvSettingDataManager& settings);
    AdvSettingDataManager& Settings() const { return *_settings; }
    bool IsLoading() const;
    bool HasFiles() const;  // of all that is to be seen
    void Clear();

    AdvGraphicGroup& BgManager() { return _groups[0]; }
    AdvGraphicGroup& CharacterManager() { return _groups[1]; }
    AdvGraphicGroup& SpriteManager() { return _groups[2]; }
    std::span<const AdvGraphicGroup> Groups() const { return _groups; }
    AdvGraphicRenderTextureManager& RenderTextureManager();

    // ---- By name: places first, then artists, then things
    AdvGraphicObject* FindObject(std::string_view name) const;
    AdvGraphicObject* FindPlace() const;  // of several over each other the foremost
    AdvGraphicObject* FindObjectOrFadingObject(std::string_view name) const;
    AdvGraphicLayer* FindLayer(std::string_view name) const;
    AdvGraphicLayer* FindLayerByObjectName(std::string_view name) const;
    // An artist and a thing may have the same name.
    AdvGraphicLayer* FindLayerByObjectName(std::string_view name, bool isArtist) const;
    Object* FindObjectOrLayer(std::string_view name) const;
    AdvGraphicObject* FindParticle(std::string_view name) const;

    bool IsFading(std::string_view name) const;  // an object or a layer
    void SkipFade(std::string_view name) const;
    bool IsFadingObjects(AdvGraphicType type) const;
    void SkipFadeObjects(AdvGraphicType type) const;
    void FadeOutAllObjects(AdvGraphicType type, float seconds) const;

    AdvGraphicObject* DrawObjectOnLayer(std::string_view layer, const std::string& name,
                                        const AdvGraphicOperationArg& arg) const;
    void ChangeLayer(std::string_view name, std::string_view layer, ChangeLayerMode mode, float fadeTime) const;
    void StopParticles(ParticleStopMode mode, std::string_view name = {}) const;  // empty: all
    void ResetAllCanvasTransforms() const;
    // What a camera shows now, as a picture of that name.
    void CaptureImage(const std::string& name, std::string_view camera, std::string_view layer);

    // ---- Pictures as choices
    // The row is for messages; there may be none.
    void AddClickEvent(std::string_view name, bool isPolygon, const StringGridRow* row, std::function<void()> click) const;
    void RemoveClickEvent(std::string_view name) const;

    // ---- Saves
    std::string SaveKey() const override { return "AdvGraphicManager"; }
    void OnWrite(BinaryWriter& writer) override;
    void OnRead(BinaryReader& reader) override;

    // ---- What pictures ask of the story
    const PageNow& Page() const { return *_page; }
    Clock GetClock() const { return _time->GetClock(); }
    CameraManager& Cameras() const { return *_cameras; }
    // Something wasn't found. A silent story never finds anything.
    void LogNotFound(std::string_view message) const;

  private:
    friend class AdvStageRoot;
    friend class AdvGraphicLayerInScene;
    void AddLayerOf(const AdvLayerSettingData& setting);
    template <class Work>
    void ForEachLayer(Work work) const;
    template <class Find>
    auto FindFirst(Find find) const -> decltype(find(std::declval<AdvGraphicLayer&>()));

    Inject<PageNow> _page;
    Inject<AdvTime> _time;
    Inject<CameraManager> _cameras;
    AdvSettingDataManager* _settings = nullptr;
    Ref<Object> _root;
    std::vector<Ref<AdvGraphicLayerInScene>> _layersInScene;
    std::array<AdvGraphicGroup, 4> _groups{{{AdvLayerType::Bg, *this},
                                            {AdvLayerType::Character, *this},
                                            {AdvLayerType::Sprite, *this},
                                            {AdvLayerType::Dummy, *this}}};
    Ref<AdvGraphicRenderTextureManager> _renderTextures;
};

// Where a story's layers stand in its scene.
class AdvStageRoot : public Component {
    void Wake() override { _graphics->_root = GetObject(); }
    FIELDS(AdvStageRoot, ())
    Inject<AdvGraphicManager> _graphics;
};

}  // namespace game
