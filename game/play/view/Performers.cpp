#include "game/play/view/Performers.h"

#include "engine/core/Log.h"
#include "game/characters/Wardrobe.h"

namespace game {

namespace {

constexpr Vec2 size(204, 304);  // of a picture, in pixels and in units of the stage
constexpr float seen = 2.2f;    // metres that it shows: raised arms have room
constexpr float apart = 146, floor = 24;

}  // namespace

Task<> Performers::Invite(std::vector<std::string> cards) {
    const Ref<Performers> self = this;  // the play may be left before all are there
    const int invitation = ++_invitation;
    _dancers.clear();
    std::vector<Outfit> outfits;
    for (const std::string& card : cards) {
        const Outfit outfit = Wardrobe::OfCard(card);
        if (outfit.IsKnown() && std::ranges::find(outfits, outfit.model, &Outfit::model) == outfits.end())
            outfits.push_back(outfit);
    }
    for (const Outfit& outfit : outfits) {
        try {
            const ModelPtr model = co_await Model::Load(outfit.Files());
            if (!self || invitation != _invitation) co_return;
            const auto sheet = std::make_shared<FigureSheet>(model, "dance", size, seen, FigurePicture::Light{});
            _dancers.push_back({sheet, std::make_shared<Sprite>(sheet)});
        } catch (const std::runtime_error& error) {
            LogWarning(outfit.model, " doesn't come to the stage: ", error.what());
        }
    }
}

// Who has the fewest pictures is next. Who comes late gets one picture: better than a gap on the stage.
void Performers::Rehearse(bool mayWork) {
    const auto next = std::ranges::min_element(_dancers, {}, [](const Dancer& dancer) { return dancer.sheet->Made(); });
    for (const Dancer& dancer : _dancers)
        dancer.sheet->mayWork = dancer.sheet->Made() == 0 || (mayWork && &dancer == &*next);
}

void Performers::Draw(Painter& painter, const Mood& mood) const {
    constexpr float round = 8;  // beats of the whole dance
    constexpr Color dark = Color::Hex(0x2A2450);
    const float middle = _dancers.size() % 2 ? 0 : apart / 2;
    for (size_t i = _dancers.size(); i-- > 0;) {
        // The leader in the middle, the others to the right and left of her, a step behind.
        const float side = i % 2 ? 1 : -1, rank = float((i + 1) / 2);
        const Vec2 foot(side * rank * apart - middle, floor + rank * 6);
        const auto& [sheet, sprite] = _dancers[i];
        Mesh* quads = painter.With(sprite);
        const Color color = Blend(dark, Blend({0.85f, 0.82f, 0.95f}, {}, mood.flash), mood.light);
        quads->AddBox({foot - Vec2(60, 11), foot + Vec2(60, 11)},
                      {.color = {0, 0, 0, 0.45f}, .radius = 9, .softness = 8});
        quads->AddQuad({foot - Vec2(size.x / 2, 0), foot + Vec2(size.x / 2, size.y)}, sheet->At(mood.beat / round),
                       {.color = color, .fill = Fill::Picture});
    }
}

}  // namespace game
