// ExCharacterMaterial  Arg1 an artist, Arg2 1: her outline alone, somebody who isn't known yet; 0: as she is
#include "game/story/actors/AdvGraphicObjectCustom.h"
#include "game/story/script/AdvEngine.h"

namespace game {

namespace {

class AdvCommandExCharacterMaterial : public AdvCommand {
  public:
    explicit AdvCommandExCharacterMaterial(const StringGridRow& row)
        : AdvCommand(row),
          _label(row.ParseCell<std::string>(AdvColumnName::Arg1)),
          _isSilhouette(row.ParseCellOptional(AdvColumnName::Arg2, 0.f) != 0) {}
    void DoCommand(AdvEngine& engine) override {
        const AdvGraphicObject* object = engine.GraphicManager().CharacterManager().FindObject(_label);
        const auto* artist = object ? dynamic_cast<AdvGraphicObjectCustom*>(object->TargetObject()) : nullptr;
        if (artist && artist->Character()) artist->Character()->SetSilhouetteEnable(_isSilhouette);
    }

  private:
    std::string _label;
    bool _isSilhouette;
};
const CommandName<AdvCommandExCharacterMaterial> material("ExCharacterMaterial");

}  // namespace

}  // namespace game
