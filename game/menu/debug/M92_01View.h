// The API tester: every request of the game by a tap, with the server's answer to it.
#pragma once

#include "game/menu/debug/AnswerView.h"
#include "game/menu/debug/ApiTesterModel.h"
#include "game/menu/debug/ToolView.h"

namespace game {

struct ServerApiRow {
    std::string name, subject;
    bool isChosen = false;
};

class M92_01CellView : public EnhCellView<ServerApiRow> {
    Ref<Text> _text, _subject;
    Ref<Object> _chosen;
    FIELDS(M92_01CellView, (ListCell), _text, _subject, _chosen)

    void UpdateCellView() override;
};

class M92_01View : public ToolView {
    EnhScrollerController<M92_01CellView> _scrollerController;
    Ref<AnswerView> _answer;
    FIELDS(M92_01View, (ToolView), _scrollerController, _answer)
    METHODS(M92_01View, ToolView, OnClickApi)

    Task<> PlatformOnFocus(bool isLoad) override;
    void ShowApis();
    Task<> OnClickApi(const ServerApiRow& row);

    Inject<ApiTesterModel> _tester;
    std::string _chosen;
};

}  // namespace game
