#include "game/menu/debug/M93_01View.h"

namespace game {

Task<> M93_01View::Start() {
    co_await SceneView::Start();
    _txtAuthInfo->SetText(_menu->AuthInfo());
    const auto ask = [this] { Tell(_txtEnv, _menu->AskServerAsync()); };
    _server->Initialize("This build's server", _menu->ServerEndpoint(), ask);
    ask();  // nothing can be sent before
    _ddVideoPlayerVideo->SetOptions(_menu->MovieNames());
    _vpVideoPlayer->Ended.Subscribe(this, [this] {
        if (_vpVideoPlayer->Seconds() == 0) _txtMovie->SetText("Can't be played: " + _txtMovie->GetText());
    });
}

Task<> M93_01View::Tell(Ref<Text> text, Task<std::string> answer) {
    text->SetText("...");
    text->SetText(co_await answer);
}

Task<> M93_01View::OnClickCreatePlayer() {
    co_await _menu->CreatePlayerAsync();
    _txtAuthInfo->SetText(_menu->AuthInfo());
}

Task<> M93_01View::OnClickLogin() {
    co_await _menu->LoginAsync();
    _txtAuthInfo->SetText(_menu->AuthInfo());
}

Task<> M93_01View::OnClickGetPlayer() {
    _txtPlayerName->SetText(co_await _menu->ReadPlayerNameAsync());
    _txtAuthInfo->SetText(_menu->AuthInfo());
}

void M93_01View::OnClickClearCache() {
    _menu->ClearContentCache();
    _txtAddressableState->SetText("Nothing is downloaded any more");
}

void M93_01View::OnClickPlayMovie() {
    const auto& movies = _ddVideoPlayerVideo->Options();
    if (movies.empty()) return;
    const std::string address = _menu->MovieAddress(movies.at(size_t(_ddVideoPlayerVideo->value.Get())));
    _txtMovie->SetText(address);
    _vpVideoPlayer->Play(address);
}

}  // namespace game
