#include "game/play/view/PlayStage.h"

#include "engine/core/Workers.h"
#include "engine/core/World.h"
#include "engine/ui/Ui.h"
#include "game/PlayerPrefsKeys.h"
#include "game/master/ClientMaster.h"

namespace game {

void PlayStage::Wake() {
    if (Ui::Exists())
        Ui::Current().DrawGround.Subscribe(this, [this] {
            if (IsActiveAndEnabled()) Draw(Ui::Current().WindowSize());
        });
    _play = GetInParent<InGameController>();
    _camera = GetObject().GetInChildren<InGameCameraController>().front();
    _effects = Get<LaneEffects>();
    _notes = Get<NoteDisplays>();
    _concert.Load();
    _play->SetOnChangedInGameState(this, [this](InGameState state) {
        if (state == InGameState::Loading) ShowSong();
    });
}

Task<> PlayStage::ShowSong() {
    const auto song = _assets->AssetMusic.Get(_record->musicId);
    const std::string picture = song ? song->icon_s : "";
    const std::string music = _play->Stage().music ? _play->Stage().music->file : "";
    if (song) _concert.SetPicture(Pictures::Load(picture));
    std::vector<std::string> cards;
    for (const SkillParameter& skill : _record->skills) cards.push_back(skill.CardId);
    if (PlayerPrefsKeys::GetBool(PlayerPrefsKeys::OPTION_SYSTEM_GRAPHIC)) _concert.performers.Invite(std::move(cards));
    _concert.SetLook(co_await Workers::Compute([=] { return SongLook::Read(picture, music); }));
}

void PlayStage::Update() {
    const float seconds = World::Current().time.delta;
    const bool isAtRest = _play->State() == InGameState::Pause && !_play->IsActiveDebugUIs;
    _pauseSeconds = isAtRest ? _pauseSeconds + seconds : 0;
    _mood.Follow(*_play, seconds);
    _concert.performers.Rehearse(_play->State() != InGameState::Play);
}

void PlayStage::Draw(Vec2 window) {
    _camera->Look(window, _road);
    _play->Input().SetupOnScreenParameter(_road.TouchGeometry());
    // What has come to rest isn't painted again, so a long pause costs nothing.
    constexpr float settled = 3;
    if (_pauseSeconds < settled || window != _painted) Paint(window);

    const View flat = View::Flat({{0, 0}, window});
    _sky.Draw(flat);
    _stage.Draw(_camera->BackGroundView());
    _ground.Draw(_road.GetView());
    _combo.Draw(flat);
    _bands.Draw(_road.GetView());
    _words.Draw(flat);
    _onRoad.Draw(_road.GetView());
    _countDown.Draw(flat);
}

void PlayStage::Paint(Vec2 window) {
    _painted = window;
    const Vec2 floor = _road.Skyline();
    _sky.Begin();
    _concert.DrawSky(_sky, window, std::min(floor.x, floor.y));

    const bool isLevel = std::abs(floor.x - floor.y) < 1;  // only a rehearsal leans
    _stage.Begin(isLevel ? std::optional(Concert::AboveFloor) : std::nullopt);
    _concert.DrawStage(_stage, _mood, _play->CurrentSeconds(), window.x / 2 / _road.Scale());

    _ground.Begin();
    _concert.DrawFloor(_ground, _mood);
    _concert.DrawCrowd(_ground, _mood, _road);
    _effects->DrawLanes(_ground, _road, _mood);
    _effects->DrawHits(_ground);

    _combo.Begin();
    _effects->DrawCombo(_combo, _road, _mood);

    _bands.Begin();
    _notes->DrawBands(_bands, _road);

    _words.Begin();
    _effects->DrawWords(_words, _road);

    _onRoad.Begin();
    _notes->Draw(_onRoad, _road, _play->Parameter()._isConnectingNotes);
    _effects->DrawHeld(_onRoad);

    _countDown.Begin();
    _effects->DrawCountDown(_countDown, _road);
}

}  // namespace game
