#include "engine/model/Model.h"

#include "engine/core/Assets.h"
#include "engine/core/Workers.h"
#include "engine/model/GltfReader.h"

namespace engine {

namespace {

template <class List>
const typename List::value_type* Find(const List& list, std::string_view name) {
    const auto found = std::ranges::find(list, name, [](const auto& entry) { return std::string_view(entry.name); });
    return found == list.end() ? nullptr : &*found;
}

std::string ReadFile(const std::string& address) {
    auto file = ReadAsset(address);
    if (!file) throw std::runtime_error("there is no file " + address);
    return std::move(*file);
}

}  // namespace

Task<ModelPtr> Model::Load(std::vector<std::string> addresses) {
    static auto& living = *new std::map<std::vector<std::string>, std::weak_ptr<const Model>>;
    if (ModelPtr model = living[addresses].lock()) co_return model;
    ModelPtr model = co_await Workers::Compute([addresses] {
        std::vector<std::string> files;
        for (const std::string& address : addresses) files.push_back(ReadFile(address));
        return Read(files);
    });
    // Who asked at the same time may have been quicker.
    if (ModelPtr other = living[addresses].lock()) co_return other;
    living[addresses] = model;
    co_return model;
}

ModelPtr Model::Read(std::span<const std::string> files) {
    auto model = std::make_shared<Model>();
    GltfReader reader(*model);
    for (const std::string& file : files) reader.Add(file);
    if (model->parts.empty()) throw std::runtime_error("The model has no surface");
    // What lies on others is drawn after them.
    std::vector<Part> parts;
    for (const bool isDrawn : {false, true})
        std::ranges::copy_if(model->parts, std::back_inserter(parts),
                             [&](const Part& part) { return part.isDrawn == isDrawn; });
    model->parts = std::move(parts);
    uint32_t first = uint32_t(model->corners.size()), last = 0;
    for (const Shape& shape : model->shapes)
        for (const Move& move : shape.moves)
            first = std::min(first, move.corner), last = std::max(last, move.corner + 1);
    if (first < last) model->moved = {first, last - first};
    for (Bone& bone : model->bones) {
        std::string twin = bone.name;
        if (twin.ends_with('L')) twin.back() = 'R';
        else if (twin.ends_with('R')) twin.back() = 'L';
        const int found = model->FindBone(twin);
        bone.twin = found < 0 ? int(&bone - model->bones.data()) : found;
    }
    return model;
}

int Model::FindBone(std::string_view name) const {
    const Bone* bone = Find(bones, name);
    return bone ? int(bone - bones.data()) : -1;
}
const Model::Animation* Model::FindAnimation(std::string_view name) const { return Find(animations, name); }

}  // namespace engine
