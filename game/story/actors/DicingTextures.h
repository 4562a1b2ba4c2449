// Many pictures that are nearly alike, such as the faces of one person: cut into squares, and each square is kept once.
//
// NAME.json beside its atlases, which are pictures of squares with a border:
//
//   {"cellSize": 34, "padding": 1, "atlases": [{"name": "mouse", "width": 272, "height": 204}], "patterns": [
//     {"name": "calm", "atlas": "mouse", "width": 192, "height": 192, "transparent": 0, "cells": [0, 1, 2, ...]}, ...]}
//
// Squares are counted row by row from the lower left, in an atlas and in a pattern.
#pragma once

#include <functional>

#include "engine/core/Math.h"
#include "game/story/actors/DrawnFile.h"

namespace game {

class DicingTextures;

class DicingTextureData {
  public:
    std::string name, atlas;
    int width = 0, height = 0;
    int transparent = -1;  // the square on which nothing is
    std::vector<int> cells;
    FIELDS(DicingTextureData, (), name, atlas, width, height, transparent, cells)

    struct Quad {
        Box vertex;  // in the pattern's pixels
        Box uv;      // in the atlas, 0..1
        bool isAllTransparent;
    };
    const std::vector<Quad>& GetQuads(const DicingTextures& textures) const;

    // What is to be drawn so that `uvRect` of the pattern fills `position`. Beyond 0..1 it repeats, a negative size
    // mirrors it: such boxes have their corners exchanged.
    using Visit = std::function<void(const Box& place, const Box& uv)>;
    void ForEachQuad(const Box& position, const Box& uvRect, bool skipsTransparent, const DicingTextures& textures,
                     const Visit& visit) const;

  private:
    mutable std::vector<Quad> _quads;
};

class DicingTextures : public DrawnFile<DicingTextures> {
  public:
    struct Atlas {
        std::string name;
        int width = 0, height = 0;
        FIELDS(Atlas, (), name, width, height)
    };
    int cellSize = 0, padding = 0;
    std::vector<Atlas> atlases;
    std::vector<DicingTextureData> patterns;
    FIELDS(DicingTextures, (), cellSize, padding, atlases, patterns)

    const DicingTextureData* GetTextureData(std::string_view name) const;  // none: there is no such pattern
    bool Exists(std::string_view name) const { return GetTextureData(name); }
    std::vector<std::string> GetPatternNameList() const;
    const Atlas* FindAtlas(std::string_view name) const;
    std::string AddressOf(std::string_view atlas) const;  // as Pictures loads it
};

}  // namespace game
