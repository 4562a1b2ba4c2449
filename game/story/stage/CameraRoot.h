// One of the cameras through which a story is seen, with its place and its effects. Its object's name is the camera's.
#pragma once

#include "game/story/stage/LetterBoxCamera.h"

namespace game {

class CameraManager;
class ImageEffectBase;

class CameraRoot : public Component {
  public:
    const std::string& Name() const { return GetObject().name; }
    LetterBoxCamera& GetLetterBoxCamera() const { return *_letterBoxCamera; }
    Camera& GetCamera() const { return _letterBoxCamera->CachedCamera(); }

    // Back to its place, without zoom and effects.
    void Clear();
    void Write(BinaryWriter& writer) const;
    void Read(BinaryReader& reader);

  private:
    void Wake() override;
    std::vector<ImageEffectBase*> Effects() const;

    Ref<LetterBoxCamera> _letterBoxCamera;
    FIELDS(CameraRoot, (), _letterBoxCamera)

    Inject<CameraManager> _cameras;
    Vec3 _startLocalPosition{0}, _startLocalScale{1}, _startLocalEulerAngles{0};
};

}  // namespace game
