#include "game/menu/title/DownloadModel.h"
#include "tests/app/AppTest.h"

using namespace game;

namespace {

class DownloadTest : public AppTest {};

}  // namespace

// Several pages may tell about the same picture.
TEST_F(DownloadTest, PicturesAreCountedAsThePlayerSeesThem) {
    const std::pair<std::vector<const char*>, Log> cases[] = {
        {{"a", "a", "b", "c"}, {"1 / 3", "1 / 3", "2 / 3", "3 / 3", "1 / 3"}},
        {{"a", "b", "a"}, {"1 / 3", "2 / 3", "3 / 3", "1 / 3"}},
        {{"a", "a"}, {"", "", ""}},
        {{}, {""}},
    };
    Get<TextTable>().Load();
    DownloadModel& pages = Get<DownloadModel>();
    for (const auto& [pictures, numbers] : cases) {
        std::vector<AssetTutorialParam> rows;
        for (const char* picture : pictures) rows.push_back({{std::to_string(rows.size())}, "group", picture, "text"});
        Get<ClientMaster>().AssetTutorial.SetRows(rows);
        pages.LoadPages("group", false);
        for (const std::string& number : numbers) {
            EXPECT_EQ(pages.PictureNumber(), number);
            pages.NextPage();
        }
    }
}
