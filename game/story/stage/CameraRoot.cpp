#include "game/story/stage/CameraRoot.h"

#include "game/AppLog.h"
#include "game/story/sheets/RecordVersion.h"
#include "game/story/stage/CameraManager.h"
#include "game/story/stage/EndValues.h"
#include "game/story/stage/effects/ImageEffectPatterns.h"

namespace game {

void CameraRoot::Wake() {
    const Transform& place = GetObject().transform;
    _startLocalPosition = place.LocalPosition();
    _startLocalScale = place.LocalScale();
    _startLocalEulerAngles = place.LocalAngles();
    _cameras->_cameras.push_back(this);
}

std::vector<ImageEffectBase*> CameraRoot::Effects() const {
    std::vector<ImageEffectBase*> effects;
    for (auto& component : _letterBoxCamera->GetObject().Components())
        if (auto* effect = dynamic_cast<ImageEffectBase*>(component.get())) effects.push_back(effect);
    return effects;
}

void CameraRoot::Clear() {
    EndValues::Finish(GetObject());
    EndValues::Finish(_letterBoxCamera->GetObject());
    Transform& place = GetObject().transform;
    place.SetLocalPosition(_startLocalPosition);
    place.SetLocalScale(_startLocalScale);
    place.SetLocalAngles(_startLocalEulerAngles);
    _letterBoxCamera->Clear();
    for (ImageEffectBase* effect : Effects()) _letterBoxCamera->GetObject().Remove(*effect);
}

void CameraRoot::Write(BinaryWriter& writer) const {
    const EndValues end(GetObject()), cameraEnd(_letterBoxCamera->GetObject());
    writer.WriteInt(0);
    writer.WriteLocalTransform(GetObject().transform);
    writer.WriteBuffer([&] { _letterBoxCamera->Write(writer); });
    const std::vector<ImageEffectBase*> effects = Effects();
    writer.WriteInt(int(effects.size()));
    for (ImageEffectBase* effect : effects) {
        writer.WriteText(ImageEffectPatterns::GetTypeName(*effect));
        writer.WriteBuffer([&] { effect->Write(writer); });
    }
}

void CameraRoot::Read(BinaryReader& reader) {
    ReadVersion(reader);
    reader.ReadLocalTransform(GetObject().transform);
    reader.ReadBuffer([&] { _letterBoxCamera->Read(reader); });
    for (int left = reader.ReadCount(); left > 0; --left) {
        const std::string type = reader.ReadText();
        bool wasEnabled = false;
        ImageEffectBase* effect = ImageEffectPatterns::GetOrAddEffect(type, _letterBoxCamera->GetObject(), wasEnabled);
        if (effect) {
            reader.ReadBuffer([&] { effect->Read(reader); });
        } else {
            AppLog::Error("Unkonwo Image Effect Type [ ", type, " ]");
            reader.SkipBuffer();
        }
    }
}

}  // namespace game
