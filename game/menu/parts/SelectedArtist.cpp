#include "game/menu/parts/SelectedArtist.h"

#include "game/Installer.h"
#include "game/rules/CharacterListBuilder.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<SelectedArtist>(); });

std::vector<std::string> SelectedArtist::UnitIds() const {
    std::vector<std::string> ids;
    for (const auto& row : _master->characterUnits.GetByCharacterId(Id())) ids.push_back(row->unit_id);
    return ids;
}

void SelectedArtist::Choose(const std::string& id) { Choice() = id; }

void SelectedArtist::Step(int step) {
    const std::vector<std::string> ids = _artists->GetCharacterIds();
    const auto present = std::ranges::find(ids, Id());
    if (present == ids.end()) return;
    const int count = int(ids.size());
    Choose(ids[size_t((int(present - ids.begin()) + step + count) % count)]);
}

}  // namespace game
