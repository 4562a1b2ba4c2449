// A parsed text that can name the line of each of its elements.
#pragma once

#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class XmlFile {
  public:
    // Throws SceneError when the text is no XML.
    XmlFile(std::string name, std::string_view text);

    pugi::xml_node Root() const { return _document.document_element(); }
    const pugi::xml_document& Document() const { return _document; }
    std::string Place(pugi::xml_node node) const;  // "theme.xml:12"

  private:
    std::string Place(ptrdiff_t offset) const;
    std::string _name;
    std::vector<ptrdiff_t> _lineEnds;
    pugi::xml_document _document;
};

// Mistakes found while reading on.
class Mistakes {
  public:
    void Add(std::string place, std::string_view what) { _lines += (_lines.empty() ? "" : "\n") + place + ": " + std::string(what); }
    void ThrowIfAny() const;

  private:
    std::string _lines;
};

}  // namespace engine
