#include "game/story/actors/AvatarData.h"

namespace game {

std::string AvatarData::Category::GetSprite(std::string_view pattern) const {
    const auto find = [&](auto test) {
        const auto found = std::ranges::find_if(sprites, test);
        return found == sprites.end() ? std::string() : *found;
    };
    std::string found = find([&](auto& sprite) { return ToPatternName(sprite) == pattern; });
    if (found.empty()) found = find([&](auto& sprite) { return sprite == pattern; });
    if (found.empty()) found = find([&](auto& sprite) { return sprite == ToPatternName(pattern); });
    return found;
}

std::vector<std::string> AvatarData::GetAllOptionPatterns() const {
    std::vector<std::string> names;
    for (const Category& category : categories)
        for (const std::string& sprite : category.sprites)
            if (const std::string name(ToPatternName(sprite));
                category.tag == optionTag && std::ranges::find(names, name) == names.end())
                names.push_back(name);
    return names;
}

std::vector<std::string> AvatarData::MakeSpriteList(const AvatarPattern& pattern) const {
    std::vector<std::string> list;
    for (const Category& category : categories) {
        if (category.tag == optionTag) {
            for (const std::string& option : pattern.OptionPatternNameList)
                std::ranges::copy_if(category.sprites, std::back_inserter(list),
                                     [&](auto& sprite) { return ToPatternName(sprite) == option; });
            continue;
        }
        for (const auto& part : pattern.DataList)
            if (part.tag == category.tag)
                if (std::string sprite = category.GetSprite(part.patternName); !sprite.empty())
                    list.push_back(std::move(sprite));
    }
    return list;
}

void AvatarData::CheckPatternError(const AvatarPattern& pattern) const {
    for (const auto& part : pattern.DataList) {
        if (part.patternName.empty() || part.tag == optionTag || ToPatternName(part.patternName) == "None") continue;
        const bool isThere = std::ranges::any_of(categories, [&](const Category& category) {
            return category.tag == part.tag && !category.GetSprite(part.patternName).empty();
        });
        if (!isThere)
            AppLog::Error("Tag:", part.tag, " Pattern:", part.patternName, " is not found in AvatorData ", Name());
    }
}

AvatarPattern::PartternData* AvatarPattern::Find(std::string_view tag) {
    const auto found = std::ranges::find(DataList, tag, &PartternData::tag);
    return found == DataList.end() ? nullptr : &*found;
}

std::string AvatarPattern::GetOriginalPatternName(std::string_view tag) const {
    const auto found = std::ranges::find(DataList, tag, &PartternData::tag);
    return found == DataList.end() ? "" : found->OriginalPatternName;
}

void AvatarPattern::SetPatternName(std::string_view tag, std::string name) {
    if (PartternData* part = Find(tag)) part->patternName = std::move(name);
    else AppLog::Error("Unknown Pattern [", name, "], tag[", tag, "] ");
}

void AvatarPattern::ParseFromRow(const StringGridRow& row) {
    for (PartternData& part : DataList)
        if (row.IndexOf(part.tag) >= 0) part.patternName = part.OriginalPatternName = std::string(row.Cell(part.tag));
}

void AvatarPattern::Rebuild(const AvatarData& data) {
    for (const AvatarData::Category& category : data.categories)
        if (!Find(category.tag)) DataList.push_back({category.tag});
}

bool AvatarPattern::SetOptionPattern(const std::string& name, bool isOn) {
    const auto found = std::ranges::find(OptionPatternNameList, name);
    const bool wasOn = found != OptionPatternNameList.end();
    if (isOn && !wasOn) OptionPatternNameList.push_back(name);
    if (!isOn && wasOn) OptionPatternNameList.erase(found);
    return isOn != wasOn;
}

}  // namespace game
