// What can be downloaded: bundles of files, and which file has which address. Made by demo/tools/pack.py.
//
// A bundle is a plain tar file. The catalog says where in it each file lies, so nothing is unpacked; and how the
// whole bundle has to look, so nothing damaged is used.
#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/data/Json.h"

namespace engine {

struct CatalogBundle {
    std::string file;  // beside the catalog
    uint64_t size = 0;
    std::string sha256;      // hexadecimal
    std::vector<int> needs;  // bundles that its files use
    FIELDS(CatalogBundle, (), file, size, sha256, needs)
};

struct CatalogFile {
    std::string path;  // "stages/Stage_m001_easy.json"; the address is the same without the ending
    int bundle = 0;
    uint64_t offset = 0, size = 0;
    std::vector<std::string> labels;  // "@Tutorial": what belongs to a part of the game
    FIELDS(CatalogFile, (), path, bundle, offset, size, labels)

    std::string_view Address() const;
};

struct Catalog {
    std::vector<CatalogBundle> bundles;
    std::vector<CatalogFile> files;
    FIELDS(Catalog, (), bundles, files)

    // Throws JsonError when it isn't one, or contradicts itself.
    static Catalog Read(std::string_view text, std::string_view name);

    // The bundle and everything it needs, itself first.
    std::vector<int> WithNeeds(int bundle) const;
};

}  // namespace engine
