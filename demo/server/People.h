// Other players, be they real or the computer's.
#pragma once

#include "demo/server/Call.h"

namespace demo {

std::optional<Save> LoadSave(Database& database, uint64_t player);  // of a real one
void StoreSave(Database& database, const Save& save);

void ForgetPlayer(Database& database, uint64_t player);  // with all that belongs to him

// How this player sees another one; nothing when there is none with this id.
std::optional<Friend> FindPerson(Call& call, uint64_t id);

// Ids of those who may lend a card: friends first, then others.
std::vector<uint64_t> FindSupporters(Call& call);

// relation: friend, request or approval
void SetRelation(Call& call, uint64_t player, uint64_t other, std::string_view relation);  // "" ends it
int CountRelations(Call& call, uint64_t player, std::string_view relation);

// What the computer players are to a new player, and their answers to requests since the last login.
void MeetComputerPlayers(Call& call, std::string ComputerPlayerRow::*relation = &ComputerPlayerRow::relation);
void LetComputerPlayersAnswer(Call& call);

}  // namespace demo
