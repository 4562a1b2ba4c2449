#include "game/menu/web/WebPageModel.h"

#include "game/app/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<WebPageModel>(); });

bool WebPageModel::LoadPage(WebView& page) const {
    constexpr double timeoutSeconds = 10;
    const std::string& url = context->WebViewUrl;
    if (url.empty()) return false;
    // The time makes every address new, so that no cache on the way answers with an old page.
    const auto stamp = Format("timeStamp={0:yyyyMMddHHmmss}", GameUtility::GetNow());
    page.LoadURL(url + (url.find('?') == url.npos ? "?" : "&") + *stamp, timeoutSeconds);
    page.Hide(false);
    return true;
}

}  // namespace game
