#include "game/menu/account/TermsOfServiceModel.h"

#include "game/Installer.h"
#include "game/PlayerPrefsKeys.h"

namespace game {

using Keys = PlayerPrefsKeys;

static const Installer installer([](Container& services) { services.Bind<TermsOfServiceModel>(); });

bool TermsOfServiceModel::IsTermsAccepted() const {
    // Earlier games kept only the day on which the first version was accepted.
    if (Keys::GetInt(Keys::MENU_TERMS_VERSION) == 0 && !Keys::GetString(Keys::MENU_TERMS_DATE).empty())
        Keys::SetInt(Keys::MENU_TERMS_VERSION, 1, true);
    return Keys::GetInt(Keys::MENU_TERMS_VERSION) >= _session->TermsVersion;
}

void TermsOfServiceModel::SaveAcceptedTermsVersion(bool accepted) {
    if (accepted) Keys::SetInt(Keys::MENU_TERMS_VERSION, _session->TermsVersion, true);
}

}  // namespace game
