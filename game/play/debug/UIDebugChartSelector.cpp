#include "game/play/debug/UIDebugChartSelector.h"

#include "engine/core/Letters.h"

namespace game {

void UIDebugChartSelector::Wake() {
    PlayPanel::Wake();
    _txtKeyword->Changed.Subscribe(this, [this](const std::string&) { BuildList(); });
    _ddCharts->value.SubscribeChanges(this, [this](int index) { LoadChart(index); });
}

Task<> UIDebugChartSelector::Start() {
    BuildList();
    return {};
}

void UIDebugChartSelector::BuildList() {
    std::vector<std::string> charts = _assets->AssetMusic.GetChartNames();
    const std::string keyword = ToLower(_txtKeyword->GetText());
    std::erase_if(charts, [&](const std::string& chart) {
        return chart.empty() || ToLower(chart).find(keyword) == chart.npos;
    });
    const auto chosen = std::ranges::find(charts, _record->stageAddress);
    const int index = chosen == charts.end() ? 0 : int(chosen - charts.begin());
    _ddCharts->SetOptions(std::move(charts));
    if (_ddCharts->value == index) LoadChart(index);
    else _ddCharts->SetValue(index);
}

Task<> UIDebugChartSelector::LoadChart(int index) {
    _playButton->SetActive(false);
    if (index >= int(_ddCharts->Options().size())) co_return;
    const std::string chart = _ddCharts->Options()[size_t(index)];
    ChooseSongOf(chart);
    const Task<bool> loading = _play->SetStageData(chart);
    _playButton->SetActive(co_await loading);
}

void UIDebugChartSelector::ChooseSongOf(const std::string& chart) {
    const auto all = _assets->AssetMusic.GetChartNames();
    const auto place = size_t(std::ranges::find(all, chart) - all.begin());
    _record->ChooseSong(*_master, *_assets, *_texts, _assets->AssetMusic.GetAll()[place / 4]->id,
                        GameUtility::GetGameLevelAt(place % 4));
    _record->stageAddress = chart;
}

}  // namespace game
