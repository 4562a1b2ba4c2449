// The stories on the device as directories to browse.
//
//   stories.InitializeRoot();
//   stories.AddDirectory("Root", "Spring");
//   stories.AddScenarioFiles("Root", {"first.txt"});
//   for (auto& entry : stories.GetEntries(directory)) all += entry.Title() + " ";
//
// A directory is known by its name alone. Of several with one name the first is meant, counting what lies in
// a directory before its neighbours; a name that none has means the root.
#pragma once

#include <memory>

#include "game/master/LocalScenarioList.h"

namespace game {

class LocalScenarioHierarchy {
  public:
    static constexpr const char* RootDirectoryName = "Root";

    struct CompositeEntry {
        std::string DirectoryName, ParentDirectoryName;
        std::vector<std::string> ScenarioNames;
        std::vector<CompositeEntry> ChildDirectories;

        CompositeEntry* Find(std::string_view name);  // below this one; null when there is none
        void Clear();                                 // keeps its names
        FIELDS(CompositeEntry, (), DirectoryName, ParentDirectoryName, ScenarioNames, ChildDirectories)
    };

    void InitializeRoot() { _rootEntry.DirectoryName = RootDirectoryName; }
    void SetList(std::shared_ptr<const LocalScenarioList> list) { _localScenarioList = std::move(list); }
    void RebuildFromList();  // all stories of the list, in the root

    void AddDirectory(std::string_view parentName, std::string name);
    void AddScenarioFiles(std::string_view directoryName, const std::vector<std::string>& paths);

    std::string GetParentDirectoryName(std::string_view name);  // empty when there is none
    // Directories first.
    std::vector<LocalScenarioList::Entity> GetEntries(std::string_view directoryName);

  private:
    CompositeEntry& Resolve(std::string_view name);

    std::shared_ptr<const LocalScenarioList> _localScenarioList;
    CompositeEntry _rootEntry;
    FIELDS(LocalScenarioHierarchy, (), _rootEntry)
};

}  // namespace game
