// A page with a movie over its picture, which stays where no movie can be played.
#pragma once

#include "engine/video/MoviePlayer.h"
#include "game/menu/guides/GuidePageCell.h"
#include "game/menu/guides/TutorialMovieModel.h"

namespace game {

class MoviePageCell : public GuidePageCell {
  public:
    Task<> Play();
    void Stop() { _movie->Stop(); }

  private:
    Ref<Picture> _picture;
    Ref<MoviePlayer> _movie;
    FIELDS(MoviePageCell, (GuidePageCell), _picture, _movie)

    void UpdateCellView() override;

    Inject<TutorialMovieModel> _movies;
};

}  // namespace game
