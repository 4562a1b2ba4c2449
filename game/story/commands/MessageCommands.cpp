// Messages to the game (AdvMessageCommand.h):
//
// SendMessage             calls OnDoCommand, then OnWait in every frame, on the player's SendMessageTarget
//                         Arg1 what it is about; all other columns as the receiver needs them
// SendMessageByName       Arg1 an object of the scene  Arg2 the method
// BroadcastMessageByName  the same for all that is in it; somebody must have the method
//                         Arg3 PavekObject: a picture or a layer of the story
//                              RenderTexture: what a picture is drawn from
//
// SceneLoader's LoadScene ends the episode at another screen (AdvLoadScene.h).
#include "game/AppLog.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/script/AdvMessageCommand.h"

namespace game {

namespace {

using enum AdvColumnName;

class AdvCommandSendMessage : public AdvMessageCommand {
  public:
    explicit AdvCommandSendMessage(const StringGridRow& row) : AdvMessageCommand(row) {
        row.Require(Arg1);
    }
    bool UpdateWait(AdvEngine& engine) override {
        if (Target()) Target()->Send("OnWait", static_cast<AdvMessageCommand*>(this));
        return AdvMessageCommand::UpdateWait(engine);
    }

  private:
    Object* FindTarget(AdvEngine& engine) const override { return engine.ScenarioPlayer().SendMessageTarget.Get(); }
    void Send(Object& target) override { target.Send("OnDoCommand", static_cast<AdvMessageCommand*>(this)); }
};
const CommandName<AdvCommandSendMessage> sendMessage("SendMessage");

class AdvCommandSendMessageByName : public AdvMessageCommand {
  public:
    explicit AdvCommandSendMessageByName(const StringGridRow& row)
        : AdvMessageCommand(row),
          _name(row.ParseCell<std::string>(Arg1)),
          _method(row.ParseCell<std::string>(Arg2)) {}

  protected:
    Object* FindTarget(AdvEngine& engine) const override {
        return Found(engine, World::Current().FindByName(_name), " is not found in current scene");
    }
    void Send(Object& target) override { target.Send(_method, static_cast<AdvMessageCommand*>(this)); }

    Object* Found(const AdvEngine& engine, Object* object, std::string_view orElse) const {
        if (!object && !engine.EffectManager().IsSilent()) AppLog::Error(_name, orElse);
        return object;
    }
    std::string _name, _method;
};
const CommandName<AdvCommandSendMessageByName> sendMessageByName("SendMessageByName");

enum class AdvBroadcastTargetType { Default, PavekObject, RenderTexture };
ENUM_NAMES(AdvBroadcastTargetType, Default, PavekObject, RenderTexture)

class AdvCommandBroadcastMessageByName : public AdvCommandSendMessageByName {
  public:
    explicit AdvCommandBroadcastMessageByName(const StringGridRow& row)
        : AdvCommandSendMessageByName(row),
          _type(row.ParseCellOptional(Arg3, AdvBroadcastTargetType::Default)) {}

  private:
    Object* FindTarget(AdvEngine& engine) const override {
        if (_type == AdvBroadcastTargetType::Default) return AdvCommandSendMessageByName::FindTarget(engine);
        return Found(engine, FindPicture(engine.GraphicManager()), " is not found in Pavek Objects");
    }
    // What is drawn off the screen first doesn't lie below its picture.
    Object* FindPicture(const AdvGraphicManager& graphics) const {
        if (_type == AdvBroadcastTargetType::PavekObject) return graphics.FindObjectOrLayer(_name);
        const AdvGraphicObject* picture = graphics.FindObject(_name);
        return picture ? &picture->TargetObject()->GetObject() : nullptr;
    }
    void Send(Object& target) override {
        if (!target.Broadcast(_method, static_cast<AdvMessageCommand*>(this)))
            LogError("Nobody in " + _name + " has the method " + _method, Arg2);
    }
    AdvBroadcastTargetType _type;
};
const CommandName<AdvCommandBroadcastMessageByName> broadcast("BroadcastMessageByName");

}  // namespace

}  // namespace game
