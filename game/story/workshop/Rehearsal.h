// Reads an episode from a label to its end without a display, in milliseconds, and notes what happens:
//
//   *Start 0            a label and the number of its page
//     Text "Hello."     a command with its cells
//     Rain: Wait 0.5    one of the thread Rain
//     > Stay            the choice that was taken
//
// The reader taps as soon as the page waits for it.
#pragma once

#include <string>
#include <vector>

#include "engine/core/World.h"
#include "game/story/script/AdvEngine.h"

namespace game {

class Rehearsal {
  public:
    // There must be a World.
    explicit Rehearsal(const AdvImportScenarios& scenarios);
    // With an engine that has a stage.
    Rehearsal(const AdvImportScenarios& scenarios, AdvEngine& engine);

    std::vector<int> choices;  // which one to take, choice after choice; then always the first
    bool isTracing = true;
    int mostFrames = 100'000;  // a reader of half an hour

    // False when it hasn't come to its end by then.
    bool Play(const std::string& label = "Start");
    bool ReadOn();  // the same from where the engine stands
    void Tap();     // taps or chooses if the page waits for it

    const std::string& Trace() const { return _trace; }
    AdvEngine& Engine() { return _engine; }

  private:
    void Boot(const AdvImportScenarios& scenarios);
    void Note(const AdvCommand& command);

    Container _episode;
    AdvEngine& _engine;
    size_t _choice = 0;
    bool _isTapDue = false;
    std::string _trace;
    struct {
        const StringGrid* sheet = nullptr;
        int row = -1;
        std::string firstCommand;
    } _noted;  // a row may make several commands
};

}  // namespace game
