// All charts there are, and the one that the rehearsal plays.
#pragma once

#include "engine/core/Container.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "game/master/MasterUtility.h"
#include "game/play/LiveSessionRecord.h"
#include "game/play/debug/PlayPanel.h"

namespace game {

class UIDebugChartSelector : public PlayPanel {
    void Wake() override;
    Task<> Start() override;
    // Offers the charts whose names contain the keyword, in capitals or not. The chosen one stays as long as it is there.
    void BuildList();
    Task<> LoadChart(int index);
    void ChooseSongOf(const std::string& chart);

    Ref<InputField> _txtKeyword;
    Ref<Dropdown> _ddCharts;
    Ref<Object> _playButton;  // there while the chart is
    FIELDS(UIDebugChartSelector, (), _txtKeyword, _ddCharts, _playButton)

    Inject<MasterSubSystem> _master;
    Inject<ClientMaster> _assets;
    Inject<MasterUtility> _texts;
    Inject<LiveSessionRecord> _record;
};

}  // namespace game
