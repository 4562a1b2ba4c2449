#include "game/menu/stories/M90_01View.h"

namespace game {

Task<> M90_01View::Start() {
    co_await _model->InitializeAsync();
    const auto scenarios = co_await _model->LoadScenariosAsync();
    _engine->BootFromExportData(*scenarios);
    _engine->StartGame();
}

void M90_01View::Update() {
    const AdvPage& page = _engine->Page();
    _name->SetText(page.NameText());
    _line->SetNovelTextData(page.TextData(), page.CurrentTextLength());
}

void M90_01View::OnClickPage() {
    _engine->UiManager().OnPointerDown();
}

}  // namespace game
