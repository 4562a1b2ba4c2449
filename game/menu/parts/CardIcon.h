// A card as a small picture, wherever a menu shows one: with its frame, type, rank and a line such as its level.
//
//   <CardIcon field="_card" click="OnClickCard" hold="OnHoldCard"/>
#pragma once

#include "engine/ui/Panel.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/master/ClientMaster.h"
#include "game/master/MasterSubSystem.h"

namespace game {

enum class CardPicture { Small, Large };
ENUM_NAMES(CardPicture, Small, Large)

class CardIcon : public Component {
  public:
    // A card that doesn't exist leaves its place empty.
    void Show(const std::string& cardId, int rank, const std::string& status = "");
    const std::string& Id() const { return _id; }  // empty while no card is shown
    // Room for a line below the picture, which Show leaves for its status.
    void LeaveFoot(bool isLeft);

  protected:
    Inject<MasterSubSystem> _master;

  private:
    void Wake() override;

    CardPicture _kind = CardPicture::Small;
    Ref<Picture> _type, _rank;
    // Not on all of them.
    Ref<Picture> _picture;
    Ref<Picture> _autograph;  // of the artist, from the fourth star on
    Ref<Panel> _frame;
    Ref<Text> _status, _rarity;
    Ref<Object> _upper, _shade;  // what stands above the foot, and where it grows dark towards it
    float _foot = 0;             // its height
    FIELDS(CardIcon, (), _kind, _picture, _autograph, _type, _rank, _frame, _status, _rarity, _upper, _shade, _foot)

    Inject<ClientMaster> _tables;
    std::string _id;
};

}  // namespace game
