// Bgm, Ambience      Arg1 a label of the sheet Sound  Arg2 false: once (ambience: true goes round)  Arg3 volume
//                    Arg5 seconds in which the one before fades out  Arg6 seconds in which it fades in
// Se                 Arg1 a label  Arg2 true: goes round  Arg3 volume
// Voice              Arg1 who speaks  Voice its file  Arg2, Arg3 as for Se
// StopBgm, StopAmbience, StopVoice                  Arg6 seconds of the fade
// StopSe             Arg1 a label, or nothing for all  Arg6 seconds
// StopSound          Arg1 groups, or All; nothing is "Bgm, Ambience"  Arg6 seconds
// ChangeSoundVolume  Arg1 groups, or All  Arg2 volume  Arg6 seconds
// WaitSound          Arg1 a group  Arg2 of Se a label, of Voice the speaker; nothing: any. Until it is over: what
//                    goes round is waited for only while it fades out
// Vibrate            the phone, once
//
// The groups are Bgm, Se, Ambience and Voice.
#include "engine/device/Device.h"
#include "game/story/script/AdvCommandWaitBase.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/sheets/LanguageManager.h"

namespace game {

namespace {

using enum AdvColumnName;

// A sound of the sheet.
class SoundCommand : public AdvCommand {
  public:
    SoundCommand(const StringGridRow& row, AdvSettingDataManager& settings, bool isLoop)
        : AdvCommand(row),
          _label(row.ParseCell<std::string>(Arg1)),
          _isLoop(row.ParseCellOptional(Arg2, isLoop)),
          _volume(row.ParseCellOptional(Arg3, 1.f)),
          _fadeOut(row.ParseCellOptional(Arg5, SoundManager::DefaultFadeTime)),
          _fadeIn(row.ParseCellOptional(Arg6, 0.f)) {
        const AdvSoundSettingData* sound = settings.Sound().FindData(_label);
        if (!sound) LogError(_label + " is not contained in file setting", Arg1);
        _file = sound ? sound->File : settings.GetFile(_label);
        AddFileToLoad(_file);
    }

  protected:
    std::string _label;
    IAssetFile* _file = nullptr;
    bool _isLoop;
    float _volume, _fadeOut, _fadeIn;
};

class AdvCommandBgm : public SoundCommand {
  public:
    AdvCommandBgm(const StringGridRow& row, AdvSettingDataManager& settings) : SoundCommand(row, settings, true) {}
    void DoCommand(AdvEngine& engine) override {
        if (_file) engine.Sound().PlayBgm(*_file, _volume, _isLoop, _fadeIn, _fadeOut);
    }
};
const CommandName<AdvCommandBgm> bgm("Bgm");

class AdvCommandAmbience : public SoundCommand {
  public:
    AdvCommandAmbience(const StringGridRow& row, AdvSettingDataManager& settings)
        : SoundCommand(row, settings, false) {}
    void DoCommand(AdvEngine& engine) override {
        if (_file) engine.Sound().PlayAmbience(*_file, _volume, _isLoop, _fadeIn, _fadeOut);
    }
};
const CommandName<AdvCommandAmbience> ambience("Ambience");

// Whoever skips may want to hear neither voices nor noises, except those that go on.
bool IsLeftOut(AdvEngine& engine, bool isLoop) {
    const AdvConfig& config = engine.Config();
    return engine.Page().CheckSkip() && config.skipVoiceAndSe && !(isLoop && config.dontSkipLoopVoiceAndSe);
}

class AdvCommandSe : public SoundCommand {
  public:
    AdvCommandSe(const StringGridRow& row, AdvSettingDataManager& settings) : SoundCommand(row, settings, false) {}
    void DoCommand(AdvEngine& engine) override {
        if (!_file || IsLeftOut(engine, _isLoop)) return;
        // After a load a thread may begin anew, and makes the noise that the save has kept.
        if (_isLoop && !CurrentThread().IsMainThread()) engine.Sound().StopRestoredSe(_label);
        engine.Sound().PlaySe(*_file, _volume, _label, SoundPlayMode::Add, _isLoop);
    }
};
const CommandName<AdvCommandSe> se("Se");

class AdvCommandVoice : public AdvCommand {
  public:
    AdvCommandVoice(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommand(row),
          _speaker(row.ParseCell<std::string>(Arg1)),
          _isLoop(row.ParseCellOptional(Arg2, false)),
          _volume(row.ParseCellOptional(Arg3, 1.f)),
          _file(AddVoiceFileToLoad(settings, row.ParseCell<std::string>(Voice))) {}
    void DoCommand(AdvEngine& engine) override {
        if (_file && !IsLeftOut(engine, _isLoop))
            engine.Sound().PlayVoice(_speaker, *_file, false, SoundManager::TagVoice, _volume, _isLoop);
    }
    void OnLanguageChanged(AdvEngine& engine) override {
        if (LanguageManager::Instance().Setting().ignoreLocalizeVoice) return;
        ClearFilesToLoad();
        _file = AddVoiceFileToLoad(engine.DataManager().Settings(), RowData().Cell(Voice));
    }

  private:
    std::string _speaker;
    bool _isLoop;
    float _volume;
    IAssetFile* _file;
};
const CommandName<AdvCommandVoice> voice("Voice");

// ---- Stops

template <void (SoundManager::*Stop)(float)>
class StopCommand : public AdvCommand {
  public:
    explicit StopCommand(const StringGridRow& row)
        : AdvCommand(row), _fade(row.ParseCellOptional(Arg6, SoundManager::DefaultFadeTime)) {}
    void DoCommand(AdvEngine& engine) override { (engine.Sound().*Stop)(_fade); }

  private:
    float _fade;
};
const CommandName<StopCommand<&SoundManager::StopBgm>> stopBgm("StopBgm");
const CommandName<StopCommand<&SoundManager::StopAmbience>> stopAmbience("StopAmbience");
const CommandName<StopCommand<&SoundManager::StopVoice>> stopVoice("StopVoice");

class AdvCommandStopSe : public AdvCommand {
  public:
    AdvCommandStopSe(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommand(row),
          _label(row.Cell(Arg1)),
          _fade(row.ParseCellOptional(Arg6, SoundManager::DefaultFadeTime)) {
        if (!_label.empty() && !settings.Sound().Contains(_label))
            LogError(_label + " is not contained in file setting", Arg1);
    }
    void DoCommand(AdvEngine& engine) override {
        if (_label.empty()) engine.Sound().StopSeAll(_fade);
        else engine.Sound().StopSe(_label, _fade);
    }

  private:
    std::string _label;
    float _fade;
};
const CommandName<AdvCommandStopSe> stopSe("StopSe");

std::vector<std::string> ParseGroups(const AdvCommand& command, std::vector<std::string> usual = {}) {
    const std::vector<std::string> known{SoundManager::IdBgm, SoundManager::IdAmbience, SoundManager::IdSe,
                                         SoundManager::IdVoice};
    auto groups = command.RowData().ParseCellOptionalArray<std::string>(Arg1, std::move(usual));
    if (groups == std::vector<std::string>{"All"}) return known;
    for (const std::string& group : groups) command.CheckWord(Arg1, group, known);
    return groups;
}

class AdvCommandStopSound : public AdvCommand {
  public:
    explicit AdvCommandStopSound(const StringGridRow& row)
        : AdvCommand(row),
          _groups(ParseGroups(*this, {SoundManager::IdBgm, SoundManager::IdAmbience})),
          _fade(row.ParseCellOptional(Arg6, 0.15f)) {}
    void DoCommand(AdvEngine& engine) override { engine.Sound().StopGroups(_groups, _fade); }

  private:
    std::vector<std::string> _groups;
    float _fade;
};
const CommandName<AdvCommandStopSound> stopSound("StopSound");

class AdvCommandChangeSoundVolume : public AdvCommand {
  public:
    explicit AdvCommandChangeSoundVolume(const StringGridRow& row)
        : AdvCommand(row),
          _groups(ParseGroups(*this)),
          _volume(row.ParseCell<float>(Arg2)),
          _fade(row.ParseCellOptional(Arg6, 0.f)) {
        row.Require(Arg1);
    }
    void DoCommand(AdvEngine& engine) override {
        for (const std::string& group : _groups) engine.Sound().SetGroupVolume(group, _volume, _fade);
    }

  private:
    std::vector<std::string> _groups;
    float _volume, _fade;
};
const CommandName<AdvCommandChangeSoundVolume> changeSoundVolume("ChangeSoundVolume");

// ---- Others

class AdvCommandWaitSound : public AdvCommandWaitBase {
  public:
    explicit AdvCommandWaitSound(const StringGridRow& row)
        : AdvCommandWaitBase(row, AdvCommandWaitType::Default), _label(row.Cell(Arg2)) {
        row.Require(Arg1);
        // A group that nobody knows is reported, too, and not waited for.
        if (row.TryParseCell<AdvSoundType>(Arg1)) _group = row.Cell(Arg1);
    }
    void OnStart(AdvEngine& engine, EffectEnd) override { _sound = &engine.Sound(); }
    bool IsWaiting() const override { return _sound->IsEnding(_group, _label); }
    bool SkipEffect() override { return true; }  // the sound ends when it ends

  private:
    std::string _group, _label;
    SoundManager* _sound = nullptr;
};
const CommandName<AdvCommandWaitSound> waitSound("WaitSound");

const PlainCommand vibrate("Vibrate", [](AdvCommand&, AdvEngine&) { Device::Vibrate(400); });

}  // namespace

}  // namespace game
