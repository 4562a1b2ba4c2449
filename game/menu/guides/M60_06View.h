// A guide whose pages move: how to play.
#pragma once

#include "game/menu/guides/M60_05View.h"
#include "game/menu/guides/TutorialMovieModel.h"

namespace game {

class M60_06View : public M60_05View {
    FIELDS(M60_06View, (M60_05View))

    void ShowPage() override;
    bool TakesTaps() const override { return true; }  // who knows the movies leaves at once
    void OnDisable() override { _movies->Cleanup(); }

    Inject<TutorialMovieModel> _movies;
};

}  // namespace game
