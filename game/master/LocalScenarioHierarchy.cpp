#include "game/master/LocalScenarioHierarchy.h"

namespace game {

using CompositeEntry = LocalScenarioHierarchy::CompositeEntry;

CompositeEntry* CompositeEntry::Find(std::string_view name) {
    for (auto& child : ChildDirectories) {
        if (child.DirectoryName == name) return &child;
        if (auto* below = child.Find(name)) return below;
    }
    return nullptr;
}

void CompositeEntry::Clear() {
    ScenarioNames.clear();
    ChildDirectories.clear();
}

CompositeEntry& LocalScenarioHierarchy::Resolve(std::string_view name) {
    auto* found = _rootEntry.Find(name);
    return found ? *found : _rootEntry;
}

void LocalScenarioHierarchy::RebuildFromList() {
    if (!_localScenarioList) return;
    _rootEntry.Clear();
    for (auto& story : _localScenarioList->entities) _rootEntry.ScenarioNames.push_back(story.Name());
}

void LocalScenarioHierarchy::AddDirectory(std::string_view parentName, std::string name) {
    auto& parent = Resolve(parentName);
    parent.ChildDirectories.push_back({std::move(name), parent.DirectoryName, {}, {}});
}

void LocalScenarioHierarchy::AddScenarioFiles(std::string_view directoryName, const std::vector<std::string>& paths) {
    auto& names = Resolve(directoryName).ScenarioNames;
    for (auto& path : paths) {
        auto file = path.substr(path.rfind('/') + 1);
        names.push_back(file.substr(0, file.rfind('.')));
    }
}

std::string LocalScenarioHierarchy::GetParentDirectoryName(std::string_view name) {
    if (auto* found = _rootEntry.Find(name)) return found->ParentDirectoryName;
    return name == _rootEntry.DirectoryName ? _rootEntry.ParentDirectoryName : "";
}

std::vector<LocalScenarioList::Entity> LocalScenarioHierarchy::GetEntries(std::string_view directoryName) {
    auto& directory = Resolve(directoryName);
    std::vector<LocalScenarioList::Entity> entries;
    for (auto& child : directory.ChildDirectories) entries.emplace_back(child.DirectoryName);
    for (auto& story : directory.ScenarioNames) entries.emplace_back(story);
    return entries;
}

}  // namespace game
