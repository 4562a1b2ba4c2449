// Notes of one kind, made in advance and used again, so that a running play makes none.
#pragma once

#include "game/play/NoteBase.h"

namespace game {

template <class T>
class NotePool {
  public:
    NotePool(const InGameParameter& tuning, const SkillManager& skillManager, size_t count)
        : _parameter(tuning), _skills(skillManager) {
        _idle.reserve(count);
        for (size_t i = 0; i < count; ++i) _idle.push_back(&Make());
    }

    T& Get() {
        if (_idle.empty()) return Make();
        T* note = _idle.back();
        _idle.pop_back();
        return *note;
    }
    void Release(T& note) { _idle.push_back(&note); }
    // Forgets the idle ones.
    void Clear() {
        std::erase_if(_notes, [&](auto& note) { return std::ranges::count(_idle, note.get()) > 0; });
        _idle.clear();
    }

  private:
    T& Make() {
        T& note = *_notes.emplace_back(std::make_unique<T>());
        note.Setup(_parameter, _skills);
        return note;
    }

    const InGameParameter& _parameter;
    const SkillManager& _skills;
    std::vector<std::unique_ptr<T>> _notes;
    std::vector<T*> _idle;
};

}  // namespace game
