#include "game/menu/exchange/TradeModel.h"

namespace game {

Balance TradeModel::BuildBalance(const std::string& kind, const std::string& id, int64_t before, int64_t change) const {
    const bool isShort = before + change < 0;
    return {kind,
            id,
            _masterUtility->GetRewardName(kind, id, true),
            uint32_t(before),
            uint32_t(isShort ? before : before + change),
            isShort};
}

}  // namespace game
