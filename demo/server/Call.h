// One request while it is being answered, with all that a rule may need.
#pragma once

#include "demo/server/Account.h"
#include "demo/server/Database.h"
#include "demo/server/Faults.h"
#include "demo/server/Keys.h"

namespace demo {

constexpr long mostPages = 10'000;  // that a request may ask for

struct Call {
    Database& database;
    const Keys& keys;
    const World& world;
    Faults& faults;
    std::mt19937_64& random;
    DateTime now;
    std::string address;  // of this server, "http://127.0.0.1:8080"
    std::string appVersion, contentVersion;

    std::string path;                          // "api/decks/2"
    std::vector<std::string> names;            // the parts of the path that the route leaves open
    std::map<std::string, std::string> query;  // what follows "?"
    const Json body = {};                      // constant, so that asking for a member never adds it
    std::string message;                       // its id

    std::unique_ptr<Account> player;  // who asks; null before the login
    Answer answer;

    Account& Player() { return *player; }
    const std::string& Name(size_t index = 0) const { return names.at(index); }
    uint64_t Number(size_t index = 0) const { return std::strtoull(Name(index).c_str(), nullptr, 10); }
    std::string Query(const std::string& name) const { return query.contains(name) ? query.at(name) : ""; }
    // A number from 1 to `most`.
    long Count(const std::string& name, long most) const {
        return std::clamp(std::atol(Query(name).c_str()), 1L, most);
    }
    std::optional<std::string> Strike(std::string_view fault) { return faults.Strike(fault, path); }
    std::string PictureUrl(std::string_view picture) const {
        return picture.empty() ? "" : address + "/" + std::string(picture) + ".png";
    }
};

}  // namespace demo
