#include "game/menu/gacha/M12_09View.h"

#include "engine/data/Format.h"
#include "engine/ui/Ui.h"
#include "game/menu/parts/ChosenCard.h"
#include "game/sound/SoundController.h"

namespace game {

void M12_09View::Wake() {
    Ui::Current().Resized.Subscribe(this, [this] { ArrangeCards(); });
}

Task<> M12_09View::PlatformOnFocus(bool isLoad) {
    if (isLoad) {
        _isTutorial = _model->IsInTutorial();
        _isPresented = false;
        if (_model->ShouldAskForReview()) {
            _review = InAppReviewFactory::Create(*_store);
            _review->Prepare(DestroyToken());
        }
        BuildCards();
    }
    ShowButtons();
    return {};
}

void M12_09View::BuildCards() {
    for (const auto& icon : _icons) icon->GetObject().Destroy();
    _icons.clear();
    bool hasPieces = false;
    for (const GainedObject& card : _model->Cards()) {
        Object& copy = _cardIcon->GetObject().Clone(&_cards->GetObject());
        copy.SetActive(true);
        _icons.push_back(copy.Get<M12_09CardIcon>());
        _icons.back()->Show(card, _model->IsSr(card.id));
        hasPieces |= card.type == ConstantList::OBJECT_PIECE;
    }
    _gotPieces->SetActive(hasPieces);
}

void M12_09View::ArrangeCards() {
    constexpr Vec2 cell{248, 316};
    constexpr float largest = 2.4f;
    const Vec2 room = _cards->GetObject().transform.Size();
    const int count = int(_icons.size());
    int columns = 1;
    float scale = 0;
    for (int wide = 1; wide <= count; ++wide) {
        const int high = (count + wide - 1) / wide;
        const float fits = std::min({largest, room.x / (float(wide) * cell.x), room.y / (float(high) * cell.y)});
        if (fits > scale) std::tie(scale, columns) = std::pair(fits, wide);
    }
    _cards->SetCellSize(cell * scale);
    _cards->SetConstraintCount(columns);
    for (const auto& icon : _icons) icon->SetScale(scale);
}

Task<> M12_09View::PresentCards() {
    SoundController& sound = *_model->GetSoundController();
    sound.PlayBgm("mu_qex_homebgm", "mu_home", 1);
    ArrangeCards();
    co_await NextFrame(2, DestroyToken());
    for (const auto& icon : _icons) {
        icon->PlayIn();
        sound.PlaySe(icon->IsSr() ? "se_assets_acquired_big" : "se_assets_acquired", "se_outgame");
        co_await Delay(100, DestroyToken());
    }
    co_await Delay(450, DestroyToken());
    for (const auto& icon : _icons) icon->TurnIntoPieces();
    if (_review) _review->PerformAsync(DestroyToken());
    _isPresented = true;
    ShowButtons();
    if (_model->IsCurrentScene("M12_09")) _guides->ShowSpotTutorialIfNeeded("T12_09_01");
}

void M12_09View::ShowButtons() {
    _normalButtons->SetActive(!_isTutorial);
    _tutorialButtons->SetActive(_isTutorial);
    for (const auto& button : _buttonOK) button->SetInteractable(_isPresented);
    if (_isTutorial) {
        const int left = _model->TutorialDrawsLeft();
        _textTutorialRest->SetText(left > 0 ? _model->GetText("UI_TEXT_REST_COUNT_TIMES", TextArguments{left})
                                            : _model->GetText("UI_TEXT_GCB_LIMIT01"));
        _buttonTutorialGacha->SetInteractable(_isPresented && left > 0);
        return;
    }
    const auto offer = _model->Again();
    _buttonGacha->GetObject().SetActive(offer.has_value());
    const std::string& gold = _model->GetMasterSubSystem().constants.ITEM_ID_GOLD;  // stands above, as orbs do
    const bool isPaidWithTickets = offer && offer->IsPaidWithItem() && offer->Payment() != gold;
    _owned->SetActive(isPaidWithTickets);
    if (offer) _buttonGacha->Show(*offer);
    if (!isPaidWithTickets) return;
    _ownedIcon->Show(offer->way->use_type, offer->way->use_id);
    _ownedCount->SetText(_model->GetText("UI_TEXT_OWNED_COUNT", TextArguments{*Format("{0:#,0}", offer->owned)}));
}

void M12_09View::OnHoldCard(const GainedObject& card) {
    if (card.type == ConstantList::OBJECT_PIECE) return _model->OpenPieces(card.id);
    _model->OpenCard(card.id, "M08_08", _isTutorial ? CardDetailOrigin::Tutorial : CardDetailOrigin::GachaResult);
}

}  // namespace game
