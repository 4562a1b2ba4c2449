// A row that speaks to the game. The receiver is a component that lists the method:
//
//   METHODS(Bell, Component, Strike)
//   void Strike(AdvMessageCommand* message) {
//       message->isWait = true;                                        // holds the story until it is false again
//       _strokesLeft = message->RowData().ParseCell<int>(AdvColumnName::Arg3);
//   }
#pragma once

#include "engine/core/Object.h"
#include "game/story/script/AdvCommand.h"

namespace game {

class AdvMessageCommand : public AdvCommand {
  public:
    using AdvCommand::AdvCommand;

    bool isWait = false;
    AdvEngine& Engine() const { return *_engine; }
    std::string Text() const;  // in the reader's language

    void DoCommand(AdvEngine& engine) final;
    // Who is gone holds nobody.
    bool UpdateWait(AdvEngine& engine) override;

  protected:
    virtual Object* FindTarget(AdvEngine& engine) const = 0;  // logs when there is none
    virtual void Send(Object& target) = 0;
    Object* Target() const { return _target.Get(); }

  private:
    AdvEngine* _engine = nullptr;
    Ref<Object> _target;
};

}  // namespace game
