// Reads glTF 2.0 files into a model. Whatever a file says about places and lengths is checked: a damaged one throws
// std::runtime_error with a sentence.
#pragma once

#include "engine/data/Json.h"
#include "engine/model/Model.h"

namespace engine {

class GltfReader {
  public:
    explicit GltfReader(Model& model) : _model(model) {}
    void Add(std::string_view file);

  private:
    void Open(std::string_view file);
    void ReadBones();
    void AddBone(const Json& node, int parent);
    void ReadNodeMeshes();
    void ReadAnimations();
    // What a channel moves, without its moments yet. None: nothing that this game knows.
    std::optional<Model::Track> FindTarget(const Json& target) const;
    void ReadMoments(const Json& sampler, Model::Track& track);
    // The accessor of their places, and the material.
    using CornersKey = std::pair<int64_t, int64_t>;
    static CornersKey KeyOf(const Json& primitive);
    const Json& MaterialOf(const Json& primitive) const;
    // Where its corners begin; primitives may share them.
    uint32_t ReadCorners(const Json& primitive, const Json& node, const Model::Mesh& mesh);
    void ReadPaints(const Json& attributes, size_t count, const Json& material);
    void ReadShapes(const Json& targets, const Model::Mesh& mesh, uint32_t first, size_t count);
    void ReadTriangles(const Json& primitive, uint32_t first, size_t count);
    uint32_t FirstJoint(const Json& node, size_t& count);
    Model::Range AddTriangles(std::vector<uint32_t> corners, uint32_t first, size_t count);
    void AddNormals(uint32_t first, uint32_t firstTriangle);
    TexturePtr GetTexture(const Json& material);

    // The list of that name, its entry there.
    const Json& Entry(std::string_view list, const Json& index) const;
    // Numbers of an accessor, `width` for each entry; whole numbers that stand for 0..1 become so.
    std::vector<float> Numbers(const Json& accessor, size_t width);
    template <class T>
    std::vector<T> Read(const Json& accessor, size_t width);
    std::string_view Bytes(const Json& view) const;

    Model& _model;
    Json _document;
    std::string_view _data;
    size_t _room = 20'000'000;                                   // for numbers: a small file can claim any amount
    std::vector<int> _bones;                                     // of this file's nodes
    std::vector<int> _nodeMeshes;                                // the model's mesh of each node; -1: none
    std::map<CornersKey, std::pair<uint32_t, size_t>> _corners;  // the first one, how many
    std::map<int64_t, std::pair<uint32_t, size_t>> _skins;
    std::map<int64_t, TexturePtr> _textures;
};

}  // namespace engine
