// One picture on the stage, known by its name: a place, an artist, a thing. It is a rectangle as large as its layer; a
// component of the right kind on a child of it shows what is drawn.
#pragma once

#include "engine/motion/Tween.h"
#include "game/story/PageNow.h"
#include "game/story/AdvTime.h"
#include "game/story/files/IAssetFile.h"
#include "game/story/stage/AdvGraphicBase.h"

namespace game {

class AdvGraphicLayer;
class AdvGraphicManager;
class AdvRenderTextureSpace;

enum class AdvGraphicType { Bg, Character, Sprite };
enum class AdvPositionType { SpritePos, SpritePosLocal, SpritePosNoSize, WorldSpace, Direct };
ENUM_NAMES(AdvPositionType, SpritePos, SpritePosLocal, SpritePosNoSize, WorldSpace, Direct)

class AdvGraphicObject : public Component, public IAdvFadeSkippable {
  public:
    void Init(AdvGraphicLayer& layer, const AdvGraphicInfo& info);
    const std::string& Name() const { return GetObject().name; }
    AdvGraphicLayer* Layer() const;
    void SetLayer(AdvGraphicLayer& layer);
    AdvGraphicManager& Manager() const;
    float ToSkippedTime(float seconds) const;

    // ---- Drawing
    // Shows it as soon as its file is there. What can't change in place becomes another picture: place, colour and movements
    // stay, and the old one goes as the new one comes.
    void Draw(AdvGraphicInfoPtr info, float fadeTime);
    void Fit();  // into its layer, once more
    // How long a unit of its sheet is on its layer. Sheets count as the layers for which they are made.
    float SheetUnit() const;
    bool IsLoading() const { return _loading.IsRunning(); }
    bool HasFile() const { return !_wantedFile || _wantedFile->IsLoaded(); }
    const AdvGraphicInfo* LastResource() const { return _shown.get(); }
    // The kind that draws, and the one that is seen on the layer: another one when it is drawn through a texture.
    AdvGraphicBase* TargetObject() const { return _target.Get(); }
    AdvGraphicBase* RenderObject() const { return _render.Get(); }
    AdvEffectColor& EffectColor() const { return *_color; }

    // ---- Coming and going. A newer fade takes over from the present strength and ends the one before.
    void FadeIn(float seconds, std::function<void()> end = {});
    void FadeOut(float seconds, std::function<void()> end = {});  // and then it is cleared
    bool IsLeaving() const { return _isLeaving; }
    // For another picture that comes in so many seconds: a place stays under it and goes then, all others fade.
    void MakeWay(float seconds);
    void RuleFadeIn(const AdvRuleFadeArgs& args, std::function<void()> end) override;
    void RuleFadeOut(const AdvRuleFadeArgs& args, std::function<void()> end) override;
    void SkipRuleFade() override;

    // An older picture that goes as this one comes: it ends with this one at the latest.
    void AddSwapFadeObject(AdvGraphicObject& object) { _swapped.push_back(&object); }
    bool IsFading() const;
    void SkipFade();
    void Clear();  // at once

    // ---- What sheets ask of it
    // The row that drew it: its place (Arg4, Arg5), and what its kind reads.
    void SetCommandArg(const StringGridRow& row, float delay = 0);
    // It turns and grows about this point from now on and stays where it is.
    void SetPivot(Vec2 pivot, Vec2 offset, AdvPositionType type);
    void ResetPivot();
    void ChangePattern(const std::string& pattern);
    void ChangePatternAnimation(const std::string& text);  // "smile, 0.3": the pattern and seconds
    bool CheckType(AdvGraphicType type) const;

    // ---- Saves
    bool EnableSaveObject() const;
    void Write(BinaryWriter& writer);
    void Read(const std::string& bytes, AdvGraphicInfoPtr info);

  private:
    FIELDS(AdvGraphicObject, ())
    METHODS(AdvGraphicObject, Component, ChangePattern, ChangePatternAnimation)
    void OnDestroy() override;

    void MakeColor();
    void MakeKind(const AdvGraphicInfo& info);
    Routine DrawWhenLoaded(float fadeTime);
    void DrawNow(float fadeTime);
    void HandOver(const AdvGraphicInfo& info, float fadeTime);
    void StartFade(float from, float to, float seconds, std::function<void()> end);
    void ClearSwapped();
    Routine TellKindLater(double time, float delay);
    void ReadRecord(const std::string& record);

    Ref<AdvGraphicLayer> _layer;
    Ref<AdvGraphicBase> _target, _render;
    Ref<AdvEffectColor> _color;
    Ref<AdvRenderTextureSpace> _space;
    AdvGraphicInfoPtr _shown, _wanted;  // the second: as soon as its file is there
    AssetFileReference _file, _wantedFile;
    RoutineHandle _loading;
    Tween _fade;
    std::function<void()> _fadeEnd;
    bool _isLeaving = false;
    std::vector<Ref<AdvGraphicObject>> _swapped;
    std::multimap<double, StringGridRow> _delayedRows;  // for the kind, each at its time
    std::string _record;                                // of a save, read once the picture is there
};

}  // namespace game
