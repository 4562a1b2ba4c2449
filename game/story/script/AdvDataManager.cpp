#include "game/story/script/AdvDataManager.h"

#include "game/AppLog.h"
#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvDataManager>(); });

void AdvDataManager::AddChapters(std::span<const AdvChapterData> chapters) {
    std::vector<std::unique_ptr<const StringGrid>> settings;
    std::vector<const AdvImportedSheet*> stories;
    for (const AdvChapterData& chapter : chapters) {
        if (!_chapters.insert(chapter.chapterName).second) continue;
        for (const AdvImportedSheet& sheet : chapter.settingList) settings.push_back(sheet.MakeGrid());
        for (const AdvImportedSheet& sheet : chapter.dataList) stories.push_back(&sheet);
    }
    _settings->BootInit(std::move(settings));

    std::vector<AdvScenarioData*> added;
    for (const AdvImportedSheet* sheet : stories) {
        const std::string name = StringGrid::SheetNameOf(sheet->name);
        if (AdvScenarioData* scenario = _scenarios.Add(name, *sheet)) added.push_back(scenario);
        else AppLog::Error(name, " is already contains");
    }
    for (AdvScenarioData* scenario : added) scenario->Init(*_settings);
}

AdvScenarioLabelData* AdvDataManager::FindScenarioLabelData(std::string_view label) const {
    for (const auto& [name, scenario] : _scenarios)
        if (AdvScenarioLabelData* found = scenario.FindScenarioLabelData(label)) return found;
    const size_t colon = label.find(':');
    const AdvScenarioData* scenario = colon == label.npos ? nullptr : _scenarios.Find(label.substr(0, colon));
    return scenario ? scenario->FindScenarioLabelData(label.substr(colon + 1)) : nullptr;
}

std::string AdvDataManager::NameForSaves(const AdvScenarioLabelData& label) const {
    const std::string& name = label.ScenarioLabel();
    if (FindScenarioLabelData(name) == &label) return name;
    for (const auto& [sheet, scenario] : _scenarios)
        if (scenario.FindScenarioLabelData(name) == &label) return sheet + ":" + name;
    return name;
}

void AdvDataManager::DownloadAll() const {
    for (IAssetFile* file : GetAllFileSet()) _settings->Files().Download(*file);
}

std::set<IAssetFile*> AdvDataManager::GetAllFileSet() const {
    std::set<IAssetFile*> files;
    ForEachCommand([&](const AdvCommand& command) {
        for (IAssetFile* file : command.LoadFileList()) files.insert(file);
    });
    return files;
}

}  // namespace game
