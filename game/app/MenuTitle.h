// The title bar that all menus share. A new title fades in over the old one in the other of two slots.
#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/app/TweenController.h"

namespace game {

class MasterUtility;

enum class TitleSpriteKind { Shop, Member, Live, Story, Gacha, Common };
ENUM_NAMES(TitleSpriteKind, Shop, Member, Live, Story, Gacha, Common)

class MenuTitle : public Component {
  public:
    struct SpriteType {
        TitleSpriteKind type = TitleSpriteKind::Common;
        SpriteName sprite;
        FIELDS(SpriteType, (), type, sprite)
    };

    // Texts by key, above a screen whose canvas has that order. raiseOnly: a bar that stands higher is lowered
    // only after the old title has had time to fade.
    void Show(const std::string& title, const std::string& subTitle, TitleSpriteKind kind, int sortOrder,
              bool raiseOnly);
    void Hide();

  private:
    // One of the two lines of the bar, with its two slots.
    struct Line {
        const std::vector<Ref<Text>>& texts;
        const std::vector<Ref<Picture>>& images;
        const std::vector<Ref<TweenController>>& tweens;
        const std::vector<SpriteType>& sprites;
        std::string& key;
        int& slot;
    };
    Line TitleLine() { return {_textTitles, _imageTitles, _tweenTitles, _spriteTitleType, _titleKey, _titleSlot}; }
    Line SubTitleLine() {
        return {_textSubTitles, _imageSubTitles, _tweenSubTitles, _spriteSubTitleType, _subTitleKey, _subTitleSlot};
    }
    Task<> Start() override;
    void Change(Line line, const std::string& key, TitleSpriteKind kind);
    void Clear(Line line);
    Task<> LowerLater();
    Routine DisableLater();

    Ref<Canvas> _canvas;
    std::vector<Ref<Text>> _textTitles, _textSubTitles;
    std::vector<Ref<Picture>> _imageTitles, _imageSubTitles;
    std::vector<Ref<TweenController>> _tweenTitles, _tweenSubTitles;
    std::vector<SpriteType> _spriteTitleType, _spriteSubTitleType;
    FIELDS(MenuTitle, (), _canvas, _textTitles, _textSubTitles, _imageTitles, _imageSubTitles, _tweenTitles,
           _tweenSubTitles, _spriteTitleType, _spriteSubTitleType)

    Inject<MasterUtility> _texts;
    std::string _titleKey, _subTitleKey;
    int _titleSlot = -1, _subTitleSlot = -1;
    int _order = 0;  // of its canvas for the screen that has shown it last
};

}  // namespace game
