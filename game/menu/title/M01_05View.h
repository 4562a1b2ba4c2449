// Fetches what is new since the last time.
#pragma once

#include "game/menu/title/DownloadView.h"

namespace game {

class M01_05View : public DownloadView {
    FIELDS(M01_05View, (DownloadView))
    Task<> Run() override;
};

}  // namespace game
