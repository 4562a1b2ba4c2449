// Drives the game without a player: presses one button after the other, picked by chance from a table that says which
// fit the screen in front. Scene files may add to the table. (The step `autoplay` of tours presses whatever it finds.)
#pragma once

#include "engine/core/World.h"
#include "engine/ui/Button.h"
#include "game/Game.h"

namespace game {

struct AutoPlayCommand {
    std::string ActiveSceneName;  // the screen in front
    std::string TargetSceneName;  // has the button
    std::string ButtonName;       // empty: the first one there
    int DelayMs = 3000;
    FIELDS(AutoPlayCommand, (), ActiveSceneName, TargetSceneName, ButtonName, DelayMs)
};

class DebugAutoPlay : public Component {
  public:
    // Returns the name of the button that was pressed; empty when there is none.
    static std::string PressButton(const Scene& scene, std::string_view buttonName);

  private:
    Task<> Start() override;
    Task<> Play();
    const AutoPlayCommand* Choose() const;

    bool _autoPlay = false;
    // Screens that a build lacks are passed over.
    std::vector<AutoPlayCommand> _commands = {{"M01_01", "M01_01", ""},
                                              {"M90_01", "M90_01", "Button Battle"},
                                              {"M90_01", "M90_01", "Button WebView"},
                                              {"M90_02", "M90_02", "Button Back"},
                                              {"B01_01", "B00_00", "Button Exit"}};
    FIELDS(DebugAutoPlay, (), _autoPlay, _commands)
};

}  // namespace game
