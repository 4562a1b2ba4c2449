#include "game/story/workshop/StoryImporter.h"

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "game/story/StoryInstaller.h"
#include "game/story/files/AssetFileManagerSettings.h"
#include "game/story/files/FilePathUtil.h"
#include "game/story/script/AdvDataManager.h"
#include "game/story/script/AdvEntityData.h"
#include "game/story/sheets/AdvSystemText.h"
#include "game/story/workshop/SheetFile.h"

namespace game {

namespace {

std::vector<std::filesystem::path> SheetFiles(const std::filesystem::path& folder) {
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.path().extension() == ".tsv") files.push_back(entry.path());
    std::ranges::sort(files);
    return files;
}

std::string Place(const StringGridRow& row, int column) {
    const StringGrid& grid = row.Grid();
    std::string place = Join(grid.Name(), ":", row.debugIndex + 1, ": ");
    if (column >= 0 && size_t(grid.HeaderRow()) < grid.Rows().size())
        place += Join(grid.Rows()[size_t(grid.HeaderRow())].CellAt(column), ": ");
    return place;
}

}  // namespace

AdvImportScenarios StoryImporter::Import(std::filesystem::path folder) {
    if (!folder.has_filename()) folder = folder.parent_path();  // "story_01_01/"
    StringGridRow::onError = [this](const StringGridRow& row, std::string_view message, int column) {
        std::string mistake = Place(row, column) + std::string(message);
        if (!row.debugInfo.empty()) mistake += " (" + row.debugInfo + ")";
        if (std::ranges::find(_mistakes, mistake) == _mistakes.end()) _mistakes.push_back(std::move(mistake));
    };
    const ScopeGuard listening([] { StringGridRow::onError = nullptr; });

    AdvImportScenarios scenarios;
    AdvChapterData& chapter = scenarios.chapters.emplace_back();
    chapter.chapterName = folder.filename().string();

    std::vector<std::filesystem::path> files = SheetFiles(folder.parent_path());
    std::ranges::copy(SheetFiles(folder), std::back_inserter(files));
    AdvMacroManager macros;
    std::vector<std::unique_ptr<const StringGrid>> macroSheets, stories;
    for (const auto& file : files) {
        AdvImportedSheet sheet = ReadSheetFile(file);
        const std::string name = StringGrid::SheetNameOf(sheet.name);
        if (AdvSettingDataManager::IsSettingSheet(name)) chapter.settingList.push_back(std::move(sheet));
        else if (AdvMacroManager::IsMacroSheet(name)) macros.AddMacroSheet(*macroSheets.emplace_back(sheet.MakeGrid()));
        else stories.push_back(sheet.MakeGrid());
    }

    Container episode;
    StoryInstaller::InstallAll(episode, StoryStaging::Silent);
    auto& settings = episode.Get<AdvDataManager>();
    settings.BootInit(scenarios);
    for (const auto& story : stories)
        chapter.dataList.push_back(ImportScenario(*story, macros, settings.Settings().DefaultParam()));
    Check(scenarios);
    return scenarios;
}

AdvImportedSheet StoryImporter::ImportScenario(const StringGrid& sheet, const AdvMacroManager& macros,
                                               const AdvParamManager& params) {
    AdvImportedSheet imported{.name = sheet.Name()};
    int count = 0;
    const auto add = [&](const StringGridRow& row) {
        std::vector<std::string> cells = row.Strings();
        const std::string index = std::to_string(count++);
        bool hasEntity = AdvEntityData::ContainsEntity(row);
        for (const AdvColumnName column : {AdvColumnName::WindowType, AdvColumnName::PageCtrl}) {
            if (!hasEntity || row.Cell(column).find('&') == std::string_view::npos) continue;
            row.LogError(Join(" Can not use entity in ", NameOf(column)), row.IndexOf(column));
            hasEntity = false;
        }
        if (hasEntity) {
            imported.entities[index] = cells;
            cells = AdvEntityData(cells).CreateEntityStrings(params);
        }
        imported.text += JoinCells(cells) + '\n';
        imported.rowNumbers.push_back(row.debugIndex + 1);
        if (!row.debugInfo.empty()) imported.origins[index] = row.debugInfo;
    };
    for (const StringGridRow& row : sheet.Rows()) {
        if (row.RowIndex() < sheet.DataTopRow()) {
            add(row);
            continue;
        }
        if (row.IsEmptyOrCommantOut()) continue;
        std::deque<StringGridRow> expanded;
        if (!macros.TryExpandMacro(row, expanded)) add(row);
        for (const StringGridRow& each : expanded) add(each);
    }
    return imported;
}

void StoryImporter::Check(const AdvImportScenarios& scenarios) {
    Container episode;
    StoryInstaller::InstallAll(episode, StoryStaging::Silent);
    auto& data = episode.Get<AdvDataManager>();
    data.BootInit(scenarios);  // reads every cell
    CheckLabels(data);
    CheckBranches(data);
    CheckFiles(data);
    CheckCovers(data);
}

void StoryImporter::CheckLabels(const AdvDataManager& data) {
    data.ForEachCommand([&](const AdvCommand& command) {
        for (const std::string_view label : command.JumpTargetLabels()) {
            if (data.FindScenarioLabelData(label)) continue;
            const AdvColumnName column = command.RowData().Cell(AdvColumnName::Arg1).ends_with(label)
                                             ? AdvColumnName::Arg1
                                             : AdvColumnName::Arg3;
            command.LogError(AdvErrorMessageText::Format(AdvErrorMessageId::NotFoundScnarioLabel, label), column);
        }
    });
}

// Branches open and close below one label: a jump to the next one would come into their middle.
void StoryImporter::CheckBranches(const AdvDataManager& data) {
    for (const auto& [name, scenario] : data.ScenarioDataTbl()) {
        for (const auto& [labelName, label] : scenario.ScenarioLabels()) {
            std::vector<const AdvCommand*> open;
            for (const auto& command : label.CommandList()) {
                if (command->Is("If")) open.push_back(command.get());
                else if (!command->IsIfFamily()) continue;
                else if (open.empty()) command->LogError("There is no If for this before it", AdvColumnName::Command);
                else if (command->Is("EndIf")) open.pop_back();
            }
            for (const AdvCommand* command : open)
                command->LogError("This If has no EndIf before the next label", AdvColumnName::Command);
        }
    }
}

void StoryImporter::CheckFiles(const AdvDataManager& data) {
    const AssetFileManagerSettings files;
    const auto checkName = [&](const StringGridRow& row, AdvColumnName column) {
        const std::string_view name = row.Cell(column);
        if (FilePathUtil::GetExtension(name).empty()) return;
        if (files.FindSettingByPath(name).fileType == AssetFileType::Object)
            row.LogError(Join("No file ends like ", name, ": names have no dots"), row.IndexOf(column));
    };
    AdvSettingDataManager& settings = data.Settings();
    for (const auto& [label, texture] : settings.Texture().List())
        for (const auto& info : texture.Graphics.Infos()) checkName(*info->RowData(), AdvColumnName::FileName);
    for (const auto& [key, character] : settings.Character().List())
        for (const auto& info : character.Graphics.Infos()) checkName(*info->RowData(), AdvColumnName::FileName);
    data.ForEachCommand([&](const AdvCommand& command) { checkName(command.RowData(), AdvColumnName::Voice); });

    // Several labels may play one file, but the first one says how it sounds.
    std::map<const IAssetFile*, const AdvSoundSettingData*> firsts;
    for (const auto& [label, sound] : settings.Sound().List()) {
        checkName(*sound.RowData(), AdvColumnName::FileName);
        const AdvSoundSettingData& first = *firsts.try_emplace(sound.File, &sound).first->second;
        const bool isSame = sound.Volume() == first.Volume() && sound.IntroTime() == first.IntroTime() &&
                            sound.RowData()->Cell("CueSheet") == first.RowData()->Cell("CueSheet");
        if (!isSame)
            sound.RowData()->LogError(
                Join("The row ", first.Key(), " plays the same file with another volume, intro or cue sheet"),
                sound.RowData()->IndexOf(AdvColumnName::FileName));
    }
}

// They do what they are told, and it looks like a mistake.
void StoryImporter::CheckCovers(const AdvDataManager& data) {
    using enum AdvColumnName;
    for (const auto& [name, scenario] : data.ScenarioDataTbl()) {
        for (const auto& [labelName, label] : scenario.ScenarioLabels()) {
            std::map<std::string_view, std::string_view> colors;  // of the last FadeOut and ExFadeOut
            for (const auto& command : label.CommandList()) {
                const StringGridRow& row = command->RowData();
                if (command->Is("FadeOut")) colors["FadeIn"] = row.Cell(Arg1);
                if (command->Is("ExFadeOut")) colors["ExFadeIn"] = row.Cell(Arg1);
                const bool isFadeIn = command->Is("FadeIn") || command->Is("ExFadeIn");
                if (isFadeIn && row.IsEmptyCell(Arg1) && !colors[command->Id()].empty())
                    command->LogError(Join("Flashes white: write ", colors[command->Id()], " here, too"), Arg1);
                if (command->Is("ExWipeIn") && row.Cell(Arg1) == "Time" && row.ParseCellOptional(Arg6, 2.0f) < 1.5f)
                    command->LogError("Time needs 1.5 s to cover the screen", Arg6);
            }
        }
    }
}

}  // namespace game
