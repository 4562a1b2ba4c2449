#include "game/characters/LipsDeformer.h"

#include <numeric>

#include "engine/core/Letters.h"
#include "engine/core/World.h"
#include "game/characters/FacialExpression.h"

namespace game {

namespace {
constexpr float lettersPerSecond = 18;
constexpr float quick = 22;  // about 0.2 s from one shape to the next
}

void LipsDeformer::Reset() { _face = Face::Below(GetObject()); }

void LipsDeformer::Attach(std::function<SoundLevel()> voice) {
    _voice = std::move(voice);
    _words.clear();
}

void LipsDeformer::Say(std::string_view words) {
    _words = words;
    _letter = 0;
}

// What is bright is said with spread lips, what is dark with round ones, and what is loud with an open mouth.
LipsDeformer::Vowels LipsDeformer::Hear(const SoundLevel& level) {
    constexpr float full = 0.14f;  // the loudness of a clear word
    enum { A, I, U, E, O };
    constexpr std::array<std::pair<float, int>, 5> places{{{350, U}, {600, O}, {950, A}, {1500, E}, {2300, I}}};
    const float open = std::min(level.loudness / full, 1.f);
    const auto above = std::ranges::find_if(places, [&](auto& place) { return place.first > level.pitch; });
    Vowels vowels{};
    if (above == places.begin() || above == places.end()) {
        vowels[size_t(above == places.end() ? I : U)] = open;
        return vowels;
    }
    const auto below = above - 1;
    const float share = (level.pitch - below->first) / (above->first - below->first);
    vowels[size_t(below->second)] = open * (1 - share);
    vowels[size_t(above->second)] = open * share;
    return vowels;
}

LipsDeformer::Vowels LipsDeformer::Read(std::string_view words, float letter) {
    constexpr std::string_view vowels = "aiueo", closed = "mbp.,!? ";
    Vowels shape{};
    const size_t at = size_t(letter);
    if (at >= words.size()) return shape;
    const char now = ToLower(words[at]);
    // Consonants are said on the way to the next vowel; letters of other scripts are all open.
    if (closed.find(now) != closed.npos) return shape;
    for (size_t i = at; i < std::min(at + 3, words.size()); ++i)
        if (const size_t vowel = vowels.find(ToLower(words[i])); vowel != vowels.npos) {
            shape[vowel] = i == at ? 0.85f : 0.4f;
            return shape;
        }
    shape[uint8_t(now) < 128 ? 3 : at / 3 % 5] = uint8_t(now) < 128 ? 0.3f : 0.7f;
    return shape;
}

// Before the model is drawn: its view comes later in the order.
void LipsDeformer::LateUpdate() {
    if (!IsReady()) return;
    const float seconds = World::Current().time.delta;
    Vowels wanted{};
    if (_voice) wanted = Hear(_voice());
    if (!_words.empty()) {
        wanted = Read(_words, _letter);
        if ((_letter += seconds * lettersPerSecond) >= float(_words.size())) _words.clear();
    }
    Form(wanted, seconds);
    Rest(seconds);
}

void LipsDeformer::Form(const Vowels& wanted, float seconds) {
    const Vowels before = _shown;
    constexpr float shut = 0.01f;
    for (size_t i = 0; i < _shown.size(); ++i) {
        _shown[i] += (wanted[i] - _shown[i]) * std::min(seconds * quick, 1.f);
        if (wanted[i] == 0 && _shown[i] < shut) _shown[i] = 0;
    }
    if (before == _shown) return;  // others may move the mouth then
    const std::array shapes{_face->MouthA(), _face->MouthI(), _face->MouthU(), _face->MouthE(), _face->MouthO()};
    for (size_t i = 0; i < shapes.size(); ++i) _face->FaceMesh()->SetWeight(shapes[i], _shown[i] * 100);
}

// Who is sad doesn't smile between two syllables.
void LipsDeformer::Rest(float seconds) {
    const auto* expression = Get<FacialExpression>();
    auto [mouth, weight] = expression ? expression->LentMouth() : std::pair(-1, 0.f);
    if (!_face->IsShutMouth(mouth)) mouth = -1;
    if (mouth != std::exchange(_restShape, mouth)) _rest = _face->FaceMesh()->Weight(mouth);
    if (mouth < 0) return;
    const float open = std::min(std::accumulate(_shown.begin(), _shown.end(), 0.f), 1.f);
    _rest += (weight * (1 - open) - _rest) * std::min(seconds * quick, 1.f);
    _face->FaceMesh()->SetWeight(mouth, _rest);
}

}  // namespace game
