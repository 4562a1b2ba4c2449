// For the sources of this folder: a compiled shader, made when first used.
#pragma once

#include "engine/render/Gl.h"
#include "engine/render/Material.h"

namespace engine {

// What a draw contains; the standard shader leaves out the rest. Edges: rings and soft ones.
enum Contents : unsigned { HasPictures = 1, HasGlyphs = 2, HasBoxes = 4, HasEdges = 8, HasClip = 16, HasAll = 31 };

class Program {
  public:
    // The program for the present context.
    static const Program& Get(const Material& material, unsigned contents);

    // Makes it current with the material's properties. `picture` is its _MainTex, or none; a sampler reads it in another way
    // than its own.
    void Use(const Material& material, const Texture* picture, unsigned sampler = 0) const;

    GLint matrix = -1, tint = -1, clipBox = -1, clipEdge = -1;

  private:
    struct Uniform {
        PropertyId name;
        GLint location;
        int unit;  // of a texture; -1: a value
    };
    Program(const std::string& switches, const std::string& source);

    unsigned _name = 0;
    std::vector<Uniform> _properties;
};

}  // namespace engine
