#include "game/story/script/AdvEngine.h"

#include "game/story/StoryInstaller.h"
#include "game/story/actors/CameraController.h"
#include "game/story/files/FilePathUtil.h"
#include "game/story/sheets/LanguageManager.h"
#include "game/story/stage/effects/AdvScreenEffects.h"
#include "game/story/text/NovelTextParser.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvEngine>(); });

namespace {
// "*Name", as sheets write it.
std::string WithoutStar(const std::string& label) {
    return AdvParserUtil::IsScenarioLabel(label) ? label.substr(1) : label;
}
}  // namespace

AdvEngine::AdvEngine() : _start(CancelToken(this)) {
    // Between the taps and the movements of a frame.
    World::Current().At(Phase::Motion, this, [this] { Step(); });
    LanguageManager::Instance().OnChangeLanugage.Subscribe(this, [this] { HandleLanguageChanged(); });
    World::Current().At(Phase::EndOfFrame, this, [this] { _ui->IsInputTrig = _ui->IsInputTrigCustom = false; });
}

void AdvEngine::ApplyVolumes() {
    using enum AdvConfig::Volume;
    _sound->masterVolume = _config->GetVolume(Master);
    _sound->SetMasterVolume(SoundManager::IdBgm, _config->GetVolume(Bgm));
    _sound->SetMasterVolume(SoundManager::IdSe, _config->GetVolume(Se));
    _sound->SetMasterVolume(SoundManager::IdAmbience, _config->GetVolume(Ambience));
    _sound->SetMasterVolume(SoundManager::IdVoice, _config->GetVolume(Voice));
    for (const auto& [tag, volume] : _config->Current().taggedMasterVolumeList)
        _sound->SetTaggedMasterVolume(tag, volume);
}

AdvEngine::~AdvEngine() {
    if (NovelTextParser::Params == &Param()) NovelTextParser::Params = nullptr;
}

void AdvEngine::Step() {
    _time->SetStill(_ui->IsStill());
    if (_time->IsStill()) return _page->TellNow();
    _ui->Update();
    _selections->Update();
    _page->TellNow();
    _player->Step();
}

void AdvEngine::BootFromExportData(const AdvImportScenarios& scenarios) {
    _start.Cancel();
    _start = CancelSource(CancelToken(this));
    ClearEngineState(false);
    if (!_isStarted) _config->OnChangeVolume.Subscribe(this, [this](const AdvConfig&) { ApplyVolumes(); });
    _isWaitBootLoading = _isStarted = true;
    OnPreInit();
    _data->Settings().SetPlayParam(Param());
    _data->BootInit(scenarios);
    _graphics->BootInit(_data->Settings());
    Param().InitDefaultAll(_data->Settings().DefaultParam());
    NovelTextParser::Params = &Param();
    const std::string episode = scenarios.chapters.empty() ? "" : scenarios.chapters.front().chapterName;
    _system->SetEpisode(episode);
    if (!_system->Init({_config.Get(), &_systemParams})) _config->InitDefault();
    _saves->directoryName = FilePathUtil::Combine({_system->directoryName, episode});
    _saves->Init();
    // Choices after the pictures that can be tapped, and windows after the gui, which notes where they are at home.
    _saves->SetEngineParticipants(*_player, {&_gameParams, _graphics.Get(), _cameras.Get(), _sound.Get(), _gui.Get(),
                                             _windows.Get(), _ui.Get(), _backlog.Get(), _selections.Get()});
    _isWaitBootLoading = false;
    ApplyLanguageParams();  // as they were kept for all games; lines look for their voices again
    OnPostInit();
}

// ---- Languages

// What the parameters say counts; where they say nothing, they learn what is read.
void AdvEngine::ApplyLanguageParams() {
    LanguageManager& languages = LanguageManager::Instance();
    const auto read = [&](const std::string& key) { return key.empty() ? "" : Param().GetParameterString(key); };
    const std::string language = read(languageKeyOfParam), voices = read(voiceLanguageKeyOfParam);
    if (!language.empty()) languages.SetCurrentLanguage(language);
    else if (!languageKeyOfParam.empty()) Param().SetParameter(languageKeyOfParam, languages.CurrentLanguage());
    if (!voices.empty()) languages.SetVoiceLanguage(voices);
}

void AdvEngine::HandleLanguageChanged() {
    if (_isWaitBootLoading) return;
    const LanguageManager& languages = LanguageManager::Instance();
    if (!languageKeyOfParam.empty()) Param().SetParameter(languageKeyOfParam, languages.CurrentLanguage());
    if (!voiceLanguageKeyOfParam.empty())
        Param().SetParameter(voiceLanguageKeyOfParam, languages.CurrentVoiceLanguage());
    _page->OnChangeLanguage();
    OnChangeLanguage(*this);
    _data->ForEachCommand([&](AdvCommand& command) { command.OnLanguageChanged(*this); });
}

void AdvEngine::LoadChapter(const AdvChapterData& chapter) {
    _data->BootInitChapter(chapter);
    _graphics->BootInit(_data->Settings());  // it may bring layers
    Param().InitDefaultNew();
}

bool AdvEngine::ExitsChapter(std::string_view path) const {
    return _data->ContainsChapter(FilePathUtil::GetFileNameWithoutExtension(path));
}

void AdvEngine::ClearEngineState(bool isStoppingSound) {
    _page->Clear();
    _selections->Clear();
    _backlog->Clear();
    _graphics->Clear();
    _artistsCamera->Clear();
    _ui->Close();
    _ui->Clear();
    _gui->Clear();
    _windows->Clear();  // behind it: rows may have moved windows both ways
    _player->Clear();
    if (isStoppingSound) {
        _sound->StopBgm();
        _sound->StopAmbience();
        _sound->StopAllLoop();
        if (isStopVoiceOnSoundStop) _sound->StopVoice();
        for (const char* group :
             {SoundManager::IdBgm, SoundManager::IdAmbience, SoundManager::IdVoice, SoundManager::IdSe})
            _sound->SetGroupVolume(group, 1, 0);
    }
    _cameras->Clear();
    _saves->ClearParticipants();
    OnClear(*this);
}

void AdvEngine::ClearOnEnd() {
    ClearEngineState(isStopSoundOnEnd);
    WriteSystemData();
}

void AdvEngine::WriteOnQuit() {
    SystemSaveData().WriteOnQuit();
    SaveManager().WriteAutoSaveData();
}

void AdvEngine::StartGame(const std::string& label) {
    _isSceneGallery = false;
    StartGameRoutine(label, _start.Token());
}

void AdvEngine::StartSceneGallery(const std::string& label) {
    _isSceneGallery = true;
    StartGameRoutine(label, _start.Token());
}

Task<> AdvEngine::StartGameRoutine(std::string label, CancelToken token) {
    const auto isBooted = [this] { return !_isWaitBootLoading; };
    co_await Until(isBooted, token);
    Param().InitDefaultNormal();
    ClearEngineState(isStopSoundOnStart);
    co_await StartScenarioLabelRoutine(std::move(label), token);
    if (!isBackGroundDownload) co_return;
    co_await NextFrame(2, token);
    const auto isFirstPictureThere = [this] { return !IsLoading(); };
    co_await Until(isFirstPictureThere, token);
    _data->DownloadAll();
}

Task<> AdvEngine::StartScenarioLabelRoutine(std::string label, CancelToken token) {
    const auto isReady = [this] { return !_isWaitBootLoading && !_graphics->IsLoading() && !_sound->IsLoading(); };
    co_await Until(isReady, token);
    _ui->Open();
    _player->StartScenario(WithoutStar(label));
}

void AdvEngine::JumpScenario(const std::string& label) {
    if (!_player->MainThread().IsPlaying()) {
        StartScenarioLabelRoutine(label, _start.Token());
        return;
    }
    _player->Resume();
    _player->MainThread().JumpManager().RegisterLabel(WithoutStar(label));
}

bool AdvEngine::ResumeScenario() {
    const bool isPausing = _player->IsPausing();
    _player->Resume();
    return isPausing;
}

// ---- Saves

bool AdvEngine::QuickLoad() {
    if (!_saves->ReadQuickSaveData()) return false;
    OpenLoadGame(_saves->QuickSaveData());
    return true;
}

Task<bool> AdvEngine::OpenLoadGame(AdvSaveData data) {
    const CancelToken token = _start.Token();
    _isSceneGallery = false;
    ClearEngineState(true);
    const auto isReady = [this] { return !_isWaitBootLoading && !_graphics->IsLoading() && !_sound->IsLoading(); };
    co_await Until(isReady, token);
    _ui->Open();
    _player->Reset();
    _page->SetSaveDataTitle(data.Title());
    _saves->RestoreAll(data);
    co_await NextFrame(1, token);
    _saves->RestorePlayer(data);
    if (_player->MainThread().IsPlaying()) co_return true;
    if (AdvScreenEffects* screen = _effects->Screen()) screen->Reset();  // what covered that place would stay
    _player->EndScenario();
    co_return false;
}

void AdvEngine::WriteChangedSystemParams() {
    if (std::exchange(Param().HasChangedSystemParam, false)) _system->WriteSoon();
}

}  // namespace game
