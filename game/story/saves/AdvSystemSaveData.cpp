#include "game/story/saves/AdvSystemSaveData.h"

#include <atomic>
#include <mutex>

#include "engine/core/Workers.h"
#include "engine/data/Files.h"
#include "game/story/StoryInstaller.h"
#include "game/story/files/FilePathUtil.h"
#include "game/story/saves/NamedBufferTable.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvSystemSaveData>(); });

namespace {

void WriteLabels(BinaryWriter& writer, const std::vector<std::string>& labels) {
    writer.WriteInt(int32_t(labels.size()));
    for (const std::string& label : labels) writer.WriteText(label);
}

std::vector<std::string> ReadLabels(BinaryReader& reader) {
    std::vector<std::string> labels(size_t(reader.ReadCount()));
    for (std::string& label : labels) label = reader.ReadText();
    return labels;
}

}  // namespace

// ---- Pages

bool AdvReadHistorySaveData::AddReadPage(const std::string& label, int page) {
    const auto [found, isNew] = _readPages.try_emplace(label, page);
    if (!isNew && found->second >= page) return false;
    found->second = page;
    return true;
}

bool AdvReadHistorySaveData::IsReadPage(std::string_view label, int page) const {
    const auto found = _readPages.find(label);
    return found != _readPages.end() && found->second >= page;
}

void AdvReadHistorySaveData::OnWrite(BinaryWriter& writer) {
    writer.WriteInt(0);  // version
    writer.WriteInt(int32_t(_readPages.size()));
    for (const auto& [label, page] : _readPages) {
        writer.WriteText(label);
        writer.WriteInt(page);
    }
}

void AdvReadHistorySaveData::OnRead(BinaryReader& reader) {
    ReadVersion(reader);
    std::map<std::string, int32_t, std::less<>> pages;
    for (int32_t left = reader.ReadCount(); left > 0; --left) {
        std::string label = reader.ReadText();
        pages[std::move(label)] = reader.ReadInt();
    }
    _readPages = std::move(pages);
}

// ---- Choices

bool AdvSelectedHistorySaveData::Contains(const Entry& choice) const {
    if (choice.key == KeyAlways) return false;
    return std::ranges::any_of(_entries, [&](const Entry& entry) {
        if (entry.key != choice.key) return false;
        return !entry.key.empty() || (entry.text == choice.text && entry.jumpLabel == choice.jumpLabel);
    });
}

void AdvSelectedHistorySaveData::AddSelection(Entry choice) {
    if (choice.key != KeyAlways && !Contains(choice)) _entries.push_back(std::move(choice));
}

void AdvSelectedHistorySaveData::OnWrite(BinaryWriter& writer) {
    writer.WriteInt(0);  // version
    writer.WriteInt(int32_t(_entries.size()));
    for (const Entry& entry : _entries)
        for (const std::string* text : {&entry.key, &entry.text, &entry.jumpLabel}) writer.WriteText(*text);
}

void AdvSelectedHistorySaveData::OnRead(BinaryReader& reader) {
    ReadVersion(reader);
    constexpr size_t least = 3;  // bytes of three empty texts
    std::vector<Entry> entries(size_t(reader.ReadCount(least)));
    for (Entry& entry : entries)
        for (std::string* text : {&entry.key, &entry.text, &entry.jumpLabel}) *text = reader.ReadText();
    _entries = std::move(entries);
}

// ---- Gallery

void AdvGallerySaveData::OnWrite(BinaryWriter& writer) {
    writer.WriteInt(0);  // version
    WriteLabels(writer, _sceneLabels);
    WriteLabels(writer, _cgLabels);
}

void AdvGallerySaveData::OnRead(BinaryReader& reader) {
    ReadVersion(reader);
    Labels scenes = ReadLabels(reader), pictures = ReadLabels(reader);
    _sceneLabels = std::move(scenes);
    _cgLabels = std::move(pictures);
}

// ---- The file

std::string AdvSystemSaveData::Path() const {
    return FilePathUtil::Combine({FileIOManager::SdkPersistentDataPath(), directoryName, fileName});
}

bool AdvSystemSaveData::Init(std::vector<IAdvSaveParticipant*> others) {
    _parts = {&ReadData, &SelectionData, &GalleryData};
    _parts.insert(_parts.end(), others.begin(), others.end());
    if (dontUseSystemSaveData) return false;
    return _files->ReadBinaryDecode(Path(), [&](BinaryReader& reader) {
        if (reader.ReadInt() != MagicID) throw BinaryError("Read File Id Error");
        ReadVersion(reader, Version, Version);
        NamedBufferTable table;
        table.Read(reader);
        if (!table.RestoreAll(_parts)) SetAside(Path());  // the next one lacks what couldn't be read
    });
}

std::string AdvSystemSaveData::MakeFile() const {
    BinaryWriter writer;
    writer.WriteInt(MagicID);
    writer.WriteInt(Version);
    NamedBufferTable table;
    table.StoreAll(_parts);
    table.Write(writer);
    return writer.Take();
}

namespace {

std::atomic<int> latestNumber = 0;

// Whichever thread comes first, the newest stays.
bool WriteNumbered(int number, const std::string& path, std::string_view bytes, std::string_view key) {
    static std::mutex mutex;
    const std::lock_guard lock(mutex);
    return number < latestNumber || WriteFile(path, FileIOManager::Encode(bytes, key));
}

}  // namespace

bool AdvSystemSaveData::Write() {
    return IsUsed() && WriteNumbered(++latestNumber, Path(), MakeFile(), _files->cryptKey);
}

void AdvSystemSaveData::WriteSoon() const {
    if (!IsUsed()) return;
    Workers::Run([number = ++latestNumber, path = Path(), bytes = MakeFile(), key = _files->cryptKey] {
        WriteNumbered(number, path, bytes, key);
    });
}

void AdvSystemSaveData::AddReadPage(const std::string& label, int page) {
    if (ReadData.AddReadPage(KeyOf(label), page)) WriteSoon();
}

void AdvSystemSaveData::AddSelection(const std::string& text, const std::string& jumpLabel) {
    SelectionData.AddSelection({"", text, KeyOf(jumpLabel)});
}

}  // namespace game
