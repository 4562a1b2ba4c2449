// Moves the lips: with a voice that is heard, or with words that only stand there.
//
//   _lips->Attach([&voice] { return voice.Level(); });      // a SoundSource
//   _lips->Say("One more song?");
//
// The expression must leave the mouth alone meanwhile: FacialExpression::LipSyncOn. A mouth that it closes is seen
// while the lips are shut.
#pragma once

#include "engine/audio/SoundLevels.h"
#include "game/characters/Face.h"

namespace game {

class LipsDeformer : public Component {
  public:
    // The model has a face by now.
    bool IsReady() const { return _face && _face->FaceMesh() && _face->FaceMesh()->Count() > 0; }
    void Attach(std::function<SoundLevel()> voice);
    void Detach() { _voice = nullptr; }
    // For as long as it takes to say the words.
    void Say(std::string_view words);
    bool IsSaying() const { return !_words.empty(); }
    void Reset();

    // How open the mouth is for each vowel: a, i, u, e, o.
    using Vowels = std::array<float, 5>;
    static Vowels Hear(const SoundLevel& level);
    static Vowels Read(std::string_view words, float letter);

  private:
    void Author() override { Reset(); }
    void LateUpdate() override;
    void Form(const Vowels& wanted, float seconds);
    void Rest(float seconds);

    Ref<Face> _face;
    FIELDS(LipsDeformer, (), _face)

    std::function<SoundLevel()> _voice;
    std::string _words;
    float _letter = 0;  // that is being said
    Vowels _shown{};
    int _restShape = -1;  // the expression's mouth
    float _rest = 0;
};

}  // namespace game
