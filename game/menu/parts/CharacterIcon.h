// An artist as a tall tile to tap:
//
//   <ArtistTile field="_artist"/>     void OnClickCharacter(const CharacterCellData& artist);
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/master/ClientMaster.h"
#include "game/menu/parts/ArtistMark.h"
#include "game/rules/CharacterListBuilder.h"

namespace game {

class MasterUtility;

class CharacterIcon : public Component, public ButtonSubject {
  public:
    static Color UnitColor(const ClientMaster& tables, std::string_view unitId);

    // `unitId` gives the light that the artist stands in.
    void Show(const CharacterCellData& artist, const std::string& unitId);

  private:
    std::any Subject() const override { return _data; }

    Ref<Panel> _ground;
    Ref<Picture> _picture;
    Ref<Text> _name, _status;
    Ref<Object> _statusPlate;
    Ref<ArtistMark> _mark;
    FIELDS(CharacterIcon, (), _ground, _picture, _name, _status, _statusPlate, _mark)

    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _texts;
    Inject<ClientMaster> _tables;
    CharacterCellData _data;
};

}  // namespace game
