// Character     Arg1 who speaks, Arg2 pattern, Arg3 layer, Arg4 and Arg5 place, Arg6 seconds to appear (0). Any row with
//               Arg1 and no command is one; its line follows by itself. What artists do stands in further columns
//               (game/story/actors/AdvGraphicObjectCharacter.h), Delay says after how many seconds.
// CharacterOff  Arg1 who leaves, or a layer whose artists do; empty: all. Arg6 seconds (0.2)
#include "game/story/script/AdvEngine.h"
#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/sheets/AdvColumnReader.h"

namespace game {

namespace {

using enum AdvColumnName;

class AdvCommandCharacter : public AdvCommand {
  public:
    AdvCommandCharacter(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommand(row),
          _info(AdvCharacterInfo::Create(*this, settings)),
          _layer(row.Cell(Arg3)),
          _fadeTime(row.ParseCellOptional(Arg6, 0.f)),
          _delay(row.IndexOf("Delay") < 0 ? 0 : row.ParseCellOptional("Delay", 0.f)) {
        CheckPlace();
        if (!_info) return;
        if (_info->graphic) AddGraphicListToLoad(*_info->graphic);
        if (!_layer.empty() && !settings.Layer().Contains(_layer, AdvLayerType::Character))
            LogError(_layer + " is not contained in layer setting", Arg3);
    }

    void DoCommand(AdvEngine& engine) override {
        if (!_info) return;
        AdvGraphicManager& graphics = engine.GraphicManager();
        const AdvGraphicInfoPtr picture = FindPicture(graphics);
        AdvGraphicObject* object = nullptr;
        if (_info->isHide) graphics.CharacterManager().FadeOut(_info->label, engine.Page().ToSkippedTime(_fadeTime));
        else if (picture)
            object = graphics.CharacterManager().DrawCharacter(_layer, _info->label, {picture, _fadeTime});
        if (!object) object = graphics.FindObject(_info->label);
        if (CurrentThread().IsMainThread() && ((picture && !_info->isHide) || IsSpeakerChanged(engine.Page())))
            engine.Page().SetCharacterInfo(_info);
        if (object) object->SetCommandArg(RowData(), engine.Page().ToSkippedTime(_delay));
    }

    std::vector<std::string_view> GetExtraCommandIds(const AdvCommand*) const override {
        if (AdvColumnReader::IsEmptyText(RowData())) return {};
        const bool isExtended = !RowData().IsEmptyCell(LipSyncCharacters) &&
                                !RowData().IsEmptyCell(LipSyncVoices);
        return {isExtended ? "ExText" : "Text"};
    }

  private:
    // None when nothing is to be drawn. Who is there already, also among things, changes only with a pattern.
    AdvGraphicInfoPtr FindPicture(AdvGraphicManager& graphics) const {
        if (!_info->graphic || graphics.IsEventMode) return nullptr;
        const AdvGraphicLayer* layer = graphics.FindLayerByObjectName(_info->label, true);
        const bool isThere = layer && (_layer.empty() || layer->Name() == _layer);
        return _info->pattern.empty() && isThere ? nullptr : _info->graphic->Main();
    }
    bool IsSpeakerChanged(const AdvPage& page) const {
        return page.CharacterLabel() != _info->label || page.NameText() != _info->LocalizedNameText() ||
               !_info->pattern.empty();
    }

    std::optional<AdvCharacterInfo> _info;
    std::string _layer;
    float _fadeTime, _delay;
};
const CommandName<AdvCommandCharacter> character("Character");

class AdvCommandCharacterOff : public AdvCommand {
  public:
    explicit AdvCommandCharacterOff(const StringGridRow& row)
        : AdvCommand(row), _fadeTime(row.ParseCellOptional(Arg6, 0.2f)) {}
    std::optional<AdvColumnName> TargetColumn() const override { return Arg1; }
    void DoCommand(AdvEngine& engine) override {
        const std::string_view name = RowData().Cell(Arg1);
        const float seconds = engine.Page().ToSkippedTime(_fadeTime);
        AdvGraphicGroup& artists = engine.GraphicManager().CharacterManager();
        if (name.empty()) artists.FadeOutAll(seconds);
        else if (AdvGraphicLayer* layer = engine.GraphicManager().FindLayerByObjectName(name)) layer->FadeOut(name, seconds);
        else if (AdvGraphicLayer* whole = artists.FindLayer(name)) whole->FadeOutAll(seconds);
    }

  private:
    float _fadeTime;
};
const CommandName<AdvCommandCharacterOff> characterOff("CharacterOff");

}  // namespace

}  // namespace game
