// What the game server has answered last, word for word.
//
//   _answer->Await(name);
//   co_await _tester->CallServerApiAsync(name);
//   _answer->EndAwait();                      // tells when nothing was sent
#pragma once

#include "engine/ui/Text.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/server/ServerAnswers.h"

namespace game {

struct AnswerLine {
    std::string text;
    float cellSize = 0;
};

class AnswerLineCell : public EnhCellView<AnswerLine> {
    Ref<Text> _text;
    FIELDS(AnswerLineCell, (ListCell), _text)

    void UpdateCellView() override { _text->SetText(Data().text); }
};

class AnswerView : public Component {
  public:
    void Await(std::string_view what);
    void EndAwait();

  private:
    Ref<Text> _request, _status;
    Ref<Text> _measure;  // as the lines are set, to know how high they are
    EnhScrollerController<AnswerLineCell> _lines;
    FIELDS(AnswerView, (), _request, _status, _measure, _lines)

    void Wake() override;
    void Show(const GameServerRequest& request, const HttpResult& answer);
    void ShowLines(const std::vector<std::string>& lines);
    void MeasureLines(std::span<AnswerLine> lines);

    bool _isAwaited = false;
};

}  // namespace game
