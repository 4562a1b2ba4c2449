#include "game/menu/debug/ReadableAnswer.h"

#include <sstream>

#include "engine/data/Json.h"

namespace game {

namespace {

bool IsSecret(std::string_view name) { return name.ends_with("oken") || name.ends_with("assword"); }

Json WithoutSecrets(const Json& value) {
    if (value.IsArray()) {
        Json::Array items;
        for (const Json& item : value.Items()) items.push_back(WithoutSecrets(item));
        return items;
    }
    if (!value.IsObject()) return value;
    Json::Object members;
    for (const auto& [name, member] : value.Members())
        members.emplace_back(name, IsSecret(name) ? Json(MaskedSecret(member.Text())) : WithoutSecrets(member));
    return members;
}

}  // namespace

std::vector<std::string> ReadableAnswer(std::string_view body) {
    std::string text(body);
    try {
        text = WriteJsonIndented(WithoutSecrets(ReadJson<Json>(body)));
    } catch (const JsonError&) {  // a page of some server on the way
    }
    std::vector<std::string> lines;
    std::istringstream stream(text);
    for (std::string line; std::getline(stream, line);) lines.push_back(std::move(line));
    return lines;
}

std::string MaskedSecret(std::string_view secret) { return secret.empty() ? "none" : "••••••••"; }

}  // namespace game
