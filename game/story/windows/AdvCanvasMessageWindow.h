// A message window: who speaks, the line as it appears, and the mark that waits for a tap at the end of a page. It comes
// with a line and leaves when a page ends without another one; its looks are <MessageWindow/> in
// assets/templates/StoryWindows.xml. A few words that nobody says stand on a screen in the story and look like one.
#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/text/TextMeshNovelText.h"

namespace game {

// What tells lines that were read before from new ones.
enum class ReadColorMode { None, Change, ChangeIgnoreNameText };
ENUM_NAMES(ReadColorMode, None, Change, ChangeIgnoreNameText)

class AdvCanvasMessageWindow : public Component, public IAdvUiMessageWindow {
  public:
    Object& SceneObject() override { return GetObject(); }
    void OnInit() override;
    void OnReset() override { ClearView(); }
    void OnChangeCurrent(bool isCurrent) override { _isCurrent = isCurrent; }
    void OnChangeActive(bool isActive) override;
    void OnTextChanged(const AdvMessageWindow& window) override;

    // For who checks what writers write: so many characters of the text don't fit the window.
    int CountHidden(std::string_view text) const;

  private:
    void LateUpdate() override;
    void ClearView();
    bool FitsScreen();
    void ShowGround(bool isScreen);
    void FitToText();
    void Fade(bool isShowing);
    void ShowReadColors();

    Ref<TextMeshNovelText> _meshText, _nameMeshText;
    Ref<Object> _nameObject, _waitBrMark;
    Ref<CanvasGroup> _rootChildren;                // all that is seen of it
    Ref<CanvasGroup> _translateMessageWindowRoot;  // the ground, as transparent as the reader wants it
    std::vector<Ref<Object>> _speechGround, _screenGround;
    std::vector<Ref<Graphic>> _unitTinted;         // in the colour of the story's unit
    ReadColorMode _readColorMode = ReadColorMode::None;
    Color _readColor{0.8f, 0.8f, 0.8f, 1}, _screenTextColor;
    FIELDS(AdvCanvasMessageWindow, (), _meshText, _nameMeshText, _nameObject, _waitBrMark, _rootChildren,
           _translateMessageWindowRoot, _speechGround, _screenGround, _unitTinted, _readColorMode, _readColor,
           _screenTextColor)

    Inject<AdvEngine> _engine;
    Color _defaultTextColor, _defaultNameTextColor;
    bool _isCurrent = false;
    float _unusedSeconds = 0, _inset = 0;
};

}  // namespace game
