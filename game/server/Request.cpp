#include "game/server/Request.h"

#include "engine/core/Letters.h"
#include "engine/data/Crypto.h"

namespace game {

GameServerRequest::GameServerRequest() {
    std::string id = RandomBytes(16);
    id[6] = char((id[6] & 0x0f) | 0x40);  // the marks of a random UUID
    id[8] = char((id[8] & 0x3f) | 0x80);
    _messageId = ToHex(id);
    for (size_t dash : {8, 13, 18, 23}) _messageId.insert(dash, 1, '-');
}

std::string GameServerRequest::Api() const {
    std::string path;
    if (Path.empty()) {
        path = ToLower("api/" + std::string(ClassName()));
        std::ranges::replace(path, '_', '/');
        return path;
    }
    // Ids stand in paths as they are. Only what an address can't hold is encoded.
    constexpr std::string_view illegal = " \"#<>\\^`{|}";
    for (char c : Path) {
        bool isLegal = c > ' ' && c < 0x7f && illegal.find(c) == illegal.npos;
        path += isLegal ? std::string(1, c) : '%' + ToHex(std::string(1, c));
    }
    return path;
}

const ErrorResponse& GameServerRequest::ResponseError() const {
    static const ErrorResponse none;
    return HasError() ? *ResponseBase().error : none;
}

}  // namespace game
