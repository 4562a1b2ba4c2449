// Every preference of the game: its key, its kind, and how it is read and written. Changes last once
// saved; whoever writes a group saves with the last one.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Game.h"

namespace game {

class PlayerPrefsKeys {
  public:
    using Key = std::string_view;

    // Parts of every stored key: room for the players of several servers and for several saves of each. There has
    // only ever been this one.
    static inline std::string envStr;
    static inline int saveSlot = 0;
    static std::string prefix() { return envStr + "_" + std::to_string(saveSlot) + "."; }

    // The account. The token is the player's only credential: it goes into the login request, nowhere else.
    static constexpr Key ACCOUNT_PLAYERID = "_PLAYERID";  // decimal text
    static constexpr Key ACCOUNT_PLAYERTOKEN = "_PLAYERTOKEN";
    static constexpr Key ACCOUNT_CREATION = "_CREATION";  // the message that asks for a player, until there is one
    static constexpr Key ACCOUNT_DELETION = "_DELETION";  // bool: the server may have deleted him already

    static constexpr Key SERVER_PAGES = "_SERVER_PAGES";  // where the server's web pages were at the last start

    static constexpr Key MENU_TERMS_DATE = "_MENU_TERMS_DATE";        // text of an earlier game; only read
    static constexpr Key MENU_TERMS_VERSION = "_MENU_TERMS_VERSION";  // int: the accepted version
    static constexpr Key MENU_SELECTED_MUSIC_ID = "_MENU_SELECTED_MUSIC_ID";
    static constexpr Key MENU_SELECTED_EVENT_MUSIC_ID = "_MENU_SELECTED_EVENT_MUSIC_ID";
    static constexpr Key MENU_SELECTED_GAME_LEVEL = "_MENU_SELECTED_GAME_LEVEL";  // int: index of a GameLevel
    static constexpr Key MENU_SELECTED_EVENT_GAME_LEVEL = "_MENU_SELECTED_EVENT_GAME_LEVEL";
    static constexpr Key MENU_SPOT_TUTORIAL = "_MENU_SPOT_TUTORIAL";  // list: first-visit guides already shown
    static constexpr Key MENU_HOME_NEWS = "_MENU_HOME_NEWS";          // list: a game date, then what was read that day
    static constexpr Key MENU_READ_STORIES = "_MENU_READ_STORIES";    // list: episodes that the server may not know of yet

    static constexpr Key OPTION_SYSTEM_SE = "_OPTION_SYSTEM_SE";  // float: volumes are 0 to 1
    static constexpr Key OPTION_SYSTEM_SV = "_OPTION_SYSTEM_SV";
    static constexpr Key OPTION_SYSTEM_GRAPHIC = "_OPTION_SYSTEM_GRAPHIC";          // bool: high quality
    static constexpr Key OPTION_SYSTEM_POSTPROCESS = "_OPTION_SYSTEM_POSTPROCESS";  // bool

    static constexpr Key INGAME_LATENCY = "_INGAME_LATENCY";      // float, in steps
    static constexpr Key INGAME_VIBRATION = "_INGAME_VIBRATION";  // bool
    static constexpr Key INGAME_NOTESPEED = "_INGAME_NOTESPEED";  // float
    static constexpr Key INGAME_SE = "_INGAME_SE";                // float: volumes
    static constexpr Key INGAME_VOICE = "_INGAME_VOICE";
    static constexpr Key INGAME_CUT_IN = "_INGAME_CUT_IN";  // bool
    static constexpr Key INGAME_KEYS = "_INGAME_KEYS";      // the letters that press the four lanes
    static constexpr Key INGAME_REPORT = "_INGAME_REPORT";  // JSON: how a live went that the server may not know of yet

    // What one player has chosen and left undone on this device: the next one begins without it. All else, such as options,
    // guides and the accepted terms, is the device's.
    static constexpr Key PlayersTraces[] = {ACCOUNT_DELETION,
                                            MENU_READ_STORIES,
                                            INGAME_REPORT,
                                            MENU_HOME_NEWS,
                                            MENU_SELECTED_MUSIC_ID,
                                            MENU_SELECTED_EVENT_MUSIC_ID,
                                            MENU_SELECTED_GAME_LEVEL,
                                            MENU_SELECTED_EVENT_GAME_LEVEL};

    static void SetBool(Key key, bool value, bool save = false);
    static void SetInt(Key key, int value, bool save = false);
    static void SetFloat(Key key, float value, bool save = false);
    static void SetString(Key key, std::string value, bool save = false);
    static void SetStringList(Key key, const std::vector<std::string>& value, bool save = false);  // no commas

    static bool GetBool(Key key, bool defaultValue = false);
    static int GetInt(Key key, int defaultValue = 0);
    static float GetFloat(Key key, float defaultValue = 0);
    static std::string GetString(Key key, std::string defaultValue = "");
    static std::vector<std::string> GetStringList(Key key);

    static bool HasKey(Key key);
    static bool Save();       // false, with a line in the log, when the disk doesn't take it
    static void DeleteAll();  // of this save, at once

    // Something was saved, but can't be read: see Preferences.
    static bool AreLost();
    static void SetAside();

    // The file is read at first use, from the data folder. A program that changes that folder, as tests
    // do, opens it again.
    static void Open();
};

}  // namespace game
