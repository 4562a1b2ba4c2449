// Who acts and speaks, in which pattern: a pose or a face.
//
//   CharacterName   Pattern   NameText   CharacterId   FileType   FileName
//   Koharu                    Koharu     1             3D         koharu_school
//                   rain                               3D         koharu_rain
//
// An empty name is that of the row above. A row without name and pattern is another picture for the row above, with its
// condition. The first row of a name is its default.
#pragma once

#include "game/story/settings/AdvGraphicInfoList.h"
#include "game/story/settings/AdvSettingDictionary.h"

namespace game {

struct AdvCharacterSettingData : AdvSettingDataBase {
    AdvCharacterSettingData(std::string key, const StringGridRow& row) : AdvSettingDataBase(std::move(key), &row) {}

    std::string Name, Pattern;
    std::string NameText;     // as the reader sees the name
    std::string CharacterId;  // of the artist
    bool IsAnonymous = false;
    AdvGraphicInfoList Graphics;  // none: somebody who is only heard

    const AdvIconInfo* Icon() const;  // of the present picture; none: there is none
};

class AdvCharacterSetting : public AdvSettingDictionary<AdvCharacterSettingData> {
  public:
    static std::string MakeKey(std::string_view name, std::string_view pattern);

    void BootInit(AdvSettingDataManager& settings) override;

    // Whether there is anybody of this name.
    bool ContainsName(std::string_view name) const { return _defaults.contains(name); }
    // None: there is nobody, or a plain picture has no such pattern. Models and composed pictures show patterns
    // themselves, so for them the default row stands.
    const AdvCharacterSettingData* FindCharacter(std::string_view name, std::string_view pattern) const;
    // None, with a line in the log: there is no such key.
    const AdvGraphicInfoList* FindGraphicInfoList(std::string_view key) const;
    // The id of who has this name, for what is left when her pattern is forgotten. Empty: nobody, or somebody who is
    // anonymous in any of her patterns.
    std::string FindKnownId(std::string_view name) const;

  private:
    bool IsAlternative(const StringGridRow& row) const override {
        return row.IsEmptyCell(AdvColumnName::CharacterName) && row.IsEmptyCell(AdvColumnName::Pattern);
    }
    void AddAlternative(AdvCharacterSettingData& last, const StringGridRow& row) override {
        last.Graphics.AddRow("Character", row, last);
    }
    AdvCharacterSettingData* CreateData(AdvCharacterSettingData* last, const StringGridRow& row) override;

    std::map<std::string, const AdvCharacterSettingData*, std::less<>> _defaults;
};

}  // namespace game
