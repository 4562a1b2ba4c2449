// The game's own tables: dialogs, links, and what ties ids of the master data to pictures, sounds and texts.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "game/Game.h"

namespace game {

struct ParamBase {
    std::string id;
    FIELDS(ParamBase, (), id)
};

// A table as a file holds it.
template <class Row>
struct MasterAsset {
    using Param = Row;
    std::vector<Row> param;
    FIELDS(MasterAsset, (), param)
};

// Rows by id, in the order of the file. A second row of the same id is stored as "id_(1)" and so on.
template <class Row>
class ClientMasterTable {
  public:
    using Rows = std::vector<std::shared_ptr<const Row>>;

    ClientMasterTable();
    ~ClientMasterTable();

    void SetRows(std::vector<Row> rows);
    std::shared_ptr<const Row> Get(std::string_view key) const;
    Rows GetAll() const;

  protected:
    Rows FindBy(std::string Row::*member, std::string_view value) const;

    std::shared_ptr<std::vector<Row>> _rows;

  private:
    std::map<std::string, size_t, std::less<>> _byKey;
};

struct CommonDialogParam : ParamBase {
    int type = 0;  // the button that the back key presses: 1 the first, 2 the second, else none
    std::string title, text, button1, button2;  // text keys; an empty one hides its part
    FIELDS(CommonDialogParam, (ParamBase), type, title, text, button1, button2)
};
struct ExternalLinkParam : ParamBase {
    std::string url, url_ios;
    FIELDS(ExternalLinkParam, (ParamBase), url, url_ios)
};
struct AssetCardParam : ParamBase {
    std::string icon_s, icon_m, icon_l, piece_s, cutin;
    float face = 0.5f;  // how far from the left it is in icon_l, 0..1
    FIELDS(AssetCardParam, (ParamBase), icon_s, icon_m, icon_l, piece_s, cutin, face)
};
struct AssetCharacterParam : ParamBase {
    std::string icon_s, icon_rank, icon_profile, model, autograph_s, autograph_m, skill_voice_id, gameover_voice_id,
        stageclear_voice_id, fullcombo_voice_id, livestart_voice_id, powerUp1_voice_id, powerUp2_voice_id,
        powerUp3_voice_id;
    FIELDS(AssetCharacterParam, (ParamBase), icon_s, icon_rank, icon_profile, model, autograph_s, autograph_m,
           skill_voice_id, gameover_voice_id, stageclear_voice_id, fullcombo_voice_id, livestart_voice_id,
           powerUp1_voice_id, powerUp2_voice_id, powerUp3_voice_id)
};
// A line that an artist may say; a card id limits it to that card, dates to a period.
struct AssetCharacterLineParam : ParamBase {
    std::string character_id, text, voice;
    int weight = 0;
    std::string card_id, open_at, close_at;
    FIELDS(AssetCharacterLineParam, (ParamBase), character_id, text, voice, weight, card_id, open_at, close_at)
};
struct AssetGachaParam : ParamBase {
    std::string banner, detail, cautions;
    FIELDS(AssetGachaParam, (ParamBase), banner, detail, cautions)
};
struct AssetGachaBGParam : ParamBase {
    std::string gacha_id, bg, card_id;
    FIELDS(AssetGachaBGParam, (ParamBase), gacha_id, bg, card_id)
};
struct AssetItemParam : ParamBase {
    std::string icon_s_nf, icon_s, name, description;
    FIELDS(AssetItemParam, (ParamBase), icon_s_nf, icon_s, name, description)
};
struct AssetMusicParam : ParamBase {
    std::string level_1, level_2, level_3, level_4;  // addresses of the charts, easy to hardest
    std::string icon_s, icon_l, preview_cuesheet, preview_cuename;
    FIELDS(AssetMusicParam, (ParamBase), level_1, level_2, level_3, level_4, icon_s, icon_l, preview_cuesheet,
           preview_cuename)
};
struct AssetTutorialParam : ParamBase {
    std::string group_id, image, description;
    bool at_once = false;  // on a guide's first page: opens also right after another one was read
    FIELDS(AssetTutorialParam, (ParamBase), group_id, image, description, at_once)
};
struct AssetUnitParam : ParamBase {
    std::string icon_s, icon_s_ol, icon_s_left, icon_s_ol_left, icon_m, icon_bg, icon_story, unit_color, dot_color,
        logo_animation, logo_se_cue_name, bgm_cuesheet, bgm_cuename;
    FIELDS(AssetUnitParam, (ParamBase), icon_s, icon_s_ol, icon_s_left, icon_s_ol_left, icon_m, icon_bg, icon_story,
           unit_color, dot_color, logo_animation, logo_se_cue_name, bgm_cuesheet, bgm_cuename)
};
struct AssetVoiceParam : ParamBase {
    std::string cuesheet;
    int cue_id = 0;
    FIELDS(AssetVoiceParam, (ParamBase), cuesheet, cue_id)
};

using CommonDialogTable = ClientMasterTable<CommonDialogParam>;
using ExternalLinkTable = ClientMasterTable<ExternalLinkParam>;
using CardAssetTable = ClientMasterTable<AssetCardParam>;
using CharacterAssetTable = ClientMasterTable<AssetCharacterParam>;
using ItemAssetTable = ClientMasterTable<AssetItemParam>;
using GachaAssetTable = ClientMasterTable<AssetGachaParam>;
using UnitAssetTable = ClientMasterTable<AssetUnitParam>;
using VoiceAssetTable = ClientMasterTable<AssetVoiceParam>;

class CharacterLineTable : public ClientMasterTable<AssetCharacterLineParam> {
  public:
    Rows GetLines(std::string_view characterId) const {
        return FindBy(&AssetCharacterLineParam::character_id, characterId);
    }
};
class MusicAssetTable : public ClientMasterTable<AssetMusicParam> {
  public:
    // Four for each song, empty ones included.
    std::vector<std::string> GetChartNames() const;
};
class TutorialPageTable : public ClientMasterTable<AssetTutorialParam> {
  public:
    Rows GetPages(std::string_view groupId) const { return FindBy(&AssetTutorialParam::group_id, groupId); }
};
class GachaBackgroundTable : public ClientMasterTable<AssetGachaBGParam> {
  public:
    Rows GetBackgrounds(std::string_view gachaId) const { return FindBy(&AssetGachaBGParam::gacha_id, gachaId); }
};

}  // namespace game
