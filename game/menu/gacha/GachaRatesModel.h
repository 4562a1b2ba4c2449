// The odds of a draw as the server draws by them, and what is to know about it.
#pragma once

#include "game/menu/gacha/OddsCell.h"
#include "game/player/GachaApiService.h"

namespace game {

class GachaRatesModel : public ScreenPresenter {
  public:
    Task<> LoadAsync();
    std::vector<OddsRow> BuildRows() const;
    const std::string& DetailText() const { return _detail; }
    const std::string& CautionsText() const { return _cautions; }

    // "0.125%": three decimals at most, or all that the number has.
    static std::string FormatRate(double percent, bool isRounded);

  private:
    void AddCards(std::vector<OddsRow>& rows, const GachaRate& rarity) const;

    Inject<GachaApiService> _draws;
    std::vector<GachaRate> _rates;
    bool _isOver = false;
    std::string _detail, _cautions;
};

}  // namespace game
