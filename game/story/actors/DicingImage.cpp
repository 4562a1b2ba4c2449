#include "game/story/actors/DicingImage.h"

#include "game/AppLog.h"

namespace game {

void DicingImage::Wake() {
    if (dicingData.empty()) return;
    SetDicingData(DicingTextures::Load(dicingData));
    if (!pattern.empty()) ChangePattern(pattern);
}

void DicingImage::SetDicingData(std::shared_ptr<const DicingTextures> data) {
    if (data == _data) return;
    _data = std::move(data);
    _patternData = nullptr, _atlas = nullptr;
    _atlases.clear();
    if (_data)
        for (const auto& atlas : _data->atlases) _atlases.push_back(Pictures::Load(_data->AddressOf(atlas.name)));
    MarkChanged();
}

void DicingImage::ChangePattern(const std::string& name) {
    _mainPattern = name;
    _optionPatterns.clear();
    ShowPattern(name);
}

bool DicingImage::TryChangePatternWithOption(const std::string& main, const std::string& key,
                                             const std::string& option) {
    _mainPattern = main;
    _optionPatterns[key] = option;
    const std::string name = MakePatternWithOption();
    const bool isWhole = _data && _data->Exists(name), isPart = _data && _data->Exists(option);
    ShowPattern(isWhole ? name : isPart ? option : _mainPattern);
    return isWhole || isPart;
}

std::string DicingImage::MakePatternWithOption() const {
    std::string name = _mainPattern;
    for (const auto& [key, option] : _optionPatterns) name += option;
    return name;
}

bool DicingImage::ShowFrame(const std::string& part, const MiniAnimationData::Data& frame) {
    TryChangePatternWithOption(_mainPattern, part, frame.GetOptionPatternName());
    return true;
}

void DicingImage::ShowPattern(const std::string& name) {
    const DicingTextureData* pattern = _data ? _data->GetTextureData(name) : nullptr;
    if (_data && !pattern) AppLog::Error(name, " is not find in ", _data->Address());
    if (!pattern || pattern == _patternData) return;
    _patternData = pattern;
    _atlas = Pictures::Load(_data->AddressOf(pattern->atlas));
    MarkChanged();
}

void DicingImage::SetNativeSize() {
    if (_patternData)
        GetObject().transform.SetSize(glm::abs(_uvRect.Size()) * Vec2(_patternData->width, _patternData->height));
}

bool DicingImage::HasChangedItself() { return _isWaiting && !IsLoading(); }

void DicingImage::Build(Mesh& mesh) {
    _isWaiting = IsLoading();
    if (_patternData && !_isWaiting) Draw(mesh, *_patternData, *_atlas, skipTransParentCell);
}

void DicingImage::Draw(Mesh& mesh, const DicingTextureData& pattern, const Sprite& atlas, bool skipsTransparent) const {
    // Small atlases lie in a texture with others.
    const Box& sheet = atlas.uv;
    const auto add = [&](const Box& place, const Box& uv) {
        mesh.AddQuad(place, {sheet.min + uv.min * sheet.Size(), sheet.min + uv.max * sheet.Size()},
                     {.color = GetColor(), .fill = Fill::Picture});
    };
    pattern.ForEachQuad(GetObject().transform.Rect(), _uvRect, skipsTransparent, *_data, add);
}

bool DicingImage::HitTest(Vec2 place) const {
    bool isHit = false;
    const auto test = [&](const Box& box, const Box&) { isHit |= box.Contains(place); };
    if (_patternData)
        _patternData->ForEachQuad(GetObject().transform.Rect(), _uvRect, skipTransParentCell, *_data, test);
    return isHit;
}

bool DicingImage::Covers(Vec2 windowPoint) const {
    return Graphic::Covers(windowPoint) && HitTest(ToRect(windowPoint));
}

}  // namespace game
