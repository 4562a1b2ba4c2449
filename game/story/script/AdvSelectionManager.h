// The choices that the reader has. Rows collect them, a page shows them and waits until one is taken.
//
//   _selections->OnBeginShow.Subscribe(this, [this](AdvSelectionManager&) { CreateItems(); });  // seen, not yet taken
//   _selections->OnClear.Subscribe(this, [this](AdvSelectionManager&) { ClearItems(); });
//   _selections->Select(button.Data());                                     // does nothing before IsWaitInput()
#pragma once

#include "engine/core/Container.h"
#include "engine/core/Event.h"
#include "game/story/saves/IAdvSaveParticipant.h"
#include "game/story/sheets/AdvParamManager.h"

namespace game {

class AdvCommand;
class AdvEngine;

struct AdvSelectionItem {
    std::string jumpLabel;
    std::string text;
    std::shared_ptr<ExpressionParser> expression;  // runs when it is taken; perhaps none
    std::shared_ptr<const AdvCommand> command;     // whose row it is; none: it comes from a save

    // ---- As a button
    std::string templateName;   // its looks; empty: the usual ones
    std::optional<float> x, y;  // both: a place of its own

    // ---- As a picture that is tapped
    std::string spriteName;
    bool isPolygon = true;  // of the column Arg5; its rectangle counts either way

    void Write(BinaryWriter& writer) const;
    void Read(BinaryReader& reader, const AdvParamManager& params);
};

class AdvSelectionManager : public IAdvSaveParticipant {
  public:
    Event<AdvSelectionManager&> OnClear, OnBeginShow, OnBeginWaitInput, OnUpdateWaitInput;
    Event<const AdvSelectionItem&> OnSelected;

    void AddSelection(AdvSelectionItem item);
    void AddSelectionClick(AdvSelectionItem item);
    const std::vector<AdvSelectionItem>& Selections() const { return _selections; }
    const std::vector<AdvSelectionItem>& SpriteSelections() const { return _spriteSelections; }
    int TotalCount() const { return int(_selections.size() + _spriteSelections.size()); }
    // Taken before, by this reader.
    bool IsSelectedBefore(const AdvSelectionItem& item) const;

    void Show();
    bool TryStartWaitInput();  // false: there is nothing to choose
    bool IsShowing() const { return _isShowing; }
    bool IsWaitInput() const { return _isWaitInput; }
    void Update();  // in every frame

    // The reader takes one. Not before the page waits for it, and only one.
    void Select(size_t index);
    void Select(const AdvSelectionItem& item);
    void Clear();

    std::string SaveKey() const override { return "AdvSelectionManager"; }
    void OnWrite(BinaryWriter& writer) override;
    void OnRead(BinaryReader& reader) override;

  private:
    void AddClickEvent(const AdvSelectionItem& item);
    void DropLostPictures();
    void ClearItems();

    Inject<AdvEngine> _engine;
    std::vector<AdvSelectionItem> _selections, _spriteSelections;
    bool _isShowing = false, _isWaitInput = false;
};

}  // namespace game
