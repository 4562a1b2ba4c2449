#include "game/menu/parts/ProfileCell.h"

namespace game {

std::vector<ProfileRowData> ProfileRowData::Build(const CharacterEntity& artist, const ScreenPresenter& texts) {
    const std::pair<const char*, const std::string*> lines[] = {
        {"UI_TEXT_PROFILE_HOBBY", &artist.profile_hobby},
        {"UI_TEXT_PROFILE_SPECIALSKILL", &artist.profile_specialskill},
        {"UI_TEXT_PROFILE_FAVORITE", &artist.profile_favorite},
        {"UI_TEXT_PROFILE_HATE", &artist.profile_hate},
        {"UI_TEXT_PROFILE_GENDER", &artist.profile_gender},
        {"UI_TEXT_PROFILE_HEIGHT", &artist.profile_height},
        {"UI_TEXT_PROFILE_CV", &artist.profile_cv}};
    std::vector<ProfileRowData> rows;
    for (const auto& [heading, text] : lines) rows.push_back({texts.GetText(heading), texts.GetText(*text)});
    return rows;
}

float ProfileCell::HeightFor(const ProfileRowData& row) {
    const Transform &cell = GetObject().transform, &text = _text->GetObject().transform;
    SetData(row);
    const float width = text.Size().x, above = cell.SizeDelta().y - text.Size().y;
    return width > 0 ? std::max(cell.SizeDelta().y, above + _text->PreferredHeight(width)) : cell.SizeDelta().y;
}

void ProfileCell::UpdateCellView() {
    _heading->SetText(Data().heading);
    _text->SetText(Data().text);
}

}  // namespace game
