// The options outside the live.
#pragma once

#include "game/app/GraphicsOption.h"
#include "game/app/ScreenPresenter.h"

namespace game {

class SystemOptionsModel : public ScreenPresenter {
  public:
    bool IsHeard(SoundCategory category) const { return _sounds->GetCategoryVolume(category) > 0; }
    void SetHeard(SoundCategory category, bool heard) { _sounds->SetCategoryVolume(category, heard ? 1 : 0); }
    bool IsHighQuality() const { return _graphics->IsHighQuality(); }
    void SetHighQuality(bool high) { _graphics->SetHighQuality(high); }
    void ResetDefaults() { _graphics->ResetSystemDefaults(); }

    void OpenHomeCard(int place);
    // To the profile, if the player has come from there.
    void Return() { ReturnOrNavigate("M02_01", {"M15_01"}); }

  private:
    Inject<SoundAssetManager> _sounds;
    Inject<GraphicsOption> _graphics;
};

}  // namespace game
