#include <gmock/gmock.h>

#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/master/MasterUtility.h"
#include "game/menu/parts/ArtistMark.h"
#include "game/menu/parts/CardIcon.h"
#include "game/menu/parts/ItemIcon.h"

using namespace game;

namespace {

class IconsTest : public testing::Test {
  protected:
    World _world;
    Ui _ui{_world};

    IconsTest() {
        Container& services = _world.services;
        services.Bind<TextTable>();
        services.Bind<MasterSubSystem>();
        services.Bind<ClientMaster>();
        services.Bind<MasterUtility>();
        AssetItemParam note, orb;
        note.id = "note", note.icon_s = "pictures/item/ITEM_GOLD";
        orb.id = "orb", orb.icon_s = "pictures/item/orb";
        services.Get<ClientMaster>().AssetItem.SetRows({note, orb});
        AssetCardParam picture;
        picture.id = "c1", picture.icon_s = "pictures/card/card_001_icon", picture.piece_s = "pictures/item/piece";
        services.Get<ClientMaster>().AssetCard.SetRows({picture});
        CardEntity card;
        card.id = "c1";
        services.Get<MasterSubSystem>().cards.SetList({card});
    }
    template <class Icon>
    Icon& Build(const char* name) {
        return *BuildObject(std::string("<Canvas><") + name + "/></Canvas>", _world.CreateScene("Icons"))
                    .GetInChildren<Icon>()
                    .front();
    }
};

struct EarlyScreen : Component {
    void Wake() override { GetObject().GetInChildren<CardIcon>().front()->Show("c1", 2, "Lv. 5"); }
    FIELDS(EarlyScreen, ())
};

}  // namespace

TEST_F(IconsTest, EachKindOfRewardHasItsPicture) {
    ItemIcon& icon = Build<ItemIcon>("ItemIcon");
    const struct {
        const char *kind, *id, *address;
    } cases[] = {{"item", "note", "pictures/item/ITEM_GOLD"},
                 {"orb", "anything", "pictures/item/orb"},
                 {"piece", "c1", "pictures/item/piece"},
                 {"card", "c1", "pictures/card/card_001_icon"},
                 {"item", "unknown", "pictures/item/gift"},
                 {"piece", "unknown", "pictures/item/gift"},
                 {"cardExp", "note", "pictures/item/gift"}};
    for (const auto& each : cases) {
        icon.Show(each.kind, each.id);
        EXPECT_EQ(icon.GetObject().GetInChildren<Picture>().front()->GetSprite(), Pictures::Load(each.address))
            << each.kind << " " << each.id;
    }
}

TEST_F(IconsTest, ACardThatDoesNotExistLeavesItsPlaceEmpty) {
    CardIcon& icon = Build<CardIcon>("CardIcon");
    icon.Show("c1", 2, "Lv. 5");
    EXPECT_TRUE(icon.GetObject().IsActive());
    icon.Show("c2", 2, "Lv. 5");
    EXPECT_FALSE(icon.GetObject().IsActive());
    EXPECT_EQ(icon.Id(), "");
    icon.Show("c1", 2, "Lv. 5");
    EXPECT_TRUE(icon.GetObject().IsActive());
}

TEST_F(IconsTest, ACardsPictureLeavesRoomOnlyForAStatus) {
    CardIcon& icon = Build<CardIcon>("CardIcon");
    const Transform& picture = icon.GetObject().GetInChildren<Picture>().front()->GetObject().transform;
    const float whole = picture.Size().y;
    icon.Show("c1", 2, "Lv. 5");
    EXPECT_LT(picture.Size().y, whole);
    icon.Show("c1", 2);
    EXPECT_EQ(picture.Size().y, whole);

    // Its screen may tell it while all of them wake.
    Object& screen = BuildObject("<Canvas add='EarlyScreen'><CardIcon/></Canvas>", _world.CreateScene("Early"));
    EXPECT_LT(screen.GetInChildren<Picture>().front()->GetObject().transform.Size().y, whole);
}

TEST_F(IconsTest, TwoMarksOfAnArtistTakeTurns) {
    ArtistMark& mark = Build<ArtistMark>("ArtistTile");
    const struct {
        bool isUnconfirmed, hasBoost;
        std::vector<std::string> seconds;
    } cases[] = {{false, false, {"", "", "", ""}},
                 {true, false, {"NEW", "NEW", "NEW", "NEW"}},
                 {false, true, {"EXP+", "EXP+", "EXP+", "EXP+"}},
                 {true, true, {"EXP+", "EXP+", "NEW", "NEW"}}};
    _world.Step(0.5f);
    for (const auto& each : cases) {
        mark.Show(each.isUnconfirmed, each.hasBoost);
        std::vector<std::string> seconds(4);
        for (std::string& second : seconds) {
            for (const Text* text : mark.GetObject().GetInChildren<Text>()) second += text->GetText();
            _world.Step(1);
        }
        EXPECT_EQ(seconds, each.seconds);
    }
}
