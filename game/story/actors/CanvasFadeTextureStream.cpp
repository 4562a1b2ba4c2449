#include "game/story/actors/CanvasFadeTextureStream.h"

#include "engine/core/World.h"
#include "game/story/PageNow.h"
#include "game/story/actors/StoryFilm.h"

namespace game {

void CanvasFadeTextureStream::Play() {
    _run.Stop();
    _run = StartRoutine(Run());
}

void CanvasFadeTextureStream::OnEffectColorsChange(const AdvEffectColor& color) {
    Get<MoviePlayer>()->SetTint(color.MulColor());
}

Routine CanvasFadeTextureStream::Run() {
    _isPlaying = true;
    const Clock clock = unscaledTime ? Clock::Unscaled : Clock::Game;
    auto* screen = Get<MoviePlayer>();
    const PageNow* page = GetScene().container.TryGet<PageNow>();  // in a story it takes the taps
    const auto isTapped = [&] { return _isTapped || (page && page->isTapped); };
    screen->SetAlpha(0);
    co_await NextFrame(2);  // the tap that has led here isn't meant
    for (const FadeTextureInfo& info : fadeTextures) {
        const auto isSkipped = [&] { return isTapped() && (allowSkip || info.allowSkip); };
        bool endsAll = false;
        screen->SetAddress(info.texture);  // a film doesn't begin with the picture before it
        if (!info.texture.empty()) {
            for (const auto [from, seconds] : {std::pair(0.f, info.fadeInTime), {1.f, info.duration}})
                for (float passed = 0; passed < seconds && !isSkipped();) {
                    screen->SetAlpha(from < 1 ? passed / seconds : 1);
                    co_await NextFrame();
                    passed += World::Current().time.Delta(clock);
                }
            endsAll = isTapped() && allowAllSkip;
            const float shown = screen->Alpha();
            for (float passed = 0; passed < info.fadeOutTime;) {
                screen->SetAlpha(shown * (1 - passed / info.fadeOutTime));
                co_await NextFrame();
                passed += World::Current().time.Delta(clock);
            }
            screen->SetAlpha(0);
        } else if (!info.moviePath.empty()) {
            screen->SetAlpha(1);
            if (page) GetObject().GetOrAdd<StoryFilm>().Play(info.moviePath, false);  // as loud as the story's music
            else screen->Play(info.moviePath);
            while (screen->IsPlaying() && !isSkipped()) co_await NextFrame();
            endsAll = isTapped() && allowAllSkip;
            screen->Stop();
        }
        if (endsAll) break;
        co_await NextFrame();
    }
    _isPlaying = false;
}

}  // namespace game
