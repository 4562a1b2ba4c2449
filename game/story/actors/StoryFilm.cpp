#include "game/story/actors/StoryFilm.h"

#include "engine/core/World.h"
#include "engine/scene/SceneBuilder.h"
#include "game/story/stage/CameraRoot.h"

namespace game {

StoryFilm& StoryFilm::Over(CameraRoot& camera, const std::string& address, bool isLoop) {
    LetterBoxCamera& eye = camera.GetLetterBoxCamera();
    // Nobody sees the one that is there any more, but would hear it.
    for (StoryFilm* covered : eye.GetObject().GetInChildren<StoryFilm>()) covered->Close();
    Object& screen = BuildObject("<StoryFilmScreen/>", eye.GetObject());
    screen.layer = eye.GetObject().layer;
    screen.transform.SetLocalScale(1 / float(eye.PixelsToUnits()));
    screen.transform.SetLocalPosition(Vec3(0, 0, 1));
    auto& film = *screen.GetInChildren<StoryFilm>().front();
    film._screen = &screen;
    film._eye = eye;
    film.FillScreen();
    film.Play(address, isLoop);
    return film;
}

void StoryFilm::Close() {
    Player().Stop();
    if (_screen) _screen->Destroy();
}

void StoryFilm::Play(const std::string& address, bool isLoop) {
    _seconds = 0;
    Player().SetRepeats(isLoop);
    Player().Play(std::filesystem::path(address).replace_extension(".mp4"));
}

// Also when the window is turned, or the camera comes closer.
void StoryFilm::FillScreen() {
    if (_screen) _screen->transform.SetSize(_eye->CurrentSize() / _eye->Zoom2D());
}

void StoryFilm::LateUpdate() {
    FillScreen();
    _seconds += World::Current().time.delta;
    Player().SetVolume(_sound->GetMasterVolume(SoundManager::IdBgm) * _sound->masterVolume);
}

}  // namespace game
