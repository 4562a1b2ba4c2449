#include "engine/content/Catalog.h"

#include <cstring>

namespace engine {

std::string_view CatalogFile::Address() const {
    std::string_view address = path;
    size_t dot = address.rfind('.');
    return dot == address.npos || address.find('/', dot) != address.npos ? address : address.substr(0, dot);
}

Catalog Catalog::Read(std::string_view text, std::string_view name) {
    auto catalog = ReadJson<Catalog>(text, name);
    auto check = [&](bool right, const std::string& what) {
        if (!right) throw JsonError(std::string(name) + ": " + what);
    };
    auto isBundle = [&](int index) { return index >= 0 && index < int(catalog.bundles.size()); };
    for (auto& bundle : catalog.bundles) {
        // Both become file names.
        bool plain = !bundle.file.empty() && bundle.file[0] != '.' &&
                     std::ranges::all_of(bundle.file, [](unsigned char c) { return std::isalnum(c) || strchr("._-", c); });
        check(plain, "the name of a bundle has letters that are not allowed");
        check(bundle.sha256.size() == 64 && bundle.sha256.find_first_not_of("0123456789abcdef") == std::string::npos,
              bundle.file + " has no SHA-256");
        for (int needed : bundle.needs) check(isBundle(needed), bundle.file + " needs a bundle that isn't there");
    }
    for (auto& file : catalog.files) {
        check(isBundle(file.bundle), file.path + " lies in a bundle that isn't there");
        uint64_t room = catalog.bundles[file.bundle].size;
        check(file.offset <= room && file.size <= room - file.offset, file.path + " lies outside its bundle");
    }
    return catalog;
}

std::vector<int> Catalog::WithNeeds(int bundle) const {
    std::vector<int> found{bundle};
    for (size_t i = 0; i < found.size(); ++i)
        for (int needed : bundles[found[i]].needs)
            if (std::ranges::find(found, needed) == found.end()) found.push_back(needed);
    return found;
}

}  // namespace engine
