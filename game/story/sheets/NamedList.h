// Things by name, in the order in which they came. They never move.
#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <unordered_map>

#include "game/Game.h"

namespace game {

template <class T>
class NamedList {
  public:
    NamedList() = default;
    NamedList(const NamedList& other) { *this = other; }
    NamedList& operator=(const NamedList& other) {
        if (this == &other) return *this;
        Clear();
        for (const auto& [name, item] : other) Add(name, item);
        return *this;
    }

    T* Find(std::string_view name) const {
        const auto found = _byName.find(name);
        return found == _byName.end() ? nullptr : found->second;
    }
    // None, with the first one kept, if the name is taken.
    template <class... Args>
    T* Add(std::string name, Args&&... args) {
        if (Find(name)) return nullptr;
        auto& item = _items.emplace_back(std::piecewise_construct, std::forward_as_tuple(std::move(name)),
                                         std::forward_as_tuple(std::forward<Args>(args)...));
        _byName.emplace(item.first, &item.second);
        return &item.second;
    }
    T& GetOrAdd(std::string_view name) {
        T* found = Find(name);
        return found ? *found : *Add(std::string(name));
    }
    void Clear() {
        _byName.clear();
        _items.clear();
    }

    size_t Size() const { return _items.size(); }
    auto begin() { return _items.begin(); }
    auto end() { return _items.end(); }
    auto begin() const { return _items.begin(); }
    auto end() const { return _items.end(); }

  private:
    std::deque<std::pair<const std::string, T>> _items;
    std::unordered_map<std::string_view, T*> _byName;
};

}  // namespace game
