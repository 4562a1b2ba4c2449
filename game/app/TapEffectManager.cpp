#include "game/app/TapEffectManager.h"

#include "engine/ui/Ui.h"

namespace game {

void TapEffect::Play(Vec2 windowPosition, std::function<void(TapEffect&)> onEnd) {
    _onEnd = std::move(onEnd);
    GetObject().SetActive(true);
    GetObject().transform.SetPosition(Vec3(windowPosition, 0));
    for (const auto& particles : _uiParticle) particles->Play();
}

void TapEffect::Update() {
    for (const auto& particles : _uiParticle)
        if (!particles->HasStopped()) return;
    GetObject().SetActive(false);
    if (const auto onEnd = std::exchange(_onEnd, nullptr)) onEnd(*this);
}

void TapEffectManager::Wake() {
    _pool.emplace(*_tapEffectTemplate, GetObject());
    _pool->Prewarm(_poolCount);
    _instance = this;
    Ui::Current().Touched.Subscribe(this, [this](const InputEvent& touch) {
        if (_isEnabled && touch.kind == InputEvent::FingerDown)
            _pool->Rent().Play(touch.position, [this](TapEffect& effect) { _pool->Return(effect); });
    });
}

}  // namespace game
