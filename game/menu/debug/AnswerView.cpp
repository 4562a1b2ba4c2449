#include "game/menu/debug/AnswerView.h"

#include "engine/data/Format.h"
#include "engine/ui/Ui.h"
#include "game/menu/debug/ReadableAnswer.h"

namespace game {

namespace {

std::string_view NameOf(HttpMethod method) {
    switch (method) {
        case HttpMethod::Get: return "GET";
        case HttpMethod::Post: return "POST";
        case HttpMethod::Put: return "PUT";
        case HttpMethod::Delete: return "DELETE";
    }
    return "";
}

}  // namespace

void AnswerView::Wake() {
    ServerAnswers::Came.Subscribe(
        this, [this](const GameServerRequest& request, const HttpResult& answer) { Show(request, answer); });
    Ui::Current().Resized.Subscribe(this, [this] {
        MeasureLines(_lines.GetData());
        _lines->RefreshSizes();
    });
}

void AnswerView::Await(std::string_view what) {
    _isAwaited = true;
    _request->SetText(what);
    _status->SetText("...");
    ShowLines({});
}

void AnswerView::EndAwait() {
    if (!std::exchange(_isAwaited, false)) return;
    _status->SetText("Not sent");
    ShowLines({"There is nothing to send it for."});
}

void AnswerView::Show(const GameServerRequest& request, const HttpResult& answer) {
    _isAwaited = false;
    _request->SetText(Join(NameOf(request.Type()), " ", request.Api()));
    const bool hasFailed = !request.Succeeded();
    _status->SetText(answer.status ? *Format("{0} | {1:#,0} bytes", answer.status, answer.body.size()) : "No answer");
    _status->SetColor(Theme::Get().FindColor(hasFailed ? "coral-pale" : "leaf-pale"));
    ShowLines(ReadableAnswer(answer.body.empty() ? answer.error : answer.body));
}

void AnswerView::ShowLines(const std::vector<std::string>& lines) {
    std::vector<AnswerLine> rows;
    for (const std::string& line : lines) rows.push_back({line});
    MeasureLines(rows);
    _lines.SetCellData(std::move(rows));
}

void AnswerView::MeasureLines(std::span<AnswerLine> lines) {
    constexpr size_t surelyFits = 36;  // characters; measuring each of ten thousand lines would be felt
    const float width = _measure->GetObject().transform.Rect().Size().x;
    for (AnswerLine& line : lines) {
        if (line.text.size() <= surelyFits) continue;
        _measure->SetText(line.text);
        line.cellSize = _measure->PreferredHeight(width);
    }
    _measure->SetText("");
}

}  // namespace game
