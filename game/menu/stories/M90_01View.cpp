#include "game/menu/stories/M90_01View.h"

namespace game {

Task<> M90_01View::Start() {
    co_await _model->InitializeAsync();
    const auto scenarios = co_await _model->LoadScenariosAsync();
    _engine->BootFromExportData(*scenarios);
    _engine->StartGame();
}

void M90_01View::Update() {
    _name->SetText(_engine->Page().CharacterLabel());
    _line->SetText(_engine->Page().Text());
}

void M90_01View::OnClickPage() {
    _engine->UiManager().IsInputTrig = true;
    if (_engine->SelectionManager().IsWaitInput()) _engine->SelectionManager().Select(0);
    else _engine->Page().InputSendMessage();
}

}  // namespace game
