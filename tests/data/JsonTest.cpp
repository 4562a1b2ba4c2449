#include "engine/data/Json.h"

#include <gtest/gtest.h>

#include "engine/core/Math.h"

using namespace engine;

namespace {

enum class Tempo { Slow, Fast };
ENUM_NAMES(Tempo, Slow, Fast)

struct Key {
    float beat = 0;
    virtual ~Key() = default;
    FIELDS(Key, (), beat)
};
struct HoldKey : Key {
    float end = 0;
    FIELDS(HoldKey, (Key), end)
};
ENTRY_CLASSES(Key, Key, HoldKey)

struct Part {
    std::string id = "none";
    std::vector<Part> parts;
    FIELDS(Part, (), id, parts)
};

struct Song : Part {
    int level = 1;
    uint64_t plays = 0;
    int64_t balance = 0;
    float speed = 1.5f;
    std::optional<std::string> title;
    std::shared_ptr<Part> best;
    std::map<std::string, Json> extra;
    std::vector<std::shared_ptr<Key>> keys;
    Tempo tempo = Tempo::Slow;
    Vec2 place{0};
    Color color;
    FIELDS(Song, (Part), level, plays, balance, speed, title, best, extra, keys, tempo, place, color)
};

}  // namespace

TEST(Json, ReadsRecordsAndWritesThemBack) {
    const char* text = R"({"unknown":{"id":[1,{"level":9}]},"id":"a\u00e9\n\"b\"","parts":[{"id":"x","parts":[{}]}],
        "plays":18446744073709551615,"balance":-9223372036854775808,"speed":0.1,"title":"","best":{"id":"best"},
        "extra":{"any":[null,true,1.5,"t",{"deep":[]}]},"keys":[{"type":"HoldKey","beat":1,"end":2},{"beat":3}],
        "tempo":"Fast","place":[3,-4],"color":"#FF000080"})";
    Song song = ReadJson<Song>(text);
    EXPECT_EQ(song.id, "a\u00e9\n\"b\"");
    EXPECT_EQ(song.parts.at(0).parts.at(0).id, "none");
    EXPECT_EQ(song.level, 1);
    EXPECT_EQ(song.plays, UINT64_MAX);
    EXPECT_EQ(song.balance, INT64_MIN);
    EXPECT_EQ(song.speed, 0.1f);
    EXPECT_EQ(song.title, "");
    EXPECT_EQ(song.best->id, "best");
    EXPECT_EQ(song.extra["any"].At(4)["deep"], Json(Json::Array()));
    EXPECT_EQ(dynamic_cast<HoldKey&>(*song.keys.at(0)).end, 2);
    EXPECT_EQ(song.keys.at(1)->beat, 3);
    EXPECT_EQ(song.tempo, Tempo::Fast);
    EXPECT_EQ(song.place, Vec2(3, -4));
    EXPECT_EQ(song.color, (Color{1, 0, 0, 128 / 255.f}));

    std::string written = WriteJson(song);
    EXPECT_EQ(WriteJson(ReadJson<Song>(written)), written);
    EXPECT_EQ(WriteJson(ReadJson<Song>(WriteJsonIndented(song))), written);
}

TEST(Json, NullAndMissingLeaveWhatWasThere) {
    Song song = ReadJson<Song>(R"({"id":null,"level":null,"title":null,"parts":null,"best":null})");
    EXPECT_EQ(WriteJson(song), WriteJson(Song()));
    EXPECT_NE(WriteJson(song).find(R"("title":null,"best":null)"), std::string::npos);
    EXPECT_EQ(ReadJson<std::vector<std::shared_ptr<int>>>("[1, null, 2]").size(), 2u);

    song.level = 7;
    ReadJsonInto(song, R"({"id":"b"})");
    EXPECT_EQ(song.level, 7);
}

TEST(Json, SaysWhatIsWrongAndWhere) {
    const std::pair<const char*, const char*> cases[] = {
        {"{\"parts\":[{},\n{\"id\":5}]}", "song.json:2: parts[1].id: expected a text"},
        {R"({"level":"3"})", "song.json:1: level: expected a whole number, found text"},
        {R"({"level":1.5})", "song.json:1: level: expected a whole number"},
        {R"({"level":3000000000})", "song.json:1: level: the number is too large"},
        {R"({"plays":-1})", "song.json:1: plays: expected a whole number from 0"},
        {R"({"tempo":"Medium"})", "song.json:1: tempo: unknown name \"Medium\""},
        {R"({"keys":[{"type":"Part"}]})", "song.json:1: keys[0]: no such type here: \"Part\""},
        {R"({"place":[1]})", "song.json:1: place: expected 2 entries, found 1"},
        {R"({"color":"red"})", "song.json:1: color: expected a colour like \"#D92A5A\""},
        {"[1]", "song.json:1: expected an object, found a list"},
    };
    for (auto& [text, message] : cases) {
        try {
            ReadJson<Song>(text, "song.json");
            ADD_FAILURE() << text;
        } catch (const JsonError& error) {
            EXPECT_EQ(std::string(error.what()), message);
        }
    }
}

TEST(Json, RefusesWhatIsCutOffAnywhere) {
    const std::string text = R"({"id":"ab","parts":[{"id":"x"}],"extra":{"a":[1,2]},"level":12})";
    for (size_t length = 0; length < text.size(); ++length)
        EXPECT_THROW(ReadJson<Song>(text.substr(0, length)), JsonError) << text.substr(0, length);
    EXPECT_THROW(ReadJson<Song>(text + "}"), JsonError);
    EXPECT_THROW(ReadJson<Json>(std::string(100000, '[') + std::string(100000, ']')), JsonError);
}
