#include "game/app/DialogSystem.h"

#include "engine/scene/SceneBuilder.h"

namespace game {

void DialogSystem::Initialize(Ref<Object> dialogRoot, Ref<Object> dialogRootFront) {
    _root = std::move(dialogRoot);
    _rootFront = std::move(dialogRootFront);
}

Task<int> DialogSystem::Show(int type, DialogText text, bool enabledBackgroundClick, bool queue) {
    const CancelToken token = _cancel.Token();
    co_await Until([this] { return bool(_root); });
    token.ThrowIfCancelled();
    const int id = _nextId++;
    ScopeGuard place([this, id] { std::erase(_queue, id); });
    if (queue) {
        _queue.push_back(id);
        co_await Until([this, id] { return _queue.front() == id; }, token);
    }
    Object& object = BuildObject("<Dialog/>", queue ? *_root : *_rootFront);
    const auto result = std::make_shared<int>(-1);
    object.Get<DialogView>()->Initialize(type, text, enabledBackgroundClick,
                                         [result](int answer) { *result = answer; });
    _isShowing = true;
    const auto isAnswered = [result] { return *result != -1; };
    co_await Until(isAnswered, token);
    _isShowing = false;  // the next one may come while this one still leaves
    co_return *result;
}

void DialogSystem::ClearAll() {
    _queue.clear();
    _cancel.Cancel();
    _cancel = CancelSource();
    for (const Ref<Object>& root : {_root, _rootFront})
        if (root)
            for (auto& dialog : root->Children()) {
                dialog->SetActive(false);
                dialog->Destroy();
            }
    _isShowing = false;
}

}  // namespace game
