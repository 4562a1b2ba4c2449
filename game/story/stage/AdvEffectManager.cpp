#include "game/story/stage/AdvEffectManager.h"

#include "game/story/StoryInstaller.h"
#include "game/story/stage/effects/AdvScreenEffects.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvEffectManager>(); });

void AdvEffectManager::SetScreen(AdvScreenEffects& screen) { _screen = screen; }

Object* AdvEffectManager::FindTarget(AdvEffectTargetType type, std::string_view name) const {
    switch (type) {
        case AdvEffectTargetType::Camera: {
            CameraRoot* camera = _cameras->FindCameraRoot(name.empty() ? "Camera" : name);
            return camera ? &camera->GetObject() : nullptr;
        }
        case AdvEffectTargetType::Graphics: return _graphics->Root();
        case AdvEffectTargetType::Default: return _graphics->FindObjectOrLayer(name);
        case AdvEffectTargetType::MessageWindow: return nullptr;
    }
    return nullptr;
}

}  // namespace game
