// Says which shape of a model's face does what: everybody else who moves a face asks here.
//
// What the shapes are called stands in assets/data/Faces.json, once for all artists; their numbers are those of the model.
#pragma once

#include "engine/model/ShapedMesh.h"
#include "game/Game.h"

namespace game {

// An expression: one shape each for brows, eyes and mouth. -1: that part stays at rest.
struct FaceSet {
    std::string type;  // "smile_04"
    int eyebrow = -1, eye = -1, mouth = -1;
    Vec3 weights{100};  // how far each of them goes
    FIELDS(FaceSet, (), type, eyebrow, eye, mouth, weights)

    const std::string& Type() const { return type; }
    int Eyebrow() const { return eyebrow; }
    int Eye() const { return eye; }
    int Mouth() const { return mouth; }
};

class Face : public Component {
  public:
    // The first one on the object or below it; none if there is none.
    static Face* Below(const Object& object);

    // The expressions that all artists know, and "off".
    static std::vector<std::string> KnownSets();

    // Finds the mesh "Face_mesh" below this object, and its shapes once the model has arrived.
    void Reset();

    ShapedMesh* FaceMesh() const { return _faceMesh.Get(); }
    int EyeBlink() const { return _eyeBlink; }
    int LookU() const { return _lookU; }
    int LookD() const { return _lookD; }
    int LookR() const { return _lookR; }
    int LookL() const { return _lookL; }
    int LookRU() const { return _lookRU; }
    int LookLU() const { return _lookLU; }
    int LookRD() const { return _lookRD; }
    int LookLD() const { return _lookLD; }
    int MouthA() const { return _mouthA; }
    int MouthI() const { return _mouthI; }
    int MouthU() const { return _mouthU; }
    int MouthE() const { return _mouthE; }
    int MouthO() const { return _mouthO; }
    const std::vector<FaceSet>& FaceSets() const { return _faceSets; }
    // While one of these is there, eyes don't blink.
    const std::vector<int>& BlendIgnoreEyeBlinks() const { return _blendIgnoreEyeBlinks; }
    // Expressions with closed lips: speech comes back to them between two syllables.
    bool IsShutMouth(int shape) const { return std::ranges::find(_shutMouths, shape) != _shutMouths.end(); }

  private:
    void Author() override { Reset(); }

    Ref<ShapedMesh> _faceMesh;
    int _eyeBlink = -1;
    int _lookU = -1, _lookD = -1, _lookR = -1, _lookL = -1, _lookRU = -1, _lookLU = -1, _lookRD = -1, _lookLD = -1;
    int _mouthA = -1, _mouthI = -1, _mouthU = -1, _mouthE = -1, _mouthO = -1;
    std::vector<FaceSet> _faceSets;
    std::vector<int> _blendIgnoreEyeBlinks, _shutMouths;
    FIELDS(Face, (), _faceMesh, _eyeBlink, _lookU, _lookD, _lookR, _lookL, _lookRU, _lookLU, _lookRD, _lookLD, _mouthA,
           _mouthI, _mouthU, _mouthE, _mouthO, _faceSets, _blendIgnoreEyeBlinks, _shutMouths)
};

}  // namespace game
