// The log: every line that was shown, who said it, and its voice. A record is what one speaker said on one page; the
// newest is the last.
//
//   for (const auto& record : log->Backlogs()) AddRow(record->MainCharacterNameText(), record->Text());
//   log->OnAfterAddData.Subscribe(this, [this](AdvBacklogManager&) { ShowLast(); });  // a new record, or more in the last
#pragma once

#include "engine/core/Container.h"
#include "engine/core/Event.h"
#include "game/story/saves/IAdvSaveParticipant.h"
#include "game/story/script/AdvCharacterInfo.h"

namespace game {

class AdvCommandText;

struct AdvBacklogDataInPage {
    std::string logText;  // with its tags and the break behind it; around a voiced line stands <sound=path of the voice>
    std::string characterLabel, characterNameText;
    std::string voiceFileName;  // without folder and extension; empty: no voice
    // Not in saves:
    std::string characterId;  // of the icon
    bool isAnonymous = false;
    std::vector<std::string> extraVoicePaths;  // of those who speak at the same time

    std::string VoicePath() const;  // from the text: the file that was heard, in its language
};

class AdvBacklogData {
  public:
    using DataInPage = AdvBacklogDataInPage;

    const std::vector<DataInPage>& DataList() const { return _lines; }
    void AddData(DataInPage line) { _lines.push_back(std::move(line)); }

    std::string Text() const;  // all lines
    // The first one that there is.
    std::string MainCharacterNameText() const { return First(&DataInPage::characterNameText).characterNameText; }
    std::string MainCharacterId() const { return First(&DataInPage::characterId).characterId; }
    std::string MainCharacterLabel() const { return First(&DataInPage::characterLabel).characterLabel; }
    std::string MainVoiceFileName() const { return First(&DataInPage::voiceFileName).voiceFileName; }
    std::string MainVoicePath() const { return First(&DataInPage::voiceFileName).VoicePath(); }
    std::vector<std::string> ExtraVoicePaths() const { return First(&DataInPage::extraVoicePaths).extraVoicePaths; }

    bool IsAnonymous() const { return !_lines.empty() && _lines[0].isAnonymous; }
    int CountVoice() const;
    std::string FindCharacterLabel(std::string_view voiceFileName) const;
    bool IsEmpty() const;

    std::shared_ptr<AdvBacklogData> Before;  // the record above it in the log

    void Write(BinaryWriter& writer) const;
    void Read(BinaryReader& reader);

  private:
    template <class Field>
    DataInPage First(Field field) const {
        const auto found = std::ranges::find_if(_lines, [&](const DataInPage& line) { return !(line.*field).empty(); });
        return found == _lines.end() ? DataInPage() : *found;
    }
    std::vector<DataInPage> _lines;
};

class AdvBacklogManager : public IAdvSaveParticipant {
  public:
    int maxLog = 1000;       // records; older ones are forgotten
    bool ignoreLog = false;  // nothing is noted

    Event<AdvBacklogManager&> OnAddPage, OnAddData, OnAfterAddData;

    // Records may be held; they stay the same as long as they are listed.
    const std::vector<std::shared_ptr<AdvBacklogData>>& Backlogs() const { return _records; }
    AdvBacklogData* LastLog() const { return _records.empty() ? nullptr : _records.back().get(); }

    // ---- The page says what happens
    void AddPage();
    // The line is as it was shown, with the values that its parameters had.
    void AddData(const AdvCommandText& command, const AdvCharacterInfo* character, std::string line);
    void EndPage();
    void Clear();

    std::string SaveKey() const override { return "BacklogManager"; }
    void OnWrite(BinaryWriter& writer) override { Remember()(writer); }
    WriteLater Remember() override;
    void OnRead(BinaryReader& reader) override;

  private:
    void Add(std::shared_ptr<AdvBacklogData> record);
    std::vector<std::shared_ptr<AdvBacklogData>> _records;
};

}  // namespace game
