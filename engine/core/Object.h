// A node of the scene: a name, a place, children and the components that make it something.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Container.h"
#include "engine/core/Transform.h"

namespace engine {

class Scene;

// Children are drawn in their order: the last one lies in front. An object that is destroyed lives until
// the frame is drawn and can be found until then; deactivate or detach it first if it must not be.
class Object final : public Tracked {
  public:
    Object(Scene& scene, Object* parent, std::string name);
    ~Object();
    Object(const Object&) = delete;

    std::string name;
    std::string tag;
    int layer = 0;  // 0..31, chosen by cameras; a new child begins on its parent's
    Transform transform{*this};

    Scene& GetScene() const { return *_scene; }
    Object* Parent() const { return _parent; }
    const std::vector<std::unique_ptr<Object>>& Children() const { return _children; }

    bool IsActive() const { return _activeInTree; }  // with all its parents
    bool IsActiveSelf() const { return _active; }
    void SetActive(bool active);

    // A pattern for clones: neither it nor what is below it wakes or shows.
    bool IsTemplate() const;
    bool IsTemplateSelf() const { return _isTemplate; }
    void MarkTemplate() { _isTemplate = true; }

    Object& AddChild(std::string name);
    template <class T>
    T& Add() {
        if constexpr (NeedsRect<T>) transform.MakeRect();
        InjectScope scope;
        return static_cast<T&>(Attach(std::make_shared<T>(), scope));
    }
    Component& Add(const ClassInfo& info);
    template <class T>
    T& GetOrAdd() {
        T* found = Get<T>();
        return found ? *found : Add<T>();
    }

    // Ends one component at once; the object and its others stay.
    void Remove(Component& component);

    // T may be an interface. The first one counts.
    template <class T>
    T* Get() const {
        for (auto& component : _components)
            if (T* found = dynamic_cast<T*>(component.get())) return found;
        return nullptr;
    }
    // The nearest ancestor's, this object's own first.
    template <class T>
    T* GetInParent() const {
        for (const Object* object = this; object; object = object->_parent)
            if (T* found = object->Get<T>()) return found;
        return nullptr;
    }
    // Depth first in the order of the children, this object's own first.
    template <class T>
    std::vector<T*> GetInChildren(bool includeInactive = false) const {
        std::vector<T*> found;
        Visit([&](const Object& object) {
            if (!includeInactive && !object._activeInTree) return;
            for (auto& component : object._components)
                if (T* match = dynamic_cast<T*>(component.get())) found.push_back(match);
        });
        return found;
    }
    const std::vector<std::shared_ptr<Component>>& Components() const { return _components; }
    // A descendant by its exact name, without this object.
    Object* Find(std::string_view name) const;

    // Nothing means the scene itself. Keeps place, turn and size in the world, or those in the parent.
    void SetParent(Object* parent, bool keepWorldPlace = true);
    int SiblingIndex() const;
    void SetSiblingIndex(int index);

    // Grows with every change of order, activity or components here or below; whoever keeps a list of
    // what is below compares it.
    unsigned TreeVersion() const { return _treeVersion; }

    // A copy with the present values of all fields, as the last child of the parent (its own parent if
    // none is given). References inside the tree point into the copy; listeners are not copied.
    Object& Clone(Object* parent = nullptr) const;

    // The nearest component that lists the method: this object's, or else an ancestor's.
    Component* FindMethod(std::string_view method) const;
    // Calls the method on every component that lists it; nobody has to. An argument of another type than the
    // method's is an error in the log.
    void Send(std::string_view method, const std::any& argument = {});
    // The same for the whole tree below. False when nobody answered.
    bool Broadcast(std::string_view method, const std::any& argument = {});

    // Before the frame is drawn, with everything below.
    void Destroy();
    void DestroyNow();
    bool IsDestroyed() const { return _destroyed; }
    void DestroyChildren();

    template <class Visitor>
    void Visit(Visitor&& visitor) const {
        visitor(*this);
        for (size_t i = 0; i < _children.size(); ++i) _children[i]->Visit(visitor);
    }

  private:
    friend class Component;
    friend class BuildScope;
    friend class World;
    friend class Scene;

    Component& Attach(std::shared_ptr<Component> component, InjectScope& scope);
    void RefreshActive();
    void RunDestroy();
    void TreeChanged() {
        for (Object* object = this; object; object = object->_parent) ++object->_treeVersion;
    }
    std::vector<std::unique_ptr<Object>>& Siblings() const;

    Scene* _scene;
    Object* _parent;
    std::vector<std::unique_ptr<Object>> _children;
    std::vector<std::shared_ptr<Component>> _components;
    bool _active = true;
    bool _activeInTree = false;
    bool _isTemplate = false;
    bool _destroyed = false;
    unsigned _treeVersion = 1;
};

// Objects built inside this scope come to life together at its end: first every Wake, then OnEnable of
// the active ones. Until then their fields can be filled in any order.
class BuildScope {
  public:
    BuildScope() : _outer(current) { current = this; }
    ~BuildScope();
    BuildScope(const BuildScope&) = delete;

    // Brings what was built to life now instead of at the end of the scope.
    void Finish();

  private:
    friend class Object;
    static inline BuildScope* current = nullptr;
    BuildScope* _outer;
    std::vector<Ref<Component>> _built;
};

template <class T>
T* Component::Get() const {
    return GetObject().Get<T>();
}
template <class T>
T* Component::GetInParent() const {
    return GetObject().GetInParent<T>();
}

}  // namespace engine
