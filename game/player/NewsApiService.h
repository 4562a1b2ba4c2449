// News, a page of ten at a time.
#pragma once

#include "game/player/FeatureService.h"
#include "game/player/PlayerRecords.h"

namespace game {

struct News {
    std::string title, text, openAt, closeAt, tag, subTag, id;
    std::string bannerName, bannerUrl, imageName, imageUrl;
    int priority = 0;
    std::string createdAt, updatedAt;
    FIELDS(News, (), title, text, openAt, closeAt, tag, subTag, id, bannerName, bannerUrl, imageName, imageUrl,
           priority, createdAt, updatedAt)
};

struct NewsResponse : BaseResponse {
    int perPage = 0, total = 0;
    int currentPage = 0, lastPage = 0;  // from 1
    int from = 0, to = 0;               // places of the first and last entry
    Records<News> data;
    FIELDS(NewsResponse, (BaseResponse), perPage, total, currentPage, lastPage, from, to, data)
};

class NewsApiService : public FeatureService {
  public:
    std::optional<NewsResponse> NewsPage;

    Task<bool> GetNewsAsync(std::string category, int page);  // no category: of all
    std::string GetNewsPageUrl(std::string_view id) const;    // the whole text as a web page
};

}  // namespace game
