// A command whose effect goes on for a while. The column WaitType says who waits for it (AdvWaitManager.h).
//
//   void OnStart(AdvEngine& engine, EffectEnd end) override {
//       _fade = TweenFade(*_lamp, 0, engine.Page().ToSkippedTime(_seconds)).OnComplete(end);
//   }
//   bool SkipEffect() override { return _fade.Complete(), true; }
//
// Every way out must call `end`: done, skipped, replaced by another effect, nothing to do. It may be called at once.
#pragma once

#include "game/story/script/AdvCommand.h"
#include "game/story/script/AdvWaitManager.h"

namespace game {

class AdvCommandWaitBase : public AdvCommand {
  public:
    explicit AdvCommandWaitBase(const StringGridRow& row, AdvCommandWaitType unknown = AdvCommandWaitType::NoWait);

    void DoCommand(AdvEngine& engine) final;
    bool UpdateWait(AdvEngine& engine) override;

    virtual AdvCommandWaitType WaitType() const { return _waitType; }
    bool IsEndedByTap() const;

    virtual void OnStart(AdvEngine& engine, EffectEnd end) = 0;
    // Completes the running effect at once, in its last state. False: it can't be hurried.
    virtual bool SkipEffect() { return false; }
    // The row runs once more while its effect still does.
    virtual void OnRunAgain() { SkipEffect(); }
    // Nobody will ask for this run again: lets go of what would stay otherwise.
    virtual void OnEffectFinalize() {}
    // For waits that nobody ends: asked until it answers false.
    virtual bool IsWaiting() const { return true; }
    virtual bool IsLoop() const { return false; }

  protected:
    void ParseWaitType(AdvColumnName column, AdvCommandWaitType unknown = AdvCommandWaitType::NoWait);
    void SetWaitType(AdvCommandWaitType type) { _waitType = type; }
    // What repeats until a tap or the page's end is over after a load: nobody would end it there.
    bool GoesOnAfterLoad() const {
        return !IsLoop() || !(IsEndedByTap() || WaitType() >= AdvCommandWaitType::SkipOnInput);
    }

  private:
    AdvCommandWaitType _waitType = AdvCommandWaitType::Default;
};

}  // namespace game
