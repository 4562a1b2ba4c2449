// Notes of one kind, made in advance and used again, so that a running play makes none.
#pragma once

#include "game/play/NoteBase.h"

namespace game {

template <class T>
class NotePool {
  public:
    NotePool(const InGameParameter& tuning, const SkillManager& skillManager, size_t count)
        : parameter(tuning), skills(skillManager) {
        idle.reserve(count);
        for (size_t i = 0; i < count; ++i) idle.push_back(&Make());
    }

    T& Get() {
        if (idle.empty()) return Make();
        T* note = idle.back();
        idle.pop_back();
        return *note;
    }
    void Release(T& note) { idle.push_back(&note); }
    // Forgets the idle ones.
    void Clear() {
        std::erase_if(notes, [&](auto& note) { return std::ranges::count(idle, note.get()) > 0; });
        idle.clear();
    }

  private:
    T& Make() {
        T& note = *notes.emplace_back(std::make_unique<T>());
        note.Setup(parameter, skills);
        return note;
    }

    const InGameParameter& parameter;
    const SkillManager& skills;
    std::vector<std::unique_ptr<T>> notes;
    std::vector<T*> idle;
};

}  // namespace game
