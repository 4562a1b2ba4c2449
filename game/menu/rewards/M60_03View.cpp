#include "game/menu/rewards/M60_03View.h"

#include "game/master/ConstantList.h"

namespace game {

Task<> M60_03View::PlatformOnFocus(bool) {
    const std::vector<GainedObject>& objects = _model->GainedObjects();
    _textTitle->SetText(_model->TitleText());
    const bool isCard = !objects.empty() && objects.front().type == ConstantList::OBJECT_CARD;
    const std::string card = isCard ? objects.front().id : "";
    _card->SetActive(isCard);
    _picture->Show(card);
    _cardTitle->ShowNames(card, 0);
    _reward->GetObject().SetActive(!objects.empty() && !isCard);
    if (!objects.empty()) _reward->SetData(objects.front());
    return {};
}

}  // namespace game
