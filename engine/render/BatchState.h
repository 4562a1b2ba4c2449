// For the sources of this folder: what a batch consists of.
#pragma once

#include "engine/render/Batch.h"
#include "engine/render/Draw.h"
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
        // The programs by what they know, as found in `context`.
        int context = 0;
        std::array<const Program*, HasAll + 1> programs{};
    };
    // Neighbouring triangles of one mesh that need the same of the shader.
    struct Run {
        uint32_t firstVertex = 0;  // of the mesh
        uint32_t firstIndex = 0, indexEnd = 0;
        unsigned contents = 0;
        Box area{};
        bool isClear = false;  // nothing of it shows
        bool operator==(const Run&) const = default;
    };
    // What is drawn at once: runs of one kind. Texts come after all boxes that they don't touch.
    struct Layer {
        uint32_t draw = 0;
        unsigned contents = 0;
        uint32_t firstIndex = 0, indexCount = 0;  // in `arranged`
    };

    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
    std::vector<Draw> draws;
    std::vector<Run> runs;
    std::vector<Layer> layers;
    std::vector<uint32_t> arranged;  // the indices, layer by layer
    bool isFlat = false;             // arranged for views in which nothing covers what it doesn't touch
    std::optional<Clip> clip;

    uint32_t changedFrom = 0, changedTo = 0;  // vertices that the graphics card doesn't have yet
    bool mustArrange = false;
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
    std::span<Run> RunsOf(Part part);
    void Measure(Run& run) const;
    void Arrange();
    void Upload(bool flat);
};

namespace gl {
void Forget(Batch::State& batch);  // one that ends while it waits to be drawn
// Into a target of its own that holds nothing else, at once: also while another batch is being drawn.
void DrawAlone(Batch::State& batch, const View& view);
}  // namespace gl

}  // namespace engine
