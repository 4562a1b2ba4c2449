#include "game/menu/gacha/GachaTopModel.h"

#include "engine/data/Format.h"
#include "game/Installer.h"
#include "game/menu/gacha/ChosenDraw.h"
#include "game/menu/parts/ChosenCard.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<GachaTopModel>(); });

Task<> GachaTopModel::RefreshAsync() {
    if (!_player->IsInTutorial()) co_await _draws->GetGachasAsync();
    _picture = 0;  // each visit begins with the card that the draw is about
    ListPages();
}

void GachaTopModel::ListPages() {
    const std::string before = PageId();
    _gachas = FindOpenGachas();
    _pages.clear();
    for (const Gacha& gacha : _gachas) _pages.push_back(MakePage(gacha));
    const auto same = std::ranges::find(_pages, before, &DrawPage::gachaId);
    // Whoever is at the first page hasn't chosen it, and sees what comes first now.
    _shared->Of<ChosenDraw>().page = PageIndex() == 0 || same == _pages.end() ? 0 : int(same - _pages.begin());
    if (PageId() != before) _picture = 0;
}

std::vector<Gacha> GachaTopModel::FindOpenGachas() const {
    if (_player->IsInTutorial()) {
        const auto first = GetFirstDraw();
        return first ? std::vector<Gacha>{{first->gacha_id, {{first->id}}}} : std::vector<Gacha>();
    }
    std::vector<Gacha> open = _draws->GachaList;
    std::erase_if(open,
                  [this](const Gacha& gacha) { return std::ranges::all_of(_offers->Of(gacha), &DrawOffer::IsUsedUp); });
    return open;
}

DrawPage GachaTopModel::MakePage(const Gacha& gacha) const {
    constexpr int hidesLineup = 1, hidesOdds = 2;
    DrawPage page{gacha.gachaId};
    const auto row = _master->gachas.GetById(gacha.gachaId);
    if (!row) return page;
    page.name = GetText(row->name);
    page.introduction = GetText(row->introduction);
    page.until = GetEndText(*row);
    page.hasLineup = (row->detail_button & hidesLineup) == 0;
    page.hasOdds = (row->detail_button & hidesOdds) == 0;
    return page;
}

void GachaTopModel::SelectPage(int index) {
    _shared->Of<ChosenDraw>().page = index;
    _picture = 0;
}

std::vector<DrawOffer> GachaTopModel::Offers() const {
    return _gachas.empty() ? std::vector<DrawOffer>() : _offers->Of(_gachas[size_t(PageIndex())]);
}

GachaTopModel::FeaturedCard GachaTopModel::Featured() const {
    const auto pictures = Pictures();
    if (pictures.empty()) return {};
    const auto& picture = *pictures[_picture % pictures.size()];
    FeaturedCard card{.picture = picture.bg};
    const auto row = _master->cards.GetById(picture.card_id);
    if (!row) return card;
    card.id = row->id;
    card.rank = _masterUtility->GetCardMaxRank(row->id);
    const int level = _masterUtility->GetCardMaxLevel(row->rarity, card.rank);
    card.power = *Format("{0:#,0}", _player->GetCardPower(row->id, level));
    DeckCardStatus best(row->id, nullptr);
    best.skillLevel = _masterUtility->GetSkillMaxLevel(row->skill_level_id);
    card.skill = _skills->Describe(best).summary;
    return card;
}

// A newcomer only looks at it.
void GachaTopModel::OpenFeatured() {
    OpenCard(Featured().id, "M08_08", _player->IsInTutorial() ? CardDetailOrigin::Tutorial : CardDetailOrigin::Library);
}

void GachaTopModel::OpenOffer(const DrawOffer& offer) {
    if (!CanInput()) return;
    _shared->Of<ChosenDraw>().way = offer.way;
    if (_player->IsInTutorial()) ShowDrawAsync(_tutorial->PlayTutorialGachaAsync());
    else NavigateAsync(offer.IsPaidWithItem() ? "M12_12" : "M12_11");
}

}  // namespace game
