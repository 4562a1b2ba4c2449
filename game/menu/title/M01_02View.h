// Fetches all that is still missing after the first live.
#pragma once

#include "game/menu/title/DownloadView.h"

namespace game {

class M01_02View : public DownloadView {
    FIELDS(M01_02View, (DownloadView))
    Task<> Run() override;
};

}  // namespace game
