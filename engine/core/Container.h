// Services by class. A container asks the one around it for what it does not have itself.
//
//   services.Bind<SoundController>();                    // one instance, made when first asked for
//   services.BindInstance(*soundAssets);                 // one that exists already
//   struct Home { Inject<SoundController> sound; };      // filled when a container or scene makes Home
#pragma once

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/Fields.h"

namespace engine {

class Container;
class InjectScope;

namespace detail {
// A class is known by the address of its tag, so that fields may name classes that are only declared.
template <class T>
inline char classTag;

class InjectBase {
  public:
    InjectBase(const void* tag, const char* signature);
    InjectBase(const InjectBase&) = delete;
    InjectBase& operator=(const InjectBase&) = delete;

  protected:
    friend class ::engine::InjectScope;
    void* _service = nullptr;
    const void* _tag;
    const char* _signature;
};
}  // namespace detail

// Collects the Inject fields of what is constructed while it lives, then fills them.
class InjectScope {
  public:
    InjectScope() : _outer(_current) { _current = this; }
    ~InjectScope() { Close(); }
    InjectScope(const InjectScope&) = delete;
    void Fill(Container& container);

  private:
    friend class detail::InjectBase;
    void Close() {
        if (_current == this) _current = _outer;
    }
    static inline InjectScope* _current = nullptr;
    InjectScope* _outer;
    std::vector<detail::InjectBase*> _fields;
};

// A field that holds a service. Filled after construction, so services may need each other.
template <class T>
class Inject : public detail::InjectBase {
  public:
    Inject() : InjectBase(&detail::classTag<T>, __PRETTY_FUNCTION__) {}
    T* Get() const { return static_cast<T*>(_service); }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return _service; }
    // For tests that build a class without a container.
    void Set(T& service) { _service = &service; }
};

class Container {
  public:
    explicit Container(Container* outer = nullptr) : _outer(outer) {}
    Container(const Container&) = delete;
    ~Container() { Clear(); }

    // One T for this container and those inside it, also found under the named bases.
    template <class T, class... Bases>
    void Bind() {
        Add<T>().make = [this] {
            InjectScope scope;
            auto instance = std::make_shared<T>();
            Keep(&detail::classTag<T>, instance.get(), instance);
            scope.Fill(*this);  // what it needs may need it in turn
        };
        (AddAlias<Bases, T>(), ...);
    }
    template <class T, class... Bases>
    void BindInstance(T& instance) {
        Entry& entry = Add<T>();
        entry.service = &instance;
        (AddAlias<Bases, T>(), ...);
    }
    // Owned by the container.
    template <class T, class... Bases>
    void BindInstance(std::shared_ptr<T> instance) {
        BindInstance<T, Bases...>(*instance);
        _owned.push_back(std::move(instance));
    }

    // Throws when nobody has bound T.
    template <class T>
    T& Get() {
        if (void* service = Find(&detail::classTag<T>)) return *static_cast<T*>(service);
        throw std::runtime_error(std::string("nobody provides the service asked for in ") + __PRETTY_FUNCTION__);
    }
    template <class T>
    T* TryGet() {
        return static_cast<T*>(Find(&detail::classTag<T>));
    }

    // A plain object with its Inject fields filled.
    template <class T, class... Args>
    std::shared_ptr<T> Make(Args&&... args) {
        InjectScope scope;
        auto object = std::make_shared<T>(std::forward<Args>(args)...);
        scope.Fill(*this);
        return object;
    }

    // Makes every bound service that does not exist yet, in the order of binding, and then calls
    // Initialize() on those that have it.
    void Initialize();
    // Destroys the services, the newest first.
    void Clear();

    void* Find(const void* tag);

  private:
    struct Entry {
        std::function<void()> make;
        std::function<void*()> other;  // the service that also goes by this name
        void* service = nullptr;
        bool making = false;
        std::function<void()> initialize;
    };

    template <class T>
    Entry& Add() {
        const void* tag = &detail::classTag<T>;
        if (!_entries.contains(tag)) _order.push_back(tag);
        Entry& entry = _entries[tag] = {};
        if constexpr (requires(T & service) { service.Initialize(); })
            entry.initialize = [this] { (void)Get<T>().Initialize(); };
        return entry;
    }
    template <class Base, class T>
    void AddAlias() {
        Add<Base>().other = [this] { return static_cast<Base*>(&Get<T>()); };
        _entries[&detail::classTag<Base>].initialize = nullptr;  // once, as T
    }

    void Keep(const void* tag, void* service, std::shared_ptr<void> owner);

    Container* _outer;
    std::unordered_map<const void*, Entry> _entries;
    std::vector<const void*> _order;
    std::vector<std::shared_ptr<void>> _owned;
};

}  // namespace engine
