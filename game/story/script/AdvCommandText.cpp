#include "game/story/script/AdvCommandText.h"

#include "game/story/script/AdvEngine.h"
#include "game/story/script/AdvScenarioPageData.h"
#include "game/story/sheets/AdvColumnReader.h"
#include "game/story/sheets/LanguageManager.h"

namespace game {

static const CommandName<AdvCommandText> name("Text"), extended("ExText");

AdvCommandText::AdvCommandText(const StringGridRow& row, AdvSettingDataManager& settings)
    : AdvCommand(row),
      _pageCtrlType(row.ParseCellOptional(AdvColumnName::PageCtrl, AdvPageControllerType::InputBrPage)) {
    LoadVoiceFiles(settings);
}

void AdvCommandText::LoadVoiceFiles(AdvSettingDataManager& settings) {
    const StringGridRow& row = RowData();
    _voice = AddVoiceFileToLoad(settings, row.Cell(AdvColumnName::Voice));
    _extraVoices.clear();
    const auto labels = row.ParseCellOptionalArray<std::string>(AdvColumnName::LipSyncCharacters);
    const auto voices = row.ParseCellOptionalArray<std::string>(AdvColumnName::LipSyncVoices);
    if (labels.empty() || voices.empty()) return;
    if (labels.size() != voices.size()) return LogError("LipSyncCharacters and LipSyncVoices are not equally many");
    for (size_t i = 0; i < labels.size(); ++i)
        if (IAssetFile* file = AddVoiceFileToLoad(settings, voices[i])) _extraVoices.push_back({labels[i], file});
}

void AdvCommandText::InitWithPage(AdvScenarioPageData& page) {
    page.AddTextData(*this);
    page.SetMessageWindowName(RowData().Cell(AdvColumnName::WindowType));
}

void AdvCommandText::DoCommand(AdvEngine& engine) {
    if (!CurrentThread().IsMainThread()) return LogError("Only the main thread shows text; this line is left out");
    if (RowData().IsEmptyCell(AdvColumnName::Arg1)) engine.Page().SetCharacterInfo({});
    PlayVoices(engine);
    engine.Page().UpdatePageTextData(*this);
}

void AdvCommandText::PlayVoices(AdvEngine& engine) const {
    SoundManager& sound = engine.Sound();
    if (engine.Page().CheckSkip() || engine.Config().skipVoiceAndSe || sound.IsPlayingOtherVoice()) return;
    if (_voice) sound.PlayVoice(engine.Page().CharacterLabel(), *_voice);
    bool isAdded = _voice;
    for (const auto& [label, file] : _extraVoices) sound.PlayVoice(label, *file, std::exchange(isAdded, true));
}

void AdvCommandText::OnLanguageChanged(AdvEngine& engine) {
    if (LanguageManager::Instance().Setting().ignoreLocalizeVoice) return;
    ClearFilesToLoad();
    LoadVoiceFiles(engine.DataManager().Settings());
}

AdvPageControllerType AdvCommandText::PageCtrlType() const {
    if (!_isWithoutWait) return _pageCtrlType;
    return EndsPage() ? AdvPageControllerType::BrPage : AdvPageControllerType::Next;
}

void AdvCommandText::ApplySkipTextTag(std::string_view line) {
    _isWithoutWait = false;
    if (line.find("<skip_text") == line.npos) return;
    const NovelTextData data(line);
    _isWithoutWait = data.hasSkipTextTag && !data.skipTextValue;
}

bool AdvCommandText::UpdateWait(AdvEngine& engine) {
    return CurrentThread().IsMainThread() && engine.Page().IsWaitTextCommand();
}

std::string AdvCommandText::Text() const { return AdvColumnReader::GetLocalizedText(RowData(), AdvColumnName::Text); }
bool AdvCommandText::IsSkipPageText() const { return LanguageManager::Instance().IsSkipPage(RowData()); }
bool AdvCommandText::IsBlankLocalizedText() const {
    return LanguageManager::Instance().IsEmptyLocalizedText(RowData());
}

}  // namespace game
