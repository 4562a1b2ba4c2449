#include "game/menu/missions/M10_02View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> M10_02View::PlatformOnFocus(bool isLoad) {
    if (isLoad) {
        if (!co_await _model->LoadMissionsAsync(_category)) co_return;
        RefreshList();
    }
    _model->GetSoundController()->PlayBgm("mu_qex_homebgm", "mu_home", 1);
}

void M10_02View::RefreshList() {
    std::vector<MissionCellData> missions = _model->BuildMissionList();
    const auto count = [&missions](MissionItemState state) {
        return int(std::ranges::count(missions, state, &MissionCellData::GetState));
    };
    const int waiting = count(MissionItemState::Get), done = count(MissionItemState::Received);
    _waiting->SetActive(waiting > 0);
    _done->SetActive(waiting == 0);
    _count->SetText(waiting > 0 ? std::to_string(waiting)
                                : _model->GetText("UI_TEXT_FRACTION", TextArguments{done, int(missions.size())}));
    _buttonGetAll->SetInteractable(waiting > 0);
    _empty->SetActive(missions.empty());
    _missions.SetCellData(std::move(missions), false);
}

Task<> M10_02View::OnClickMission(const MissionCellData& mission) {
    const MissionCellData chosen = mission;  // the list may change meanwhile
    bool isReceived = false;
    if (chosen.GetState() != MissionItemState::Challenge)  // a clip has its own sound
        _model->PlayTap();
    if (chosen.GetState() == MissionItemState::Get) isReceived = co_await _model->ReceiveMissionAsync(chosen.id);
    else if (chosen.GetState() == MissionItemState::Challenge)
        isReceived = co_await _model->PlayVideoAdMissionAsync(chosen, CancelToken(this));
    else if (chosen.type != ConstantList::MISSION_TYPE_SURVEY) co_return co_await _model->JumpAsync(chosen.sceneId);
    else co_await _model->OpenSurveyAsync(chosen);
    RefreshList();
    if (isReceived) _model->ShowRewards();
}

// Limited missions belong to events, and may have been opened from there.
void M10_02View::OnClickReturn() {
    std::vector<SceneId> events;
    if (_category == ConstantList::MISSION_EVENT) events = {"M50_03", "M50_04"};
    _model->ReturnOrNavigate("M02_01", events);
}

Task<> M10_02View::OnClickGetAll() {
    const bool isReceived = co_await _model->ReceiveAllAsync();
    RefreshList();
    if (isReceived) _model->ShowRewards();
}

}  // namespace game
