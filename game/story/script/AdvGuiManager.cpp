#include "game/story/script/AdvGuiManager.h"

#include "game/story/StoryInstaller.h"
#include "game/story/sheets/NamedRecords.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvGuiManager>(); });

void AdvGuiManager::Add(AdvGuiObject& object) { _objects[object.Name()] = &object; }

AdvGuiObject* AdvGuiManager::TryGetGuiObject(std::string_view name) const {
    const auto found = _objects.find(name);
    return found == _objects.end() ? nullptr : found->second.Get();
}

std::vector<AdvGuiObject*> AdvGuiManager::GuiObjects() const {
    std::vector<AdvGuiObject*> objects;
    for (const auto& [name, object] : _objects)
        if (object) objects.push_back(object.Get());
    return objects;
}

void AdvGuiManager::Clear() {
    for (AdvGuiObject* object : GuiObjects()) object->Reset();
}

void AdvGuiManager::OnWrite(BinaryWriter& writer) {
    std::vector<AdvGuiObject*> changed = GuiObjects();
    std::erase_if(changed, [](const AdvGuiObject* object) { return !object->HasChanged(); });
    WriteNamedRecords(writer, changed);
}

void AdvGuiManager::OnRead(BinaryReader& reader) {
    ReadNamedRecords(reader, [this](std::string_view name) { return TryGetGuiObject(name); });
}

}  // namespace game
