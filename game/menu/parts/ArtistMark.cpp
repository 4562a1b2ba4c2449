#include "game/menu/parts/ArtistMark.h"

#include <cmath>

#include "engine/core/World.h"

namespace game {

void ArtistMark::Show(bool isUnconfirmed, bool hasBoost) {
    _isUnconfirmed = isUnconfirmed;
    _hasBoost = hasBoost;
    Update();
}

void ArtistMark::Update() {
    constexpr double turn = 2;  // seconds
    const bool showsBoost = _hasBoost && (!_isUnconfirmed || std::fmod(World::Current().time.now, 2 * turn) <= turn);
    _boost->SetActive(showsBoost);
    _unconfirmed->SetActive(_isUnconfirmed && !showsBoost);
}

}  // namespace game
