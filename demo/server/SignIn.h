// The sign-in page's side of account linking.
#pragma once

#include <optional>

#include "demo/server/Database.h"

namespace demo {

// Signs in with e-mail and password; an unknown address makes a new account. Gives the address of the
// game's own scheme that the page leads to, or nothing when the password is wrong.
std::optional<std::string> FinishSignIn(Database& database, const std::string& session, const std::string& email,
                                        const std::string& password);

}  // namespace demo
