#include <gtest/gtest.h>

#include "engine/core/World.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Picture.h"
#include "game/story/sheets/LanguageManager.h"

namespace game {

TEST(LocalizedPictureTest, FollowsTheLanguage) {
    World world;
    const Picture& picture = *BuildObject(
        "<Picture sprite='pictures/sign' add='CanvasLocalizeImage'>"
        "<localizeSprite language='French' sprite='pictures/sign_french'/></Picture>",
        world.CreateScene("Test")).Get<Picture>();
    LanguageManager& languages = LanguageManager::Instance();
    const SpritePtr usual = Pictures::Load("pictures/sign"), french = Pictures::Load("pictures/sign_french");
    EXPECT_EQ(picture.GetSprite(), usual);
    languages.SetCurrentLanguage("French");
    EXPECT_EQ(picture.GetSprite(), french);
    languages.SetCurrentLanguage("English");
    EXPECT_EQ(picture.GetSprite(), usual);

    const Picture& bare = *BuildObject("<Picture add='CanvasLocalizeImage'>"
                                       "<localizeSprite language='French' sprite='pictures/sign_french'/></Picture>",
                                       picture.GetObject().GetScene()).Get<Picture>();
    EXPECT_EQ(bare.GetSprite(), french) << "rather than nothing";
}

}  // namespace game
