// The debug menu: the account, the server's environment, downloadable content, messages, graphics and films, each by
// hand, with what the server has answered.
#pragma once

#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/video/MoviePlayer.h"
#include "game/app/GraphicsOption.h"
#include "game/menu/debug/DebugMenuModel.h"
#include "game/menu/debug/ServerSelectButton.h"
#include "game/menu/debug/ToolView.h"

namespace game {

class M93_01View : public ToolView {
    Ref<Text> _txtAuthInfo, _txtEnv, _txtAddressableState, _txtNotification, _txtMovie;
    Ref<InputField> _txtPlayerName;
    Ref<ServerSelectButton> _server;
    Ref<MoviePlayer> _vpVideoPlayer;
    Ref<Dropdown> _ddVideoPlayerVideo;
    FIELDS(M93_01View, (ToolView), _txtAuthInfo, _txtEnv, _txtAddressableState, _txtNotification, _txtMovie,
           _txtPlayerName, _server, _vpVideoPlayer, _ddVideoPlayerVideo)
    METHODS(M93_01View, ToolView, OnClickCreatePlayer, OnClickLogin, OnClickGetPlayer, OnClickSetPlayerName, OnClickEnv,
            OnClickInitContent, OnClickLoadCatalog, OnClickCheckUpdate, OnClickUpdateCatalog, OnClickGetInfo,
            OnClickClearCache, OnClickRegister, OnClickLow, OnClickHigh, OnClickPlayMovie)

    Task<> Start() override;
    // What it says, once it is known.
    static Task<> Tell(Ref<Text> text, Task<std::string> answer);

    Task<> OnClickCreatePlayer();
    Task<> OnClickLogin();
    Task<> OnClickGetPlayer();
    void OnClickSetPlayerName() { _menu->SetPlayerNameAsync(_txtPlayerName->GetText()); }
    void OnClickEnv() { Tell(_txtEnv, _menu->ReadEnvironmentAsync()); }

    void OnClickInitContent() { Tell(_txtAddressableState, _menu->InitializeContentAsync()); }
    void OnClickLoadCatalog() { Tell(_txtAddressableState, _menu->LoadCatalogAsync()); }
    void OnClickCheckUpdate() { Tell(_txtAddressableState, _menu->CheckCatalogAsync()); }
    void OnClickUpdateCatalog() { Tell(_txtAddressableState, _menu->UpdateCatalogAsync()); }
    void OnClickGetInfo() { Tell(_txtAddressableState, _menu->CountOutdatedFilesAsync()); }
    void OnClickClearCache();

    void OnClickRegister() { Tell(_txtNotification, _menu->RegisterForMessagesAsync()); }
    void OnClickLow() { GraphicsQualitySettings::Apply(GraphicsQuality::Low); }
    void OnClickHigh() { GraphicsQualitySettings::Apply(GraphicsQuality::High); }
    void OnClickPlayMovie();

    Inject<DebugMenuModel> _menu;
};

}  // namespace game
