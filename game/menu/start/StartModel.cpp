#include "game/menu/start/StartModel.h"

#include "game/AppLog.h"
#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<StartModel>(); });

Task<> StartModel::BeginFirstLiveAsync() {
    LiveSessionRecord& record = *_liveSession;
    record = {};
    if (!record.ChooseSong(*_master, *_clientMaster, *_masterUtility, "MUSIC_TUT_001", GameLevel::Level_1)) {
        AppLog::Error("there is no first song");  // nobody is kept out by that
        co_return co_await GoOnToAsync("M17_11");
    }
    record.isTutorial = true;
    record.returnScene = "M17_11";
    AddFirstCards();
    _live->PlayId = 0;  // the server hears nothing of it
    co_await _play->EnterPlay();
}

// They are lent, and good enough for the best ranks: who hits every note of the first song sees an S or an A.
void StartModel::AddFirstCards() {
    constexpr int level = 25;
    LiveSessionRecord& record = *_liveSession;
    // The leader stands in for the supporter, too.
    for (const char* card : {"CRD_TUT_C01_R01_001", "CRD_TUT_C02_R01_001", "CRD_TUT_C03_R01_001", "CRD_U04_C04_R01_001",
                             "CRD_TUT_C01_R01_001"}) {
        record.deckBasePower += _player->GetCardPower(card, level);
        record.deckPower += _player->GetCardPowerWithBonus(card, level);
        record.AddCardSkill(*_master, *_clientMaster, *_masterUtility, card, 1, 0);
    }
    record.deckBonusPower = record.deckPower;
}

Task<> StartModel::GoToFirstDrawAsync() {
    if (_tutorial->GetResumeScene() != "M12_09") co_return co_await GoOnToAsync("M02_01");
    // Its cards aren't the player's before he keeps them.
    if (co_await _tutorialApi->GetTutorialGachaResultAsync()) co_await GoOnToAsync("M12_09");
}

Task<> StartModel::GoToMenusAsync() {
    if (_player->IsInTutorial()) co_return co_await GoToFirstDrawAsync();
    const SceneId first = co_await _followUp->GetStartScene();
    if (!first.IsNone()) co_await GoOnToAsync(first);
}

}  // namespace game
