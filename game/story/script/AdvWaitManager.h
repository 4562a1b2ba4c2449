// The effects of a thread that still run: who waits for them, and what a tap or skipping does to them.
//
// Each effect says in the column WaitType what it holds up:
//
//                          the rows    a line in     the page's
//                          behind it   mid-page      end          ended by
//   Default (or empty)     x
//   PageWait                                         x
//   InputWait                          x             x
//   Add                    x (*)       x             x
//   NoWait                                                        SkipEffect alone
//   Skippable              x                                      a tap, wherever it is waited for
//   PageWaitSkippable                                x            a tap at the page's end
//   InputWaitSkippable                 x             x            a tap at a line
//   AddSkippable           x (*)       x             x            a tap, wherever it is waited for
//   SkippableOnWaitThread  x                                      a tap while the parent waits for this thread
//   SkipOnInput                                                   the tap that takes a line on, or the page's end
//   SkipOnBrPage                                                  the page's end
//
//   (*) not by itself: the next effect of the kinds Default, Skippable and SkippableOnWaitThread waits for it, too.
// Lines and page ends wait for effects only where they wait for a tap. In auto mode an endless Skippable effect holds no
// rows of the main thread: the page's end ends it.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Fields.h"
#include "game/Game.h"

namespace game {

class AdvCommandWaitBase;

enum class AdvCommandWaitType {
    Default, PageWait, InputWait, Add, NoWait, Skippable, PageWaitSkippable, InputWaitSkippable, AddSkippable,
    SkippableOnWaitThread, SkipOnInput, SkipOnBrPage
};
ENUM_NAMES(AdvCommandWaitType, Default, PageWait, InputWait, Add, NoWait, Skippable, PageWaitSkippable,
           InputWaitSkippable, AddSkippable, SkippableOnWaitThread, SkipOnInput, SkipOnBrPage)

// Ends one run of an effect. Too late, after a clear, a load or the end of its thread, it does nothing.
class EffectEnd {
  public:
    void operator()() const;

  private:
    friend class AdvWaitManager;
    struct Run;
    std::weak_ptr<Run> _run;
};

class AdvWaitManager {
  public:
    AdvWaitManager() = default;
    AdvWaitManager(const AdvWaitManager&) = delete;

    // A row that runs again while its effect still does: the older run ends first.
    EffectEnd Add(std::shared_ptr<AdvCommandWaitBase> command);

    // Endless effects count only where a tap ends this wait.
    bool IsWaitingDefault(bool isEndedByTap);
    bool IsWaitingInputInPage(bool isEndedByTap = true);
    bool IsWaitingPageEnd(bool isEndedByTap = true);

    void SkipDefault();
    void SkipOnWaitThread();
    void SkipInputInPage();
    void SkipPageEnd();
    void SkipOnInput();    // a line goes on
    void SkipOnPageEnd();  // the page is over
    // For SkipEffect: those that nobody waits for, or all. Loops may stay.
    void SkipOtherEffects(bool includeLoops);
    void SkipAllEffects(bool includeLoops);

    // Nobody waits any more; what runs is left alone.
    void Clear();

  private:
    friend class EffectEnd;
    using Types = std::initializer_list<AdvCommandWaitType>;
    using Runs = std::vector<std::shared_ptr<EffectEnd::Run>>;

    bool IsWaiting(Types types, bool isEndedByTap);
    void Skip(Types types);
    template <class Test>
    void SkipIf(Test&& test);
    void Remove(const EffectEnd::Run& run);

    Runs _runs;
};

}  // namespace game
