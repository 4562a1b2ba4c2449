// What a desktop shows in place of a video advert: a few pictures that reward whoever sees them to the end.
#pragma once

#include "engine/core/Object.h"
#include "engine/device/Adverts.h"
#include "engine/ui/Text.h"

class SponsorClip : public engine::Component {
  public:
    static std::shared_ptr<engine::Advert> Make();

    bool IsSeen() const { return _isSeen; }
    bool IsClosed() const { return _isClosed; }

  private:
    engine::Ref<engine::Object> _waiting;  // for the end
    engine::Ref<engine::Text> _secondsLeft;
    FIELDS(SponsorClip, (), _waiting, _secondsLeft)
    METHODS(SponsorClip, Component, ShowSecondsLeft, OnEnd, OnClickClose)

    void ShowSecondsLeft(int seconds) { _secondsLeft->SetText(std::to_string(seconds)); }
    void OnEnd();
    void OnClickClose() { _isClosed = true; }

    bool _isSeen = false, _isClosed = false;
};
