#include "game/menu/news/NotificationItem.h"

namespace game {

void NotificationItem::UpdateCellView() {
    const News& news = *Data();
    const auto date = GameUtility::TryParseDate(news.openAt);
    _tag->Show(news.tag);
    _date->SetText(date ? GameUtility::FormatDateTime(date->ToLocal()) : "");
    _title->SetText(news.title);
    _resolved->SetActive(news.subTag == "resolved");
    _appendix->SetActive(news.subTag == "appendix");
    _image->GetObject().SetActive(!news.bannerUrl.empty());
    _image->Show(news.bannerUrl);
}

}  // namespace game
