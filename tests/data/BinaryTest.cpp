#include "engine/data/Binary.h"

#include <gtest/gtest.h>

#include "engine/core/World.h"

using namespace engine;

TEST(BinaryTest, WritesTheBytesOfTheFormat) {
    BinaryWriter writer;
    writer.WriteInt(-2);
    writer.WriteBool(true);
    writer.WriteText("é");
    writer.WriteBuffer([&] { writer.WriteFloat(1); });
    writer.WriteBuffer([] {});
    using namespace std::literals;
    EXPECT_EQ(writer.Take(), "\xfe\xff\xff\xff\1\2\xc3\xa9\4\0\0\0\0\0\x80\x3f\0\0\0\0"sv);
    writer.WriteText(std::string(300, 'x'));
    EXPECT_EQ(writer.Bytes().substr(0, 3), "\xac\2x");
    EXPECT_EQ(BinaryReader(writer.Bytes()).ReadText().size(), 300);
}

TEST(BinaryTest, PlacesComeBack) {
    World world;
    Object& root = world.CreateScene("Test").AddRoot("root");
    Transform &from = root.AddChild("from").transform, &to = root.AddChild("to").transform;
    from.SetAnchors({0, 1}, {0.5f, 1});
    from.SetPivot({0, 0.25f});
    from.SetSizeDelta({30, 40});
    from.SetLocalPosition({10, 20, 5});
    from.SetLocalAngles({0, 180, 30});
    from.SetLocalScale({-1, 2, 1});
    BinaryWriter writer;
    writer.WriteRectTransform(from);
    EXPECT_EQ(writer.Bytes().size(), 20 * sizeof(float));
    to.MakeRect();
    BinaryReader reader(writer.Bytes());
    reader.ReadRectTransform(to);
    EXPECT_EQ(reader.Left(), 0);
    EXPECT_EQ(to.WorldMatrix(), from.WorldMatrix());
    EXPECT_EQ(to.Rect(), from.Rect());
}

// Whoever reads a save in this way gets past what is damaged in it.
TEST(BinaryTest, DamageStaysInItsBuffer) {
    BinaryWriter writer;
    writer.WriteBuffer([&] { writer.WriteInt(7); });
    writer.WriteText("next");
    int value = 0;
    const std::function<void(BinaryReader&)> contents[] = {
        [](BinaryReader&) {},                                          // too little
        [&](BinaryReader& reader) { value = int(reader.ReadLong()); },  // too much
        [](BinaryReader& reader) { reader.ReadCount(); },              // seven entries in no bytes
        [](BinaryReader&) { throw std::runtime_error("no such layer"); },
    };
    for (auto& content : contents) {
        BinaryReader reader(writer.Bytes());
        EXPECT_FALSE(reader.ReadBuffer([&] { content(reader); }));
        EXPECT_EQ(reader.ReadText(), "next");
    }
    BinaryReader reader(writer.Bytes());
    EXPECT_TRUE(reader.ReadBuffer([&] { value = reader.ReadInt(); }));
    EXPECT_EQ(value, 7);
}

TEST(BinaryTest, LengthsThatDontFitAreRefused) {
    for (const int length : {-1, 5, INT32_MAX}) {
        BinaryWriter writer;
        writer.WriteInt(length);
        writer.WriteInt(0);
        EXPECT_THROW(BinaryReader(writer.Bytes()).ReadBytes(), BinaryError) << length;
        EXPECT_THROW(BinaryReader(writer.Bytes()).SkipBuffer(), BinaryError) << length;
        EXPECT_THROW(BinaryReader(writer.Bytes()).ReadCount(), BinaryError) << length;
    }
    EXPECT_THROW(BinaryReader("\x7f").ReadText(), BinaryError);
    EXPECT_THROW(BinaryReader("\xff\xff\xff\xff\xff\xff").ReadText(), BinaryError);
    EXPECT_THROW(BinaryReader("\xff\xff\xff\xff").ReadFloat(), BinaryError);
}
