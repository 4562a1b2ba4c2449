// All layers of one type: places, artists or things. A silent story has none, so nothing is found or drawn there.
#pragma once

#include "game/story/stage/AdvGraphicLayer.h"

namespace game {

class AdvGraphicGroup {
  public:
    AdvGraphicGroup(AdvLayerType type, AdvGraphicManager& manager) : _type(type), _manager(&manager) {}

    AdvLayerType LayerType() const { return _type; }
    AdvGraphicLayer* DefaultLayer() const { return _default.Get(); }
    const std::vector<Ref<AdvGraphicLayer>>& Layers() const { return _layers; }
    bool AddLayer(AdvGraphicLayer& layer);  // false when its name is taken
    void RemoveLayer(AdvGraphicLayer& layer);

    AdvGraphicLayer* FindLayer(std::string_view name) const;
    AdvGraphicLayer* FindLayerOrDefault(std::string_view name) const;
    AdvGraphicLayer* FindLayerByObjectName(std::string_view name) const;
    AdvGraphicObject* FindObject(std::string_view name) const;

    // What was drawn, or none.
    AdvGraphicObject* DrawToDefault(const std::string& name, const AdvGraphicOperationArg& arg) const;
    AdvGraphicObject* DrawOnLayer(std::string_view layer, const std::string& name, const AdvGraphicOperationArg& arg) const;
    // Without a layer's name an artist stays where they are.
    AdvGraphicObject* DrawCharacter(std::string_view layer, const std::string& name,
                                    const AdvGraphicOperationArg& arg) const;
    void FadeOut(std::string_view name, float seconds) const;
    void FadeOutAll(float seconds) const;

    void Write(BinaryWriter& writer) const;
    void Read(BinaryReader& reader) const;

  private:
    AdvLayerType _type;
    AdvGraphicManager* _manager;
    std::vector<Ref<AdvGraphicLayer>> _layers;
    Ref<AdvGraphicLayer> _default;
};

}  // namespace game
