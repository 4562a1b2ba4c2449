#include "game/play/screens/G03_08View.h"

#include "engine/core/Log.h"
#include "engine/data/Format.h"
#include "game/play/view/PlayFingers.h"

namespace game {

Task<> G03_08View::PlatformOnFocus(bool) {
    const LiveSessionRecord& record = _model->Record();
    if (const auto music = _model->GetClientMaster().AssetMusic.Get(record.musicId)) {
        _ground->SetAddress(music->icon_l);
        _jacket->SetAddress(music->icon_s);
    }
    const auto song = _model->GetMasterSubSystem().musics.GetById(record.musicId);
    _title->SetText(song && !song->name2.empty() ? _model->GetText(song->name2) : record.musicName);
    _unit->SetText(record.unitName);
    std::string credits;
    for (const auto& [role, name] :
         {std::pair("Words", &record.lyrics), {"Music", &record.composition}, {"Arrangement", &record.arrangement}})
        if (!name->empty()) credits += Join(role, "  ", *name, "\n");
    _credits->SetText(credits);
    const int level = GameUtility::GetGameLevelIndex(record.gameLevel);
    const std::string levelName = _model->GetMasterUtility().GetMusicLevelName(level);
    _levelGround->SetColor(_colors->GetMusicLevelColor(level));
    _level->SetText(record.musicLevel > 0 ? *Format("{0}  {1:00}", levelName, record.musicLevel) : levelName);

    // Newcomers begin with the easiest level.
    const bool hasKeys = Screen::Current()->HasKeys();
    const std::string keys = PlayFingers::GetKeyLetters();
    _help->GetObject().SetActive(record.gameLevel == GameLevel::Level_1);
    _help->SetText(hasKeys ? Join("Press ", keys[0], " ", keys[1], " ", keys[2], " ", keys[3],
                                  " as the notes reach the line.\nGold: hold the key. Red arrow: press Space too.")
                           : "Tap the line as the notes reach it.\nGold: keep your finger there. Red arrow: swipe up.");
    return {};
}

}  // namespace game
