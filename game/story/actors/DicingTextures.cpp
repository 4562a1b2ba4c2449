#include "game/story/actors/DicingTextures.h"

namespace game {

const std::vector<DicingTextureData::Quad>& DicingTextureData::GetQuads(const DicingTextures& textures) const {
    const DicingTextures::Atlas* sheet = textures.FindAtlas(atlas);
    const int content = textures.cellSize - 2 * textures.padding;
    if (!_quads.empty() || !sheet) return _quads;
    if (std::min({content, textures.cellSize, width, sheet->width, sheet->height}) <= 0) return _quads;
    const int columns = (width - 1) / content + 1;
    const int atlasColumns = (sheet->width - 1) / textures.cellSize + 1;
    const Vec2 size(sheet->width, sheet->height);
    for (int i = 0; i < int(cells.size()); ++i) {
        const Vec2 from(i % columns * content, i / columns * content);
        const Vec2 to = glm::min(from + Vec2(content), Vec2(width, height));
        if (to.x <= from.x || to.y <= from.y) break;  // more squares than the pattern has
        const int cell = std::max(cells[size_t(i)], 0);
        const Vec2 at(cell % atlasColumns * textures.cellSize, cell / atlasColumns * textures.cellSize);
        const Vec2 uv = at + Vec2(textures.padding);
        _quads.push_back({{from, to}, {uv / size, (uv + to - from) / size}, cell == transparent});
    }
    return _quads;
}

void DicingTextureData::ForEachQuad(const Box& position, const Box& uvRect, bool skipsTransparent,
                                    const DicingTextures& textures, const Visit& visit) const {
    const Vec2 size = uvRect.Size(), seen = glm::abs(size), whole(width, height);
    if (seen.x <= 0 || seen.y <= 0) return;
    const Vec2 from = uvRect.min - glm::floor(uvRect.min), to = from + seen;
    const auto place = [&](Vec2 point, Vec2 tile) {
        Vec2 share = (point / whole + tile - from) / seen;
        if (size.x < 0) share.x = 1 - share.x;
        if (size.y < 0) share.y = 1 - share.y;
        return position.min + share * position.Size();
    };
    constexpr float nothing = 1e-5f;  // of a tile
    for (float y = 0; y < to.y - nothing; ++y)
        for (float x = 0; x < to.x - nothing; ++x) {
            const Vec2 tile(x, y);
            const Vec2 low = glm::max(from - tile, Vec2(0)) * whole, high = glm::min(to - tile, Vec2(1)) * whole;
            for (const Quad& quad : GetQuads(textures)) {
                if (skipsTransparent && quad.isAllTransparent) continue;
                const Box cut{glm::max(quad.vertex.min, low), glm::min(quad.vertex.max, high)};
                if (cut.min.x >= cut.max.x || cut.min.y >= cut.max.y) continue;
                const Vec2 texel = quad.uv.Size() / quad.vertex.Size();
                const Vec2 start = quad.uv.min + (cut.min - quad.vertex.min) * texel;
                visit({place(cut.min, tile), place(cut.max, tile)}, {start, start + cut.Size() * texel});
            }
        }
}

const DicingTextureData* DicingTextures::GetTextureData(std::string_view name) const {
    const auto found = std::ranges::find(patterns, name, &DicingTextureData::name);
    return found == patterns.end() ? nullptr : &*found;
}

std::vector<std::string> DicingTextures::GetPatternNameList() const {
    std::vector<std::string> names;
    for (const DicingTextureData& pattern : patterns) names.push_back(pattern.name);
    return names;
}

const DicingTextures::Atlas* DicingTextures::FindAtlas(std::string_view name) const {
    const auto found = std::ranges::find(atlases, name, &Atlas::name);
    return found == atlases.end() ? nullptr : &*found;
}

std::string DicingTextures::AddressOf(std::string_view atlas) const {
    return Address().substr(0, Address().find_last_of('/') + 1) + std::string(atlas);
}

}  // namespace game
