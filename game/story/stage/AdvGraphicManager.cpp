#include "game/story/stage/AdvGraphicManager.h"

#include "engine/scene/SceneBuilder.h"
#include "game/AppLog.h"
#include "game/story/StoryInstaller.h"
#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/sheets/RecordVersion.h"
#include "game/story/stage/AdvClickEvent.h"
#include "game/story/stage/AdvGraphicObjectParticle.h"
#include "game/story/stage/CapturedPicture.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvGraphicManager>(); });

// ---- The stage

void AdvGraphicManager::BootInit(AdvSettingDataManager& settings) {
    _settings = &settings;
    if (IsSilent()) return;
    for (const Ref<AdvGraphicLayerInScene>& layer : _layersInScene) {
        AdvGraphicGroup& group = _groups[size_t(layer->SceneLayerType())];
        if (group.FindLayer(layer->Name())) continue;
        layer->Init(*this);
        group.AddLayer(*layer);
    }
    for (const auto& [name, setting] : settings.Layer().List())
        if (!_groups[size_t(setting.Type)].FindLayer(name)) AddLayerOf(setting);
}

void AdvGraphicManager::AddLayerOf(const AdvLayerSettingData& setting) {
    const BuildScope scope;
    auto& layer = BuildObject("<Canvas space=\"World\"/>", *_root).Add<AdvGraphicLayerDefault>();
    layer.Init(*this);
    layer.InitFromSetting(setting);
    _groups[size_t(setting.Type)].AddLayer(layer);
}

template <class Work>
void AdvGraphicManager::ForEachLayer(Work work) const {
    for (const AdvGraphicGroup& group : _groups)
        for (const Ref<AdvGraphicLayer>& layer : group.Layers())
            if (layer) work(*layer);
}

template <class Find>
auto AdvGraphicManager::FindFirst(Find find) const -> decltype(find(std::declval<AdvGraphicLayer&>())) {
    for (const AdvGraphicGroup& group : _groups)
        for (const Ref<AdvGraphicLayer>& layer : group.Layers())
            if (auto found = layer ? find(*layer) : decltype(find(*layer)){}) return found;
    return {};
}

bool AdvGraphicManager::IsLoading() const {
    return FindFirst([](const AdvGraphicLayer& layer) { return layer.IsLoading(); });
}

bool AdvGraphicManager::HasFiles() const {
    return !FindFirst([](const AdvGraphicLayer& layer) {
        return std::ranges::any_of(layer.CurrentGraphics(), [](const auto& object) { return object && !object->HasFile(); });
    });
}

void AdvGraphicManager::Clear() {
    IsEventMode = false;
    ForEachLayer([](AdvGraphicLayer& layer) { layer.Clear(); });
}

AdvGraphicRenderTextureManager& AdvGraphicManager::RenderTextureManager() {
    if (!_renderTextures) {
        Object& place = _root->GetScene().AddRoot("GraphicRenderTextureManager");
        _renderTextures = place.Add<AdvGraphicRenderTextureManager>();
    }
    return *_renderTextures;
}

// ---- By name

AdvGraphicObject* AdvGraphicManager::FindObject(std::string_view name) const {
    return FindFirst([&](const AdvGraphicLayer& layer) { return layer.FindObject(name); });
}

AdvGraphicObject* AdvGraphicManager::FindPlace() const {
    AdvGraphicObject* foremost = nullptr;
    for (const Ref<AdvGraphicLayer>& layer : _groups[0].Layers()) {
        AdvGraphicObject* place = layer ? layer->FindObject(BgSpriteName) : nullptr;
        const auto order = [](const AdvGraphicObject& one) { return one.Layer()->SettingData().Order; };
        if (place && (!foremost || order(*place) > order(*foremost))) foremost = place;
    }
    return foremost;
}

AdvGraphicObject* AdvGraphicManager::FindObjectOrFadingObject(std::string_view name) const {
    AdvGraphicObject* object = FindObject(name);
    return object ? object : FindFirst([&](const AdvGraphicLayer& layer) { return layer.FindFadingObject(name); });
}

AdvGraphicLayer* AdvGraphicManager::FindLayer(std::string_view name) const {
    return FindFirst([&](AdvGraphicLayer& layer) { return layer.Name() == name ? &layer : nullptr; });
}

AdvGraphicLayer* AdvGraphicManager::FindLayerByObjectName(std::string_view name) const {
    return FindFirst([&](AdvGraphicLayer& layer) { return layer.FindObject(name) ? &layer : nullptr; });
}

AdvGraphicLayer* AdvGraphicManager::FindLayerByObjectName(std::string_view name, bool isArtist) const {
    return FindFirst([&](AdvGraphicLayer& layer) {
        const AdvGraphicObject* object = layer.FindObject(name);
        return object && object->CheckType(AdvGraphicType::Character) == isArtist ? &layer : nullptr;
    });
}

Object* AdvGraphicManager::FindObjectOrLayer(std::string_view name) const {
    if (AdvGraphicObject* object = FindObject(name)) return &object->GetObject();
    AdvGraphicLayer* layer = FindLayer(name);
    return layer ? &layer->GetObject() : nullptr;
}

AdvGraphicObject* AdvGraphicManager::FindParticle(std::string_view name) const {
    AdvGraphicObject* object = FindObject(name);
    return object && dynamic_cast<AdvGraphicObjectParticle*>(object->TargetObject()) ? object : nullptr;
}

// ---- Fades

bool AdvGraphicManager::IsFading(std::string_view name) const {
    if (const AdvGraphicObject* object = FindObjectOrFadingObject(name)) return object->IsLeaving() || object->IsFading();
    const AdvGraphicLayer* layer = FindLayer(name);
    return layer && layer->IsFading();
}

void AdvGraphicManager::SkipFade(std::string_view name) const {
    if (AdvGraphicObject* object = FindObjectOrFadingObject(name)) object->SkipFade();
    else if (AdvGraphicLayer* layer = FindLayer(name)) layer->SkipFade();
    else LogNotFound(Join(name, " is not found in all objects"));
}

namespace {
AdvGraphicLayer::Test IsOf(AdvGraphicType type) {
    return [type](const AdvGraphicObject& object) { return object.CheckType(type); };
}
}  // namespace

bool AdvGraphicManager::IsFadingObjects(AdvGraphicType type) const {
    return FindFirst([&](const AdvGraphicLayer& layer) { return layer.IsFading(IsOf(type)); });
}

void AdvGraphicManager::SkipFadeObjects(AdvGraphicType type) const {
    ForEachLayer([&](AdvGraphicLayer& layer) { layer.SkipFade(IsOf(type)); });
}

void AdvGraphicManager::FadeOutAllObjects(AdvGraphicType type, float seconds) const {
    ForEachLayer([&](AdvGraphicLayer& layer) { layer.FadeOutAll(seconds, IsOf(type)); });
}

// ---- Drawing and moving

AdvGraphicObject* AdvGraphicManager::DrawObjectOnLayer(std::string_view layer, const std::string& name,
                                                       const AdvGraphicOperationArg& arg) const {
    if (AdvGraphicLayer* found = FindLayer(layer)) return found->DrawObject(name, arg);
    LogNotFound(Join(layer, " is not found"));
    return nullptr;
}

void AdvGraphicManager::ChangeLayer(std::string_view name, std::string_view layer, ChangeLayerMode mode,
                                    float fadeTime) const {
    AdvGraphicLayer* target = FindLayer(layer);
    AdvGraphicLayer* source = FindLayerByObjectName(name);
    if (!target || !source) return LogNotFound(Join(target ? name : layer, " is not found"));
    if (source == target) return;
    AdvGraphicObject& object = *source->FindObject(name);
    const bool asDefault = source->LayerType() != AdvLayerType::Sprite && source->DefaultObject() == &object;
    source->RemoveObject(object);
    target->ChangeLayer(object, asDefault, mode, fadeTime);
}

void AdvGraphicManager::StopParticles(ParticleStopMode mode, std::string_view name) const {
    ForEachLayer([&](AdvGraphicLayer& layer) { layer.StopParticles(mode, name); });
}

void AdvGraphicManager::ResetAllCanvasTransforms() const {
    ForEachLayer([](AdvGraphicLayer& layer) { layer.ResetCanvasTransform(); });
}

void AdvGraphicManager::CaptureImage(const std::string& name, std::string_view camera, std::string_view layer) {
    AdvGraphicLayer* target = FindLayer(layer);
    const CameraRoot* source = _cameras->FindCameraRoot(camera);
    if (!target) return LogNotFound(Join(layer, " is not layer name"));
    if (!source) return LogNotFound(Join(camera, " is not camera name"));
    auto& capture = source->GetCamera().GetObject().Add<CameraCapture>();
    capture.Taken.Subscribe(target, [target, name](const AdvGraphicInfoPtr& picture) {
        target->DrawObject(name, {picture, 0});
    });
    capture.name = name;
    capture.screen = source->GetLetterBoxCamera().CurrentSize();
}

// ---- Pictures as choices

void AdvGraphicManager::AddClickEvent(std::string_view name, bool, const StringGridRow*, std::function<void()> click) const {
    const AdvGraphicObject* object = FindObject(name);
    if (!object) return LogNotFound(Join("can't find Graphic object", name));
    if (!object->RenderObject()->GetObject().transform.IsRect())
        return AppLog::Error("can't find IAdvClickEvent Interface in ", name);
    object->RenderObject()->GetObject().GetOrAdd<AdvClickEvent>().Click = std::move(click);
}

void AdvGraphicManager::RemoveClickEvent(std::string_view name) const {
    const AdvGraphicObject* object = FindObject(name);
    if (auto* event = object ? object->RenderObject()->Get<AdvClickEvent>() : nullptr) event->Click = nullptr;
}

// ---- Saves

void AdvGraphicManager::OnWrite(BinaryWriter& writer) {
    writer.WriteInt(0);
    writer.WriteBool(IsEventMode);
    writer.WriteInt(int(_groups.size()));
    for (const AdvGraphicGroup& group : _groups) {
        writer.WriteInt(int(group.LayerType()));
        writer.WriteBuffer([&] { group.Write(writer); });
    }
}

void AdvGraphicManager::OnRead(BinaryReader& reader) {
    ReadVersion(reader);
    IsEventMode = reader.ReadBool();
    for (int left = reader.ReadCount(); left > 0; --left) {
        const auto type = size_t(reader.ReadInt());
        if (type < _groups.size()) reader.ReadBuffer([&] { _groups[type].Read(reader); });
        else reader.SkipBuffer();
    }
}

void AdvGraphicManager::LogNotFound(std::string_view message) const {
    if (!IsSilent()) AppLog::Error(message);
}

}  // namespace game
