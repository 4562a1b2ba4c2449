// A piece of news in a list of them:
//
//   EnhScrollerController<NotificationItem> _news;     // <List field="_news" cell="NotificationItem"/>
//   _news.SetCellData(answer.data, false);
//   void OnClickNews(const RecordPtr<News>& news);
#pragma once

#include "game/menu/news/NotificationTag.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/WebPicture.h"
#include "game/player/NewsApiService.h"

namespace game {

class NotificationItem : public EnhCellView<RecordPtr<News>> {
    Ref<NotificationTag> _tag;
    Ref<Text> _date, _title;
    Ref<Object> _resolved, _appendix;  // what has happened since
    Ref<WebPicture> _image;
    FIELDS(NotificationItem, (ListCell), _tag, _date, _title, _resolved, _appendix, _image)

    void UpdateCellView() override;
};

}  // namespace game
