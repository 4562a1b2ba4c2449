#include "game/story/actors/AvatarImage.h"

namespace game {

void AvatarImage::SetAvatarData(std::shared_ptr<const AvatarData> data) {
    if (data == _data) return;
    _data = std::move(data);
    if (_data) _pattern.Rebuild(*_data);
    _hasChanged = true;
}

void AvatarImage::ParseFromRow(const StringGridRow& row) {
    _pattern.ParseFromRow(row);
    _hasChanged = true;
    if (_data) _data->CheckPatternError(_pattern);
}

void AvatarImage::ChangePattern(std::string_view tag, std::string name) {
    _pattern.SetPatternName(tag, std::move(name));
    _hasChanged = true;
}

void AvatarImage::SetTint(Color tint) {
    _tint = tint;
    for (const auto& part : _parts) part->SetTint(tint);
}

bool AvatarImage::ShowFrame(const std::string& part, const MiniAnimationData::Data& frame) {
    const std::string rest = RestOf(part);
    if (rest.empty()) return false;
    ChangePattern(part, frame.ComposePatternName(rest));
    return true;
}

void AvatarImage::ShowRest(const std::string& part) {
    if (std::string rest = RestOf(part); !rest.empty()) ChangePattern(part, std::move(rest));
}

void AvatarImage::LateUpdate() {
    if (std::exchange(_hasChanged, false)) Refresh();
    if (!_isArriving) return;
    _isArriving = false;
    for (const auto& part : _parts) {
        if (part->IsLoading()) _isArriving = true;
        else if (part->GetSprite()) part->GetObject().transform.SetSize(part->GetSprite()->size);
    }
}

void AvatarImage::Refresh() {
    const auto sprites = _data ? _data->MakeSpriteList(_pattern) : std::vector<std::string>();
    while (_parts.size() < sprites.size()) {
        Object& part = GetObject().AddChild("part");
        _parts.push_back(part.Add<Picture>());
        _parts.back()->SetTint(_tint);
        _parts.back()->SetBlocks(false);
    }
    for (size_t i = 0; i < _parts.size(); ++i)
        _parts[i]->SetAddress(i < sprites.size() ? _data->Address() + "/" + sprites[i] : "");
    _isArriving = true;
}

}  // namespace game
