// Fetches just enough for the first live.
#pragma once

#include "game/menu/title/DownloadView.h"

namespace game {

class M01_06View : public DownloadView {
    FIELDS(M01_06View, (DownloadView))
    Task<> Run() override;
};

}  // namespace game
