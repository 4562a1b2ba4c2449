// The play's words for tours:
//
//   play perfect           # fingers that play by themselves: perfect, great, late, none
//   wait state GameClear
#include "engine/core/FieldText.h"
#include "engine/core/World.h"
#include "engine/tour/Tour.h"
#include "game/Installer.h"
#include "game/play/ScriptedFingers.h"
#include "game/play/screens/G91_02Model.h"

namespace game {

namespace {

// The first letter may be a small one.
template <class Value>
Value ReadName(std::string name) {
    if (!name.empty()) name[0] = char(std::toupper(name[0]));
    Value value{};
    engine::ReadText(value, name);
    return value;
}

Task<> PlayAlone(G91_02Model* model, Tour::Words words) {
    const FingerSkill skill = ReadName<FingerSkill>(words.at(0));
    const double latest = World::Current().time.now + 30;
    co_await Until([&] { return model->play || World::Current().time.now > latest; });
    if (!model->play) throw std::runtime_error("there is no play");
    model->play->GetObject().GetOrAdd<ScriptedFingers>().skill = skill;
}

const Installer installer([](Container& services) {
    const auto model = [&services] { return &services.Get<G91_02Model>(); };
    Tour::AddVerb("play", [model](Tour::Words words) { return PlayAlone(model(), std::move(words)); });
    constexpr double longestSong = 150;
    Tour::AddCondition(
        "state",
        [model](const Tour::Words& words) {
            return model()->play && model()->play->State() == ReadName<InGameState>(words.at(0));
        },
        longestSong);
});

}  // namespace

}  // namespace game
