// How well a touch met its note.
#pragma once

#include "engine/core/Fields.h"
#include "game/Game.h"

namespace game {

// Best first: a smaller one is a better one.
enum class NoteJudgement { Perfect, Great, Good, Bad, Miss };
ENUM_NAMES(NoteJudgement, Perfect, Great, Good, Bad, Miss)

enum class JudgeTiming { None, Fast, Late };

// One value for each judgement.
template <class T>
struct PerJudgement {
    T _perfect{}, _great{}, _good{}, _bad{}, _miss{};
    FIELDS(PerJudgement, (), _perfect, _great, _good, _bad, _miss)

    const T& operator[](NoteJudgement judgement) const {
        switch (judgement) {
            case NoteJudgement::Perfect: return _perfect;
            case NoteJudgement::Great: return _great;
            case NoteJudgement::Good: return _good;
            case NoteJudgement::Bad: return _bad;
            default: return _miss;
        }
    }
    T& operator[](NoteJudgement judgement) { return const_cast<T&>(std::as_const(*this)[judgement]); }
};

}  // namespace game
