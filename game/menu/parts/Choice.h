// The choice between tabs as a value of its own type: an enumeration, a number, a text.
//
//   Choice<Key> _order;             // <TabBar field="_order"><Tab text="Newest" option="ObtainOrder"/> ...</TabBar>
//   _order.Subscribe(this, [this](Key key) { _model->GetStateBelow().*chosen = key; });
#pragma once

#include "engine/ui/Toggle.h"
#include "game/Game.h"

namespace game {

template <class T>
class Choice {
  public:
    T Get() const { return Read(_tabs->choice.Get()); }
    void Set(const T& value) {
        for (const std::string& option : _tabs->Options())
            if (Read(option) == value) return _tabs->Choose(option);
    }
    // Hears the present choice first.
    template <class Watcher>
    Subscription Subscribe(const Tracked* owner, Watcher watcher) {
        return _tabs->choice.Subscribe(owner, [watcher](const std::string& option) { watcher(Read(option)); });
    }

  private:
    static T Read(const std::string& option) {
        using engine::ReadText;
        T value{};
        if (!option.empty()) ReadText(value, option);
        return value;
    }
    friend bool Refer(Choice& field, Object& tabs) {
        field._tabs = tabs.Get<ToggleGroup>();
        return bool(field._tabs);
    }

    Ref<ToggleGroup> _tabs;
    FIELDS(Choice, (), _tabs)
};

}  // namespace game
