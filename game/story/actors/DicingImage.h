// Draws one pattern of DicingTextures. A blink or a speaking mouth is an option: "smile" with "_shut" is the pattern
// "smile_shut", else "_shut", else the smile as it is.
#pragma once

#include "engine/render/Pictures.h"
#include "engine/ui/Graphic.h"
#include "game/story/actors/DicingTextures.h"
#include "game/story/actors/FacePatterns.h"

namespace game {

class DicingImage : public Graphic, public FacePatterns {
  public:
    const std::shared_ptr<const DicingTextures>& DicingData() const { return _data; }
    void SetDicingData(std::shared_ptr<const DicingTextures> data);
    const DicingTextureData* PatternData() const { return _patternData; }
    const SpritePtr& Atlas() const { return _atlas; }
    const std::string& MainPattern() const { return _mainPattern; }

    void ChangePattern(const std::string& name);  // an unknown one is logged and changes nothing
    bool TryChangePatternWithOption(const std::string& main, const std::string& key, const std::string& option);
    std::string MakePatternWithOption() const;
    void SetNativeSize();
    void SetUvRect(Box part) { _uvRect = part, MarkChanged(); }

    bool ShowFrame(const std::string& part, const MiniAnimationData::Data& frame) override;
    void ShowRest(const std::string& part) override { TryChangePatternWithOption(_mainPattern, part, ""); }

    bool Covers(Vec2 windowPoint) const override;
    bool HitTest(Vec2 place) const;

    // A pattern of the same data in the place of its own.
    void Draw(Mesh& mesh, const DicingTextureData& pattern, const Sprite& atlas, bool skipsTransparent) const;

  private:
    void Wake() override;
    void ShowPattern(const std::string& name);
    void Build(Mesh& mesh) override;
    TexturePtr GetTexture() const override { return _atlas ? _atlas->texture : nullptr; }
    bool HasChangedItself() override;
    bool IsLoading() const { return std::ranges::any_of(_atlases, &Sprite::IsLoading); }

    std::string dicingData, pattern;  // in templates: "drawn/mouse", "calm"
    bool skipTransParentCell = true;  // it draws nothing there, and fingers go through
    FIELDS(DicingImage, (Graphic), dicingData, pattern, skipTransParentCell)

    std::shared_ptr<const DicingTextures> _data;
    const DicingTextureData* _patternData = nullptr;
    std::vector<SpritePtr> _atlases;  // all: the next pattern may lie in another one
    SpritePtr _atlas;
    bool _isWaiting = false;  // for them
    Box _uvRect{{0, 0}, {1, 1}};
    std::string _mainPattern;
    std::map<std::string, std::string> _optionPatterns;
};

}  // namespace game
