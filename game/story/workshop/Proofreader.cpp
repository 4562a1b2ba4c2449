#include "game/story/workshop/Proofreader.h"

#include <filesystem>

#include "engine/audio/CueSheet.h"
#include "engine/core/Assets.h"
#include "engine/core/FieldText.h"
#include "engine/core/Letters.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/model/Model.h"
#include "engine/motion/ClipSet.h"
#include "engine/text/Markup.h"
#include "game/characters/Face.h"
#include "game/characters/Wardrobe.h"
#include "game/story/actors/AdvGraphicObjectCharacter.h"
#include "game/story/files/AssetFileManagerSettings.h"
#include "game/story/files/FilePathUtil.h"
#include "game/story/script/AdvCharacterInfo.h"
#include "game/story/script/AdvCommandText.h"
#include "game/story/script/AdvCommandWaitBase.h"
#include "game/story/sheets/AdvColumnReader.h"
#include "game/story/sheets/AdvSystemText.h"
#include "game/story/sound/CueSheetFile.h"
#include "game/story/text/RichTextNovelTextParser.h"
#include "game/story/workshop/TextRoom.h"

namespace game {

using enum AdvColumnName;

void Proofreader::Read(const std::vector<std::string>& windows) {
    CheckLabels();
    CheckBranches();
    CheckFileNames();
    CheckTexts();
    CheckWindows(windows);
    CheckArtists();
    CheckTargets(windows);
    WarnOfSharedVoices();
    const TextRoom room;
    for (const auto& [name, scenario] : _data.ScenarioDataTbl()) {
        for (const auto& [labelName, label] : scenario.ScenarioLabels()) {
            WarnOfCutNames(label, room);
            WarnOfCovers(label);
            WarnOfLines(label);
            WarnOfWaits(label);
            for (const AdvScenarioPageData& page : label.PageDataList()) {
                WarnOfCutLines(page, room);
                WarnOfSilentPage(page);
            }
        }
    }
}

void Proofreader::Warning(const AdvCommand& command, std::string_view message, AdvColumnName column) {
    _warn(command.RowData(), message, command.RowData().IndexOf(column));
}

// ---- Mistakes

void Proofreader::CheckLabels() {
    _data.ForEachCommand([&](const AdvCommand& command) {
        for (const std::string_view label : command.JumpTargetLabels()) {
            if (_data.FindScenarioLabelData(label)) continue;
            const AdvColumnName column = command.RowData().Cell(Arg1).ends_with(label) ? Arg1 : Arg3;
            command.LogError(AdvErrorMessageText::Format(AdvErrorMessageId::NotFoundScnarioLabel, label), column);
        }
    });
}

// Branches open and close below one label: a jump to the next one would come into their middle.
void Proofreader::CheckBranches() {
    for (const auto& [name, scenario] : _data.ScenarioDataTbl()) {
        for (const auto& [labelName, label] : scenario.ScenarioLabels()) {
            std::vector<const AdvCommand*> open;
            for (const auto& command : label.CommandList()) {
                if (command->Is("If")) open.push_back(command.get());
                else if (!command->IsIfFamily()) continue;
                else if (open.empty()) command->LogError("There is no If for this before it", Command);
                else if (command->Is("EndIf")) open.pop_back();
            }
            for (const AdvCommand* command : open)
                command->LogError("This If has no EndIf before the next label", Command);
        }
    }
}

void Proofreader::CheckFileNames() {
    const AssetFileManagerSettings files;
    const auto checkName = [&](const StringGridRow& row, AdvColumnName column) {
        const std::string_view name = row.Cell(column);
        if (FilePathUtil::GetExtension(name).empty()) return;
        if (files.FindSettingByPath(name).fileType == AssetFileType::Object)
            row.LogError(Join("No file ends like ", name, ": names have no dots"), row.IndexOf(column));
    };
    AdvSettingDataManager& settings = _data.Settings();
    for (const auto& [label, texture] : settings.Texture().List())
        for (const auto& info : texture.Graphics.Infos()) checkName(*info->RowData(), FileName);
    for (const auto& [key, character] : settings.Character().List())
        for (const auto& info : character.Graphics.Infos()) checkName(*info->RowData(), FileName);
    _data.ForEachCommand([&](const AdvCommand& command) { checkName(command.RowData(), Voice); });

    // Several labels may play one file, but the first one says how it sounds.
    std::map<const IAssetFile*, const AdvSoundSettingData*> firsts;
    for (const auto& [label, sound] : settings.Sound().List()) {
        checkName(*sound.RowData(), FileName);
        const AdvSoundSettingData& first = *firsts.try_emplace(sound.File, &sound).first->second;
        const bool isSame = sound.Volume() == first.Volume() && sound.IntroTime() == first.IntroTime() &&
                            sound.RowData()->Cell("CueSheet") == first.RowData()->Cell("CueSheet");
        if (!isSame)
            sound.RowData()->LogError(
                Join("The row ", first.Key(), " plays the same file with another volume, intro or cue sheet"),
                sound.RowData()->IndexOf(FileName));
    }
}

namespace {

std::string FindTag(std::string_view text) {
    for (size_t at = 0; (at = text.find('<', at)) != text.npos; ++at) {
        const size_t end = text.find('>', at);
        if (end != text.npos && at + 1 < end && text.find_first_of(" <", at + 1) > end)
            return std::string(text.substr(at, end + 1 - at));
    }
    return {};
}

// One that is taken for a tag, and that the screen's text knows nothing of.
std::string FindIdleTag(const NovelTextData& text) {
    MarkupText shown;
    shown.Parse(text.displayText, {.readsTags = true});
    std::string letters;
    for (const auto& character : shown.characters) letters += character.code < 0x80 ? char(character.code) : '?';
    return FindTag(letters);
}

}  // namespace

void Proofreader::CheckTexts() {
    AdvParamManager params;  // expressions may change them
    params.InitDefaultAll(_data.Settings().DefaultParam());
    NovelTextParser::Params = &params;
    const ScopeGuard forget([] { NovelTextParser::Params = nullptr; });
    std::set<const StringGridRow*> read;  // a row may make several commands
    _data.ForEachCommand([&](const AdvCommand& command) {
        const StringGridRow& row = command.RowData();
        if (row.IsEmptyCell(Text) || !read.insert(&row).second) return;
        NovelTextData text;
        RichTextNovelTextParser(text).Parse(row.Cell(Text));
        if (!text.errorMsg.empty()) command.LogError(text.errorMsg, Text);
        if (const std::string tag = FindTag(text.noTagText); !tag.empty())
            Warning(command, Join("There is no tag ", tag, ": readers see it as it stands there"), Text);
        else if (const std::string idle = FindIdleTag(text); !idle.empty())
            Warning(command, Join("The tag ", idle, " changes nothing here"), Text);
    });
}

void Proofreader::CheckWindows(const std::vector<std::string>& windows) {
    _data.ForEachCommand([&](const AdvCommand& command) {
        command.CheckWord(WindowType, windows);
        if (command.Is("ChangeMessageWindow")) command.CheckWord(Arg1, windows);
        if (command.Is("InitMessageWindow"))
            for (const AdvColumnName column : {Arg1, Arg2, Arg3, Arg4, Arg5, Arg6}) command.CheckWord(column, windows);
    });
}

namespace {

// What she can do: the animations of her model. None when it isn't there.
const std::vector<std::string>& GesturesOf(const std::string& costume) {
    static std::map<std::string, std::vector<std::string>> known;
    const auto [found, isNew] = known.try_emplace(costume);
    if (!isNew) return found->second;
    std::vector<std::string> files;
    for (const std::string& file : Wardrobe::ForStory(costume)) files.push_back(ReadAsset(file).value_or(""));
    try {
        const ModelPtr model = Model::Read(files);
        for (const auto& animation : model->animations) found->second.push_back(animation.name);
        for (const char* more : {"keep", "walk_in", "walk_out"}) found->second.emplace_back(more);
    } catch (const std::runtime_error&) {
        // Missing files are told by their own rows.
    }
    return found->second;
}

// Beside a head, on its left or right.
std::vector<std::string> KnownMarks() {
    std::vector<std::string> names;
    for (const ClipState& mark : ClipSet::Load("FaceEffect")->states)
        for (const char* side : {"", "_right"}) names.push_back(mark.name + side);
    return names;
}

}  // namespace

void Proofreader::CheckArtists() {
    AdvCharacterSetting& characters = _data.Settings().Character();
    std::vector<std::string> names;
    for (const auto& [key, character] : characters.List()) names.push_back(character.Name);
    const std::vector<std::string> marks = KnownMarks();
    _data.ForEachCommand([&](const AdvCommand& command) {
        const auto info = command.Is("Character") ? AdvCharacterInfo::Create(command, _data.Settings()) : std::nullopt;
        if (!info) return;
        const AdvCharacterSettingData* artist = characters.FindCharacter(info->label, "");
        const std::string likeness = artist ? "" : Suggest(info->label, names);
        if (!likeness.empty()) Warning(command, Join("Nobody is called ", info->label, likeness), Arg1);
        if (!artist || artist->Graphics.Infos().empty()) return;
        if (artist->Graphics.Infos()[0]->GetComponentType() != "AdvGraphicObjectCustom") return;

        const StringGridRow& row = command.RowData();
        const auto check = [&](std::string_view column, std::string_view word, const std::vector<std::string>& known) {
            if (!word.empty() && std::ranges::find(known, word) == known.end())
                row.LogError(Join(artist->Name, " knows no ", word, Suggest(word, known)), row.IndexOf(column));
        };
        check("Face", row.Cell("Face"), Face::KnownSets());
        check("Lip", ToLower(row.Cell("Lip")), {"on", "off"});
        check("Effect", ToLower(row.Cell("Effect")), marks);
        check("Cam1", ToLower(row.Cell("Cam1")), {"0", "1", "2", "3", "4", "off"});
        if (!AdvGraphicObjectCharacter::IsGaze(row.Cell("Eye"))) check("Eye", row.Cell("Eye"), names);
        const auto& gestures = GesturesOf(artist->Graphics.Infos()[0]->FileName);
        if (gestures.empty()) return;
        if (ToLower(row.Cell("Anim1")) != "keep") check("Anim1", row.Cell("Anim1"), gestures);
        if (!characters.Contains(AdvCharacterSetting::MakeKey(info->label, info->pattern)))
            check("Arg2", info->pattern, gestures);
    });
}

// What rows move or send away must have been drawn by one of them.
void Proofreader::CheckTargets(const std::vector<std::string>& windows) {
    std::vector<std::string> known{"BG", "Camera", "Graphics", "MessageWindow", "AllSpriteLayers", "AllSpriteObjects"};
    known.insert(known.end(), windows.begin(), windows.end());
    for (const auto& [name, layer] : _data.Settings().Layer().List()) known.push_back(name);
    _data.ForEachCommand([&](const AdvCommand& command) {
        if (command.Is("Character")) {
            if (const auto info = AdvCharacterInfo::Create(command, _data.Settings())) known.push_back(info->label);
        } else if (command.Is("Sprite") || command.Is("Particle") || command.Is("CaptureImage")) {
            known.emplace_back(command.RowData().Cell(Arg1));
        }
    });
    _data.ForEachCommand([&](const AdvCommand& command) {
        if (const auto column = command.TargetColumn()) command.CheckWord(*column, known);
    });
}

// ---- Files

namespace {

bool HasAsset(const std::string& path) { return ReadAsset(path).has_value(); }
bool HasPicture(const std::string& address) { return HasAsset(address + ".png") || HasAsset(address + ".jpg"); }

bool HasTemplate(const std::string& name) {
    const std::string start = "<template name=\"" + name + "\"";
    const auto isIn = [&](const std::filesystem::directory_entry& file) {
        return ReadFile(file.path()).value_or("").find(start) != std::string::npos;
    };
    return std::ranges::any_of(std::filesystem::directory_iterator(RootFolder() / "assets/templates"), isIn);
}

bool HasCue(const std::string& sheet, const std::string& name) {
    const std::string path = "sound/" + sheet + ".json";
    const auto cues = ReadJson<CueSheet>(ReadAsset(path).value_or("{}"), path).cues;
    return std::ranges::find(cues, name, &Cue::name) != cues.end();
}

bool IsThere(const IAssetFile& file) {
    const std::string &path = file.FileName(), name = FilePathUtil::GetFileNameWithoutExtension(path);
    if (path.starts_with("pictures/place/")) return HasPicture(path + "/far");
    if (path.starts_with("models/")) return std::ranges::all_of(Wardrobe::ForStory(name), HasAsset);
    if (path.starts_with("movies/")) return HasAsset(path + ".mp4");
    if (path.starts_with("drawn/")) return HasAsset(path + ".json");
    if (path.starts_with("templates/")) return HasTemplate(name);
    switch (AssetFileManagerSettings().FindSettingByPath(path).fileType) {
        case AssetFileType::Texture:  // one at an address of its own is asked for while the story is read
            return FilePathUtil::IsAbsoluteUri(path) || HasPicture(FilePathUtil::RemoveLastExtension(path));
        case AssetFileType::Sound: return HasCue(CueSheetNameOf(file), name);
        default: return true;  // of many parts
    }
}

// Voices have no row in the sheet Sound: their names say where they lie.
std::string DescribeMissing(const IAssetFile& file, const std::string& episode) {
    const bool isVoice =
        AssetFileManagerSettings().FindSettingByPath(file.FileName()).fileType == AssetFileType::Sound &&
        !dynamic_cast<const ISoundSettingData*>(file.SettingData());
    if (!isVoice) return "There is no file " + file.FileName();
    const std::string name = FilePathUtil::GetFileNameWithoutExtension(file.FileName());
    if (CueSheetNameOf(file) == episode)
        return Join("The voice ", name, " isn't recorded yet: demo/sounds/studio/record_voices.py does it");
    return Join("There is no voice ", name, ": those of this episode are called ",
                episode.substr(episode.find('_') + 1), "_001 and so on");
}

}  // namespace

void Proofreader::ReadFiles(const std::string& episode, const Warn& missing) {
    std::set<const IAssetFile*> seen;
    const auto check = [&](const IAssetFile* file, const StringGridRow& row, AdvColumnName column) {
        if (file && seen.insert(file).second && !IsThere(*file))
            missing(row, DescribeMissing(*file, episode), row.IndexOf(column));
    };
    AdvSettingDataManager& settings = _data.Settings();
    const auto checkAll = [&](const auto& list) {
        for (const auto& [label, picture] : list)
            for (const auto& info : picture.Graphics.Infos()) check(info->File, *info->RowData(), FileName);
    };
    checkAll(settings.Texture().List());
    checkAll(settings.Character().List());
    for (const auto& [label, particle] : settings.Particle().List())
        check(particle.Graphic->File, *particle.RowData(), FileName);
    for (const auto& [label, sound] : settings.Sound().List()) check(sound.File, *sound.RowData(), FileName);
    _data.ForEachCommand([&](const AdvCommand& command) {
        for (const IAssetFile* file : command.LoadFileList()) check(file, command.RowData(), Voice);
    });
}

// ---- Warnings

// As in a row that was copied for a new line.
void Proofreader::WarnOfSharedVoices() {
    std::map<const IAssetFile*, std::string_view> lines;
    _data.ForEachCommand([&](const AdvCommand& command) {
        const auto* line = dynamic_cast<const AdvCommandText*>(&command);
        if (!line || !line->VoiceFile()) return;
        const std::string_view text = command.RowData().Cell(Text);
        if (lines.try_emplace(line->VoiceFile(), text).first->second != text)
            Warning(command, "This voice says another line already", Voice);
    });
}

void Proofreader::WarnOfCutNames(const AdvScenarioLabelData& label, const TextRoom& room) {
    for (const auto& command : label.CommandList()) {
        const std::string name(command->RowData().Cell(Arg1));
        const auto warn = [&](std::string_view what) {
            Warning(*command, Join(what, " is too long: it is cut"), Arg1);
        };
        if (command->Is("ExPlaceName") && !room.FitsAsPlace(name)) warn("The place's name");
        if (command->Is("ExStoryTitle") && !room.FitsAsTitle(name)) warn("The title");
        if (!command->Is("Character") || command->RowData().IsEmptyCell(Text)) continue;
        const auto speaker = AdvCharacterInfo::Create(*command, _data.Settings());
        if (speaker && !room.FitsAsSpeaker(speaker->LocalizedNameText())) warn("The speaker's name");
    }
}

void Proofreader::WarnOfCutLines(const AdvScenarioPageData& page, const TextRoom& room) {
    // Lines of other branches aren't there at the same time.
    const bool hasBranches =
        std::ranges::any_of(page.CommandList(), [](const auto& each) { return each->IsIfFamily(); });
    std::string text;
    for (const AdvCommandText* line : page.TextDataList()) {
        if (hasBranches) text.clear();
        text += line->Text();
        if (const int hidden = room.CountHidden(text); hidden > 0)
            return Warning(*line, Join("The last ", hidden, " characters don't fit the window"), Text);
        if (IsNextBr(line->PageCtrlType())) text += '\n';
    }
}

void Proofreader::WarnOfCovers(const AdvScenarioLabelData& label) {
    std::map<std::string_view, std::string_view> colors;  // of the last FadeOut and ExFadeOut
    bool isEventOver = false;
    for (const auto& command : label.CommandList()) {
        const StringGridRow& row = command->RowData();
        if (command->Is("FadeOut")) colors["FadeIn"] = row.Cell(Arg1);
        if (command->Is("ExFadeOut")) colors["ExFadeIn"] = row.Cell(Arg1);
        const bool isFadeIn = command->Is("FadeIn") || command->Is("ExFadeIn");
        if (isFadeIn && row.IsEmptyCell(Arg1) && !colors[command->Id()].empty())
            Warning(*command, Join("Flashes white: write ", colors[command->Id()], " here, too"), Arg1);
        if (command->Is("ExWipeIn") && row.Cell(Arg1) == "Time" && row.ParseCellOptional(Arg6, 2.0f) < 1.5f)
            Warning(*command, "Time needs 1.5 s to cover the screen", Arg6);
        if (command->Is("Tween") && row.Cell(Arg2) == "Stop")
            Warning(*command, "Stop leaves it where it is just then: SkipEffect completes the movement", Arg2);
        if (command->Is("BgEventOff") || command->Is("Bg")) isEventOver = command->Is("BgEventOff");
        if (command->Is("Character") && std::exchange(isEventOver, false))
            Warning(*command, "After BgEventOff artists aren't seen before the next Bg", Arg1);
    }
}

void Proofreader::WarnOfLines(const AdvScenarioLabelData& label) {
    const AdvCommandText* last = nullptr;  // nothing has held the story since
    for (const auto& command : label.CommandList()) {
        const auto* line = dynamic_cast<const AdvCommandText*>(command.get());
        const bool isChoice = command->Is("Selection") || command->Is("SelectionClick");
        const StringGridRow& row = command->RowData();
        if (command->Is("Character") && !row.IsEmptyCell(Voice) && AdvColumnReader::IsEmptyText(row))
            Warning(*command, "Nobody hears this voice: the row has no text", Voice);
        if (isChoice && last && last->EndsPage())
            Warning(*last, "The line is gone when its choices come: Next in the column PageCtrl keeps it", PageCtrl);
        if (line && line->VoiceFile() && last && last->VoiceFile() && !IsWaitInput(last->PageCtrlType()))
            Warning(*last, "The next voice cuts this one: nobody waits for its end", Voice);
        if (line || isChoice || command->Id().starts_with("Wait") || command->EndsPage()) last = line;
    }
}

void Proofreader::WarnOfWaits(const AdvScenarioLabelData& label) {
    for (const auto& command : label.CommandList()) {
        if (command->Is("WaitInput") && command->RowData().ParseCellOptional(Arg6, -1.0f) <= 0)
            Warning(*command, "Without a time the story stops here in auto mode", Arg6);
        const auto* effect = dynamic_cast<const AdvCommandWaitBase*>(command.get());
        if (effect && effect->IsLoop() && effect->WaitType() == AdvCommandWaitType::Skippable)
            Warning(*command, "Without an end nobody waits for it in auto mode", WaitType);
        if (command->Is("WaitCustom") || command->Is("PauseScenario"))
            Warning(*command, "The story stops here: no screen ends this wait", Command);
    }
}

// One that waits for a tap though nobody says or asks anything.
void Proofreader::WarnOfSilentPage(const AdvScenarioPageData& page) {
    const auto speaks = [](const auto& command) {
        return command->Is("SelectionEnd") || (command->IsPageContent() && !command->RowData().IsEmptyCell(Text));
    };
    if (std::ranges::any_of(page.CommandList(), speaks)) return;
    for (const auto& command : page.CommandList()) {
        const bool turnsPage = command->Is("PageControl") || command->Is("Text");
        if (turnsPage &&
            IsWaitInput(command->RowData().ParseCellOptional(PageCtrl, AdvPageControllerType::InputBrPage)))
            Warning(*command, "The story waits for a tap here, and there is no line: WaitInput waits without a window",
                    Command);
    }
}

}  // namespace game
