#include "game/menu/news/M09_01View.h"

namespace game {

Task<> M09_01View::Start() {
    _pages->Turned.Subscribe(this, [this](int page) { ShowPage(page); });
    return SceneView::Start();
}

Task<> M09_01View::ShowPage(int page) {
    if (!co_await _service->GetNewsAsync(_category, page)) co_return;  // the player has been told
    const NewsResponse& answer = *_service->NewsPage;
    _news.SetCellData(answer.data, false);
    _empty->SetActive(answer.data.empty());
    _pages->Show(page, std::max(answer.lastPage, 1));
}

void M09_01View::OnClickNews(const RecordPtr<News>& news) {
    if (news->id.empty()) return;
    _isReading = true;
    _links->OpenUrlInWebViewAsync(_service->GetNewsPageUrl(news->id));
}

}  // namespace game
