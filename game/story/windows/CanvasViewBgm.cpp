#include "game/story/windows/CanvasViewBgm.h"

namespace game {

void CanvasViewBgm::Open() {
    if (_bgm.empty()) {
        if (_isStopBgmIfNoneBgm) _engine->Sound().StopBgm();
        return;
    }
    const std::string path = _engine->DataManager().Settings().Sound().LabelToFilePath(_bgm);
    _engine->Sound().PlayBgm(*_engine->AssetFiles().GetFileCreateIfMissing(path));
}

}  // namespace game
