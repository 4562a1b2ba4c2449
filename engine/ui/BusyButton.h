// Shows a button at work for as long as it lives, whatever comes of the work:
//
//   const BusyButton busy(*_buttonOK);
//   if (co_await _model->SaveAsync()) co_await _model->CloseLayerAsync();
#pragma once

#include "engine/ui/Button.h"

namespace engine {

class BusyButton {
  public:
    explicit BusyButton(Button& button) : _button(button) { button.SetBusy(true); }
    BusyButton(const BusyButton&) = delete;
    // The work may have closed the screen.
    ~BusyButton() {
        if (_button) _button->SetBusy(false);
    }

  private:
    const Ref<Button> _button;
};

}  // namespace engine
