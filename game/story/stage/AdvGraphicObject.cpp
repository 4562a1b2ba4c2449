#include "game/story/stage/AdvGraphicObject.h"

#include "engine/core/Guard.h"
#include "engine/scene/SceneBuilder.h"
#include "game/AppLog.h"
#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/sheets/RecordVersion.h"
#include "game/story/stage/AdvClickEvent.h"
#include "game/story/stage/AdvGraphicManager.h"
#include "game/story/stage/AdvGraphicObjectParticle.h"
#include "game/story/stage/AdvGraphicObjectRenderTextureImage.h"
#include "game/story/stage/AdvGraphicRenderTextureManager.h"
#include "game/story/stage/SavedMovements.h"
#include "game/story/stage/effects/AdvMovement.h"

namespace game {

AdvGraphicLayer* AdvGraphicObject::Layer() const { return _layer.Get(); }
AdvGraphicManager& AdvGraphicObject::Manager() const { return _layer->Manager(); }

void AdvGraphicObject::SetLayer(AdvGraphicLayer& layer) {
    _layer = layer;
    _color->SetLayer(layer.EffectColor());
}

float AdvGraphicObject::ToSkippedTime(float seconds) const { return Manager().Page().ToSkippedTime(seconds); }

void AdvGraphicObject::Init(AdvGraphicLayer& layer, const AdvGraphicInfo& info) {
    _layer = layer;
    Transform& place = GetObject().transform;
    place.MakeRect();
    place.Fill();
    place.SetPivot(info.Pivot0.value_or(Vec2(0.5f)));
    MakeColor();
    MakeKind(info);
    Manager().OnInitGraphicObject(*this);
}

void AdvGraphicObject::MakeColor() {
    _color = GetObject().GetOrAdd<AdvEffectColor>();
    _color->SetLayer(_layer->EffectColor());
    _color->OnValueChanged.Subscribe(this, [this](const AdvEffectColor& color) {
        if (_render) _render->OnEffectColorsChange(color);
    });
}

// ---- What shows it

void AdvGraphicObject::MakeKind(const AdvGraphicInfo& info) {
    Object* parent = &GetObject();
    const AdvRenderTextureSetting& offScreen = info.RenderTextureSetting;
    if (offScreen.IsEnabled() && offScreen.Size.x >= 1 && offScreen.Size.y >= 1) {
        _space = Manager().RenderTextureManager().CreateSpace();
        _space->Init(info, Manager().PixelsToUnits);
        auto& image = parent->AddChild(std::string(info.Key())).Add<AdvGraphicObjectRenderTextureImage>();
        image.SetSpace(*_space);
        image.Init(*this);
        _render = image;
        parent = &_space->RenderRoot();
    }
    if (info.IsOverridePrefab()) _target = BuildObject("<" + info.FileName + "/>", *parent).Get<AdvGraphicBase>();
    const ClassInfo* kind = FindClass(info.GetComponentType());
    if (!_target && !kind) AppLog::Error("nothing draws pictures of the type ", info.FileType, ": ", info.FileName);
    if (!_target) {
        Object& child = parent->AddChild(info.FileName);
        child.transform.MakeRect();
        child.transform.Fill();
        _target = kind ? dynamic_cast<AdvGraphicBase&>(child.Add(*kind)) : child.Add<AdvGraphicObjectRawImage>();
    }
    if (!_render) _render = _target;
    _target->Init(*this);
}

void AdvGraphicObject::Draw(AdvGraphicInfoPtr info, float fadeTime) {
    if (_isLeaving) return;
    _wanted = std::move(info);
    _loading.Stop();
    IAssetFile* file = _wanted->File;
    _wantedFile = !file ? AssetFileReference()
                  : file->IsLoaded() ? AssetFileReference(*file)
                                     : Manager().Settings().Files().Load(*file);
    if (HasFile() && _record.empty()) DrawNow(fadeTime);
    else _loading = StartRoutine(DrawWhenLoaded(fadeTime));
}

// Those of a save come together: nobody has to make room for the next one.
Routine AdvGraphicObject::DrawWhenLoaded(float fadeTime) {
    if (!_record.empty()) co_await NextFrame();
    co_await Until([this] { return _record.empty() ? HasFile() : Manager().HasFiles(); });
    DrawNow(fadeTime);
}

void AdvGraphicObject::DrawNow(float fadeTime) {
    const AdvGraphicInfo& info = *_wanted;
    if (_shown && (_shown->IsDifferentGraphicObject(info) || _target->RequiresSwapFade(info))) HandOver(info, fadeTime);
    _target->ChangeResourceOnDraw(info, fadeTime);
    if (_render != _target) _render->ChangeResourceOnDraw(info, fadeTime);
    _shown = _wanted;
    Fit();
    _file = std::exchange(_wantedFile, {});
    _render->OnEffectColorsChange(*_color);
    if (const std::string record = std::exchange(_record, {}); !record.empty())
        Guarded("Reading " + Name() + " of a save", [&] { ReadRecord(record); });
    Manager().OnDrawGraphicObject(*this, info);
}

float AdvGraphicObject::SheetUnit() const {
    const bool isArtist = _shown && _shown->DataType() == "Character";
    const bool isAmongArtists = _layer->LayerType() == AdvLayerType::Character;
    if (isArtist == isAmongArtists) return 1;
    return isArtist ? Manager().PixelsToUnits : 1 / Manager().PixelsToUnits;
}

void AdvGraphicObject::Fit() {
    if (!_shown) return;
    Transform& picture = _render->GetObject().transform;
    if (_render == _target || _shown->IsCanvasComponentType()) _render->ApplyScale(*_shown);
    else picture.SetLocalScale(_layer->Pixel());  // what is in the picture has its scale
    const bool fillsLayer = picture.AnchorMin() == Vec2(0) && picture.AnchorMax() == Vec2(1);
    if (fillsLayer && !_shown->IsOverridePrefab())
        picture.SetSizeDelta(GetObject().transform.Size() * (1 / SheetUnit() - 1));
    const AdvLayerSettingData& layer = _layer->SettingData();
    _render->ApplyAlignment(layer.Alignment, *_shown);
    _render->ApplyFlip(layer.FlipX, layer.FlipY);
}

// The old picture becomes an object of its own, below this one: it goes where this one goes, and leaves. Those that it
// has replaced a moment ago still lie under it.
void AdvGraphicObject::HandOver(const AdvGraphicInfo& info, float fadeTime) {
    Object& object = GetObject().AddChild(Name());
    object.SetSiblingIndex(_render->GetObject().SiblingIndex());
    auto& old = object.Add<AdvGraphicObject>();
    old._layer = _layer;
    object.transform.MakeRect();
    object.transform.Fill();
    object.transform.SetPivot(GetObject().transform.Pivot());
    old.MakeColor();
    old._shown = std::exchange(_shown, nullptr);
    old._file = std::exchange(_file, {});
    old._target = std::exchange(_target, {});
    old._render = std::exchange(_render, {});
    old._space = std::exchange(_space, {});
    old._render->GetObject().SetParent(&object, false);
    old._render->MoveTo(old);
    old._target->MoveTo(old);
    old._color->CopyFrom(*_color);
    _fade.Kill();  // it was the old one's: the new one begins with nothing
    old._swapped = std::exchange(_swapped, {&old});
    if (Manager().IgnoreKeepPositionOnCrossFade) {
        object.transform.SetAnchoredPosition(GetObject().transform.AnchoredPosition());
        GetObject().transform.SetAnchoredPosition(Vec2(0));
    }
    if (info.Pivot0) GetObject().transform.MovePivot(*info.Pivot0);
    MakeKind(info);
    if (auto* choice = old._render->Get<AdvClickEvent>(); choice && _render->GetObject().transform.IsRect())
        _render->GetObject().GetOrAdd<AdvClickEvent>().Click = std::exchange(choice->Click, {});
    old.MakeWay(fadeTime);
}

// ---- Coming and going

void AdvGraphicObject::StartFade(float from, float to, float seconds, std::function<void()> end) {
    _fade.Kill();
    if (const auto before = std::exchange(_fadeEnd, std::move(end))) before();
    _color->SetFadeAlpha(from);
    const auto finish = [this] {
        if (const auto ended = std::exchange(_fadeEnd, {})) ended();
        if (_isLeaving) Clear();
    };
    if (seconds <= 0) {
        _color->SetFadeAlpha(to);
        return finish();
    }
    const auto show = [this](float alpha) { _color->SetFadeAlpha(alpha); };
    _fade = TweenTo<float>(this, from, to, seconds, show)
                .SetEase(Ease::Linear)
                .SetClock(Manager().GetClock())
                .OnComplete(finish);
}

void AdvGraphicObject::FadeIn(float seconds, std::function<void()> end) {
    StartFade(_fade.IsActive() ? _color->FadeAlpha() : 0, 1, seconds, std::move(end));
}

void AdvGraphicObject::FadeOut(float seconds, std::function<void()> end) {
    _isLeaving = true;
    for (const auto older = _swapped; const Ref<AdvGraphicObject>& object : older)
        if (object) object->FadeOut(seconds);  // it would come to light again
    StartFade(_color->FadeAlpha(), 0, seconds, std::move(end));
}

void AdvGraphicObject::MakeWay(float seconds) {
    if (_layer->LayerType() != AdvLayerType::Bg) return FadeOut(seconds);
    for (const auto older = _swapped; const Ref<AdvGraphicObject>& object : older)
        if (object) object->MakeWay(seconds);  // it may still be seen through this one
    _isLeaving = true;
    _render->OnReplaced(seconds);
    StartFade(_color->FadeAlpha(), _color->FadeAlpha(), seconds, {});
}

void AdvGraphicObject::RuleFadeIn(const AdvRuleFadeArgs& args, std::function<void()> end) {
    _render->RuleFadeIn(args, std::move(end));
}

void AdvGraphicObject::RuleFadeOut(const AdvRuleFadeArgs& args, std::function<void()> end) {
    _isLeaving = true;
    _layer->Leave(*this);
    _render->RuleFadeOut(args, [self = Ref(this), end = std::move(end)] {
        if (end) end();
        if (self) self->Clear();
    });
}

void AdvGraphicObject::SkipRuleFade() { _render->SkipRuleFade(); }

bool AdvGraphicObject::IsFading() const {
    const auto* crossFade = dynamic_cast<const AdvCrossFade*>(_target.Get());
    return (crossFade && crossFade->IsCrossFading()) || _fade.IsActive() ||
           std::ranges::any_of(_swapped, [](const Ref<AdvGraphicObject>& old) { return bool(old); });
}

void AdvGraphicObject::SkipFade() {
    if (auto* crossFade = dynamic_cast<AdvCrossFade*>(_target.Get()); crossFade && crossFade->IsCrossFading())
        crossFade->SkipCrossFade();
    _fade.Complete();
    ClearSwapped();
}

void AdvGraphicObject::ClearSwapped() {
    for (const auto old = std::exchange(_swapped, {}); const Ref<AdvGraphicObject>& object : old)
        if (object) object->Clear();
}

void AdvGraphicObject::Clear() {
    if (GetObject().IsDestroyed()) return;
    _isLeaving = true;
    EndValues::Finish(GetObject());  // who waits for them goes on
    if (const auto end = std::exchange(_fadeEnd, {})) end();
    ClearSwapped();
    if (_layer) _layer->RemoveObject(*this);
    GetObject().SetActive(false);
    GetObject().Destroy();
}

void AdvGraphicObject::OnDestroy() {
    if (_layer) _layer->RemoveObject(*this);  // also when it went with an object above it
    if (_space) _space->GetObject().Destroy();
}

// ---- What sheets ask of it

void AdvGraphicObject::SetCommandArg(const StringGridRow& row, float delay) {
    for (const int part : {0, 1}) {
        float pixels = 0;
        if (!TryParseText(row.Cell(part == 0 ? AdvColumnName::Arg4 : AdvColumnName::Arg5), pixels)) continue;
        const MovedValue place(GetObject(), MovedValue::Position, part);
        AdvMovement::Release(GetObject(), {place});
        place.Set(pixels);
        Fit();
    }
    if (delay <= 0) {
        _delayedRows.clear();
        _target->SetCommandArg(row);
    } else {
        const double time = World::Current().time.Now(Manager().GetClock()) + delay;
        _delayedRows.emplace(time, row);
        StartRoutine(TellKindLater(time, delay));
    }
}

Routine AdvGraphicObject::TellKindLater(double time, float delay) {
    constexpr float notice = 0.2f;  // seconds
    if (delay > notice) {
        co_await Seconds(delay - notice, Manager().GetClock());
        if (const auto row = _delayedRows.find(time); row != _delayedRows.end())
            _target->SetCommandArgDelayAdvanceNotification(row->second);
        delay = notice;
    }
    co_await Seconds(delay, Manager().GetClock());
    if (const auto row = _delayedRows.extract(time)) _target->SetCommandArg(row.mapped());
}

void AdvGraphicObject::SetPivot(Vec2 pivot, Vec2 offset, AdvPositionType type) {
    Transform& place = GetObject().transform;
    if (type == AdvPositionType::Direct) return place.MovePivot(pivot);
    const float unit = Manager().PixelsToUnits;
    Vec3 world;
    if (type == AdvPositionType::WorldSpace) {
        CameraManager& cameras = Manager().Cameras();
        CameraRoot* camera = cameras.FindCameraByLayer(_layer->GetObject().layer);
        if (!camera) AppLog::Error("Cant find camera");
        if (!camera) camera = cameras.FindCameraByLayer(0);
        if (!camera) return;
        const Vec2 screen = camera->GetLetterBoxCamera().CurrentSize();
        world = camera->GetCamera().GetObject().transform.Position() + Vec3(((pivot - 0.5f) * screen + offset) / unit, 0);
    } else {
        const Transform& picture = _render->GetObject().transform;
        // A layer that mirrors its pictures leaves their left on the left.
        const Vec2 side = _shown ? glm::sign(Vec2(picture.LocalScale() * _shown->Scale)) : Vec2(1);
        Vec2 point(0);
        if (picture.IsRect()) point = _render->Shown().Center() + (pivot - 0.5f) * side * _render->Shown().Size();
        else AppLog::Error(Name(), "is not RectTransform type");
        const Vec2 scale = picture.LocalScale() / _layer->Pixel();
        if (type == AdvPositionType::SpritePosLocal) point += offset * side;
        if (type == AdvPositionType::SpritePos) point += offset / Vec2(scale.x ? scale.x : 1, scale.y ? scale.y : 1);
        world = picture.ToWorld(Vec3(point, 0));
        if (type == AdvPositionType::SpritePosNoSize) world += Vec3(offset / unit, 0);
    }
    if (place.Size().x > 0 && place.Size().y > 0)
        place.MovePivot((Vec2(place.ToLocal(world)) - place.Rect().min) / place.Size());
}

void AdvGraphicObject::ResetPivot() {
    if (_shown) GetObject().transform.MovePivot(_shown->Pivot0.value_or(Vec2(0.5f)));
}

void AdvGraphicObject::ChangePattern(const std::string& pattern) {
    if (!_isLeaving) _target->ChangePattern(pattern);
}

void AdvGraphicObject::ChangePatternAnimation(const std::string& text) {
    if (_isLeaving) return;
    const auto fail = [](const auto&... parts) { AppLog::Error("ChangePatternAnimationError  ", parts...); };
    if (!_shown) return fail("LastResource is null");
    const auto* character = dynamic_cast<const AdvCharacterSettingData*>(_shown->SettingData());
    if (!character) return fail("characterData is null");
    const auto words = StringGridRow::SplitCell(text);
    float time = 0;
    if (words.size() > 1 && !TryParseText(words[1], time)) return fail(words[1], " is not float string");
    const AdvCharacterSetting& characters = Manager().Settings().Character();
    const auto* row = characters.FindData(AdvCharacterSetting::MakeKey(character->Name, words.empty() ? "" : words[0]));
    const AdvGraphicInfoPtr info = row ? row->Graphics.Main() : nullptr;
    if (!info) return fail("pattern is not pattern name");
    time = std::max(time, 0.001f);
    Draw(info, ToSkippedTime(time));
    if (!info->AnimationState.empty()) _target->ChangeAnimationState(info->AnimationState, time);
}

bool AdvGraphicObject::CheckType(AdvGraphicType type) const {
    if (Name() == Manager().BgSpriteName) return type == AdvGraphicType::Bg;
    const AdvGraphicInfoPtr& info = _wanted ? _wanted : _shown;
    const std::string sheet = info ? info->DataType() : "";
    return (type == AdvGraphicType::Character && sheet == "Character") ||
           (type == AdvGraphicType::Sprite && sheet == "Texture");
}

// ---- Saves

bool AdvGraphicObject::EnableSaveObject() const {
    if (!_shown || _shown->DataType() == "Capture") return false;
    const auto* particle = dynamic_cast<const AdvGraphicObjectParticle*>(_target.Get());
    return !particle || particle->EnableSave();
}

void AdvGraphicObject::Write(BinaryWriter& writer) {
    // A new page begins: what belongs to the last one is done.
    for (const auto& [time, row] : std::exchange(_delayedRows, {})) _target->SetCommandArg(row);
    const EndValues end(GetObject());
    writer.WriteInt(2);
    writer.WriteRectTransform(GetObject().transform);
    writer.WriteBuffer([&] { _color->Write(writer); });
    SavedMovements::Write(GetObject(), writer);
    writer.WriteBuffer([&] { _target->Write(writer); });
}

void AdvGraphicObject::Read(const std::string& record, AdvGraphicInfoPtr info) {
    _record = record;
    Draw(std::move(info), 0);
}

void AdvGraphicObject::ReadRecord(const std::string& record) {
    BinaryReader reader(record);
    const int version = ReadVersion(reader, 2);
    if (version == 2) reader.ReadRectTransform(GetObject().transform);
    else reader.ReadLocalTransform(GetObject().transform);
    Fit();  // a place fills the screen from wherever it stands
    reader.ReadBuffer([&] { _color->Read(reader); });
    SavedMovements::Read(GetObject(), reader, Manager().Settings().Animation());
    if (version > 0) reader.ReadBuffer([&] { _target->Read(reader); });
}

}  // namespace game
