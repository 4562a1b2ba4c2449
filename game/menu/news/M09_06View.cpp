#include "game/menu/news/M09_06View.h"

namespace game {

Task<> M09_06View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) co_return;
    co_await _service->GetExternalLinksAsync();  // without an answer the last one still helps
    _links.SetCellData(_service->ExternalLinks, false);
    _empty->SetActive(_service->ExternalLinks.empty());
}

}  // namespace game
