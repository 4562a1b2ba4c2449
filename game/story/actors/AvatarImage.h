// Shows an AvatarData: each part is a picture below this object. What changes within a frame is drawn at its end.
#pragma once

#include "engine/ui/Picture.h"
#include "game/story/actors/AvatarData.h"
#include "game/story/actors/FacePatterns.h"

namespace game {

class AvatarImage : public CanvasItem, public FacePatterns {
  public:
    const std::shared_ptr<const AvatarData>& GetAvatarData() const { return _data; }
    void SetAvatarData(std::shared_ptr<const AvatarData> data);
    const AvatarPattern& Pattern() const { return _pattern; }
    void ParseFromRow(const StringGridRow& row);
    void ChangePattern(std::string_view tag, std::string name);
    void SetOptionPattern(const std::string& name, bool isOn) { _hasChanged |= _pattern.SetOptionPattern(name, isOn); }
    void SetTint(Color tint);

    bool ShowFrame(const std::string& part, const MiniAnimationData::Data& frame) override;
    void ShowRest(const std::string& part) override;

  private:
    void LateUpdate() override;
    void Refresh();
    std::string RestOf(const std::string& part) const {
        return std::string(AvatarData::ToPatternName(_pattern.GetOriginalPatternName(part)));
    }
    FIELDS(AvatarImage, ())

    std::shared_ptr<const AvatarData> _data;
    AvatarPattern _pattern;
    std::vector<Ref<Picture>> _parts;
    Color _tint;
    bool _hasChanged = false, _isArriving = false;  // some pictures don't know their size yet
};

}  // namespace game
