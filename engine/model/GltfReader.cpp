#include "engine/model/GltfReader.h"

#include <cstring>

#include "engine/core/Log.h"

namespace engine {

namespace {

[[noreturn]] void Fail(const std::string& fault) { throw std::runtime_error("The model is damaged: " + fault); }

std::string_view Part(std::string_view from, size_t first, size_t length) {
    if (first > from.size() || length > from.size() - first) Fail("the file is cut off");
    return from.substr(first, length);
}

template <class T>
T At(std::string_view from, size_t place) {
    T value;
    std::memcpy(&value, Part(from, place, sizeof(T)).data(), sizeof(T));
    return value;
}

// glTF's z comes towards the eye, the game's goes away from it.
Vec3 ToGame(Vec3 place) { return {place.x, place.y, -place.z}; }
Quat ToGame(Quat turn) { return {turn.w, -turn.x, -turn.y, turn.z}; }
Mat4 ToGame(const Mat4& matrix) {
    const Mat4 mirror = glm::scale(Mat4(1), Vec3(1, 1, -1));
    return mirror * matrix * mirror;
}

template <class T>
T List(const Json& list, T otherwise) {
    if (list.Items().size() < size_t(T::length())) return otherwise;
    T value;
    for (int i = 0; i < T::length(); ++i) value[i] = float(list.At(size_t(i)).Number());
    return value;
}

Vec3 Vector(const std::vector<float>& numbers, size_t index) {
    return {numbers[index * 3], numbers[index * 3 + 1], numbers[index * 3 + 2]};
}

constexpr std::array kinds{"SCALAR", "VEC2", "VEC3", "VEC4", "MAT4"};
constexpr std::array<size_t, 5> widths{1, 2, 3, 4, 16};

// By glTF's numbers for the types of numbers.
template <class Visit>
void VisitType(int64_t type, Visit&& visit) {
    switch (type) {
        case 5120: return visit(int8_t());
        case 5121: return visit(uint8_t());
        case 5122: return visit(int16_t());
        case 5123: return visit(uint16_t());
        case 5125: return visit(uint32_t());
        case 5126: return visit(float());
        default: Fail("it has numbers of an unknown type");
    }
}

uint8_t Byte(float part) { return uint8_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); }

}  // namespace

void GltfReader::Open(std::string_view file) {
    constexpr uint32_t magic = 0x46546C67, json = 0x4E4F534A, binary = 0x004E4942;
    constexpr size_t header = 12, chunkHeader = 8;
    if (file.size() < header || At<uint32_t>(file, 0) != magic)
        throw std::runtime_error("This is no model: export it as glTF in one file (.glb)");
    _document = {}, _data = {};
    for (size_t place = header; place + chunkHeader <= file.size();) {
        const size_t length = At<uint32_t>(file, place);
        const auto kind = At<uint32_t>(file, place + 4);
        const std::string_view chunk = Part(file, place + chunkHeader, length);
        if (kind == json) _document = ReadJson<Json>(chunk, "glTF");
        if (kind == binary) _data = chunk;
        place += chunkHeader + length;
    }
    if (!_document["asset"].IsObject()) Fail("it has no content");
    if (!_document["buffers"].At(0)["uri"].IsNull())
        throw std::runtime_error("The model's data lie in another file: export it as glTF in one file (.glb)");
    for (auto& extension : _document["extensionsRequired"].Items())
        if (extension.Text() != "KHR_mesh_quantization" && extension.Text() != "KHR_materials_unlit")
            throw std::runtime_error("The model needs " + extension.Text() +
                                     ", which the game can't read: export it without");
}

void GltfReader::Add(std::string_view file) {
    Open(file);
    _corners.clear(), _skins.clear(), _textures.clear();
    ReadBones();
    ReadNodeMeshes();
    ReadAnimations();
}

const Json& GltfReader::Entry(std::string_view list, const Json& index) const {
    const auto& items = _document[list].Items();
    const int64_t at = index.Int(-1);
    if (at < 0 || size_t(at) >= items.size()) Fail(Join("an entry of its ", list, " is missing"));
    return items[size_t(at)];
}

std::string_view GltfReader::Bytes(const Json& index) const {
    const Json& view = Entry("bufferViews", index);
    return Part(_data, view["byteOffset"].UInt(), view["byteLength"].UInt());
}

template <class T>
std::vector<T> GltfReader::Read(const Json& index, size_t width) {
    const Json& accessor = Entry("accessors", index);
    const size_t count = accessor["count"].UInt();
    const auto kind = std::ranges::find(kinds, accessor["type"].Text());
    if (kind == kinds.end() || widths[size_t(kind - kinds.begin())] != width)
        Fail(Join("where it needs ", width, " numbers it has a ", accessor["type"].Text()));
    if (count > _room / width) Fail("it has more data than a model can have");
    _room -= count * width;
    std::vector<T> all(count * width);

    const auto read = [&](std::string_view bytes, size_t stride, int64_t type, size_t places, const auto& placeOf) {
        VisitType(type, [&]<class Stored>(Stored) {
            if (std::is_integral_v<T> && !std::is_integral_v<Stored>) Fail("it counts in broken numbers");
            constexpr size_t farthest = 65535;
            if (stride > farthest) Fail("its data lie too far apart");
            const size_t step = stride ? stride : width * sizeof(Stored);
            if (places > 0) Part(bytes, (places - 1) * step, width * sizeof(Stored));
            float unit = 1;
            if constexpr (std::is_integral_v<Stored>)
                if (accessor["normalized"].Bool()) unit = 1 / float(std::numeric_limits<Stored>::max());
            for (size_t i = 0; i < places; ++i)
                for (size_t k = 0; k < width; ++k) {
                    Stored value;
                    std::memcpy(&value, bytes.data() + i * step + k * sizeof(Stored), sizeof(Stored));
                    T& number = all[placeOf(i) * width + k];
                    if constexpr (std::is_integral_v<T>) number = T(value);
                    else number = unit < 1 ? std::max(float(value) * unit, -1.f) : float(value);
                }
        });
    };
    const int64_t type = accessor["componentType"].Int();
    if (const Json& view = accessor["bufferView"]; !view.IsNull()) {
        const std::string_view bytes = Bytes(view);
        const size_t offset = accessor["byteOffset"].UInt();
        read(Part(bytes, offset, bytes.size() - std::min(offset, bytes.size())),
             Entry("bufferViews", view)["byteStride"].UInt(), type, count, [](size_t i) { return i; });
    }
    if (const Json& sparse = accessor["sparse"]; sparse.IsObject()) {
        const size_t places = sparse["count"].UInt();
        const std::string_view bytes = Bytes(sparse["indices"]["bufferView"]);
        if (places > count) Fail("it changes more than there is");
        std::vector<uint32_t> at(places);
        VisitType(sparse["indices"]["componentType"].Int(), [&]<class Stored>(Stored) {
            Part(bytes, 0, places * sizeof(Stored));
            for (size_t i = 0; i < places; ++i) {
                at[i] = uint32_t(At<Stored>(bytes, i * sizeof(Stored)));
                if (at[i] >= count) Fail("it changes what isn't there");
            }
        });
        read(Bytes(sparse["values"]["bufferView"]), 0, type, places, [&](size_t i) { return at[i]; });
    }
    return all;
}

std::vector<float> GltfReader::Numbers(const Json& accessor, size_t width) {
    auto numbers = Read<float>(accessor, width);
    if (!std::ranges::all_of(numbers, [](float number) { return std::isfinite(number); }))
        Fail("it has numbers that are none");
    return numbers;
}

// ---- Bones

void GltfReader::ReadBones() {
    const auto& nodes = _document["nodes"].Items();
    constexpr size_t most = 4000;
    if (nodes.size() + _model.bones.size() > most) Fail("it has more bones than anybody");
    std::vector<int64_t> parents(nodes.size(), -1);
    for (size_t i = 0; i < nodes.size(); ++i)
        for (const Json& child : nodes[i]["children"].Items()) {
            Entry("nodes", child);
            parents[size_t(child.Int())] = int64_t(i);
        }
    const size_t before = _model.bones.size();
    _bones.assign(nodes.size(), -1);
    // Parents first.
    for (size_t found = 0; found < nodes.size();) {
        const size_t last = found;
        for (size_t i = 0; i < nodes.size(); ++i) {
            const int64_t parent = parents[i];
            if (_bones[i] >= 0 || (parent >= 0 && _bones[size_t(parent)] < 0)) continue;
            const Json& node = nodes[i];
            ++found;
            // A body that other files have brought along has it already.
            const int known = node["name"].Text().empty() ? -1 : _model.FindBone(node["name"].Text());
            _bones[i] = known >= 0 && size_t(known) < before ? known : int(_model.bones.size());
            if (_bones[i] == known) continue;
            AddBone(node, parent < 0 ? -1 : _bones[size_t(parent)]);
        }
        if (found == last) Fail("its bones hang on each other in a circle");
    }
}

void GltfReader::AddBone(const Json& node, int parent) {
    Model::Bone bone{.name = node["name"].Text(), .parent = parent};
    if (node["matrix"].IsArray()) {
        Mat4 matrix(1);
        for (int k = 0; k < 16; ++k) matrix[k / 4][k % 4] = float(node["matrix"].At(size_t(k)).Number());
        matrix = ToGame(matrix);
        bone.place = matrix[3];
        for (int k = 0; k < 3; ++k) {
            bone.scale[k] = std::max(glm::length(Vec3(matrix[k])), 1e-6f);
            matrix[k] /= bone.scale[k];
        }
        bone.turn = glm::normalize(glm::quat_cast(glm::mat3(matrix)));
    } else {
        const Vec4 turn = List(node["rotation"], Vec4(0, 0, 0, 1));
        bone.place = ToGame(List(node["translation"], Vec3(0)));
        bone.turn = ToGame(Quat(turn.w, turn.x, turn.y, turn.z));
        bone.scale = List(node["scale"], Vec3(1));
    }
    bone.swing = List(node["extras"]["swing"], Vec2(0));
    bone.tail = bone.place;
    if (parent >= 0 && _model.bones[size_t(parent)].swing != Vec2(0)) _model.bones[size_t(parent)].tail = bone.place;
    _model.bones.push_back(std::move(bone));
}

// The joints of a node's skin; without one it hangs on the node itself.
uint32_t GltfReader::FirstJoint(const Json& node, size_t& count) {
    const int64_t key = node["skin"].Int(-1 - (&node - _document["nodes"].Items().data()));
    if (const auto known = _skins.find(key); known != _skins.end()) {
        count = known->second.second;
        return known->second.first;
    }
    const auto first = uint32_t(_model.joints.size());
    if (key < 0) {
        _model.joints.push_back({_bones[size_t(&node - _document["nodes"].Items().data())], Mat4(1)});
    } else {
        const Json& skin = Entry("skins", node["skin"]);
        const Json& inverse = skin["inverseBindMatrices"];
        const auto& joints = skin["joints"].Items();
        const auto matrices = inverse.IsNull() ? std::vector<float>() : Numbers(inverse, 16);
        if (!inverse.IsNull() && matrices.size() < joints.size() * 16) Fail("some of its bones have no place");
        for (size_t i = 0; i < joints.size(); ++i) {
            Entry("nodes", joints[i]);
            Mat4 matrix(1);
            if (!matrices.empty()) std::memcpy(&matrix, &matrices[i * 16], sizeof matrix);
            _model.joints.push_back({_bones[size_t(joints[i].Int())], ToGame(matrix)});
        }
    }
    count = _model.joints.size() - first;
    if (count == 0 || _model.joints.size() > 65535) Fail("it hangs on no bones, or on too many");
    _skins[key] = {first, count};
    return first;
}

// ---- Surfaces

void GltfReader::ReadNodeMeshes() {
    const auto& nodes = _document["nodes"].Items();
    _nodeMeshes.assign(nodes.size(), -1);
    for (size_t i = 0; i < nodes.size(); ++i) {
        if (nodes[i]["mesh"].IsNull()) continue;
        const Json& source = Entry("meshes", nodes[i]["mesh"]);
        _nodeMeshes[i] = int(_model.meshes.size());
        Model::Mesh mesh{nodes[i]["name"].Text(), {uint32_t(_model.shapes.size()), 0}};
        const auto& names = source["extras"]["targetNames"].Items();
        mesh.shapes.count = uint32_t(source["primitives"].At(0)["targets"].Items().size());
        for (size_t k = 0; k < mesh.shapes.count; ++k)
            _model.shapes.push_back({k < names.size() ? names[k].Text() : std::to_string(k), {}});
        for (const Json& hiding : source["extras"]["hides"].Items())
            for (const Json& hidden : hiding.At(1).Items()) {
                const uint64_t shape = hiding.At(0).UInt(), other = hidden.UInt();
                if (shape >= mesh.shapes.count || other >= mesh.shapes.count) Fail("a shape hides what isn't there");
                _model.hidings.push_back({mesh.shapes.first + uint32_t(shape), mesh.shapes.first + uint32_t(other)});
            }
        _corners.clear();
        for (const Json& primitive : source["primitives"].Items()) {
            constexpr int triangles = 4;
            if (primitive["mode"].Int(triangles) != triangles) continue;  // points and lines
            const uint32_t first = ReadCorners(primitive, nodes[i], mesh);
            ReadTriangles(primitive, first, _corners[KeyOf(primitive)].second);
        }
        Vec3 low(std::numeric_limits<float>::max()), high = -low;
        for (auto& [key, corners] : _corners)
            for (const Model::Corner& corner : std::span(_model.corners).subspan(corners.first, corners.second))
                low = glm::min(low, corner.place), high = glm::max(high, corner.place);
        mesh.size = glm::max(high - low, Vec3(0));
        _model.meshes.push_back(std::move(mesh));
    }
}

const Json& GltfReader::MaterialOf(const Json& primitive) const {
    static const Json plain;
    return primitive["material"].IsNull() ? plain : Entry("materials", primitive["material"]);
}

// What shares corners has one colour, unless the colours are in the corners.
GltfReader::CornersKey GltfReader::KeyOf(const Json& primitive) {
    const Json& attributes = primitive["attributes"];
    return {attributes["POSITION"].Int(-1), attributes["_SHADE"].IsNull() ? primitive["material"].Int(-1) : -1};
}

uint32_t GltfReader::ReadCorners(const Json& primitive, const Json& node, const Model::Mesh& mesh) {
    const Json& attributes = primitive["attributes"];
    const CornersKey key = KeyOf(primitive);
    if (const auto known = _corners.find(key); known != _corners.end()) return known->second.first;
    const auto places = Numbers(attributes["POSITION"], 3);
    const size_t count = places.size() / 3;
    const auto first = uint32_t(_model.corners.size());
    _corners[key] = {first, count};

    const auto given = [&](const char* name, size_t width) {
        auto numbers = attributes[name].IsNull() ? std::vector<float>() : Numbers(attributes[name], width);
        if (!numbers.empty() && numbers.size() != count * width) Fail(Join("its corners have too few ", name));
        return numbers;
    };
    const auto normals = given("NORMAL", 3), patterns = given("TEXCOORD_0", 2), weights = given("WEIGHTS_0", 4);
    const auto joints = given("JOINTS_0", 4);
    size_t jointCount = 0;
    const uint32_t firstJoint = FirstJoint(node, jointCount);
    for (size_t i = 0; i < count; ++i) {
        Model::Corner corner{ToGame(Vector(places, i)), normals.empty() ? Vec3(0) : ToGame(Vector(normals, i))};
        std::array<std::pair<float, uint16_t>, 4> shares{{{1, uint16_t(firstJoint)}}};
        if (!joints.empty() && !weights.empty()) {
            float sum = 0;
            for (size_t k = 0; k < 4; ++k) sum += std::max(weights[i * 4 + k], 0.f);
            for (size_t k = 0; k < 4; ++k) {
                const float joint = joints[i * 4 + k];
                if (joint < 0 || joint >= float(jointCount)) Fail("a corner hangs on a bone that isn't there");
                shares[k] = {sum > 0 ? std::max(weights[i * 4 + k], 0.f) / sum : float(k == 0),
                             uint16_t(firstJoint + uint32_t(joint))};
            }
            std::ranges::sort(shares, std::greater());
        }
        for (size_t k = 0; k < 4; ++k) corner.weights[k] = shares[k].first, corner.joints[k] = shares[k].second;
        _model.corners.push_back(corner);
        _model.patterns.push_back(patterns.empty() ? Vec2(0) : Vec2(patterns[i * 2], patterns[i * 2 + 1]));
    }
    ReadPaints(attributes, count, MaterialOf(primitive));
    ReadShapes(primitive["targets"], mesh, first, count);
    return first;
}

// Files of our own say how a colour looks in the shade; for others it is worked out.
void GltfReader::ReadPaints(const Json& attributes, size_t count, const Json& material) {
    const bool isOwn = !attributes["_SHADE"].IsNull();
    const Json& given = attributes["COLOR_0"];
    const size_t width = !given.IsNull() && Entry("accessors", given)["type"].Text() == "VEC3" ? 3 : 4;
    const auto read = [&](const Json& accessor, size_t parts) {
        auto numbers = Numbers(accessor, parts);
        if (numbers.size() != count * parts) Fail("its corners have too few colours");
        return numbers;
    };
    std::vector<float> colors, shades, styles;
    if (!given.IsNull()) colors = read(given, width);
    if (isOwn) shades = read(attributes["_SHADE"], 4), styles = read(attributes["_STYLE"], 4);
    const Vec4 factor = List(material["pbrMetallicRoughness"]["baseColorFactor"], Vec4(1));
    for (size_t i = 0; i < count; ++i) {
        Model::Paint& paint = _model.paints.emplace_back();
        for (size_t k = 0; k < 4; ++k) {
            const float color = colors.empty() || k >= width ? 1 : colors[i * width + k];
            constexpr std::array<float, 4> dark{0.80f, 0.64f, 0.72f, 0};
            constexpr float gamma = 1 / 2.2f;  // others count light, not what is shown
            const float shown = isOwn ? color : k == 3 ? 1 : std::pow(std::max(color * factor[int(k)], 0.f), gamma);
            paint.lit[k] = Byte(shown);
            paint.shade[k] = Byte(isOwn ? shades[i * 4 + k] : shown * dark[k]);
            if (isOwn) paint.style[k] = Byte(styles[i * 4 + k]);
        }
    }
}

void GltfReader::ReadShapes(const Json& targets, const Model::Mesh& mesh, uint32_t first, size_t count) {
    const auto& all = targets.Items();
    for (size_t shape = 0; shape < std::min(all.size(), size_t(mesh.shapes.count)); ++shape) {
        const auto read = [&](const char* name, size_t width) {
            if (all[shape][name].IsNull()) return std::vector<float>(count * width);
            auto numbers = Numbers(all[shape][name], width);
            if (numbers.size() != count * width) Fail("a shape is made for another face");
            return numbers;
        };
        const auto ways = read("POSITION", 3), patterns = read("TEXCOORD_0", 2);
        auto& moves = _model.shapes[mesh.shapes.first + shape].moves;
        for (size_t i = 0; i < count; ++i) {
            const Vec3 way = ToGame(Vector(ways, i));
            const Vec2 pattern(patterns[i * 2], patterns[i * 2 + 1]);
            if (way != Vec3(0) || pattern != Vec2(0)) moves.push_back({first + uint32_t(i), way, pattern});
        }
    }
}

Model::Range GltfReader::AddTriangles(std::vector<uint32_t> corners, uint32_t first, size_t count) {
    corners.resize(corners.size() / 3 * 3);
    const Model::Range range{uint32_t(_model.triangles.size()), uint32_t(corners.size())};
    for (const uint32_t corner : corners) {
        if (corner >= count) Fail("a triangle has no corners");
        _model.triangles.push_back(first + corner);
    }
    return range;
}

void GltfReader::ReadTriangles(const Json& primitive, uint32_t first, size_t count) {
    const Json& material = MaterialOf(primitive);
    Model::Part part;
    std::vector<uint32_t> corners(primitive["indices"].IsNull() ? count : 0);
    for (size_t i = 0; i < corners.size(); ++i) corners[i] = uint32_t(i);
    if (corners.empty() && count > 0) corners = Read<uint32_t>(primitive["indices"], 1);
    part.near = part.far = AddTriangles(std::move(corners), first, count);
    if (const Json& far = primitive["extras"]["far"]; far.IsNumber())
        part.far = AddTriangles(Read<uint32_t>(far, 1), first, count);
    if (primitive["attributes"]["NORMAL"].IsNull()) AddNormals(first, part.near.first);
    part.hasBacks = material["doubleSided"].Bool();
    part.isHair = material["extras"]["hair"].Bool();
    part.isDrawn = material["extras"]["drawn"].Bool();
    part.texture = GetTexture(material);
    _model.parts.push_back(std::move(part));
}

void GltfReader::AddNormals(uint32_t first, uint32_t firstTriangle) {
    auto& corners = _model.corners;
    const auto triangles = std::span(_model.triangles).subspan(firstTriangle);
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const Vec3 a = corners[triangles[i]].place, b = corners[triangles[i + 1]].place,
                   c = corners[triangles[i + 2]].place;
        for (size_t k = 0; k < 3; ++k) corners[triangles[i + k]].normal -= glm::cross(b - a, c - a);  // mirrored
    }
    for (size_t i = first; i < corners.size(); ++i) {
        const float length = glm::length(corners[i].normal);
        corners[i].normal = length > 0 ? corners[i].normal / length : Vec3(0, 1, 0);
    }
}

TexturePtr GltfReader::GetTexture(const Json& material) {
    const Json& index = material["pbrMetallicRoughness"]["baseColorTexture"]["index"];
    if (index.IsNull()) return nullptr;
    TexturePtr& texture = _textures[index.Int(-1)];
    if (texture) return texture;
    const Json& source = Entry("textures", index);
    const Json& picture = Entry("images", source["source"]);
    std::string fault;
    auto image = Image::Decode(Bytes(picture["bufferView"]), &fault);
    if (!image) Fail("one of its pictures: " + fault);
    constexpr int clamped = 33071;
    const bool repeats = source["sampler"].IsNull() || Entry("samplers", source["sampler"])["wrapS"].Int() != clamped;
    texture = std::make_shared<Texture>(std::move(*image), Filter::Scaled, repeats);
    return texture;
}

// ---- Animations

void GltfReader::ReadAnimations() {
    for (const Json& source : _document["animations"].Items()) {
        Model::Animation animation{source["name"].Text()};
        for (const Json& channel : source["channels"].Items()) {
            std::optional<Model::Track> track = FindTarget(channel["target"]);
            if (!track) continue;
            const auto& samplers = source["samplers"].Items();
            const size_t index = channel["sampler"].UInt(samplers.size());
            if (index >= samplers.size()) Fail("an animation has no movement");
            ReadMoments(samplers[index], *track);
            if (track->times.empty() || track->width == 0) continue;
            animation.seconds = std::max(animation.seconds, track->times.back());
            animation.tracks.push_back(std::move(*track));
        }
        const Vec2 loop = List(source["extras"]["loop"], Vec2(0, animation.seconds));
        animation.isAdditive = source["extras"]["additive"].Bool(true);
        animation.loopFrom = std::clamp(loop.x, 0.f, animation.seconds);
        animation.loopTo = std::clamp(loop.y, animation.loopFrom, animation.seconds);
        _model.animations.push_back(std::move(animation));
    }
}

std::optional<Model::Track> GltfReader::FindTarget(const Json& target) const {
    if (target["node"].IsNull()) return {};
    Entry("nodes", target["node"]);
    const auto node = size_t(target["node"].Int());
    const std::string& path = target["path"].Text();
    using Kind = Model::Track::Kind;
    if (path == "translation") return Model::Track{Kind::Place, _bones[node], 3};
    if (path == "rotation") return Model::Track{Kind::Turn, _bones[node], 4};
    if (path == "scale") return Model::Track{Kind::Scale, _bones[node], 3};
    if (path != "weights" || _nodeMeshes[node] < 0) return {};
    const Model::Range shapes = _model.meshes[size_t(_nodeMeshes[node])].shapes;
    return Model::Track{Kind::Shapes, int(shapes.first), shapes.count};
}

void GltfReader::ReadMoments(const Json& sampler, Model::Track& track) {
    using Kind = Model::Track::Kind;
    const size_t width = track.width;
    track.jumps = sampler["interpolation"].Text() == "STEP";
    track.times = Numbers(sampler["input"], 1);
    track.values = Numbers(sampler["output"], track.kind == Kind::Shapes ? 1 : width);
    if (width == 0) return;
    if (sampler["interpolation"].Text() == "CUBICSPLINE") {
        // Of each three the middle one is the value; the others say how it is approached.
        std::vector<float> values;
        for (size_t i = 0; i + 3 * width <= track.values.size(); i += 3 * width)
            values.insert(values.end(), &track.values[i + width], &track.values[i + width] + width);
        track.values = std::move(values);
    }
    if (track.values.size() < track.times.size() * width || !std::ranges::is_sorted(track.times))
        Fail("an animation has moments without movement");
    for (size_t i = 0; i < track.times.size(); ++i) {
        float* value = &track.values[i * width];
        if (track.kind == Kind::Place) value[2] = -value[2];
        if (track.kind == Kind::Turn) value[0] = -value[0], value[1] = -value[1];
    }
}

}  // namespace engine
