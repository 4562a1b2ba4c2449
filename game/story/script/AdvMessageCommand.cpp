#include "game/story/script/AdvMessageCommand.h"

#include "game/story/sheets/AdvColumnReader.h"

namespace game {

std::string AdvMessageCommand::Text() const {
    return AdvColumnReader::GetLocalizedText(RowData(), AdvColumnName::Text);
}

void AdvMessageCommand::DoCommand(AdvEngine& engine) {
    isWait = false;
    _engine = &engine;
    _target = FindTarget(engine);
    if (_target) Send(*_target);
}

bool AdvMessageCommand::UpdateWait(AdvEngine&) { return isWait && _target; }

}  // namespace game
