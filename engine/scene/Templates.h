// For the sources of this folder: the templates of assets/templates, by name.
#pragma once

#include <map>
#include <memory>

#include "engine/scene/XmlFile.h"

namespace engine {

struct Template {
    const XmlFile* file;
    pugi::xml_node node;
    pugi::xml_node first;  // its one object
    bool hasSlot;
};

class Templates {
  public:
    // Read when first asked for, and again after Forget.
    static Templates& Loaded();
    static void Forget();

    // Adds those of a file. `name` says in messages where the text comes from.
    void Read(const std::string& name, std::string_view text, Mistakes& mistakes);

    std::map<std::string, Template, std::less<>> byName;

  private:
    Templates();

    std::vector<std::unique_ptr<XmlFile>> _files;
};

}  // namespace engine
