// Copies of one template that are used again and again: effects, notes, list cells.
#pragma once

#include <stdexcept>
#include <vector>

#include "engine/core/Object.h"

namespace engine {

template <class T>
class TemplatePool {
  public:
    // At most `maximumIdle` copies are kept; more are destroyed when they come back.
    TemplatePool(const T& original, Object& parent, size_t maximumIdle = 10000)
        : _original(&original.GetObject()), _parent(parent), _maximumIdle(maximumIdle) {}

    void Prewarm(int count) {
        std::vector<T*> rented;
        for (int i = 0; i < count; ++i) rented.push_back(&Rent());
        for (T* instance : rented) Return(*instance);
    }

    // An active one behind all that were rented before: the latest that came back, or a new copy.
    T& Rent() {
        while (!_idle.empty()) {
            const Ref<T> instance = _idle.back();
            _idle.pop_back();
            if (!instance) continue;
            instance->GetObject().SetSiblingIndex(int(_parent->Children().size()) - 1);
            instance->GetObject().SetActive(true);
            return *instance;
        }
        Object& copy = _original->Clone(_parent.Get());
        copy.SetActive(true);
        return *copy.Get<T>();
    }

    // Deactivates it. Giving one back twice is a mistake of the caller.
    void Return(T& instance) {
        for (const Ref<T>& idle : _idle)
            if (idle == &instance) throw std::logic_error("a pooled object was given back twice");
        instance.GetObject().SetActive(false);
        if (_idle.size() < _maximumIdle) _idle.push_back(instance);
        else instance.GetObject().Destroy();
    }

    // Destroys the idle ones only.
    void Clear() {
        for (const Ref<T>& instance : _idle)
            if (instance) instance->GetObject().Destroy();
        _idle.clear();
    }

  private:
    Ref<Object> _original, _parent;
    size_t _maximumIdle;
    std::vector<Ref<T>> _idle;
};

}  // namespace engine
