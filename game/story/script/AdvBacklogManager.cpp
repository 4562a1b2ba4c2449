#include "game/story/script/AdvBacklogManager.h"

#include <ranges>

#include "game/story/StoryInstaller.h"
#include "game/story/files/AssetFileManager.h"
#include "game/story/files/FilePathUtil.h"
#include "game/story/script/AdvCommandText.h"
#include "game/story/sheets/RecordVersion.h"
#include "game/story/text/NovelTextParser.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvBacklogManager>(); });

namespace {
constexpr std::string_view soundTag = "<sound=";
}

std::string AdvBacklogDataInPage::VoicePath() const {
    if (!logText.starts_with(soundTag)) return {};
    return logText.substr(soundTag.size(), logText.find('>') - soundTag.size());
}

// ---- A record

std::string AdvBacklogData::Text() const {
    std::string text;
    for (const DataInPage& line : _lines) text += line.logText;
    text.erase(text.find_last_not_of('\n') + 1);
    return text;
}

int AdvBacklogData::CountVoice() const {
    return int(std::ranges::count_if(_lines, [](const DataInPage& line) { return !line.voiceFileName.empty(); }));
}

std::string AdvBacklogData::FindCharacterLabel(std::string_view voiceFileName) const {
    const auto found = std::ranges::find(_lines, voiceFileName, &DataInPage::voiceFileName);
    return found == _lines.end() ? "" : found->characterLabel;
}

bool AdvBacklogData::IsEmpty() const {
    return std::ranges::all_of(_lines, [](const DataInPage& line) { return line.logText.empty(); });
}

void AdvBacklogData::Write(BinaryWriter& writer) const {
    writer.WriteInt(0);  // version
    writer.WriteInt(int32_t(_lines.size()));
    for (const DataInPage& line : _lines)
        for (const std::string* text :
             {&line.logText, &line.characterLabel, &line.characterNameText, &line.voiceFileName})
            writer.WriteText(*text);
}

void AdvBacklogData::Read(BinaryReader& reader) {
    ReadVersion(reader);
    constexpr size_t least = 4;  // bytes of four empty texts
    _lines.assign(size_t(reader.ReadCount(least)), {});
    for (DataInPage& line : _lines)
        for (std::string* text : {&line.logText, &line.characterLabel, &line.characterNameText, &line.voiceFileName})
            *text = reader.ReadText();
}

// ---- The log

void AdvBacklogManager::Add(std::shared_ptr<AdvBacklogData> record) {
    if (ignoreLog) return;
    if (!_records.empty()) record->Before = _records.back();
    _records.push_back(std::move(record));
    while (int(_records.size()) > maxLog) _records.erase(_records.begin());
    if (!_records.empty()) _records.front()->Before = nullptr;
}

void AdvBacklogManager::Clear() {
    while (!_records.empty()) _records.pop_back();
}

void AdvBacklogManager::AddPage() {
    OnAddPage(*this);
    Add(std::make_shared<AdvBacklogData>());
}

void AdvBacklogManager::AddData(const AdvCommandText& command, const AdvCharacterInfo* character, std::string line) {
    OnAddData(*this);
    if (ignoreLog || !LastLog() || line.empty()) return;
    AdvBacklogDataInPage entry;
    if (character) {
        entry.characterLabel = character->label;
        entry.characterNameText = character->LocalizedNameText();
        entry.characterId = character->characterId;
        entry.isAnonymous = character->isAnonymous;
    }
    entry.logText = std::move(line);
    if (const IAssetFile* voice = command.VoiceFile()) {
        entry.voiceFileName = FilePathUtil::GetFileNameWithoutExtension(voice->FileName());
        entry.logText = NovelTextParser::MakeTag(entry.logText, "sound", voice->FileName());
    }
    for (const auto& [label, voice] : command.ExtraVoices()) entry.extraVoicePaths.push_back(voice->FileName());
    if (IsNextBr(command.PageCtrlType())) entry.logText += '\n';

    const auto& lines = LastLog()->DataList();
    if (!lines.empty() && lines.back().characterNameText != entry.characterNameText)
        Add(std::make_shared<AdvBacklogData>());
    if (LastLog()) LastLog()->AddData(std::move(entry));
    OnAfterAddData(*this);
}

void AdvBacklogManager::EndPage() {
    if (LastLog() && LastLog()->IsEmpty()) _records.pop_back();
}

// Where a page begins, what was said before never changes any more: its last record leads to all others.
AdvBacklogManager::WriteLater AdvBacklogManager::Remember() {
    std::shared_ptr<const AdvBacklogData> last = _records.empty() ? nullptr : _records.back();
    if (last && last->IsEmpty()) last = last->Before;
    return [last](BinaryWriter& writer) {
        std::vector<const AdvBacklogData*> records;
        for (const AdvBacklogData* record = last.get(); record; record = record->Before.get()) records.push_back(record);
        writer.WriteInt(0);  // version
        writer.WriteInt(int32_t(records.size()));
        for (const AdvBacklogData* record : records | std::views::reverse) record->Write(writer);
    };
}

void AdvBacklogManager::OnRead(BinaryReader& reader) {
    ReadVersion(reader);
    constexpr size_t least = 8;  // bytes of an empty record
    for (int32_t left = reader.ReadCount(least); left > 0; --left) {
        auto record = std::make_shared<AdvBacklogData>();
        record->Read(reader);
        if (!record->IsEmpty()) Add(std::move(record));
    }
}

}  // namespace game
