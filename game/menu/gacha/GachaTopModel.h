// The draws that are open now: a page for each, and the cards in the pictures behind it. Within the first start that is
// the first draw alone, which costs nothing and isn't asked about.
#pragma once

#include "game/menu/gacha/ChosenDraw.h"
#include "game/menu/gacha/DrawPresenter.h"
#include "game/player/TutorialApiService.h"
#include "game/rules/CardSkills.h"

namespace game {

struct DrawPage {
    std::string gachaId, name, introduction, until;
    bool hasLineup = false, hasOdds = false;
};

class GachaTopModel : public DrawPresenter {
  public:
    // Asks the server. An older list is better than none.
    Task<> RefreshAsync();
    // Stays at the page that was turned to as long as it is there.
    void ListPages();

    const std::vector<DrawPage>& Pages() const { return _pages; }
    int PageIndex() const { return _shared->Of<ChosenDraw>().page; }
    void SelectPage(int index);
    std::vector<DrawOffer> Offers() const;
    uint32_t GetOwnedCount(std::string_view itemId) const { return _player->GetItemCount(itemId); }

    // Strong as it can be.
    struct FeaturedCard {
        std::string id, picture, power, skill;
        int rank = 0;
    };
    FeaturedCard Featured() const;
    bool HasSeveralPictures() const { return Pictures().size() > 1; }
    void NextPicture() { ++_picture; }

    // What the next screen must know.
    void ChooseGacha() { _shared->Of<ChosenDraw>().gachaId = PageId(); }
    void OpenOffer(const DrawOffer& offer);
    void OpenFeatured();

  private:
    std::string PageId() const { return _pages.empty() ? "" : _pages[size_t(PageIndex())].gachaId; }
    GachaBackgroundTable::Rows Pictures() const { return GetClientMaster().AssetGachaBG.GetBackgrounds(PageId()); }
    std::vector<Gacha> FindOpenGachas() const;
    DrawPage MakePage(const Gacha& gacha) const;

    Inject<GachaApiService> _draws;
    Inject<PlayerDataService> _player;
    Inject<TutorialApiService> _tutorial;
    Inject<CardSkills> _skills;
    std::vector<Gacha> _gachas;
    std::vector<DrawPage> _pages;  // of these
    size_t _picture = 0;
};

}  // namespace game
