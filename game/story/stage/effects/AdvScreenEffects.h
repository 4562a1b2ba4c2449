// What covers the whole screen of a story or is said over it: fades, wipes, captions, coloured glass, light. All but the
// captions stay when the story jumps or is loaded anew, and saves keep them.
#pragma once

#include "game/app/ScreenFade.h"
#include "game/story/saves/AdvSaveManager.h"
#include "game/story/stage/effects/CameraOpaqueImageEffect.h"
#include "game/story/stage/effects/DirectionalLightManager.h"
#include "game/story/stage/effects/PlaceNameDisplay.h"
#include "game/story/stage/effects/StoryTitleDisplay.h"
#include "game/story/stage/effects/WipeTransition.h"

namespace game {

class AdvEffectManager;
class AdvGraphicManager;

class AdvScreenEffects : public Component, public IAdvCustomSaveDataIO {
  public:
    ScreenFade& Fade() const { return *_fade; }
    WipeTransition& Wipe() const { return *_wipe; }
    CameraOpaqueImageEffect& Glass() const { return *_glass; }
    DirectionalLightManager& Light() const { return *_light; }
    PlaceNameDisplay& PlaceName() const { return *_placeName; }
    StoryTitleDisplay& Title() const { return *_title; }

    void Reset();  // as when a story begins

    std::string SaveKey() const override { return "ScreenEffects"; }
    void OnClear() override;
    void OnWrite(BinaryWriter& writer) override;
    void OnRead(BinaryReader& reader) override;

  private:
    struct Record;
    void Wake() override;
    void Show(const Record& record);
    std::vector<Object*> Moved() const;

    Ref<ScreenFade> _fade;
    Ref<WipeTransition> _wipe;
    Ref<CameraOpaqueImageEffect> _glass;
    Ref<DirectionalLightManager> _light;
    Ref<PlaceNameDisplay> _placeName;
    Ref<StoryTitleDisplay> _title;
    FIELDS(AdvScreenEffects, (), _fade, _wipe, _glass, _light, _placeName, _title)

    Inject<AdvGraphicManager> _graphics;
    Inject<AdvEffectManager> _effects;
    Inject<AdvSaveManager> _saves;
};

}  // namespace game
