#include "game/menu/missions/MissionListModel.h"

#include "engine/device/Device.h"
#include "game/AppLog.h"
#include "game/Installer.h"
#include "game/app/DialogSystem.h"
#include "game/app/ScreenContext.h"
#include "game/menu/parts/MenuUiUtility.h"
#include "game/server/ApiCallExecutor.h"
#include "game/sound/SoundController.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<MissionListModel>(); });

Task<bool> MissionListModel::LoadMissionsAsync(std::string category) {
    _category = category;
    return _missions->GetMissionsAsync(std::move(category), true);
}

std::vector<MissionCellData> MissionListModel::BuildMissionList() const {
    std::vector<MissionCellData> cells;
    for (const auto& mission : _missions->Missions)
        if (const auto row = _master->missions.GetById(mission->missionId)) cells.push_back(BuildCell(*mission, row));
    std::ranges::sort(cells, MenuRewardService::CompareMissionRows);
    return cells;
}

MissionCellData MissionListModel::BuildCell(const Mission& mission, const RowPtr<MissionEntity>& row) const {
    const SceneId scene(row->scene_id);
    return {.id = row->id,
            .sceneId = MenuUiUtility::IsJumpTargetScene(scene) ? scene : SceneId(),
            .summary = GetText(row->name, TextArguments{row->target}),
            .period = _category == ConstantList::MISSION_NORMAL ? "" : _rewards->GetMissionDeadlineText(mission),
            .closeAt = GameUtility::TryParseDate(row->close_at),
            .progress = mission.progress,
            .target = row->target,
            .sort = row->sort,
            .isReceived = !mission.receivedAt.empty(),
            .isBeginner = row->beginner_days > 0,
            .rewards = _rewards->BuildMissionRewardRows(row),
            .type = _category == ConstantList::MISSION_NORMAL ? "" : row->type,  // those have no clips
            .browserLink = row->client_param1,
            .videoAdsRewardUnitId = row->client_param1};
}

Task<bool> MissionListModel::Settle(Task<bool> request) {
    if (co_await request) co_return true;
    if (!_api->CommonErrorHandled) co_await LoadMissionsAsync(_category);
    co_return false;
}

Task<bool> MissionListModel::ReceiveMissionAsync(std::string id) {
    return Settle(_missions->ReceiveMissionRewardAsync(std::move(id), true));
}

// When all that waited has ended meanwhile, the server pays nothing without refusing it.
Task<bool> MissionListModel::ReceiveAllAsync() {
    if (!co_await Settle(_missions->ReceiveAllMissionRewardsAsync(_category, true))) co_return false;
    if (!_rewards->GetGainedObjectsPopupScene().IsNone()) co_return true;
    if (co_await LoadMissionsAsync(_category)) ShowCommonDialogAsync("D10_02_01");
    co_return false;
}

void MissionListModel::ShowRewards() {
    if (const SceneId popup = _rewards->GetGainedObjectsPopupScene(); !popup.IsNone()) NavigateAsync(popup);
}

Task<> MissionListModel::JumpAsync(SceneId scene) {
    co_await CloseAllLayersAsync(false);
    _context->CardMenuOpen = false;
    co_await NavigateAsync(scene);
}

// ---- Clips

Task<bool> MissionListModel::PlayVideoAdMissionAsync(MissionCellData mission, CancelToken screen) {
    const ScopeGuard block = BlockInput(InputBlockMode::Loading);
    const char* problem = nullptr;
    try {
        if (!co_await WatchAsync(mission.videoAdsRewardUnitId, screen)) co_return false;
    } catch (const Cancelled&) {
        problem = "D01_01_15";
    } catch (const RewardedAdException& error) {
        AppLog::Exception(error);
        problem = Device::IsOnline() ? "D01_01_13" : "D01_01_01";
    }
    if (!problem)
        co_return co_await Settle(_missions->ReportMissionAchievedAsync(mission.id)) &&
            co_await ReceiveMissionAsync(mission.id);
    co_await ShowCommonDialogUnqueuedAsync(problem);
    co_return false;
}

// Whether the reward was earned.
Task<bool> MissionListModel::WatchAsync(std::string unitId, CancelToken screen) {
    const CancelSource loading(screen);
    CancelWhenAsked(loading);
    const auto clip = co_await RewardedAdLoader::LoadAsync(*_adverts, std::move(unitId), loading.Token());
    _dialogs->ClearAll();
    if (!clip->IsLoaded()) throw RewardedAdException("there is no clip");

    co_await GetSoundController()->SetBgmSourceVolume(0);
    std::exception_ptr failure;
    bool isEarned = false;
    try {
        isEarned = co_await clip->ShowAsync(loading.Token());
    } catch (...) {
        failure = std::current_exception();
    }
    clip->Dispose();
    co_await GetSoundController()->SetBgmSourceVolume(1);
    if (failure) std::rethrow_exception(failure);
    co_return isEarned;
}

Task<> MissionListModel::CancelWhenAsked(CancelSource loading) {
    co_await ShowCommonDialogUnqueuedAsync("D01_01_12");  // ends here when the clip has come
    loading.Cancel();
}

// ---- Surveys

Task<> MissionListModel::OpenSurveyAsync(MissionCellData survey) {
    const bool isOver = survey.closeAt && *survey.closeAt < GameUtility::GetNow();
    if (isOver) co_await ShowCommonDialogAsync("D01_01_14");
    else if (survey.browserLink.empty() || !co_await Settle(_missions->ReportMissionAchievedAsync(survey.id)))
        co_return;
    if (co_await LoadMissionsAsync(_category) && !isOver) _links->OpenUrlWithPlayerIdInBrowser(survey.browserLink);
}

}  // namespace game
