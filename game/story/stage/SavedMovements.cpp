#include "game/story/stage/SavedMovements.h"

#include "game/story/stage/effects/AdvAnimationPlayer.h"
#include "game/story/stage/effects/AdvTweenPlayer.h"

namespace game {

void SavedMovements::Write(Object& object, BinaryWriter& writer) {
    writer.WriteBuffer([&] { AdvTweenPlayer::WriteSaveDataAll(object, writer); });
    writer.WriteBuffer([&] { AdvAnimationPlayer::WriteSaveDataAll(object, writer); });
}

void SavedMovements::Read(Object& object, BinaryReader& reader, const AdvAnimationSetting& clips) {
    reader.ReadBuffer([&] { AdvTweenPlayer::ReadSaveDataAll(object, reader); });
    reader.ReadBuffer([&] { AdvAnimationPlayer::ReadSaveDataAll(object, reader, clips); });
}

}  // namespace game
