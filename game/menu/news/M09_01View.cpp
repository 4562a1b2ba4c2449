#include "game/menu/news/M09_01View.h"

namespace game {

Task<> M09_01View::ShowPage(int page) {
    if (!co_await _service->GetNewsAsync(_category, page)) co_return;  // the player has been told
    const NewsResponse& answer = *_service->NewsPage;
    const int last = std::max(answer.lastPage, 1);
    _page = page;
    _news.SetCellData(answer.data);
    _empty->SetActive(answer.data.empty());
    _pages->SetActive(last > 1);
    _textPage->SetText(_model->GetText("UI_TEXT_FRACTION", TextArguments{page, last}));
    _buttonPrevPage->SetInteractable(page > 1);
    _buttonNextPage->SetInteractable(page < last);
}

void M09_01View::OnClickNews(const RecordPtr<News>& news) {
    if (!news->id.empty()) _links->OpenUrlInWebViewAsync(_service->GetNewsPageUrl(news->id));
}

}  // namespace game
