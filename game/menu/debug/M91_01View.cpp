#include "game/menu/debug/M91_01View.h"

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/scene/SceneBuilder.h"

namespace game {

Task<> M91_01View::Start() {
    co_await SceneView::Start();
    if (_eyeBlink2) _eyeBlink2->Reset();
    PlaceBystander();
}

// To the left of the artist and behind: the depth makes no difference in a menu.
Task<> M91_01View::PlaceBystander() {
    constexpr const char* address = "objects/04_dpi_aza_01.xml";
    constexpr float unitsPerMetre = 1000;
    const auto text = co_await Workers::Compute([] { return ReadAsset(address); });
    if (!text) {
        LogWarning("Nobody stands beside the artist: ", address, " is missing");
        co_return;
    }
    Object& place = *GetObject().Find("bystander");
    Object& object = BuildObject(*text, place);
    object.transform.SetAnchoredPosition({-0.4f * unitsPerMetre, 0});
}

void M91_01View::Look(std::string_view direction) {
    if (_eyeLook) _eyeLook->SetDirection(direction);
    if (_eyeBlink2) _eyeBlink2->Blink();
}

void M91_01View::Express(std::string_view type) {
    if (_facialExpression) _facialExpression->SetExpression(type);
    if (_eyeBlink2) _eyeBlink2->Blink();
}

}  // namespace game
