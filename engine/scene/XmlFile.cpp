/*
 * Loads XML and turns byte offsets back into line numbers, so that a mistake is reported with its
 * file and line.
 */
#include "engine/scene/XmlFile.h"

#include "engine/core/Log.h"
#include "engine/scene/SceneBuilder.h"

namespace engine {

XmlFile::XmlFile(std::string fileName, std::string_view text) : _name(std::move(fileName)) {
    // Gathered before parsing, since a failed parse already needs Place.
    for (size_t at = text.find('\n'); at != text.npos; at = text.find('\n', at + 1)) _lineEnds.push_back(ptrdiff_t(at));
    const auto result = _document.load_buffer(text.data(), text.size());
    if (!result) throw SceneError(Join(Place(result.offset), ": ", result.description()));
}

std::string XmlFile::Place(pugi::xml_node node) const { return Place(node.offset_debug()); }

std::string XmlFile::Place(ptrdiff_t offset) const {
    const auto line = std::ranges::lower_bound(_lineEnds, offset) - _lineEnds.begin() + 1;
    return Join(_name, ":", line);
}

void Mistakes::ThrowIfAny() const {
    if (!_lines.empty()) throw SceneError(_lines);
}

}  // namespace engine
