// For the sources of this folder: what a batch consists of.
#pragma once

#include "engine/render/Batch.h"
#include "engine/render/Program.h"

namespace engine {

struct Batch::State {
    struct Draw {
        MaterialPtr material;
        TexturePtr texture;
        std::optional<Clip> clip;
        uint32_t firstIndex = 0, indexCount = 0;
        unsigned contents = 0;
        // The programs without and with a clip in the shader, as found in `context`.
        int context = 0;
        std::array<const Program*, 2> programs{};
    };

    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
    std::vector<Draw> draws;
    std::optional<Clip> clip;

    uint32_t changedFrom = 0, changedTo = 0;  // vertices that the graphics card doesn't have yet
    bool indicesChanged = false;
    int context = 0;
    unsigned vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;
    size_t vertexRoom = 0, indexRoom = 0;  // bytes

    ~State();
    void Changed(Part part);
    void MakeBuffers();
    void Upload();
};

}  // namespace engine
