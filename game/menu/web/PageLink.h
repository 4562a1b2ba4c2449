// A button that opens a page of the table of links, above the present screen or in the system's browser:
//
//   <TextButton text="Terms" opensPage="URL_M23_03_001"/>
//   <TextButton text="How linking works" opensPage="URL_M21_01_001" PageLink.inBrowser="true"/>
#pragma once

#include "game/app/ExternalLinkHelper.h"

namespace game {

class PageLink : public Component {
    std::string _key;
    bool _inBrowser = false;
    FIELDS(PageLink, (), _key, _inBrowser)

    void Wake() override;

    Inject<ExternalLinkHelper> _links;
};

}  // namespace game
