// The cameras through which a story is seen: the CameraRoots of its scene. A silent story has none.
#pragma once

#include "game/story/saves/IAdvSaveParticipant.h"
#include "game/story/stage/CameraRoot.h"

namespace game {

class CameraManager : public IAdvSaveParticipant {
  public:
    const std::vector<Ref<CameraRoot>>& CameraList() const { return _cameras; }
    CameraRoot* FindCameraRoot(std::string_view name) const;  // "Camera": the first one
    CameraRoot* FindCameraByLayer(int layer) const;  // the first that sees objects on this layer

    std::string SaveKey() const override { return "CameraManager"; }
    void OnWrite(BinaryWriter& writer) override;
    void OnRead(BinaryReader& reader) override;

    // All cameras back to their places, without effects.
    void Clear();

  private:
    friend class CameraRoot;
    std::vector<Ref<CameraRoot>> _cameras;
};

}  // namespace game
