// Records of several things in a save, each under the thing's name. Who is no longer there when it is loaded is left out.
//
//   WriteNamedRecords(writer, _cameras);
//   ReadNamedRecords(reader, [this](std::string_view name) { return FindCameraRoot(name); });
#pragma once

#include "game/story/sheets/RecordVersion.h"

namespace game {

template <class Things>
void WriteNamedRecords(BinaryWriter& writer, const Things& things) {
    writer.WriteInt(0);  // version
    writer.WriteInt(int32_t(things.size()));
    for (const auto& thing : things) {
        writer.WriteText(thing->Name());
        writer.WriteBuffer([&] { thing->Write(writer); });
    }
}

template <class Find>
void ReadNamedRecords(BinaryReader& reader, Find find) {
    ReadVersion(reader);
    for (int32_t left = reader.ReadCount(); left > 0; --left) {
        auto* thing = find(reader.ReadText());
        if (thing) reader.ReadBuffer([&] { thing->Read(reader); });
        else reader.SkipBuffer();
    }
}

}  // namespace game
