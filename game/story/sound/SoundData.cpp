#include "game/story/sound/SoundData.h"

#include "game/story/sheets/RecordVersion.h"

namespace game {

namespace {
const ISoundSettingData* SettingOf(const IAssetFile& file) {
    return dynamic_cast<const ISoundSettingData*>(file.SettingData());
}
}  // namespace

float SoundData::Volume() const {
    const ISoundSettingData* setting = SettingOf(*file);
    return setting ? setting->Volume() * playVolume : playVolume;
}

void SoundData::Write(BinaryWriter& writer) const {
    const ISoundSettingData* setting = SettingOf(*file);
    writer.WriteInt(1);
    writer.WriteInt(int(playMode));
    writer.WriteBool(isLoop);
    writer.WriteFloat(playVolume);
    writer.WriteFloat(setting ? setting->Volume() : 1);
    writer.WriteFloat(setting ? setting->IntroTime() : 0);
    writer.WriteText(file->FileName());
    writer.WriteText(file->SettingData() ? file->SettingData()->Key() : "");
}

SoundData SoundData::Read(BinaryReader& reader, AssetFileManager& files) {
    const int version = ReadVersion(reader, 1);
    SoundData data;
    data.playMode = SoundPlayMode(std::clamp(reader.ReadInt(), 0, int(SoundPlayMode::ReplayAll)));
    data.isLoop = reader.ReadBool();
    data.playVolume = reader.ReadFloat();
    reader.ReadFloat();  // volume and intro as the sheet had them
    reader.ReadFloat();
    const std::string path = reader.ReadText();
    data.file = files.GetSoundFileCreateIfMissing(path, version >= 1 ? reader.ReadText() : "");
    return data;
}

}  // namespace game
