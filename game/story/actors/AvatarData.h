// A person put together from drawn parts: body, eyes, mouth, and things that parameters of the story put on or take off.
//
// NAME.json beside the folder NAME/ with its pictures:
//
//   {"width": 192, "height": 192, "optionTag": "option", "categories": [
//     {"tag": "body", "sprites": ["body"]}, {"tag": "eye", "sprites": ["eye1", "eye1_shut"]}, ...]}
//
// Parts lie over each other in this order. The name of a picture up to its first "_" is its pattern; what is behind it
// tells variants apart, for blinks.
#pragma once

#include "game/story/actors/DrawnFile.h"
#include "game/story/sheets/StringGridRow.h"

namespace game {

class AvatarPattern;

class AvatarData : public DrawnFile<AvatarData> {
  public:
    struct Category {
        std::string tag;  // and the column of the character's sheet that chooses its pattern
        std::vector<std::string> sprites;
        FIELDS(Category, (), tag, sprites)

        std::string GetSprite(std::string_view patternName) const;  // empty: there is none
    };
    int width = 0, height = 0;
    std::string optionTag;
    std::vector<Category> categories;
    FIELDS(AvatarData, (), width, height, optionTag, categories)

    std::string Name() const { return Address().substr(Address().find_last_of('/') + 1); }

    static std::string_view ToPatternName(std::string_view sprite) { return sprite.substr(0, sprite.find('_')); }
    std::vector<std::string> GetAllOptionPatterns() const;
    // The pictures of a pattern, from the back to the front.
    std::vector<std::string> MakeSpriteList(const AvatarPattern& pattern) const;
    void CheckPatternError(const AvatarPattern& pattern) const;  // logs what has no picture
};

// Which pattern each part has now.
class AvatarPattern {
  public:
    struct PartternData {
        std::string tag, patternName;
        std::string OriginalPatternName;  // as the sheet says: blinks come back to it
    };
    std::vector<PartternData> DataList;
    std::vector<std::string> OptionPatternNameList;  // what is put on

    std::string GetOriginalPatternName(std::string_view tag) const;
    void SetPatternName(std::string_view tag, std::string name);
    void ParseFromRow(const StringGridRow& row);
    void Rebuild(const AvatarData& data);  // parts that are new
    bool SetOptionPattern(const std::string& name, bool isOn);  // true: that's new

  private:
    PartternData* Find(std::string_view tag);
};

}  // namespace game
