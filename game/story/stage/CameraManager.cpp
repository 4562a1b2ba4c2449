#include "game/story/stage/CameraManager.h"

#include "game/story/StoryInstaller.h"
#include "game/story/sheets/NamedRecords.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<CameraManager>(); });

CameraRoot* CameraManager::FindCameraRoot(std::string_view name) const {
    for (const Ref<CameraRoot>& camera : _cameras)
        if (camera && (name == "Camera" || camera->Name() == name)) return camera.Get();
    return nullptr;
}

CameraRoot* CameraManager::FindCameraByLayer(int layer) const {
    for (const Ref<CameraRoot>& camera : _cameras)
        if (camera && camera->GetCamera().Sees(layer)) return camera.Get();
    return nullptr;
}

void CameraManager::Clear() {
    for (const Ref<CameraRoot>& camera : _cameras)
        if (camera) camera->Clear();
}

void CameraManager::OnWrite(BinaryWriter& writer) {
    std::erase_if(_cameras, [](const Ref<CameraRoot>& camera) { return !camera; });
    WriteNamedRecords(writer, _cameras);
}

void CameraManager::OnRead(BinaryReader& reader) {
    ReadNamedRecords(reader, [this](std::string_view name) { return FindCameraRoot(name); });
}

}  // namespace game
