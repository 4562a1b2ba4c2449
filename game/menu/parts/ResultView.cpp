#include "game/menu/parts/ResultView.h"

#include "engine/core/Log.h"
#include "engine/core/World.h"

namespace game {

std::string ResultView::WithZeros(int number, int digits) {
    const std::string text = std::to_string(number);
    const size_t zeros = size_t(std::max(digits - int(text.size()), 0));
    return zeros == 0 ? text : Join("<alpha=#38>", std::string(zeros, '0'), "<alpha=#FF>", text);
}

void ResultView::Author() {
    SceneView::Author();
    if (!_animator) _animator = GetObject().Get<Animator>();
}

void ResultView::OnDisable() {
    CompleteCountUps();
    ++_visit;
}

Task<> ResultView::PlayClips(std::map<std::string, int> values) {
    const unsigned visit = _visit;
    co_await NextFrame(2, DestroyToken());  // all has found its place, from where it is moved
    co_await WaitUntilSeen();
    if (visit != _visit) co_return;  // the player had left before it began, and comes with another result
    for (const auto& [name, value] : values) _animator->SetValue(name, value);
    _skip->GetObject().SetActive(true);
    _animator->Play("In");
}

void ResultView::CountUp(int from, int to, std::function<void(int)> show) {
    if (from == to || !IsTelling()) return show(to);
    const std::string cue = "se_result_ui_loop", sheet = "se_outgame";
    _sound->PlayLoopSe(cue, sheet);
    const auto showWhole = [show = std::move(show)](double value) { show(int(value)); };
    _countUps.push_back(TweenTo<double>(this, from, to, countUpSeconds, showWhole).OnComplete([this, cue, sheet] {
        _sound->StopLoopSe(cue, sheet);
    }));
}

void ResultView::CompleteCountUps() {
    for (Tween& each : std::exchange(_countUps, {})) each.Complete();
}

void ResultView::EndClips() {
    _skip->GetObject().SetActive(false);
    CompleteCountUps();
}

}  // namespace game
