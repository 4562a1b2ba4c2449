// Anything that a player can receive, as a small picture with its number: items, currencies, pieces, titles, cards.
//
//   <ItemIcon field="_icon" hold="OnHoldReward"/>
#pragma once

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/master/ClientMaster.h"
#include "game/master/MasterSubSystem.h"

namespace game {

class MasterUtility;

class ItemIcon : public Component {
  public:
    // The kind is a reward's: "item", "freeOrb", "piece" ... Without a count there is no number.
    void Show(const std::string& kind, const std::string& id, std::optional<uint32_t> count = {});

    const std::string& Kind() const { return _kind; }
    const std::string& Id() const { return _id; }

  private:
    std::string FindAddress() const;

    Ref<Picture> _picture;
    Ref<Text> _count;
    FIELDS(ItemIcon, (), _picture, _count)

    Inject<ClientMaster> _tables;
    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _texts;
    std::string _kind, _id;
};

}  // namespace game
