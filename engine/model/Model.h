// A body as its files tell it: surfaces, bones, the shapes of its face, and its animations. Shared by all who show it.
#pragma once

#include "engine/core/Math.h"
#include "engine/core/Task.h"
#include "engine/render/Texture.h"

namespace engine {

struct Model {
    // Any node of a file: a joint, or what a mesh hangs on.
    struct Bone {
        std::string name;
        int parent = -1;  // stands before its children
        int twin = -1;    // the same on the other side; itself when there is none
        // Seen from the parent, when no animation moves it.
        Vec3 place{0};
        Quat turn{1, 0, 0, 0};
        Vec3 scale{1};
        // Hair and cloth follow late: how strongly they come back and how soon they rest. 0: a stiff bone.
        Vec2 swing{0};
        Vec3 tail{0};  // its other end
    };
    // A bone as one mesh hangs on it.
    struct Joint {
        int bone = 0;
        Mat4 fromMesh{1};
    };
    struct Corner {
        Vec3 place, normal;
        std::array<uint16_t, 4> joints{};  // the strongest first
        std::array<float, 4> weights{};
    };
    // What the graphics card knows of a corner and no pose changes.
    struct Paint {
        std::array<uint8_t, 4> lit{255, 255, 255, 255};
        std::array<uint8_t, 4> shade{255, 255, 255, 0};  // alpha: gloss
        std::array<uint8_t, 4> style{255, 0, 128, 0};    // line, how near it is drawn, lighter or darker, unlit
    };
    // A shape moves few corners, and for the eyes the place in the picture: so an iris moves and stays round.
    struct Move {
        uint32_t corner;
        Vec3 way;
        Vec2 pattern;
    };
    struct Shape {
        std::string name;
        std::vector<Move> moves;
    };
    struct Range {
        uint32_t first = 0, count = 0;
    };
    // As far as the first shape is there, the others aren't: a closed lid is closed, whatever the eye did before.
    struct Hiding {
        uint32_t shape, hidden;
    };
    struct Mesh {
        std::string name;
        Range shapes;
        Vec3 size{0};  // at rest
    };
    // Triangles that are drawn alike.
    struct Part {
        Range near, far;  // all of them, and fewer for one who is small on the screen
        TexturePtr texture;
        bool hasBacks = false;  // is seen from both sides
        bool isHair = false;    // has strands
        bool isDrawn = false;   // lies on the surface below it and takes no shadow: eyes, brows, mouth
    };
    // How one bone, or the shapes of one mesh, move.
    struct Track {
        enum class Kind { Place, Turn, Scale, Shapes } kind;
        int target;  // a bone, or the first shape
        size_t width;
        std::vector<float> times, values;  // `width` values for each time
        bool jumps = false;                // doesn't move in between
    };
    struct Animation {
        std::string name;
        float seconds = 0;
        // What repeats until it is asked to end. Equal: nothing, it ends by itself.
        float loopFrom = 0, loopTo = 0;
        bool isAdditive = true;  // goes together with what is added to all, such as breath
        std::vector<Track> tracks;
    };

    std::vector<Bone> bones;
    std::vector<Joint> joints;
    std::vector<Corner> corners;
    std::vector<Vec2> patterns;  // places in the texture, or along the strands of hair
    std::vector<Paint> paints;
    std::vector<uint32_t> triangles;
    std::vector<Part> parts;
    std::vector<Mesh> meshes;
    std::vector<Shape> shapes;
    std::vector<Hiding> hidings;
    std::vector<Animation> animations;
    Range moved;  // the corners that shapes can move

    // Reads glTF 2.0 in one file (.glb), as any 3D program writes it; several files with bones of the same names become
    // one body: a person and her dress. Throws std::runtime_error with a sentence when a file is damaged or isn't one.
    static std::shared_ptr<const Model> Read(std::span<const std::string> files);
    // The same by their addresses below the content folders, on a worker; who asks again gets the one that lives.
    static Task<std::shared_ptr<const Model>> Load(std::vector<std::string> addresses);

    int FindBone(std::string_view name) const;  // -1: none
    const Animation* FindAnimation(std::string_view name) const;
};
using ModelPtr = std::shared_ptr<const Model>;

}  // namespace engine
