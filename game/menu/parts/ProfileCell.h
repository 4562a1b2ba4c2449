// What an artist tells about themselves: a heading and its answer.
//
//   EnhScrollerController<ProfileCell> _profile;       // <List field="_profile" cell="ProfileRow"/>
//   _profile.SetCellData(std::move(rows));
#pragma once

#include "engine/ui/Text.h"
#include "game/master/MasterSubSystem.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

struct ProfileRowData {
    std::string heading, text;
    float cellSize = 0;  // 0: its template's

    static std::vector<ProfileRowData> Build(const CharacterEntity& artist, const ScreenPresenter& texts);
};

class ProfileCell : public EnhCellView<ProfileRowData> {
  public:
    // How high a row has to be for this text. Ask the template.
    float HeightFor(const ProfileRowData& row);

  private:
    Ref<Text> _heading, _text;
    FIELDS(ProfileCell, (ListCell), _heading, _text)

    void UpdateCellView() override;
};

}  // namespace game
