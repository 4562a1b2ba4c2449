// The whole episode as data: setting sheets, scenarios, labels, pages, commands. Read once, then only looked up.
#pragma once

#include "game/story/script/AdvScenarioData.h"
#include "game/story/settings/AdvSettingDataManager.h"

namespace game {

class AdvDataManager {
  public:
    // Settings of all chapters first, for commands look things up there.
    void BootInit(const AdvImportScenarios& scenarios) { AddChapters(scenarios.chapters); }
    // A chapter that comes later. What is there already stays.
    void BootInitChapter(const AdvChapterData& chapter) { AddChapters({&chapter, 1}); }
    bool ContainsChapter(const std::string& name) const { return _chapters.contains(name); }

    AdvSettingDataManager& Settings() const { return *_settings; }
    const NamedList<AdvScenarioData>& ScenarioDataTbl() const { return _scenarios; }

    // The first one of that name, from sheet to sheet. None: there is no such label.
    AdvScenarioLabelData* FindScenarioLabelData(std::string_view label) const;
    // By which it is found again, though another sheet has a label of the same name: "Sheet:Name".
    std::string NameForSaves(const AdvScenarioLabelData& label) const;

    template <class Visit>
    void ForEachCommand(Visit&& visit) const {
        for (const auto& [name, scenario] : _scenarios)
            for (const auto& [label, data] : scenario.ScenarioLabels())
                for (const auto& command : data.CommandList()) visit(*command);
    }

    // What the rows show, as things stand. Sheets that all episodes share name much more.
    std::set<IAssetFile*> GetAllFileSet() const;
    void DownloadAll() const;

  private:
    void AddChapters(std::span<const AdvChapterData> chapters);

    Inject<AdvSettingDataManager> _settings;
    NamedList<AdvScenarioData> _scenarios;
    std::set<std::string> _chapters;
};

}  // namespace game
