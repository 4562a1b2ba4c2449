#include "demo/server/Names.h"

#include "engine/core/Letters.h"

namespace demo {

namespace {

constexpr size_t longestName = 12, longestProfile = 60, longestDeckName = 20;  // in characters, not bytes

bool BeginsCharacter(char c) { return (c & 0xC0) != 0x80; }

size_t Length(std::string_view text) { return size_t(std::count_if(text.begin(), text.end(), BeginsCharacter)); }

bool HasControl(std::string_view text) {
    return std::any_of(text.begin(), text.end(), [](char c) { return (unsigned char)c < ' ' && c != '\n'; });
}

const std::string* ForbiddenWord(const World& world, std::string_view name) {
    const std::string text = engine::ToLower(name);
    for (auto& word : world.forbiddenNames)
        if (text.find(word.id) != text.npos) return &word.id;
    return nullptr;
}

}  // namespace

std::string CheckName(const World& world, const std::string& name) {
    auto refuse = [](const std::string& reason) {
        Refusal refusal{"INVALID_PLAYER_NAME"};
        refusal.data["text"] = reason;
        throw refusal;
    };
    if (name.find_first_not_of(" \n") == name.npos) refuse("Please enter a name.");
    if (Length(name) > longestName) refuse("A name has at most " + std::to_string(longestName) + " characters.");
    if (HasControl(name) || name.find('\n') != name.npos) refuse("This name has characters that can't be shown.");
    if (auto* word = ForbiddenWord(world, name)) refuse("\"" + *word + "\" can't be part of a name.");
    return name;
}

std::string CheckProfile(const World& world, const std::string& text) {
    if (Length(text) > longestProfile || HasControl(text) || ForbiddenWord(world, text))
        throw Refusal{"INVALID_PLAYER_PROFILE"};
    return text;
}

std::string FitDeckName(std::string name) {
    size_t characters = 0;
    auto isTooFar = [&](char c) { return BeginsCharacter(c) && ++characters > longestDeckName; };
    name.erase(std::find_if(name.begin(), name.end(), isTooFar), name.end());
    return name;
}

}  // namespace demo
