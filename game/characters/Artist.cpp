#include "game/characters/Artist.h"

#include "engine/core/Chance.h"
#include "engine/core/World.h"
#include "game/characters/EyeBlink2.h"
#include "game/characters/EyeLook.h"
#include "game/characters/HeadLook.h"
#include "game/characters/LipsDeformer.h"
#include "game/characters/MaterialPropertyBlockSetter.h"
#include "game/characters/StateProperty.h"

namespace game {

void Artist::Author() {
    const auto views = GetObject().GetInChildren<ModelView>(true);
    if (views.empty()) throw std::runtime_error("an Artist needs a ModelView below it");
    _view = views.front();
}

Task<> Artist::Start() {
    if (!_model.empty()) co_await Show(_model, _dress);
}

Task<bool> Artist::Show(std::vector<std::string> files) {
    if (!co_await _view->Show(std::move(files))) co_return false;
    Reset();
    _view->Motion()->Entered.Subscribe(this, [this](const Model::Animation& animation) {
        StateProperty{animation.isAdditive}.OnStateEnter(*_view->Motion());
    });
    co_return true;
}

void Artist::Reset() {
    for (Face* face : GetObject().GetInChildren<Face>(true)) face->Reset();
    if (auto* lips = Get<LipsDeformer>()) lips->Reset();
    if (auto* blink = Get<EyeBlink2>()) blink->Reset();
    if (auto* look = Get<EyeLook>()) look->Reset();
    if (auto* head = Get<HeadLook>()) head->Reset();
    if (auto* expression = Get<FacialExpression>()) expression->Reset();
    if (auto* materials = Get<MaterialPropertyBlockSetter>()) materials->Reset();
}

void Artist::Play(std::string_view animation) {
    _isTalking = false;
    if (FigureMotion* motion = _view->Motion()) motion->Play(animation);
}

void Artist::End() {
    if (FigureMotion* motion = _view->Motion()) motion->SetEnd(true);
}

void Artist::SetFace(std::string_view type) {
    Get<FacialExpression>()->SetExpression(type);
    Get<EyeBlink2>()->Blink();
    _untilCalm = 0;
}

void Artist::Speak(std::function<SoundLevel()> voice) {
    Get<LipsDeformer>()->Attach(std::move(voice));
    Get<FacialExpression>()->LipSyncOn();
}

void Artist::Speak(std::string_view words) {
    Get<LipsDeformer>()->Say(words);
    Get<FacialExpression>()->LipSyncOn();
    _isSpeaking = true;
    const bool isResting = _view->Motion() && _view->Motion()->Playing().empty();
    if (isResting) Play("talk");
    _isTalking = isResting;
}

void Artist::StopSpeaking() {
    constexpr float fade = 0.2f;  // seconds
    Get<LipsDeformer>()->Detach();
    Get<FacialExpression>()->LipSyncOff(fade);
    _isSpeaking = false;
    if (std::exchange(_isTalking, false)) End();
}

void Artist::Arrive() {
    Get<FacialExpression>()->Arrive();
    Get<EyeBlink2>()->Open();
    if (auto* head = Get<HeadLook>()) head->Arrive();
    _view->Arrive();
}

void Artist::React() {
    struct Reaction {
        const char *animation, *face;
        float seconds;  // what repeats is shown for so long
    };
    constexpr Reaction reactions[] = {{"wave", "smile_02", 2.2f},        {"laugh", "smile_04", 2.0f},
                                      {"surprise", "surprise_01", 1.4f}, {"nod", "smile_01", 1.6f},
                                      {"think", "cool_01", 2.8f},        {"cheer", "smile_03", 2.1f},
                                      {"bow", "dream_01", 1.7f},         {"talk", "wink_01", 2.4f}};
    constexpr int count = int(std::size(reactions));
    // She greets first, and never does the same twice running.
    int next = _lastReaction < 0 ? 0 : std::uniform_int_distribution(0, count - 2)(Chance());
    if (_lastReaction >= 0 && next >= _lastReaction) ++next;
    _lastReaction = next;
    Play(reactions[next].animation);
    SetFace(reactions[next].face);
    _untilCalm = reactions[next].seconds;
}

void Artist::Update() {
    if (_isSpeaking && !Get<LipsDeformer>()->IsSaying()) StopSpeaking();
    if (_untilCalm <= 0 || (_untilCalm -= World::Current().time.delta) > 0) return;
    End();
    Get<FacialExpression>()->SetExpression("smile_01");
}

}  // namespace game
