// Cards, decks and artists.
#include "game/menu/artists/ArtistOrdersModel.h"
#include "game/menu/growth/CardLevelUpModel.h"
#include "game/menu/growth/CardRankUpModel.h"
#include "game/menu/growth/SkillLevelUpModel.h"
#include "game/menu/parts/ChosenCard.h"
#include "game/menu/parts/SelectedArtist.h"
#include "game/menu/parts/SelectedDeck.h"
#include "main/screens/ScreenOpener.h"

namespace game {

namespace {

void ChooseCard(SharedValues& shared) { shared.Of<ChosenCard>().id = "card_024"; }  // one that can grow

void ChooseArtist(SharedValues& shared) {
    shared.Of<ChosenArtist>().id = "c003";  // has wishes that are fulfilled
}

void ChooseDeck(SharedValues& shared) {
    shared.Of<ChosenDeck>().no = 1;
    shared.Of<ChosenDeck>().slot = 1;
    shared.Of<ChosenDeck>().cardIds = {"card_040", "card_004", "card_020", "card_032"};
}

void ChooseSwap(SharedValues& shared) {
    ChooseDeck(shared);
    shared.Of<ChosenDeck>().newCardId = "card_047";
}

// On the screen below the one that opens.
template <class Model>
Task<> ChooseItems(Container& services) {
    services.Get<Model>().Plan().ChooseBest();
    return {};
}

template <class Model>
Task<> Train(Container& services) {
    co_await ChooseItems<Model>(services);
    if (!co_await services.Get<Model>().TrainAsync()) throw std::runtime_error("the card can't be trained any more");
}

Task<> RankUp(Container& services) {
    if (!co_await services.Get<CardRankUpModel>().LimitBreakAsync())
        throw std::runtime_error("the card can't reach another rank");
}

Task<> FulfilWishes(Container& services) { co_await services.Get<ArtistOrdersModel>().ReceiveAllAsync(); }

Task<> ReachArtistRank(Container& services) {
    services.Get<SelectedArtist>().Choose("c005");  // has the reward of a rank to give
    if (!co_await services.Get<ArtistOrdersModel>().ReceiveRankRewardAsync())
        throw std::runtime_error("the artist has no reward left to give");
}

const ScreenSetup setups[] = {{"M07_03", {.above = "M07_08", .set = ChooseCard}},
                              {"M07_04", {.above = "M07_10", .set = ChooseCard}},
                              {"M07_05", {.above = "M07_09", .set = ChooseCard}},
                              {"M07_06", {.above = "M07_02", .set = ChooseDeck}},
                              {"M07_07", {.above = "M07_06", .set = ChooseSwap}},
                              {"M07_11", {.above = "M07_02", .set = ChooseDeck}},
                              {"M07_13", {.above = "M07_03", .prepare = Train<CardLevelUpModel>}},
                              {"M07_14", {.above = "M07_03", .prepare = ChooseItems<CardLevelUpModel>}},
                              {"M07_15", {.above = "M07_05", .prepare = Train<SkillLevelUpModel>}},
                              {"M07_16", {.above = "M07_05", .prepare = ChooseItems<SkillLevelUpModel>}},
                              {"M07_17", {.above = "M07_04", .prepare = RankUp}},
                              {"M07_18", {.above = "M07_04"}},
                              {"M07_19", {.above = "M07_02", .set = ChooseDeck}},
                              {"M07_23", {.above = "M08_07"}},
                              {"M07_24", {.above = "M08_07"}},
                              {"M08_02", {.set = ChooseArtist}},
                              {"M08_03", {.above = "M08_02"}},
                              {"M08_05", {.above = "M08_02", .set = ChooseArtist}},
                              {"M08_08", {.above = "M08_07", .set = ChooseCard}},
                              {"M08_09", {.above = "M08_01", .prepare = ReachArtistRank}},
                              {"M08_10", {.above = "M08_02", .set = ChooseArtist}},
                              {"M08_11", {.above = "M08_08"}},
                              {"M08_13", {.above = "M08_04"}},
                              {"M08_16", {.above = "M08_08"}},
                              {"M08_17", {.above = "M08_02", .prepare = FulfilWishes}},
                              {"M08_18", {.set = ChooseArtist}}};

}  // namespace

}  // namespace game
