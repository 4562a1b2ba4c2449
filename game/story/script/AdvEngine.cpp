#include "game/story/script/AdvEngine.h"

#include "game/story/StoryInstaller.h"
#include "game/story/sheets/LanguageManager.h"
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

AdvEngine::~AdvEngine() {
    if (NovelTextParser::Params == &Param()) NovelTextParser::Params = nullptr;
}

void AdvEngine::Step() {
    _ui->Update();
    _page->TellNow();
    _player->Step();
}

void AdvEngine::BootFromExportData(const AdvImportScenarios& scenarios) {
    _start.Cancel();
    _start = CancelSource(CancelToken(this));
    ClearEngineState(false);
    _isWaitBootLoading = _isStarted = true;
    OnPreInit();
    _data->Settings().SetPlayParam(Param());
    _data->BootInit(scenarios);
    _graphics->BootInit(_data->Settings());
    Param().InitDefaultAll(_data->Settings().DefaultParam());
    NovelTextParser::Params = &Param();
    ApplyLanguageParams();
    _saves->Init();
    _saves->SetEngineParticipants(*_player, {&_params, _graphics.Get(), _cameras.Get(), _sound.Get(), _windows.Get()});
    _isWaitBootLoading = false;
    OnPostInit();
}

// ---- Languages

// What the parameters say counts; where they say nothing, they learn what is read.
void AdvEngine::ApplyLanguageParams() {
    LanguageManager& languages = LanguageManager::Instance();
    const auto read = [&](const std::string& key) { return key.empty() ? "" : Param().GetParameterString(key); };
    if (const std::string language = read(languageKeyOfParam); !language.empty())
        languages.SetCurrentLanguage(language);
    else if (!languageKeyOfParam.empty()) Param().SetParameter(languageKeyOfParam, languages.CurrentLanguage());
    if (const std::string language = read(voiceLanguageKeyOfParam); !language.empty())
        languages.SetVoiceLanguage(language);
}

void AdvEngine::HandleLanguageChanged() {
    if (_isWaitBootLoading) return;
    const LanguageManager& languages = LanguageManager::Instance();
    if (!languageKeyOfParam.empty()) Param().SetParameter(languageKeyOfParam, languages.CurrentLanguage());
    if (!voiceLanguageKeyOfParam.empty())
        Param().SetParameter(voiceLanguageKeyOfParam, languages.CurrentVoiceLanguage());
    OnChangeLanguage(*this);
    _data->ForEachCommand([&](AdvCommand& command) { command.OnLanguageChanged(*this); });
}

void AdvEngine::LoadChapter(const AdvChapterData& chapter) { _data->BootInitChapter(chapter); }

void AdvEngine::ClearEngineState(bool isStoppingSound) {
    _page->Clear();
    _selections->Clear();
    _graphics->Clear();
    _ui->Close();
    _ui->Clear();
    _windows->Clear();
    _player->Clear();
    if (isStoppingSound) {
        _sound->StopBgm();
        _sound->StopAmbience();
        _sound->StopAllLoop();
        if (isStopVoiceOnSoundStop) _sound->StopVoice();
    }
    _cameras->Clear();
    _saves->ClearParticipants();
    OnClear(*this);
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

void AdvEngine::OpenLoadGame(const AdvSaveData& data) {
    _isSceneGallery = false;
    LoadGameRoutine(data, _start.Token());
}

bool AdvEngine::QuickLoad() {
    if (!_saves->ReadQuickSaveData()) return false;
    OpenLoadGame(_saves->QuickSaveData());
    return true;
}

Task<> AdvEngine::LoadGameRoutine(AdvSaveData data, CancelToken token) {
    ClearEngineState(true);
    const auto isReady = [this] { return !_isWaitBootLoading && !_graphics->IsLoading() && !_sound->IsLoading(); };
    co_await Until(isReady, token);
    _ui->Open();
    _player->Reset();
    _saves->RestoreAll(data);
    co_await NextFrame(1, token);
    _saves->RestorePlayer(data);
    if (!_player->MainThread().IsPlaying()) _player->EndScenario();  // its record couldn't be read
}

void AdvEngine::TellSystemParamChanges() {
    if (std::exchange(Param().HasChangedSystemParam, false)) OnChangeSystemParam(Param());
}

}  // namespace game
