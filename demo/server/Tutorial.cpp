// The first run: its steps, the player's name, a favourite artist's card and the first draw.
#include "demo/server/Draws.h"
#include "demo/server/Names.h"
#include "demo/server/Routes.h"

namespace demo {

namespace {

constexpr int nameStep = 300, cardStep = 800, drawStep = 900, lastStep = 1000;

void Reach(Account& player, int step) { player.player.tutorialStep = std::max(player.player.tutorialStep, step); }

void AnswerAll(Call& call) {
    call.answer.Add("gachaResult", call.Player().tutorialDraw)
        .Add("gachaPlayCount", call.Player().tutorialDraws)
        .Add("player", call.Player().player);
    call.Player().WriteChanges(call.answer);
}

const GachaDetailRow& TutorialWay(Call& call) {
    for (auto& draw : call.world.gachas)
        if (draw.type == "tutorial")
            for (auto& way : call.world.gachaDetails)
                if (way.gacha_id == draw.id) return way;
    throw Refusal{"NOT_FOUND"};
}

}  // namespace

void AdvanceTutorial(Call& call) {
    int step = int(call.Number());
    if (step > lastStep) throw Refusal{"BAD_REQUEST"};
    Reach(call.Player(), step);
    AnswerAll(call);
}

void EnterName(Call& call) {
    call.Player().player.name = CheckName(call.world, call.body["name"].Text());
    Reach(call.Player(), nameStep);
    AnswerAll(call);
}

void ReceiveTutorialCard(Call& call) {
    auto& player = call.Player();
    bool isOffered = std::any_of(call.world.characters.begin(), call.world.characters.end(),
                                 [&](auto& artist) { return artist.tutorial_card_id == call.Name(); });
    if (!isOffered || player.player.tutorialStep >= cardStep) throw Refusal{"BAD_REQUEST"};
    player.Gain("card", call.Name(), 1);
    player.player.mainCardId = call.Name();
    Reach(player, cardStep);
    AnswerAll(call);
}

// May be repeated: the cards are given only when the player is content with them.
void PlayTutorialDraw(Call& call) {
    auto& player = call.Player();
    auto& way = TutorialWay(call);
    if (!player.InTutorial() || player.tutorialDraws >= way.limit_count) throw Refusal{"LIMIT_REACHED"};
    ++player.tutorialDraws;
    player.tutorialDraw.clear();
    for (auto& card : DrawCards(call, way)) {
        bool isOwned =
            FindBy(player.cards, &Card::cardId, card) || FindBy(player.tutorialDraw, &GainedObject::id, card);
        if (isOwned)
            player.tutorialDraw.push_back(
                {"piece", card, uint32_t(call.world.PiecesFor(*call.world.cards.Find(card)))});
        else player.tutorialDraw.push_back({"card", card, 1});
    }
    Reach(player, drawStep);
    AnswerAll(call);
}

void GetTutorialDraw(Call& call) { AnswerAll(call); }

void EndTutorialDraw(Call& call) {
    auto& player = call.Player();
    if (player.tutorialDraw.empty()) throw Refusal{"BAD_REQUEST"};
    for (auto& drawn : std::exchange(player.tutorialDraw, {})) player.Gain(drawn.type, drawn.id, int(drawn.count));
    Reach(player, lastStep);
    AnswerAll(call);
}

}  // namespace demo
