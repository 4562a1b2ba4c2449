#include "game/story/stage/AdvGraphicGroup.h"

#include "game/AppLog.h"
#include "game/story/sheets/NamedRecords.h"
#include "game/story/stage/AdvGraphicManager.h"

namespace game {

bool AdvGraphicGroup::AddLayer(AdvGraphicLayer& layer) {
    if (FindLayer(layer.Name())) return AppLog::Error(layer.Name(), " is already exists in layers"), false;
    _layers.push_back(&layer);
    if (layer.SettingData().IsDefault) _default = layer;
    return true;
}

void AdvGraphicGroup::RemoveLayer(AdvGraphicLayer& layer) {
    if (std::erase(_layers, &layer) == 0) AppLog::Error(layer.Name(), " is not find");
}

// ---- By name

AdvGraphicLayer* AdvGraphicGroup::FindLayer(std::string_view name) const {
    for (const Ref<AdvGraphicLayer>& layer : _layers)
        if (layer && layer->Name() == name) return layer.Get();
    return nullptr;
}

AdvGraphicLayer* AdvGraphicGroup::FindLayerOrDefault(std::string_view name) const {
    AdvGraphicLayer* layer = FindLayer(name);
    return layer ? layer : DefaultLayer();
}

AdvGraphicLayer* AdvGraphicGroup::FindLayerByObjectName(std::string_view name) const {
    for (const Ref<AdvGraphicLayer>& layer : _layers)
        if (layer && layer->FindObject(name)) return layer.Get();
    return nullptr;
}

AdvGraphicObject* AdvGraphicGroup::FindObject(std::string_view name) const {
    const AdvGraphicLayer* layer = FindLayerByObjectName(name);
    return layer ? layer->FindObject(name) : nullptr;
}

// ---- Drawing

AdvGraphicObject* AdvGraphicGroup::DrawToDefault(const std::string& name, const AdvGraphicOperationArg& arg) const {
    return _default ? _default->DrawToDefault(name, arg) : nullptr;
}

AdvGraphicObject* AdvGraphicGroup::DrawOnLayer(std::string_view layer, const std::string& name,
                                               const AdvGraphicOperationArg& arg) const {
    AdvGraphicLayer* found = FindLayerOrDefault(layer);
    return found ? found->DrawObject(name, arg) : nullptr;
}

AdvGraphicObject* AdvGraphicGroup::DrawCharacter(std::string_view layer, const std::string& name,
                                                 const AdvGraphicOperationArg& arg) const {
    AdvGraphicLayer* source = _manager->FindLayerByObjectName(name, true);  // also after a change to another type
    AdvGraphicLayer* target = FindLayer(layer);
    if (!target) target = source ? source : DefaultLayer();
    if (!target) return nullptr;
    if (!source || source == target) return target->DrawToDefault(name, arg);

    AdvGraphicObject& moving = *source->FindObject(name);
    if (moving.TargetObject()->StandsOnGround()) {
        source->RemoveObject(moving);
        target->ChangeLayer(moving, true, ChangeLayerMode::KeepLocal, _manager->Page().ToSkippedTime(arg.FadeTime));
        return target->DrawToDefault(name, arg);
    }
    const Transform& before = moving.GetObject().transform;
    const Vec3 scale = before.LocalScale(), position = before.LocalPosition();
    const Quat rotation = before.LocalRotation();
    source->FadeOut(name, _manager->Page().ToSkippedTime(arg.FadeTime));
    AdvGraphicObject* drawn = target->DrawToDefault(name, arg);
    if (drawn && !_manager->ResetCharacterTransformOnChangeLayer) {
        Transform& now = drawn->GetObject().transform;
        now.SetLocalScale(scale);
        now.SetLocalPosition(position);
        now.SetLocalRotation(rotation);
    }
    return drawn;
}

void AdvGraphicGroup::FadeOut(std::string_view name, float seconds) const {
    if (AdvGraphicLayer* layer = FindLayerByObjectName(name)) layer->FadeOut(name, seconds);
}

void AdvGraphicGroup::FadeOutAll(float seconds) const {
    for (const Ref<AdvGraphicLayer>& layer : _layers) layer->FadeOutAll(seconds);
}

// ---- Saves

void AdvGraphicGroup::Write(BinaryWriter& writer) const { WriteNamedRecords(writer, _layers); }

void AdvGraphicGroup::Read(BinaryReader& reader) const {
    ReadNamedRecords(reader, [this](std::string_view name) { return FindLayer(name); });
}

}  // namespace game
