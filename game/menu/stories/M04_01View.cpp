#include "game/menu/stories/M04_01View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> M04_01View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) return {};
    _episodes.SetCellData(_model->BuildEpisodeCells(), false);
    const StoryScenarioCellData& story = _model->CurrentScenarioPanel();
    _pictures->Show(story.imageIds);
    _title->SetText(story.title);
    _unit->SetText(story.unitName);
    return {};
}

// After an episode all is silent and black.
void M04_01View::PlatformOnAnimInCompleted() {
    _model->GetSoundController()->PlayBgm("mu_qex_homebgm", "mu_home", 1);
    _model->FadeInAsync(0.5f);
}

Task<> M04_01View::OnClickEpisode(StoryMenuCellData episode) {
    if (episode.isLocked) co_return co_await _model->ShowLockedEpisodeDialogAsync(episode.eventName);
    _model->PlayTap();
    if (!co_await _model->StartEpisodeAsync(episode.storyId)) co_return;
    co_await _model->StartOverAtAsync("M90_01", false);
}

}  // namespace game
