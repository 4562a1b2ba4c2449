// A little light wherever a finger touches the screen.
#pragma once

#include "engine/core/TemplatePool.h"
#include "engine/ui/Particles.h"
#include "game/Game.h"

namespace game {

class TapEffect : public Component {
  public:
    void Play(Vec2 windowPosition, std::function<void(TapEffect&)> onEnd);

  private:
    void Update() override;
    void Author() override {
        for (Particles* particles : GetObject().GetInChildren<Particles>(true)) _uiParticle.push_back(particles);
    }

    std::vector<Ref<Particles>> _uiParticle;
    FIELDS(TapEffect, (), _uiParticle)
    std::function<void(TapEffect&)> _onEnd;
};

class TapEffectManager : public Component {
  public:
    static TapEffectManager* Instance() { return _instance.Get(); }
    void Activate() { _isEnabled = true; }
    void Deactivate() { _isEnabled = false; }

  private:
    void Wake() override;

    Ref<TapEffect> _tapEffectTemplate;
    int _poolCount = 10;
    FIELDS(TapEffectManager, (), _tapEffectTemplate, _poolCount)

    static inline Ref<TapEffectManager> _instance;
    std::optional<TemplatePool<TapEffect>> _pool;
    bool _isEnabled = false;
};

}  // namespace game
