#include "game/story/saves/AdvSaveManager.h"

#include "game/AppLog.h"
#include "game/story/StoryInstaller.h"
#include "game/story/files/FilePathUtil.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvSaveManager>(); });

void AdvSaveManager::Init() {
    using Type = AdvSaveData::SaveDataType;
    const std::string folder = FilePathUtil::Combine({FileIOManager::SdkPersistentDataPath(), directoryName + "/"});
    const auto make = [&](Type kind, const std::string& suffix) { return AdvSaveData(kind, folder + fileName + suffix); };
    _auto = _currentAuto = make(Type::Auto, "Auto");
    _quick = make(Type::Quick, "Quick");
    _slots.clear();
    for (int i = 1; i <= defaultSetting.saveMax; ++i) _slots.push_back(make(Type::Default, std::to_string(i)));
}

// ---- Who takes part

void AdvSaveManager::SetEngineParticipants(IAdvSaveParticipant& player, std::vector<IAdvSaveParticipant*> others) {
    _participants = std::move(others);
    _participants.insert(_participants.begin(), &player);
    _participants.insert(_participants.end(), _customs.begin(), _customs.end());
}

void AdvSaveManager::AddParticipant(IAdvCustomSaveDataIO& participant) {
    _customs.push_back(&participant);
    _participants.push_back(&participant);
}

void AdvSaveManager::ClearParticipants() const {
    for (IAdvCustomSaveDataIO* participant : _customs) participant->OnClear();
}

void AdvSaveManager::RestoreAll(const AdvSaveData& data) const {
    data.ReadGameData(std::span(_participants).subspan(1));
}

// ---- The present place

void AdvSaveManager::UpdateAutoSaveData(std::string title) {
    _currentAuto->WriteGameData(_participants, std::move(title));
}

bool AdvSaveManager::WriteAutoSaveData() {
    if (!isAutoSave || !_currentAuto || !_currentAuto->IsSaved()) return false;
    return _files->WriteBinaryEncode(_currentAuto->Path(), [&](BinaryWriter& writer) { _currentAuto->Write(writer); });
}

// ---- Slots

void AdvSaveManager::ReadAllSaveData() {
    ReadAutoSaveData();
    ReadQuickSaveData();
    for (AdvSaveData& data : _slots) ReadSaveData(data);
}

bool AdvSaveManager::ReadSaveData(AdvSaveData& data) const {
    const bool isRead = _files->ReadBinaryDecode(data.Path(), [&](BinaryReader& reader) { data.Read(reader); });
    if (!isRead) data.Clear();
    return isRead;
}

namespace {
// At another size, whatever its shape.
Image Resized(const Image& image, int width, int height) {
    Image result(width, height);
    const Vec2 step = Vec2(image.width - 1, image.height - 1) / glm::max(Vec2(width - 1, height - 1), 1.0f);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const Vec2 place = Vec2(x, y) * step, share = glm::fract(place);
            const int left = int(place.x), low = int(place.y);
            const int right = std::min(left + 1, image.width - 1), high = std::min(low + 1, image.height - 1);
            for (int part = 0; part < 4; ++part)
                result.At(x, y)[part] = uint8_t(
                    glm::mix(glm::mix(float(image.At(left, low)[part]), float(image.At(right, low)[part]), share.x),
                             glm::mix(float(image.At(left, high)[part]), float(image.At(right, high)[part]), share.x),
                             share.y) + 0.5f);
        }
    return result;
}
}  // namespace

bool AdvSaveManager::WriteSaveData(AdvSaveData& data) {
    if (!_currentAuto->IsSaved()) {
        AppLog::Error("SaveData is Disabled");
        return false;
    }
    std::shared_ptr<const Image> picture;
    if (_capture)
        picture = std::make_shared<const Image>(
            Resized(*_capture, defaultSetting.captureWidth, defaultSetting.captureHeight));
    data.CopyFromAutoSave(*_currentAuto, std::move(picture));
    if (_files->WriteBinaryEncode(data.Path(), [&](BinaryWriter& writer) { data.Write(writer); })) return true;
    ReadSaveData(data);
    return false;
}

void AdvSaveManager::DeleteSaveData(AdvSaveData& data) const {
    _files->Delete(data.Path());
    data.Clear();
}

void AdvSaveManager::DeleteAllSaveData() {
    DeleteSaveData(*_auto);
    DeleteSaveData(*_quick);
    for (AdvSaveData& data : _slots) DeleteSaveData(data);
}

}  // namespace game
