// What every answer of the game server has, and how requests count what the player spends.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "engine/data/Json.h"
#include "game/Game.h"

namespace game {

struct ErrorResponse {
    // "MAINTENANCE" and the like, or an id of the table of error codes; empty without an answer.
    std::string type;
    std::string title;
    int status = 0;  // 999: the answer can't be trusted
    std::string detail;
    std::map<std::string, Json> data;
    FIELDS(ErrorResponse, (), type, title, status, detail, data)
};

struct BaseResponse {
    std::shared_ptr<ErrorResponse> error;  // none on success
    bool HasError() const { return error != nullptr; }
    FIELDS(BaseResponse, (), error)
};

// What the player owns before and after an operation, as the game counts it; the server compares.
template <class T>
struct BaseCount {
    T before{}, after{};
    uint32_t Difference() const { return uint32_t(before) - uint32_t(after); }  // what is spent
    FIELDS(BaseCount, (), before, after)
};

// One thing that the player spends.
template <class T>
struct UseObject {
    std::string type;               // "item", "freeOrb" or "paidOrb"
    std::optional<std::string> id;  // of an item
    BaseCount<T> count;
    FIELDS(UseObject, (), type, id, count)
};

}  // namespace game
