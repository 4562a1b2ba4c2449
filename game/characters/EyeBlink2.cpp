#include "game/characters/EyeBlink2.h"

#include "engine/core/Chance.h"
#include "engine/core/World.h"
#include "game/characters/FacialExpression.h"

namespace game {

namespace {

constexpr float interval = 3, longerBy = 2;  // seconds between two chances to blink
constexpr float threshold = 0.3f;            // seven chances in ten are taken

float Draw(float most) { return std::uniform_real_distribution(0.f, most)(Chance()); }

float WeightOf(BlinkPhase phase) {
    switch (phase) {
        case BlinkPhase::Closing: return 40;
        case BlinkPhase::Closed: return 100;
        case BlinkPhase::Opening: return 50;
        default: return 0;
    }
}

}  // namespace

void EyeBlink2::Reset() {
    Object* mesh = GetObject().Find("Face_mesh");
    _faceMeshRenderer = mesh ? mesh->Get<ShapedMesh>() : nullptr;
    const Face* face = Face::Below(GetObject());
    if (!face) return;
    _BlendShapeIndex = face->EyeBlink();
    _BlendIgnore = face->BlendIgnoreEyeBlinks();
}

Task<> EyeBlink2::Start() {
    Blink();
    return {};
}

bool EyeBlink2::IsShut(int shape) const {
    return shape >= 0 && (shape == _BlendShapeIndex || std::ranges::find(_BlendIgnore, shape) != _BlendIgnore.end());
}

void EyeBlink2::Blink() {
    // Eyes that an expression had closed only open.
    const auto* expression = Get<FacialExpression>();
    const bool wereShut = expression && IsShut(expression->EyesBefore()) && !IsShut(expression->Eyes());
    _remaining = wereShut ? opening : closing + closed + opening;
    _untilChance = interval + Draw(longerBy);
    _phase.reset();
}

void EyeBlink2::BlinkByChance(float seconds) {
    if ((_untilChance -= seconds) > 0) return;
    _untilChance = interval + Draw(longerBy);
    if (_remaining <= 0 && Draw(1) > threshold) Blink();
}

BlinkPhase EyeBlink2::Phase() const {
    return _remaining <= 0                  ? BlinkPhase::Opened
           : _remaining <= opening          ? BlinkPhase::Opening
           : _remaining <= closed + opening ? BlinkPhase::Closed
                                            : BlinkPhase::Closing;
}

// After animations have moved the face. A model that is still loading has no face yet.
void EyeBlink2::LateUpdate() {
    if (!_faceMeshRenderer || _faceMeshRenderer->Count() == 0) return;
    const float seconds = World::Current().time.delta;
    BlinkByChance(seconds);
    _remaining -= seconds;
    if (_phase == Phase()) return;
    _phase = Phase();
    const auto* expression = Get<FacialExpression>();
    const int eyes = expression ? expression->Eyes() : -1;
    if (eyes >= 0 && eyes == _BlendShapeIndex) return;
    // Also when an expression has only begun to close them.
    const bool isIgnored = IsShut(eyes) || std::ranges::any_of(_BlendIgnore, [&](int shape) {
                               return _faceMeshRenderer->Weight(shape) != 0;
                           });
    _faceMeshRenderer->SetWeight(_BlendShapeIndex, isIgnored ? 0 : WeightOf(*_phase));
}

}  // namespace game
