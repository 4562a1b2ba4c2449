#include "game/story/workshop/StoryImporter.h"

#include "engine/core/Assets.h"
#include "engine/core/FieldText.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/scene/XmlFile.h"
#include "game/story/StoryInstaller.h"
#include "game/story/script/AdvEntityData.h"
#include "game/story/workshop/Proofreader.h"
#include "game/story/workshop/SheetFile.h"

namespace game {

namespace {

std::vector<std::filesystem::path> SheetFiles(const std::filesystem::path& folder) {
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.path().extension() == ".tsv") files.push_back(entry.path().lexically_normal());
    std::ranges::sort(files);
    return files;
}

// Messages have colours for logs that know them.
std::string WithoutColors(std::string_view message) {
    return AdvParserUtil::ParseTags(message, [](std::string_view name, std::string_view) {
        const std::string_view tag = name.substr(name.starts_with('/'));
        return tag == "color" || tag == "b";
    });
}

// Those of the scene in which stories are read, whatever they look like.
std::vector<std::string> WindowNames() {
    const XmlFile scene("M90_01.xml", ReadAsset("scenes/M90_01.xml").value_or("<scene/>"));
    const pugi::xml_node manager = scene.Root().find_node([](pugi::xml_node node) {
        return std::string_view(node.attribute("add").value()).starts_with("AdvCanvasMessageWindowManager");
    });
    std::vector<std::string> names;
    for (const pugi::xml_node window : manager.children()) names.emplace_back(window.attribute("name").value());
    return names;
}

}  // namespace

StoryImporter::StoryImporter() : windows(WindowNames()) {}

std::string StoryImporter::Describe(const StringGridRow& row, std::string_view message, int column) {
    const StringGrid& grid = row.Grid();
    std::string text = Join(grid.Name(), ":", row.debugIndex + 1, ": ");
    if (column >= 0 && size_t(grid.HeaderRow()) < grid.Rows().size()) {
        const StringGridRow& header = grid.Rows()[size_t(grid.HeaderRow())];
        const bool hasHeadings = !header.CellAt(0).starts_with('*');  // small animations begin with a name
        if (hasHeadings) text += Join(header.CellAt(column), ": ");
    }
    text += WithoutColors(message);
    if (!row.debugInfo.empty()) text += " (" + row.debugInfo + ")";
    return text;
}

AdvImportScenarios StoryImporter::Import(const std::filesystem::path& folder) {
    StringGridRow::onError = [this](const StringGridRow& row, std::string_view message, int column) {
        Remark(_mistakes, row, message, column);
    };
    const ScopeGuard listening([] { StringGridRow::onError = nullptr; });

    AdvImportScenarios scenarios;
    AdvChapterData& chapter = scenarios.chapters.emplace_back();
    const auto whole = std::filesystem::absolute(folder / "").lexically_normal();  // of "." and "story_01_01/", too
    chapter.chapterName = whole.parent_path().filename().string();

    std::vector<std::filesystem::path> files = SheetFiles((folder / "..").lexically_normal());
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
    for (const auto& story : stories) {
        WarnOfHeadings(*story);
        chapter.dataList.push_back(ImportScenario(*story, macros, settings.Settings().DefaultParam()));
    }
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

// Writers and their macros may have columns of their own. One that is nearly called like a known one loses all its
// cells, though. Where both are there it is no slip: a Comment beside the Command.
void StoryImporter::WarnOfHeadings(const StringGrid& sheet) {
    static const std::vector<std::string> known{
        "Command",  "Arg1",     "Arg2",       "Arg3",          "Arg4",
        "Arg5",     "Arg6",     "Text",       "Voice",         "VoiceAs",
        "PageCtrl", "WaitType", "WindowType", "LipSyncVoices", "LipSyncCharacters",
        "Delay",    "Face",     "Eye",        "Lip",           "Anim1",
        "Cam1",     "Cam2",     "Effect",     "CueSheet"};
    std::vector<std::string> missing = known;
    for (const auto& [heading, column] : sheet.Columns()) std::erase(missing, heading);
    for (const auto& [heading, column] : sheet.Columns()) {
        constexpr size_t tooShort = 2;  // letters: nearly every word is like "No"
        if (heading.size() <= tooShort || heading.starts_with("//") || std::ranges::count(known, heading)) continue;
        if (const std::string likeness = Suggest(heading, missing); !likeness.empty())
            Remark(_warnings, sheet.Rows()[size_t(sheet.HeaderRow())],
                   Join("warning: No row reads this column", likeness), column);
    }
}

void StoryImporter::Check(const AdvImportScenarios& scenarios) {
    Container episode;
    StoryInstaller::InstallAll(episode, StoryStaging::Silent);
    auto& data = episode.Get<AdvDataManager>();
    data.BootInit(scenarios);  // reads every cell
    Proofreader reader(data, [this](const StringGridRow& row, std::string_view message, int column) {
        Remark(_warnings, row, Join("warning: ", message), column);
    });
    reader.Read(windows);
    reader.ReadFiles(scenarios.chapters[0].chapterName,
                     [this](const StringGridRow& row, std::string_view message, int column) {
                         Remark(_missingFiles, row, message, column);
                     });
}

// Once, though a row may make several commands.
void StoryImporter::Remark(std::vector<std::string>& remarks, const StringGridRow& row, std::string_view message,
                           int column) {
    std::string remark = Describe(row, message, column);
    if (std::ranges::find(remarks, remark) == remarks.end()) remarks.push_back(std::move(remark));
}

}  // namespace game
