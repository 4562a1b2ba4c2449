// A part of the screen that rows may show, hide, move and size by its name:
//
//   <Object name="Menu" add="AdvGuiObject">...</Object>
#pragma once

#include "engine/core/Component.h"
#include "engine/core/Container.h"
#include "engine/core/Object.h"
#include "engine/data/Binary.h"
#include "game/Game.h"

namespace game {

class AdvGuiManager;

class AdvGuiObject : public Component {
  public:
    const std::string& Name() const { return GetObject().name; }
    bool HasChanged() const { return !_before.empty(); }
    void SetActive(bool isActive);
    // What is left out stays. In the parent's coordinates.
    void SetPosition(std::optional<float> x, std::optional<float> y);
    void SetSize(std::optional<float> width, std::optional<float> height);
    void Reset();  // as before the first change

    void Write(BinaryWriter& writer) const;
    void Read(BinaryReader& reader);

  private:
    void Wake() override;
    void NoteChange();
    void Restore(BinaryReader& reader);

    Inject<AdvGuiManager> _manager;
    std::string _before;  // a record; empty: nothing was changed
    FIELDS(AdvGuiObject, ())
};

}  // namespace game
