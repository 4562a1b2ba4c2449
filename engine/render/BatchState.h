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
        uint32_t firstIndex = 0, indexCount = 0, vertexEnd = 0;
        unsigned contents = 0;
        bool isLarge = false;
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
    bool isWaiting = false;  // to be drawn at the end of the frame
    int context = 0;
    unsigned vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;
    size_t vertexRoom = 0, indexRoom = 0;  // bytes

    ~State();
    void BeforeChange() {
        if (isWaiting) gl::Flush();
        ++gl::revision;
    }
    void Changed(Part part);
    void MakeBuffers();
    void Upload();
};

namespace gl {
void Forget(Batch::State& batch);  // one that ends while it waits to be drawn
}

}  // namespace engine
