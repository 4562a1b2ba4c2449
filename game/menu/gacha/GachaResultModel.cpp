#include "game/menu/gacha/GachaResultModel.h"

#include "game/Installer.h"
#include "game/menu/gacha/ChosenDraw.h"
#include "game/menu/parts/RewardDetails.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<GachaResultModel>(); });

std::vector<GainedObject> GachaResultModel::Cards() const {
    std::vector<GainedObject> cards = _player->GainedObjects;
    std::erase_if(cards, [this](const GainedObject& object) {
        const bool isCard = object.type == ConstantList::OBJECT_CARD || object.type == ConstantList::OBJECT_PIECE;
        return !isCard || !_master->cards.GetById(object.id);
    });
    return cards;
}

// Who has just been lucky likes the game most.
bool GachaResultModel::ShouldAskForReview() const {
    return IsInTutorial() && std::ranges::any_of(_player->GainedObjects, [this](const GainedObject& object) {
               return object.type == ConstantList::OBJECT_CARD && IsSr(object.id);
           });
}

std::optional<DrawOffer> GachaResultModel::Again() const {
    const auto way = _shared->Of<ChosenDraw>().way;
    return way ? _offers->Find(way->id) : std::nullopt;
}

void GachaResultModel::OpenAgain() {
    if (const auto offer = Again()) NavigateAsync(offer->IsPaidWithItem() ? "M12_12" : "M12_11");
}

void GachaResultModel::OpenPieces(const std::string& cardId) {
    if (!CanInput()) return;
    _shared->Of<ChosenReward>() = {cardId, std::string(ConstantList::OBJECT_PIECE)};
    NavigateAsync("M14_02");
}

int GachaResultModel::TutorialDrawsLeft() const {
    const auto way = GetFirstDraw();
    return way ? std::max(way->limit_count - _tutorial->TutorialGachaPlayCount, 0) : 0;
}

Task<> GachaResultModel::DrawTutorialAgainAsync() {
    if (co_await ShowCommonDialogAsync("D12_09_01", {TutorialDrawsLeft()}) != 1) co_return;
    _shared->Of<ChosenDraw>().way = GetFirstDraw();  // the game may have been started anew since
    co_await ShowDrawAsync(_tutorial->PlayTutorialGachaAsync());
}

Task<> GachaResultModel::KeepTutorialCardsAsync() {
    if (IsInTutorial()) {
        if (co_await ShowCommonDialogAsync("D12_09_02") != 1) co_return;
        if (!co_await _tutorial->EndTutorialGachaAsync()) co_return;
        co_await ShowCommonDialogAsync("D12_09_03");
    }
    if (!co_await _player->RefreshPlayerAsync()) co_return;
    const SceneId next = co_await _followUp->GetStartScene();
    if (!next.IsNone()) co_await GoOnToAsync(next);
}

}  // namespace game
