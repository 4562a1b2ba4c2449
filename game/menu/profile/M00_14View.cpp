#include "game/menu/profile/M00_14View.h"

namespace game {

Task<> M00_14View::PlatformOnFocus(bool isLoad) {
    const Profile profile = _profile->GetOther();
    Show(profile);
    _textPlayerName->SetText(profile.name);
    _textLoginDate->SetText(_profile->GetLastLogin());
    return ProfilePanelView::PlatformOnFocus(isLoad);
}

}  // namespace game
