#include "game/menu/start/M17_11View.h"

#include "engine/data/Format.h"
#include "game/master/MasterSubSystem.h"
#include "game/sound/SoundController.h"

namespace game {

void M17_11View::PlatformOnEnable() {
    _model->GetSoundController()->PlayBgm("mu_qex_homebgm", "mu_home", 0);
    const std::string line = _model->GetText("UI_TEXT_M17_11_01");
    const auto speaker = _model->GetMasterSubSystem().characters.GetById("c001");
    _speechBalloon->Say(speaker ? _model->GetText(speaker->name) : "", line);
    _portrait->Speak(line);
}

Task<> M17_11View::Ask() {
    constexpr int step = 600;
    co_await _model->WaitUntilInputUnblockedAsync();
    if (!co_await _model->ReachStepAsync(step)) co_return;
    co_await Delay(2500, DestroyToken());  // somebody is speaking
    const float megabytes = co_await _downloads->GetDownloadSizeAsync();
    co_await _model->WaitUntilInputUnblockedAsync();
    const bool isWanted =
        megabytes <= 0 || co_await _model->ShowCommonDialogAsync("D01_01_03", {*Format("{0:F2}", megabytes)}) == 1;
    co_await _model->GoOnToAsync(isWanted ? "M01_02" : "M01_01");
}

}  // namespace game
