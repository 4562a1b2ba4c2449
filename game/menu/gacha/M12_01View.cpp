#include "game/menu/gacha/M12_01View.h"

#include "engine/core/World.h"
#include "game/sound/SoundController.h"

namespace game {

namespace {
constexpr float secondsPerPicture = 5;
}

void M12_01View::Wake() {
    _pages.page.SubscribeChanges(this, [this](int page) {
        if (page == _model->PageIndex()) return;
        if (_pages->IsScrolling()) _model->PlayTap();  // not as it opens
        _model->SelectPage(page);
        ShowPage();
    });
}

Task<> M12_01View::PlatformOnFocus(bool isLoad) {
    if (isLoad) co_await _model->RefreshAsync();
    ShowPage();
}

// Only now the pages know how wide they are.
void M12_01View::PlatformOnEnable() {
    const int page = _model->PageIndex();
    _pages.SetCellData(_model->Pages());
    _pages.GoTo(page);
    _model->GetSoundController()->PlayBgm("mu_qex_homebgm", "mu_home", 1);
}

void M12_01View::Update() {
    if ((_untilNextPicture -= World::Current().time.delta) > 0) return;
    _untilNextPicture = secondsPerPicture;
    if (_model->HasSeveralPictures()) OnClickPicture();
}

void M12_01View::ShowPage() {
    const auto& pages = _model->Pages();
    _empty->SetActive(pages.empty());
    const DrawPage page = pages.empty() ? DrawPage() : pages[size_t(_model->PageIndex())];
    _buttonCardDetails->SetActive(page.hasLineup);
    _buttonGachaDetails->SetActive(page.hasOdds);
    for (const auto& arrow : _arrows) arrow->SetActive(pages.size() > 1);
    ShowOffers();
    ShowPicture();
}

void M12_01View::ShowOffers() {
    std::vector<DrawOffer> offers = _model->Offers();
    std::vector<std::string> items;
    for (const DrawOffer& offer : offers)
        if (offer.IsPaidWithItem() && std::ranges::find(items, offer.Payment()) == items.end())
            items.push_back(offer.Payment());
    std::erase_if(offers, [](const DrawOffer& offer) { return !offer.IsShown(); });
    // The second button is the one that most players want.
    const size_t first = offers.size() == 1 ? 1 : 0;
    for (size_t i = 0; i < _buttonGachas.size(); ++i) {
        const bool isOffered = i >= first && i - first < offers.size();
        _buttonGachas[i]->GetObject().SetActive(isOffered);
        if (isOffered) _buttonGachas[i]->Show(offers[i - first]);
    }
    _moreGachas->SetActive(offers.size() > 2);
    for (size_t i = 0; i < _gachaResources.size(); ++i) {
        _gachaResources[i]->GetObject().SetActive(i < items.size());
        if (i < items.size()) _gachaResources[i]->Show("item", items[i], _model->GetOwnedCount(items[i]));
    }
}

void M12_01View::ShowPicture() {
    _untilNextPicture = secondsPerPicture;
    _buttonSwitchBG->SetActive(_model->HasSeveralPictures());
    const GachaTopModel::FeaturedCard card = _model->Featured();
    _portrait->Show(card.picture);
    _infomation->SetActive(!card.id.empty());
    _cardName->ShowNames(card.id, card.rank);
    _textMaxPower->SetText(card.power);
    _textSkill->SetText(card.skill);
}

void M12_01View::OnClickPicture() {
    _model->NextPicture();
    ShowPicture();
}

}  // namespace game
