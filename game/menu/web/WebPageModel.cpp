#include "game/menu/web/WebPageModel.h"

#include "engine/core/World.h"
#include "engine/tour/Tour.h"
#include "game/Installer.h"
#include "game/app/ExternalLinkHelper.h"

namespace game {

namespace {

// For tours: wait page
bool IsPageSeen(const Tour::Words&) {
    const Scene* scene = World::Current().ActiveScene();
    return scene && std::ranges::any_of(scene->Roots(), [](auto& root) {
               return std::ranges::any_of(root->template GetInChildren<WebView>(), &WebView::IsSeen);
           });
}

const Installer installer([](Container& services) {
    services.Bind<WebPageModel>();
    Tour::AddCondition("page", IsPageSeen);
});

}  // namespace

bool WebPageModel::LoadPage(WebView& page) const {
    constexpr double timeoutSeconds = 10;
    std::string url = _shared->Of<OpenPage>().address;
    if (url.empty()) return false;
    // The time makes every address new, so that no cache on the way answers with an old page. Behind the mark of a place
    // on the page nobody would see it.
    const size_t end = std::min(url.find('#'), url.size());
    const bool hasQuery = url.find('?') < end;
    url.insert(end, (hasQuery ? "&" : "?") + *Format("timeStamp={0:yyyyMMddHHmmss}", GameUtility::GetNow()));
    page.LoadURL(url, timeoutSeconds);
    page.Hide(false);
    return true;
}

}  // namespace game
