// The web pages that the game shows, put into one frame that has the game's colours.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

#include "demo/server/Rows.h"

namespace demo {

class Pages {
  public:
    explicit Pages(std::filesystem::path folder) : _folder(std::move(folder)) {}

    std::optional<std::string> Find(std::string_view name) const;  // "terms.html"
    std::string News(const NoticeRow& news, std::string_view pictureUrl) const;
    std::string SignIn(std::string_view session, bool hasFailed) const;

  private:
    std::string Frame(std::string_view content) const;
    std::filesystem::path _folder;
};

}  // namespace demo
