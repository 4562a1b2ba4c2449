#include "game/story/stage/AdvGraphicLayer.h"

#include "game/AppLog.h"
#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/sheets/RecordVersion.h"
#include "game/story/stage/AdvGraphicManager.h"
#include "game/story/stage/AdvGraphicObjectParticle.h"
#include "game/story/stage/SavedMovements.h"
#include "game/story/stage/effects/AdvMovement.h"

namespace game {

namespace {

AdvGraphicObject* Find(const std::vector<Ref<AdvGraphicObject>>& objects, std::string_view name) {
    for (const Ref<AdvGraphicObject>& object : objects)
        if (object && object->Name() == name) return object.Get();
    return nullptr;
}

// What happens to one of them may change the list.
template <class Work>
void ForEach(std::vector<Ref<AdvGraphicObject>> objects, const AdvGraphicLayer::Test& test, Work work) {
    for (const Ref<AdvGraphicObject>& object : objects)
        if (object && test(*object)) work(*object);
}

// What flies with it.
AdvGraphicLayer::Test IsBelow(const AdvGraphicObject& picture) {
    return [&picture](const AdvGraphicObject& object) {
        return object.GetObject().Parent()->GetInParent<AdvGraphicObject>() == &picture;
    };
}

// Ends when nobody holds a copy any more: each has been called, or is gone.
std::function<void()> WhenAll(std::function<void()> end) {
    const std::shared_ptr<void> last(nullptr, [end = std::move(end)](void*) {
        if (end) end();
    });
    return [last] {};
}

}  // namespace

void AdvGraphicLayer::Init(AdvGraphicManager& manager) {
    _manager = &manager;
    GetObject().GetOrAdd<AdvEffectColor>();
}

float AdvGraphicLayer::Pixel() const { return LayerType() == AdvLayerType::Character ? 1 / Manager().PixelsToUnits : 1; }

// ---- Drawing

AdvGraphicObject& AdvGraphicLayer::CreateObject(const std::string& name, const AdvGraphicInfo& info) {
    auto& object = Root().AddChild(name).Add<AdvGraphicObject>();
    object.Init(*this, info);
    _current.push_back(&object);
    return object;
}

AdvGraphicObject* AdvGraphicLayer::DrawObject(const std::string& name, const AdvGraphicOperationArg& arg) {
    if (!arg.GraphicInfo) return AppLog::Error(name, " grapic is null"), nullptr;
    AdvGraphicObject* object = FindObject(name);
    if (!object) {
        if (_current.empty()) ResetCanvasTransform();
        object = &CreateObject(name, *arg.GraphicInfo);
    }
    object->Draw(arg.GraphicInfo, Manager().Page().ToSkippedTime(arg.FadeTime));
    return object;
}

AdvGraphicObject* AdvGraphicLayer::DrawToDefault(const std::string& name, const AdvGraphicOperationArg& arg) {
    const Ref<AdvGraphicObject> old = _default;
    const bool isReplaced = old && old->Name() != name && arg.GraphicInfo;
    if (isReplaced) {
        old->EffectColor().LeaveLayer();
        RemoveObject(*old);  // before: with nobody else here, the layer goes back to its place
        LeaveBelow(*old);
    }
    AdvGraphicObject* drawn = DrawObject(name, arg);
    if (!drawn) return nullptr;
    _default = drawn;
    if (!isReplaced) return drawn;
    drawn->AddSwapFadeObject(*old);
    old->MakeWay(Manager().Page().ToSkippedTime(arg.FadeTime));
    return drawn;
}

AdvGraphicObject* AdvGraphicLayer::FindObject(std::string_view name) const { return Find(_current, name); }
AdvGraphicObject* AdvGraphicLayer::FindFadingObject(std::string_view name) const { return Find(_leaving, name); }

void AdvGraphicLayer::RemoveObject(const AdvGraphicObject& object) {
    std::erase_if(_current, [&](const Ref<AdvGraphicObject>& one) { return !one || one == &object; });
    std::erase_if(_leaving, [&](const Ref<AdvGraphicObject>& one) { return !one || one == &object; });
    if (_default == &object) _default = {};
}

void AdvGraphicLayer::Leave(AdvGraphicObject& object) {
    RemoveObject(object);
    object.EffectColor().LeaveLayer();
    _leaving.push_back(&object);
    LeaveBelow(object);
}

void AdvGraphicLayer::LeaveBelow(const AdvGraphicObject& picture) {
    ForEach(_current, IsBelow(picture), [this](AdvGraphicObject& below) { Leave(below); });
}

void AdvGraphicLayer::ChangeLayer(AdvGraphicObject& object, bool asDefault, ChangeLayerMode mode, float fadeTime) {
    FadeOut(object.Name(), fadeTime);  // somebody of that name who is here already
    if (asDefault) {
        if (_default) FadeOut(_default->Name(), fadeTime);
        _default = object;
    }
    Object& moved = object.GetObject();
    AdvGraphicLayer& from = *object.Layer();
    const float growth = Pixel() / from.Pixel();  // of what counts as one layer does on the other one
    const bool keepsPlace = mode != ChangeLayerMode::KeepLocal && !object.TargetObject()->StandsOnGround();
    const Transform& picture = object.RenderObject()->GetObject().transform;
    const auto middle = [&] { return picture.ToWorld(Vec3(picture.Rect().Center(), 0)); };
    const Vec3 before = middle();
    moved.SetParent(&GetObject(), keepsPlace);
    if (keepsPlace) moved.transform.SetLocalScale(moved.transform.LocalScale() / growth);
    else moved.transform.SetAnchoredPosition(moved.transform.AnchoredPosition() * growth);  // wherever its pivot is
    if (mode == ChangeLayerMode::ResetLocal) AdvMovement::Place(moved, Vec3(0), Vec3(0), Vec3(1));
    moved.layer = GetObject().layer;
    object.SetLayer(*this);
    object.Fit();  // each layer has its own alignment
    if (keepsPlace && mode == ChangeLayerMode::KeepGlobal)
        moved.transform.SetPosition(moved.transform.Position() + before - middle());
    _current.push_back(&object);
    object.TargetObject()->OnLayerChange();
    ForEach(from._current, IsBelow(object), [&](AdvGraphicObject& below) {
        from.RemoveObject(below);
        FadeOut(below.Name(), fadeTime);
        Transform& place = below.GetObject().transform;
        place.SetAnchoredPosition(place.AnchoredPosition() * growth);
        below.SetLayer(*this);
        below.Fit();
        _current.push_back(&below);
    });
}

// ---- Fades

void AdvGraphicLayer::FadeOut(std::string_view name, float seconds) {
    AdvGraphicObject* object = FindObject(name);
    if (!object) return;
    Leave(*object);
    object->FadeOut(seconds);
}

void AdvGraphicLayer::FadeOutAll(float seconds, const Test& test) {
    ForEach(_current, test, [&](AdvGraphicObject& object) {
        Leave(object);
        object.FadeOut(seconds);
    });
}

bool AdvGraphicLayer::IsFading(const Test& test) const {
    const auto isHere = [&](const Ref<AdvGraphicObject>& object) { return object && test(*object); };
    return std::ranges::any_of(_leaving, isHere) ||
           std::ranges::any_of(_current, [&](const auto& object) { return isHere(object) && object->IsFading(); });
}

void AdvGraphicLayer::SkipFade(const Test& test) {
    ForEach(_current, test, [](AdvGraphicObject& object) { object.SkipFade(); });
    ForEach(_leaving, test, [](AdvGraphicObject& object) { object.Clear(); });
}

void AdvGraphicLayer::RuleFadeIn(const AdvRuleFadeArgs& args, std::function<void()> end) {
    const auto ended = WhenAll(std::move(end));
    ForEach(_current, All, [&](AdvGraphicObject& object) { object.RuleFadeIn(args, ended); });
}

void AdvGraphicLayer::RuleFadeOut(const AdvRuleFadeArgs& args, std::function<void()> end) {
    const auto ended = WhenAll(std::move(end));
    ForEach(_current, All, [&](AdvGraphicObject& object) { object.RuleFadeOut(args, ended); });
}

void AdvGraphicLayer::SkipRuleFade() {
    ForEach(_current, All, [](AdvGraphicObject& object) { object.SkipRuleFade(); });
    ForEach(_leaving, All, [](AdvGraphicObject& object) { object.SkipRuleFade(); });
}

void AdvGraphicLayer::StopParticles(ParticleStopMode mode, std::string_view name) {
    const auto isMeant = [&](const AdvGraphicObject& object) { return name.empty() || object.Name() == name; };
    ForEach(_current, isMeant, [&](AdvGraphicObject& object) {
        auto* particle = dynamic_cast<AdvGraphicObjectParticle*>(object.TargetObject());
        if (!particle) return;
        Leave(object);
        particle->StopParticle(mode);
    });
}

void AdvGraphicLayer::Clear() {
    ForEach(std::exchange(_current, {}), All, [](AdvGraphicObject& object) { object.Clear(); });
    ForEach(std::exchange(_leaving, {}), All, [](AdvGraphicObject& object) { object.Clear(); });
    _default = {};
    ClearMovements();
}

bool AdvGraphicLayer::IsLoading() const {
    return std::ranges::any_of(_current, [](const auto& object) { return object && object->IsLoading(); });
}

void AdvGraphicLayer::ClearMovements() const {
    EndValues::Finish(GetObject());
    EffectColor().SetAnimationColor({});
    EffectColor().SetTweenColor({});
}

// ---- Saves

void AdvGraphicLayer::Write(BinaryWriter& writer) {
    const EndValues end(GetObject());
    writer.WriteInt(2);
    writer.WriteLocalTransform(GetObject().transform);
    writer.WriteVector3(_place);
    writer.WriteBuffer([&] { EffectColor().Write(writer); });
    SavedMovements::Write(GetObject(), writer);
    const auto isSaved = [](const Ref<AdvGraphicObject>& object) { return object && object->EnableSaveObject(); };
    writer.WriteInt(int(std::ranges::count_if(_current, isSaved)));
    for (const Ref<AdvGraphicObject>& object : _current) {
        if (!isSaved(object)) continue;
        writer.WriteText(object->Name());
        writer.WriteBuffer([&] { object->LastResource()->WriteSave(writer); });
        writer.WriteBuffer([&] { object->Write(writer); });
    }
    writer.WriteText(_default ? _default->Name() : "");
}

void AdvGraphicLayer::Read(BinaryReader& reader) {
    const int version = ReadVersion(reader, 2);
    ClearMovements();
    Transform& transform = GetObject().transform;
    reader.ReadLocalTransform(transform);
    if (version > 1) {
        const Vec3 before = reader.ReadVector3();  // in a window of another shape
        if (before != _place) transform.SetLocalPosition(transform.LocalPosition() + _place - before);
        reader.ReadBuffer([&] { EffectColor().Read(reader); });
    }
    if (version > 0) SavedMovements::Read(GetObject(), reader, Manager().Settings().Animation());
    for (int left = reader.ReadCount(); left > 0; --left) {
        const std::string name = reader.ReadText();
        AdvGraphicInfoPtr info;
        reader.ReadBuffer([&] { info = Manager().Settings().ReadGraphicInfo(reader); });
        const std::string_view record = reader.ReadBytes();
        if (info) CreateObject(name, *info).Read(std::string(record), info);  // one that is no longer there is left out
    }
    _default = FindObject(reader.ReadText());
}

// ---- Layers of the sheet

void AdvGraphicLayerDefault::InitFromSetting(const AdvLayerSettingData& setting) {
    _setting = &setting;
    GetObject().name = setting.Key();
    if (int layer = 0; TryParseText(setting.LayerMask, layer)) GetObject().layer = std::clamp(layer, 0, 31);
    GetCanvas().SetOrder(setting.Order);
    CameraManager& cameras = Manager().Cameras();
    CameraRoot* camera = cameras.FindCameraByLayer(GetObject().layer);
    if (!camera) AppLog::Error("Cant find camera");
    if (!camera) camera = cameras.FindCameraByLayer(0);
    if (camera) {
        _camera = camera->GetLetterBoxCamera();
        _camera->OnGameScreenSizeChange.Subscribe(this, [this](LetterBoxCamera&) { Refit(); });
    }
    ResetCanvasTransform();
}

void AdvGraphicLayerDefault::Refit() {
    if (!_camera) return;
    const Vec2 screen = _camera->CurrentSize();
    const auto [x, width] = _setting->Horizontal.GetPositionAndSize(screen.x);
    const auto [y, height] = _setting->Vertical.GetPositionAndSize(screen.y);
    const Vec3 place = Vec3(x, y, _setting->Z) / Manager().PixelsToUnits;
    Transform& transform = GetObject().transform;
    transform.SetSize(Vec2(width, height) * Pixel());
    transform.SetLocalPosition(transform.LocalPosition() + place - std::exchange(_place, place));
    ForEach(CurrentGraphics(), All, [](AdvGraphicObject& object) { object.Fit(); });
}

void AdvGraphicLayerDefault::ResetCanvasTransform() {
    ClearMovements();
    Refit();
    Transform& transform = GetObject().transform;
    transform.SetLocalPosition(_place);
    transform.SetLocalRotation(Quat(1, 0, 0, 0));
    transform.SetLocalScale(LayerType() == AdvLayerType::Character ? Vec3(1) : _setting->Scale / Manager().PixelsToUnits);
}

// ---- Layers of the scene's file

void AdvGraphicLayerInScene::Wake() { _graphics->_layersInScene.push_back(this); }

void AdvGraphicLayerInScene::Init(AdvGraphicManager& manager) {
    AdvGraphicLayer::Init(manager);
    _ownSetting = std::make_unique<AdvLayerSettingData>(Name(), layerType, GetCanvas().Order());
    _ownSetting->Alignment = alignment;
    _ownSetting->FlipX = flipX, _ownSetting->FlipY = flipY;
    _setting = _ownSetting.get();
    const Transform& transform = GetObject().transform;
    _initialPosition = transform.LocalPosition();
    _initialSize = transform.Size();
    _initialScale = transform.LocalScale();
    _initialRotation = transform.Rotation();
}

void AdvGraphicLayerInScene::ResetCanvasTransform() {
    ClearMovements();
    Transform& transform = GetObject().transform;
    transform.SetLocalPosition(_initialPosition);
    transform.SetSize(_initialSize);
    transform.SetLocalScale(_initialScale);
    transform.SetRotation(_initialRotation);
}

}  // namespace game
