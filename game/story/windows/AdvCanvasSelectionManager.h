// The choices of a story as buttons in equal cells. A row of the sheet may name another template, or a place of its own:
//
//   <StoryChoices>
//     <StoryChoice name="Small" template="true" field="_templates"/>       for rows that name it
//   </StoryChoices>
#pragma once

#include "engine/ui/CanvasGroup.h"
#include "game/story/script/AdvUiManager.h"
#include "game/story/windows/AdvCanvasSelection.h"

namespace game {

enum class SelectedColorMode { None, Change };
ENUM_NAMES(SelectedColorMode, None, Change)

class AdvCanvasSelectionManager : public Component {
    std::vector<Ref<AdvCanvasSelection>> _templates;
    SelectedColorMode _selectedColorMode = SelectedColorMode::Change;
    Color _selectedColor;  // of choices that this reader has taken before
    FIELDS(AdvCanvasSelectionManager, (), _templates, _selectedColorMode, _selectedColor)

    void Wake() override;
    float Foot() const;
    float Height() const;
    void CreateItems();
    void FitItems();
    void ClearItems();
    const Object& GetTemplate(const AdvSelectionItem& item) const;
    void OnTap(AdvCanvasSelection& button);
    void OnChangeUi();

    Inject<AdvSelectionManager> _selections;
    Inject<AdvUiManager> _ui;
    std::vector<Ref<AdvCanvasSelection>> _items;
    Ref<AdvCanvasSelection> _tapped;
    float _aboveWindow = 0, _foot = 0;
};

}  // namespace game
