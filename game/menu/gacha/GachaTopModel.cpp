#include "game/menu/gacha/GachaTopModel.h"

#include "engine/data/Format.h"
#include "game/app/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<GachaTopModel>(); });

Task<> GachaTopModel::RefreshAsync() {
    co_await _draws->GetGachasAsync();
    const std::string before = PageId();
    _pages.clear();
    for (const Gacha& gacha : _draws->GachaList)
        if (!std::ranges::all_of(_offers->Of(gacha), &DrawOffer::IsUsedUp)) _pages.push_back(MakePage(gacha));
    const auto same = std::ranges::find(_pages, before, &DrawPage::gachaId);
    SelectPage(same == _pages.end() ? 0 : int(same - _pages.begin()));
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
    _pageIndex = index;
    _picture = 0;
}

// Paid all at once or not at all: several tickets are only offered to who has some.
std::vector<DrawOffer> GachaTopModel::Offers() const {
    const auto gacha = std::ranges::find(_draws->GachaList, PageId(), &Gacha::gachaId);
    if (gacha == _draws->GachaList.end()) return {};
    std::vector<DrawOffer> offers = _offers->Of(*gacha);
    std::erase_if(offers, [](const DrawOffer& offer) { return offer.way->max_play_count > 1 && offer.plays == 0; });
    return offers;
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

void GachaTopModel::OpenOffer(const DrawOffer& offer) {
    _context->SelectedGachaDetail = offer.way;
    NavigateAsync(offer.IsPaidWithItem() ? SceneId::M12_12 : SceneId::M12_11);
}

}  // namespace game
