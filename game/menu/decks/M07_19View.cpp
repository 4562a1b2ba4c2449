#include "game/menu/decks/M07_19View.h"

namespace game {

Task<> M07_19View::PlatformOnFocus(bool) {
    const auto show = [this](Text& text, std::optional<int> power) {
        text.SetText(power ? *Format("{0:#,0}", *power) : _model->GetText("UI_TEXT_HYPHEN"));
    };
    const DeckPowerDetailModel::Parts parts = _model->Compute();
    show(*_total, parts.total);
    show(*_cards, parts.cards);
    show(*_artists, parts.artists);
    show(*_supporter, parts.supporter);
    show(*_song, parts.song);
    return {};
}

}  // namespace game
