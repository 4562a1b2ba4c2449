#include "game/menu/guides/TutorialPagesModel.h"

#include "game/Installer.h"
#include "game/master/ClientMaster.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<TutorialPagesModel>(); });

std::vector<GuidePage> TutorialPagesModel::BuildRows() const {
    std::vector<GuidePage> pages;
    for (const auto& page : _clientMaster->AssetTutorial.GetPages(_shared->Of<OpenGuide>().key))
        pages.push_back({page->id, page->image, GetText(page->description)});
    return pages;
}

}  // namespace game
