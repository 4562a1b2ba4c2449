// A text that drives the running program like a finger and checks what shows: for people, tests and CI.
//
//   wait screen M01_01        # fails the run after a time limit
//   tap "Start"               # a text on the screen, or an object's name
//   tap 500 800               # wherever that is in the design of 1080 x 1920, from the lower left
//   hold "Confetti Signal"    # a long press
//   wait "Choose a song"      # until it is there;  wait no "Loading" until it has gone
//   wait on "Vibration"       # a switch or a tab;  wait off "Vibration"
//   scroll "Songs"            # brings it to the top of its page
//   scroll "Songs" 0 -600     # drags from there by so many units of the design
//   type "Haru"               # into the field that was tapped
//   key Escape
//   window 1280 720           # another size in pixels, as when a phone is turned
//   shot title.png            # a picture to look at
//   wait 1.5                  # seconds
//   expect "Score"            # is there now;  expect no "Error"
//
// Parts of the game add words of their own with AddVerb and AddCondition.
#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Task.h"
#include "engine/core/World.h"

namespace engine {

class Tour {
  public:
    using Words = std::vector<std::string>;  // without the verb; quotes are taken off

    // `shots` is where pictures go. Throws when the text has an unknown verb, or no step at all.
    Tour(std::string_view text, std::string name, std::filesystem::path shots);

    // Throws at the first step that doesn't hold: which one, and what was on the screen instead.
    Task<> Run();
    const std::vector<std::filesystem::path>& Pictures() const { return _pictures; }

    // tap, play, buy ...: for so many seconds of game time before it has failed; one with waits of its own says more
    static void AddVerb(std::string name, std::function<Task<>(Words)> run, double patience = 120);
    // wait screen X, wait state X ...: asked every frame, for so many seconds of game time before it has failed
    static void AddCondition(std::string name, std::function<bool(const Words&)> holds, double patience = 30);

    // Whether a player sees anything of that scene's own.
    static bool Shows(const Scene& scene);
    // Words and names that a player could see now, for messages.
    static std::string Describe();

  private:
    struct Step {
        int line;
        std::string text;
        std::string verb;
        Words words;
    };
    Task<> Do(Step step);
    Task<> Wait(Words words);
    Task<> Shoot(std::string file);

    std::string _name;
    std::filesystem::path _shots;
    std::vector<Step> _steps;
    std::vector<std::filesystem::path> _pictures;
};

}  // namespace engine
