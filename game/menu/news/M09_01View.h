// The news, some on each page. Three screens show them: all, or those of one category.
#pragma once

#include "game/app/ExternalLinkHelper.h"
#include "game/app/SceneView.h"
#include "game/menu/news/NotificationItem.h"
#include "game/menu/parts/PageTurner.h"

namespace game {

class M09_01View : public ScreenView<> {
    std::string _category;  // empty: all
    EnhScrollerController<NotificationItem> _news;
    Ref<Object> _empty;
    Ref<PageTurner> _pages;
    FIELDS(M09_01View, (SceneView), _category, _news, _empty, _pages)
    METHODS(M09_01View, SceneView, OnClickNews, OnClickReturn)

    Task<> Start() override;
    // Whoever comes back from an article finds the same page.
    Task<> PlatformOnFocus(bool) override { return ShowPage(std::exchange(_isReading, false) ? _pages->Page() : 1); }
    Task<> ShowPage(int page);

    void OnClickNews(const RecordPtr<News>& news);
    void OnClickReturn() { _model->NavigateAsync("M02_01", false); }

    Inject<NewsApiService> _service;
    Inject<ExternalLinkHelper> _links;
    bool _isReading = false;
};

}  // namespace game
