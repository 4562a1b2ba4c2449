#include "game/menu/growth/GrowthCalculator.h"

namespace game {

namespace {

// How many items it takes. What gives nothing counts as little as possible.
int64_t Needed(int64_t exp, const TrainingItem& item) {
    const int64_t each = std::max(item.exp, 1);
    return (exp + each - 1) / each;
}

}  // namespace

int64_t GrowthCalculator::ChosenExp() const {
    int64_t sum = 0;
    for (const TrainingItem& item : items) sum += int64_t(item.exp) * item.chosen;
    return sum;
}

int64_t GrowthCalculator::ExpToCap() const {
    return steps.empty() ? 0 : std::max<int64_t>(steps.back() - ExpAfter(), 0);
}

int GrowthCalculator::LevelAfter() const {
    return std::max(int(std::upper_bound(steps.begin(), steps.end(), ExpAfter()) - steps.begin()), 1);
}

int64_t GrowthCalculator::ExpToNextLevel() const { return IsAtCap() ? 0 : steps[size_t(LevelAfter())] - ExpAfter(); }

float GrowthCalculator::ShareOfLevel() const {
    if (IsAtCap()) return 1;
    const size_t next = size_t(LevelAfter());
    const int length = std::max(steps[next] - steps[next - 1], 1);
    return 1 - float(ExpToNextLevel()) / float(length);
}

uint32_t GrowthCalculator::CountAfter(const TrainingItem& item, uint32_t more) const {
    const uint32_t left = item.owned - std::min(item.chosen, item.owned);
    return item.chosen + uint32_t(std::min<int64_t>(std::min(left, more), Needed(ExpToCap(), item)));
}

bool GrowthCalculator::CanChoose() const {
    const bool canGrow = !steps.empty() && exp < steps.back();
    return canGrow && gold > 0 && std::ranges::any_of(items, [](const TrainingItem& item) { return item.owned > 0; });
}

void GrowthCalculator::ChooseNone() {
    for (TrainingItem& item : items) item.chosen = 0;
}

void GrowthCalculator::ChooseBest() {
    ChooseNone();
    int64_t purse = gold;
    for (auto item = items.rbegin(); item != items.rend(); ++item) {
        const int64_t price = int64_t(item->exp) * goldPerExp;
        if (price <= 0) continue;
        const int64_t wanted = std::min<int64_t>(item->owned, Needed(ExpToCap(), *item));
        const int64_t payable = std::min(wanted, purse / price);
        item->chosen = uint32_t(payable);
        purse -= payable * price;
        // What is left of the gold isn't spent on crumbs.
        if (payable > 0 && payable < wanted) return;
    }
}

}  // namespace game
