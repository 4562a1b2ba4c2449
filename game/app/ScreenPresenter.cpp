#include "game/app/ScreenPresenter.h"

#include "engine/core/World.h"
#include "engine/device/Device.h"
#include "game/app/DialogSystem.h"
#include "game/app/ExternalLinkHelper.h"
#include "game/app/MenuTitle.h"
#include "game/app/ScreenContext.h"
#include "game/app/ScreenFade.h"
#include "game/master/MasterUtility.h"
#include "game/sound/SoundController.h"

namespace game {

SoundController* ScreenPresenter::GetSoundController() const { return _context->SoundController.Get(); }
void ScreenPresenter::PlayTap() const { GetSoundController()->PlaySe("se_buttontap01", "se_system"); }
MenuTitle* ScreenPresenter::GetMenuTitle() const { return _context->MenuTitle.Get(); }

std::string ScreenPresenter::GetText(std::string_view key, const std::optional<TextArguments>& arguments) const {
    return _masterUtility->GetText(key, arguments);
}

std::string ScreenPresenter::GetRemainingTimeText(const DateTime& target) const {
    const auto [key, number] = GameUtility::GetRemainingTime(target);
    return GetText(key, TextArguments{number});
}

Task<int> ScreenPresenter::ShowDialog(std::string key, TextArguments arguments, bool queue) {
    const auto row = _clientMaster->CommonDialog.Get(key);
    if (!row) co_return 0;
    if (SoundController* sound = GetSoundController()) sound->PlaySe("se_dialog", "se_system");
    DialogText text;
    text.message = GetText(row->text, arguments);
    text.button1 = GetText(row->button1);
    text.button2 = GetText(row->button2);
    text.title = GetText(row->title);
    co_return co_await _dialogs->Show(row->type, text, false, queue);
}

Task<int> ScreenPresenter::ShowCommonDialogAsync(std::string key, TextArguments arguments) {
    return ShowDialog(std::move(key), std::move(arguments), true);
}
Task<int> ScreenPresenter::ShowCommonDialogUnqueuedAsync(std::string key, TextArguments arguments) {
    return ShowDialog(std::move(key), std::move(arguments), false);
}

bool ScreenPresenter::IsDialogShowing() const { return _dialogs->IsShowing(); }

Task<> ScreenPresenter::FadeOutAsync(Color color, float seconds) {
    if (!_context->ScreenFade) co_return;
    const ScopeGuard block = BlockInput();
    _context->ScreenFade->FadeOut(seconds, color);
    co_await Until([this] { return !_context->ScreenFade->IsFading(); });
}

Task<> ScreenPresenter::FadeInAsync(float seconds) {
    if (!_context->ScreenFade) co_return;
    const ScopeGuard block = BlockInput();
    _context->ScreenFade->FadeIn(seconds);
    co_await Until([this] { return !_context->ScreenFade->IsFading(); });
}

Task<> ScreenPresenter::StartOverAtAsync(SceneId scene, bool playAnim) {
    ScopeGuard block = BlockInput();
    co_await FadeOutBlackAsync(0.5f);
    co_await UnloadAllScenesAsync();
    block.End();
    co_await WaitUntilInputUnblockedAsync();  // else the screen would stay black
    co_await NavigateAsync(scene, false, playAnim);
}

Task<> ScreenPresenter::GoOnToAsync(SceneId scene, bool playAnim) {
    co_await WaitUntilInputUnblockedAsync();
    ClearAllHistories();
    if (!co_await TryNavigateAsync(scene, false, playAnim)) OfferTitle(false);
}

// The title loads what is missing. Who has no screen left goes there in any case.
Task<> ScreenPresenter::OfferTitle(bool canStay) {
    if (_context->IsTransitionLocked) co_return;  // it comes by itself
    canStay = canStay && World::Current().FindScene(GetCurrentSceneId().Name());
    if (canStay) FadeInAsync(0.5f);  // whoever covered it has counted on the new one
    const int answer = co_await ShowCommonDialogAsync(canStay ? "D01_01_16" : "D01_01_17");
    if (canStay && answer != 1) co_return;
    co_await WaitUntilInputUnblockedAsync();
    co_await StartOverAtAsync("M01_01");
}

void ScreenPresenter::SetFadeOutCanvas(Ref<Canvas> canvas) { _context->FadeOutCanvas = canvas; }
void ScreenPresenter::SetFadeInCanvas(Ref<Canvas> canvas) { _context->FadeInCanvas = canvas; }

void ScreenPresenter::OpenUrl(const std::string& url) {
    if (url.empty() || Device::OpenInBrowser(url) || !IsWebAddress(EscapeSpaces(url))) return;
    _shared->Of<OpenPage>().address = url;
    NavigateAsync("M66_01", true, false);
}

}  // namespace game
