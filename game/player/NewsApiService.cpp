/*
 * Fetches news by page, at most ten entries each, keeps the page answered last and builds the
 * address of a single entry.
 */
#include "game/player/NewsApiService.h"

#include "game/server/ApiCallExecutor.h"

namespace game {

namespace {
struct News_Get : GetRequest {
    using Response = NewsResponse;
    REQUEST(News_Get)
};
}  // namespace

Task<bool> NewsApiService::GetNewsAsync(std::string category, int page) {
    // Without a category the filter is left out: page 2 asks for ?page=2&max=10, and category a
    // for ?category=a&page=2&max=10.
    std::string only = category.empty() ? "" : "category=" + category + "&";
    auto request = New<News_Get>("api/news?" + only + "page=" + std::to_string(page) + "&max=10");
    return Send(request, [this](const NewsResponse& answer) { NewsPage = answer; });
}

std::string NewsApiService::GetNewsPageUrl(std::string_view id) const {
    return _api->server->UrlOf("api/news/" + std::string(id));
}

}  // namespace game
