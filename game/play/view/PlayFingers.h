// Brings fingers and keys to the lanes. Four keys press them as fingers do; with the flick key held, or pressed
// while a lane's key is down, they flick.
#pragma once

#include "engine/render/Screen.h"
#include "game/play/InGameController.h"

namespace game {

class PlayFingers : public Component {
  public:
    struct Keys {
        std::array<Key, 4> lanes = {Key::D, Key::F, Key::J, Key::K};
        Key flick = Key::Space;
    };
    // As the player chose them: four letters, kept on this device.
    static std::string GetKeyLetters();
    static void SetKeyLetters(std::string_view letters);

    FIELDS(PlayFingers, ())

  private:
    void Wake() override;
    void OnEnable() override { ReadKeys(); }
    void ReadKeys();
    void Handle(const InputEvent& event);
    void HandleKey(Key key, bool isDown);

    Ref<InGameController> _play;
    Ref<InputManager> _input;
    Keys _keys;
    std::array<bool, 4> _isDown{};
    bool _isFlickDown = false;
};

}  // namespace game
