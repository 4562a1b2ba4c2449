// Moves the lips of whoever speaks. The story's voices are shown to it before they are heard:
//
//   lips.AttachToLipSyncCharacter(source, "Koharu", milliseconds);
//   while (!lips.IsAttachingToLipSyncCharacterCompleted("Koharu")) co_await NextFrame();
//   lips.AttachPlaybackToLipSyncCharacter(source->Play(), "Koharu");
//
// This one knows nobody: voices play at once.
#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "game/Game.h"

namespace engine {
class SoundSource;
}

namespace game {

class LipSyncController {
  public:
    virtual ~LipSyncController() = default;

    virtual void AttachToLipSyncCharacter(std::shared_ptr<SoundSource> /*source*/, std::string_view /*label*/,
                                          std::int64_t /*milliseconds*/) {}
    // The one who spoke before has closed their mouth.
    virtual bool IsAttachingToLipSyncCharacterCompleted(std::string_view /*label*/) const { return true; }
    virtual void AttachPlaybackToLipSyncCharacter(std::uint32_t /*playback*/, std::string_view /*label*/) {}
};

}  // namespace game
