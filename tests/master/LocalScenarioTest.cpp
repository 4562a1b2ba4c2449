#include <gtest/gtest.h>

#include "game/master/LocalScenarioHierarchy.h"

using namespace game;

namespace {

std::string Titles(LocalScenarioHierarchy& stories, std::string_view directory) {
    std::string all;
    for (auto& entry : stories.GetEntries(directory)) all += entry.Title() + " ";
    return all;
}

}  // namespace

TEST(LocalScenarioTest, DirectoriesAreFoundByTheirNames) {
    LocalScenarioHierarchy stories;
    stories.InitializeRoot();
    stories.AddDirectory("Root", "Spring");
    stories.AddDirectory("Spring", "May");
    stories.AddDirectory("nowhere", "Autumn");
    stories.AddDirectory("Autumn", "May");  // in the shade of the first
    stories.AddScenarioFiles("May", {"a/x.txt", "b.d/y", "c/z.tar.gz"});
    stories.AddScenarioFiles("Root", {"first.txt"});

    EXPECT_EQ(Titles(stories, "Root"), "Spring Autumn first ");
    EXPECT_EQ(Titles(stories, "nowhere"), "Spring Autumn first ");
    EXPECT_EQ(Titles(stories, "May"), "x y z.tar ");
    EXPECT_EQ(Titles(stories, "Autumn"), "May ");
    const std::pair<const char*, const char*> parents[] = {
        {"May", "Spring"}, {"Spring", "Root"}, {"Root", ""}, {"nowhere", ""}};
    for (auto [name, parent] : parents) EXPECT_EQ(stories.GetParentDirectoryName(name), parent) << name;
}

TEST(LocalScenarioTest, AListTakesThePlaceOfTheTree) {
    auto list = std::make_shared<LocalScenarioList>();
    list->entities = {LocalScenarioList::Entity("dawn"), LocalScenarioList::Entity("dusk")};
    list->entities[1].SetTitle("After the show");
    EXPECT_EQ(list->FindByName("dusk")->Title(), "After the show");
    EXPECT_FALSE(list->FindByName("After the show"));

    LocalScenarioHierarchy stories;
    stories.InitializeRoot();
    stories.AddDirectory("Root", "Spring");
    stories.RebuildFromList();
    EXPECT_EQ(Titles(stories, "Root"), "Spring ");
    stories.SetList(list);
    stories.RebuildFromList();
    EXPECT_EQ(Titles(stories, "Root"), "dawn dusk ");
}
