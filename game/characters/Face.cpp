#include "game/characters/Face.h"

#include "engine/core/Assets.h"
#include "engine/data/Json.h"

namespace game {

namespace {

// The same by the names of the shapes; "brow_up 50" goes half the way.
struct SetNames {
    std::string type, eyebrow, eye, mouth;
    FIELDS(SetNames, (), type, eyebrow, eye, mouth)
};
struct FaceNames {
    std::string eyeBlink;
    std::map<std::string, std::string> look, mouth;
    std::vector<SetNames> faceSets;
    std::vector<std::string> blendIgnoreEyeBlinks, shutMouths;
    FIELDS(FaceNames, (), eyeBlink, look, mouth, faceSets, blendIgnoreEyeBlinks, shutMouths)
};

const FaceNames& Names() {
    static const auto names = ReadJson<FaceNames>(ReadAsset("data/Faces.json").value_or("{}"), "data/Faces.json");
    return names;
}

}  // namespace

std::vector<std::string> Face::KnownSets() {
    std::vector<std::string> names{"off"};
    for (const auto& set : Names().faceSets) names.push_back(set.type);
    return names;
}

Face* Face::Below(const Object& object) {
    const auto faces = object.GetInChildren<Face>(true);
    return faces.empty() ? nullptr : faces.front();
}

void Face::Reset() {
    Object* object = GetObject().Find("Face_mesh");
    _faceMesh = object ? object->Get<ShapedMesh>() : nullptr;
    const FaceNames& names = Names();
    // Numbers that were given by hand stay where the model calls its shapes otherwise.
    if (!_faceMesh || _faceMesh->Find(names.eyeBlink) < 0) return;
    const auto find = [&](const std::string& name) { return _faceMesh->Find(name); };
    const auto look = [&](const char* way) { return names.look.contains(way) ? find(names.look.at(way)) : -1; };
    const auto vowel = [&](const char* sound) {
        return names.mouth.contains(sound) ? find(names.mouth.at(sound)) : -1;
    };
    _eyeBlink = find(names.eyeBlink);
    _lookU = look("U"), _lookD = look("D"), _lookR = look("R"), _lookL = look("L");
    _lookRU = look("RU"), _lookLU = look("LU"), _lookRD = look("RD"), _lookLD = look("LD");
    _mouthA = vowel("A"), _mouthI = vowel("I"), _mouthU = vowel("U"), _mouthE = vowel("E"), _mouthO = vowel("O");
    _faceSets.clear(), _blendIgnoreEyeBlinks.clear(), _shutMouths.clear();
    for (const SetNames& set : names.faceSets) {
        FaceSet& face = _faceSets.emplace_back(FaceSet{set.type});
        const auto take = [&](const std::string& shape, int& index, float& weight) {
            const size_t blank = shape.find(' ');
            index = find(shape.substr(0, blank));
            if (blank != shape.npos) weight = std::strtof(shape.c_str() + blank, nullptr);
        };
        take(set.eyebrow, face.eyebrow, face.weights.x);
        take(set.eye, face.eye, face.weights.y);
        take(set.mouth, face.mouth, face.weights.z);
    }
    for (const std::string& name : names.blendIgnoreEyeBlinks) _blendIgnoreEyeBlinks.push_back(find(name));
    for (const std::string& name : names.shutMouths) _shutMouths.push_back(find(name));
}

}  // namespace game
