#include "engine/core/Object.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/World.h"

namespace engine {

Object::Object(Scene& scene, Object* parent, std::string objectName)
    : name(std::move(objectName)), _scene(&scene), _parent(parent) {
    _activeInTree = !parent || parent->_activeInTree;
    if (!parent) return;
    layer = parent->layer;
    if (parent->transform.IsRect()) transform.MakeRect();
}

Object::~Object() { RunDestroy(); }

std::vector<std::unique_ptr<Object>>& Object::Siblings() const { return _parent ? _parent->_children : _scene->_roots; }

Object& Object::AddChild(std::string childName) {
    _children.push_back(std::make_unique<Object>(*_scene, this, std::move(childName)));
    TreeChanged();
    return *_children.back();
}

bool Object::IsTemplate() const { return _isTemplate || (_parent && _parent->IsTemplate()); }

// ---- Components

Component& Object::Add(const ClassInfo& info) {
    if (!info.create) throw std::runtime_error(info.name + " is abstract and cannot be put on an object");
    if (info.isRect) transform.MakeRect();
    InjectScope scope;
    return Attach(info.create(), scope);
}

Component& Object::Attach(std::shared_ptr<Component> component, InjectScope& scope) {
    scope.Fill(_scene->container);
    component->_object = this;
    _components.push_back(component);
    if (BuildScope::current) {
        BuildScope::current->_built.push_back(component.get());
    } else if (!IsTemplate()) {
        component->RunWake();
        component->RefreshLive();
    }
    return *component;
}

void Object::Remove(Component& component) {
    const auto found = std::ranges::find(_components, &component, &std::shared_ptr<Component>::get);
    if (found == _components.end()) return;
    const std::shared_ptr<Component> removed = std::move(*found);
    _components.erase(found);
    World::Current()._ended.push_back(removed);  // one of its own hooks may have asked for this
    removed->RunDestroy();
}

BuildScope::~BuildScope() {
    Finish();
    if (current == this) current = _outer;
}

void BuildScope::Finish() {
    if (current == this) current = _outer;
    const auto built = std::exchange(_built, {});
    for (const Ref<Component>& component : built)
        if (component && !component->_object->IsTemplate()) component->RunWake();
    for (const Ref<Component>& component : built)
        if (component) component->RefreshLive();
}

// ---- Activity

void Object::SetActive(bool active) {
    _active = active;
    RefreshActive();
}

void Object::RefreshActive() {
    const bool active = _active && (!_parent || _parent->_activeInTree);
    if (active == _activeInTree) return;
    _activeInTree = active;
    TreeChanged();
    // Hooks may add, remove and switch things meanwhile; each step asks for the present state.
    for (size_t i = 0; i < _components.size(); ++i) {
        const std::shared_ptr<Component> component = _components[i];
        component->RefreshLive();
    }
    for (size_t i = 0; i < _children.size(); ++i) _children[i]->RefreshActive();
}

// ---- Tree

Object* Object::Find(std::string_view wanted) const {
    for (auto& child : _children) {
        if (child->name == wanted) return child.get();
        if (Object* found = child->Find(wanted)) return found;
    }
    return nullptr;
}

void Object::SetParent(Object* parent, bool keepWorldPlace) {
    const Mat4 place = transform.WorldFrame();
    auto& from = Siblings();
    const auto self = std::ranges::find(from, this, &std::unique_ptr<Object>::get);
    std::unique_ptr<Object> owner = std::move(*self);
    from.erase(self);
    if (_parent) _parent->TreeChanged();
    _parent = parent;
    if (parent && parent->_scene != _scene) {
        Scene* scene = parent->_scene;
        Visit([scene](const Object& object) { const_cast<Object&>(object)._scene = scene; });
    }
    Siblings().push_back(std::move(owner));
    TreeChanged();
    transform.Changed();
    if (keepWorldPlace) {
        transform.SetWorldFrame(place);
        const Mat4 now = glm::inverse(transform.WorldFrame()) * place;
        const Vec3 growth(now[0][0], now[1][1], now[2][2]);  // 0 or endless where one of the parents has no size
        if (std::isnormal(growth.x * growth.y * growth.z)) transform.SetLocalScale(transform.LocalScale() * growth);
    }
    RefreshActive();
}

int Object::SiblingIndex() const {
    const auto& siblings = Siblings();
    return int(std::ranges::find(siblings, this, &std::unique_ptr<Object>::get) - siblings.begin());
}

void Object::SetSiblingIndex(int index) {
    auto& siblings = Siblings();
    const int from = SiblingIndex();
    const int to = std::clamp(index, 0, int(siblings.size()) - 1);
    const auto at = siblings.begin();
    if (from < to) std::rotate(at + from, at + from + 1, at + to + 1);
    else std::rotate(at + to, at + from, at + from + 1);
    if (_parent) _parent->TreeChanged();
}

// ---- Copies

namespace {

// Its own class and those that it derives from, as far as they are known by name.
const std::vector<const ClassInfo*>& ClassesOf(Component& component) {
    static std::unordered_map<std::type_index, std::vector<const ClassInfo*>> known;
    const auto [entry, isNew] = known.try_emplace(typeid(component));
    if (isNew)
        std::ranges::copy_if(AllClasses(), std::back_inserter(entry->second),
                             [&](auto* info) { return info->cast(component); });
    return entry->second;
}

void CopyTree(const Object& from, Object& to, CloneMap& copies, std::vector<std::pair<Component*, Component*>>& pairs) {
    to.tag = from.tag;
    to.layer = from.layer;
    to.transform.CopyFrom(from.transform);
    copies[&from] = &to;
    for (auto& component : from.Components()) {
        const ClassInfo* info = FindClass(*component);
        if (!info) throw std::runtime_error(ClassName(*component) + " has no list of fields and cannot be copied");
        Component& copy = to.Add(*info);
        pairs.emplace_back(component.get(), &copy);
        copies[component.get()] = &copy;
        // Handles may name the component by any of its bases, whose addresses may differ.
        for (const ClassInfo* known : ClassesOf(*component)) copies[known->cast(*component)] = known->cast(copy);
    }
    for (auto& child : from.Children()) {
        Object& childCopy = to.AddChild(child->name);
        if (!child->IsActiveSelf()) childCopy.SetActive(false);
        if (child->IsTemplateSelf()) childCopy.MarkTemplate();
        CopyTree(*child, childCopy, copies, pairs);
    }
}

}  // namespace

Object& Object::Clone(Object* parent) const {
    if (!parent) parent = _parent;
    BuildScope scope;
    Object& copy = parent ? parent->AddChild(name) : _scene->AddRoot(name);
    if (!_active) copy.SetActive(false);
    CloneMap copies;
    std::vector<std::pair<Component*, Component*>> pairs;
    CopyTree(*this, copy, copies, pairs);
    for (auto [from, to] : pairs) {
        const ClassInfo* info = FindClass(*from);
        const auto source = info->fields(*from);
        const auto target = info->fields(*to);
        for (size_t i = 0; i < source.size(); ++i) source[i].type->copy(target[i].address, source[i].address, copies);
        to->SetEnabled(from->IsEnabled());
    }
    return copy;
}

// ---- Messages

Component* Object::FindMethod(std::string_view method) const {
    for (const Object* object = this; object; object = object->_parent)
        for (auto& component : object->_components)
            if (component->HasMethod(method)) return component.get();
    return nullptr;
}

namespace {
bool CallListed(Component& component, std::string_view method, const std::any& argument) {
    bool answered = false;
    Guarded(method, [&] {
        answered = component.Call(method, argument);
        if (!answered && component.HasMethod(method))
            LogError(ClassName(component), ".", method, " was not called: it takes a value of another type");
    });
    return answered;
}
}  // namespace

void Object::Send(std::string_view method, const std::any& argument) {
    if (!_activeInTree) return;
    for (size_t i = 0; i < _components.size(); ++i) {
        const std::shared_ptr<Component> component = _components[i];
        CallListed(*component, method, argument);
    }
}

bool Object::Broadcast(std::string_view method, const std::any& argument) {
    bool answered = false;
    for (Component* component : GetInChildren<Component>()) answered |= CallListed(*component, method, argument);
    return answered;
}

// ---- End

void Object::Destroy() {
    if (std::exchange(_destroyed, true)) return;
    World::Current()._destroyed.push_back(this);
}

void Object::DestroyNow() {
    _destroyed = true;
    // One of its own hooks, events or routines may have asked for this and is not over yet.
    auto& ended = World::Current()._ended;
    Visit(
        [&](const Object& object) { ended.insert(ended.end(), object._components.begin(), object._components.end()); });
    RunDestroy();  // hooks see the tree as it was
    Visit([](const Object& object) { const_cast<Object&>(object).EndLife(); });
    if (_parent) _parent->TreeChanged();
    auto& siblings = Siblings();
    const auto self = std::ranges::find(siblings, this, &std::unique_ptr<Object>::get);
    if (self == siblings.end()) return;  // a hook was faster
    ended.push_back(std::shared_ptr<Object>(std::move(*self)));
    siblings.erase(self);
}

void Object::DestroyChildren() {
    for (auto& child : _children) child->Destroy();
}

void Object::RunDestroy() {
    for (size_t i = 0; i < _children.size(); ++i) _children[i]->RunDestroy();
    for (const auto& component : std::exchange(_components, {})) component->RunDestroy();
}

}  // namespace engine
