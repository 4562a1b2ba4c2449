// The parts of the screen that rows may change, by name. An episode without a display has none.
#pragma once

#include "game/story/saves/IAdvSaveParticipant.h"
#include "game/story/script/AdvGuiObject.h"

namespace game {

class AdvGuiManager : public IAdvSaveParticipant {
  public:
    void Add(AdvGuiObject& object);
    AdvGuiObject* TryGetGuiObject(std::string_view name) const;
    std::vector<AdvGuiObject*> GuiObjects() const;
    bool IsSilent() const { return _objects.empty(); }
    void Clear();  // all as they were

    // What was changed.
    std::string SaveKey() const override { return "GuiManager"; }
    void OnWrite(BinaryWriter& writer) override;
    void OnRead(BinaryReader& reader) override;

  private:
    std::map<std::string, Ref<AdvGuiObject>, std::less<>> _objects;
};

}  // namespace game
