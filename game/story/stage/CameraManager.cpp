#include "game/story/stage/CameraManager.h"

#include "game/story/StoryInstaller.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<CameraManager>(); });

CameraRoot* CameraManager::FindCameraRoot(std::string_view name) const {
    for (const Ref<CameraRoot>& camera : _cameras)
        if (camera && camera->Name() == name) return camera.Get();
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
    writer.WriteInt(0);
    writer.WriteInt(int(_cameras.size()));
    for (const Ref<CameraRoot>& camera : _cameras) {
        writer.WriteText(camera->Name());
        writer.WriteBuffer([&] { camera->Write(writer); });
    }
}

void CameraManager::OnRead(BinaryReader& reader) {
    ReadVersion(reader);
    for (int left = reader.ReadCount(); left > 0; --left) {
        CameraRoot* camera = FindCameraRoot(reader.ReadText());
        if (camera) reader.ReadBuffer([&] { camera->Read(reader); });
        else reader.SkipBuffer();
    }
}

}  // namespace game
