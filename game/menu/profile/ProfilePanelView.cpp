#include "game/menu/profile/ProfilePanelView.h"

namespace game {

void ProfilePanelView::Show(const Profile& profile) {
    _textUserId->SetText(_profile->GetText("UI_TEXT_USER_ID", TextArguments{profile.playerId}));
    _textProfile->SetText(profile.comment);
    const ProfileCard& card = profile.supportCard;
    _cardIcon->Show(card.id, card.rank, _profile->GetText("UI_TEXT_CARD_LEVEL", TextArguments{card.level}));
    for (size_t i = 0; i < _titleIcons.size(); ++i) _titleIcons[i]->Show(profile.titleIds[i]);
}

void ProfilePanelView::OpenTitle(const TitlePlace& place) { _details->Open("title", place.titleId); }

}  // namespace game
