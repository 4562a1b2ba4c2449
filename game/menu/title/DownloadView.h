// Base of the screens on which content arrives while artists tell about the game.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/menu/parts/CardPortrait.h"
#include "game/menu/title/DownloadModel.h"

namespace game {

class DownloadView : public ScreenView<DownloadModel> {
    std::string _pages;
    bool _mixed = false;
    Ref<Gauge> _slider;
    Ref<Text> _progress, _description, _page;
    Ref<CardPortrait> _image;
    Ref<TweenController> _change;
    FIELDS(DownloadView, (SceneView), _pages, _mixed, _slider, _progress, _description, _page, _image, _change)
    METHODS(DownloadView, SceneView, OnClickPage)

  protected:
    // Fetches what it is for and goes on.
    virtual Task<> Run() { return {}; }

  private:
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override { Run(); }

    void OnClickPage();
    void ShowPage();
};

}  // namespace game
