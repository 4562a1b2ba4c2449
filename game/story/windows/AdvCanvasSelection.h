// A choice as a button, made from a template of AdvCanvasSelectionManager.
#pragma once

#include "engine/ui/Button.h"
#include "game/story/script/AdvSelectionManager.h"
#include "game/story/text/TextMeshNovelText.h"

namespace game {

class AdvCanvasSelection : public Component {
  public:
    const AdvSelectionItem& Data() const { return _data; }
    void Init(const AdvSelectionItem& item, std::function<void(AdvCanvasSelection&)> onTap);
    void OnInitSelected(Color color) { _text->SetColor(color); }  // it was taken before

    void Enter(float delay);  // takes taps when it is there
    void Leave(bool isTaken);

  private:
    Ref<TextMeshNovelText> _text;
    FIELDS(AdvCanvasSelection, (), _text)

    Button& GetButton() const { return *Get<Button>(); }
    AdvSelectionItem _data;
};

}  // namespace game
