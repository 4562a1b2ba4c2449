/*
 * Parses the template files into one shared table, from template name to the XML node that
 * describes it. The table is built on the first call of Loaded and lives until Forget; further
 * text can be added to it with Read. Mistakes are gathered over all files and thrown together at
 * the end of the constructor.
 */
#include "engine/scene/Templates.h"

#include <filesystem>

#include "engine/core/Assets.h"
#include "engine/core/Log.h"

namespace engine {

namespace {
std::unique_ptr<Templates> loaded;
}

Templates& Templates::Loaded() {
    // If the constructor throws, `loaded` stays null and the next call reads the files again.
    if (!loaded) loaded.reset(new Templates);
    return *loaded;
}

// This also drops what was added through Read, and leaves every Template and node taken from the
// table dangling.
void Templates::Forget() { loaded = nullptr; }

Templates::Templates() {
    Mistakes mistakes;
    std::error_code error;
    std::vector<std::filesystem::path> paths;
    // With the error code a missing folder gives no templates instead of an exception.
    for (const auto& entry : std::filesystem::directory_iterator(RootFolder() / "assets/templates", error))
        if (entry.path().extension() == ".xml") paths.push_back(entry.path());
    // Directory order is unspecified; sorting makes it predictable which of two equal names is
    // kept.
    std::ranges::sort(paths);
    for (const auto& path : paths) {
        const std::string name = "templates/" + path.filename().string();
        Read(name, ReadAsset(name).value_or(""), mistakes);
    }
    mistakes.ThrowIfAny();
}

void Templates::Read(const std::string& name, std::string_view text, Mistakes& mistakes) {
    // The file is held by pointer so that its address stays valid when the vector grows: each
    // Template points to it, and its nodes live in its document.
    _files.push_back(std::make_unique<XmlFile>(name, text));
    const XmlFile& file = *_files.back();
    for (const pugi::xml_node node : file.Root().children()) {
        if (node.type() != pugi::node_element) continue;
        const auto first = node.find_child([](pugi::xml_node child) { return child.type() == pugi::node_element; });
        const std::string_view templateName = node.attribute("name").value();
        if (node.name() != std::string_view("template") || templateName.empty() || !first) {
            mistakes.Add(file.Place(node), "expected <template name=\"...\"> with one object inside");
            continue;
        }
        const bool hasSlot(node.find_node([](pugi::xml_node each) { return each.name() == std::string_view("slot"); }));
        // try_emplace leaves an existing entry alone, so the first template of a name stays.
        if (!byName.try_emplace(std::string(templateName), Template{&file, node, first, hasSlot}).second)
            mistakes.Add(file.Place(node), Join("there are two templates '", templateName, "'"));
    }
}

}  // namespace engine
