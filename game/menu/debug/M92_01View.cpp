#include "game/menu/debug/M92_01View.h"

namespace game {

void M92_01CellView::UpdateCellView() {
    _text->SetText(Data().name);
    _subject->SetText(Data().subject);
    _subject->GetObject().SetActive(!Data().subject.empty());
    _chosen->SetActive(Data().isChosen);
}

Task<> M92_01View::PlatformOnFocus(bool) {
    ShowApis();
    return {};
}

void M92_01View::ShowApis() {
    std::vector<ServerApiRow> rows;
    for (const auto& api : _tester->ServerApis()) {
        const std::string subject = api.subject ? api.subject() : "";
        rows.push_back({api.name, api.subject && subject.empty() ? "nothing yet" : subject, api.name == _chosen});
    }
    _scrollerController.SetCellData(std::move(rows), false);
}

Task<> M92_01View::OnClickApi(const ServerApiRow& row) {
    const std::string name = _chosen = row.name;
    ShowApis();
    _answer->Await(name);
    co_await _tester->CallServerApiAsync(name);
    _answer->EndAwait();
    ShowApis();
}

}  // namespace game
