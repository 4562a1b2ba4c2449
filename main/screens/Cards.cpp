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

const ScreenSetup setups[] = {{SceneId::M07_03, {.above = SceneId::M07_08, .set = ChooseCard}},
                              {SceneId::M07_04, {.above = SceneId::M07_10, .set = ChooseCard}},
                              {SceneId::M07_05, {.above = SceneId::M07_09, .set = ChooseCard}},
                              {SceneId::M07_06, {.set = ChooseDeck}},
                              {SceneId::M07_07, {.above = SceneId::M07_06, .set = ChooseSwap}},
                              {SceneId::M07_11, {.above = SceneId::M07_02, .set = ChooseDeck}},
                              {SceneId::M07_13, {.above = SceneId::M07_03, .prepare = Train<CardLevelUpModel>}},
                              {SceneId::M07_14, {.above = SceneId::M07_03, .prepare = ChooseItems<CardLevelUpModel>}},
                              {SceneId::M07_15, {.above = SceneId::M07_05, .prepare = Train<SkillLevelUpModel>}},
                              {SceneId::M07_16, {.above = SceneId::M07_05, .prepare = ChooseItems<SkillLevelUpModel>}},
                              {SceneId::M07_17, {.above = SceneId::M07_04, .prepare = RankUp}},
                              {SceneId::M07_18, {.above = SceneId::M07_04}},
                              {SceneId::M07_19, {.above = SceneId::M07_02, .set = ChooseDeck}},
                              {SceneId::M07_23, {.above = SceneId::M08_07}},
                              {SceneId::M07_24, {.above = SceneId::M08_07}},
                              {SceneId::M08_02, {.set = ChooseArtist}},
                              {SceneId::M08_03, {.above = SceneId::M08_02}},
                              {SceneId::M08_05, {.set = ChooseArtist}},
                              {SceneId::M08_08, {.above = SceneId::M08_07, .set = ChooseCard}},
                              {SceneId::M08_09, {.above = SceneId::M08_01, .prepare = ReachArtistRank}},
                              {SceneId::M08_10, {.set = ChooseArtist}},
                              {SceneId::M08_11, {.above = SceneId::M08_08}},
                              {SceneId::M08_13, {.above = SceneId::M08_04}},
                              {SceneId::M08_16, {.above = SceneId::M08_08}},
                              {SceneId::M08_17, {.above = SceneId::M08_02, .prepare = FulfilWishes}},
                              {SceneId::M08_18, {.set = ChooseArtist}}};

}  // namespace

}  // namespace game
