// The message windows of a story: which of them are there, which one the lines appear in, and what each shows. A window
// is known by the name of its object in the scene. Without a scene there are none, and nothing of this does anything.
//
//   windows.ChangeActiveWindows({"MessageWindow", "Phone"});
//   windows.ChangeCurrentWindow("Phone");
//   windows.ChangeCurrentWindowText({.text = "On my way.", .nameText = "Riku", .textLength = 0});
#pragma once

#include "engine/core/Container.h"
#include "engine/core/Event.h"
#include "game/story/script/AdvMessageWindow.h"

namespace game {

class AdvMessageWindowManager : public IAdvSaveParticipant {
  public:
    using Windows = std::vector<AdvMessageWindow*>;

    Event<AdvMessageWindowManager&> OnReset, OnChangeActiveWindows, OnChangeCurrentWindow, OnTextChange;

    // Told by the scene's registry, which lives as long as the episode.
    void SetUiMessageWindowManager(IAdvUiMessageWindowManager& registry) { _registry = &registry; }
    IAdvUiMessageWindowManager* UiMessageWindowManager() const { return _registry; }

    const std::vector<std::unique_ptr<AdvMessageWindow>>& AllWindows();
    const Windows& ActiveWindows() const { return _active; }
    AdvMessageWindow* CurrentWindow() const { return _current; }
    AdvMessageWindow* LastWindow() const { return _last; }  // was it before
    bool IsActiveWindow(std::string_view name) const;
    bool IsCurrent(std::string_view name) const { return _current && _current->Name() == name; }
    AdvMessageWindow* FindWindow(std::string_view name);  // the current one for an empty name

    void ChangeActiveWindows(const std::vector<std::string>& names);
    // One that isn't there takes the place of the current one; an unknown name stands for the first of the scene's own.
    void ChangeCurrentWindow(const std::string& name);
    void ChangeCurrentWindowText(AdvMessageWindowText text);

    // ---- Windows that come later than the scene
    void AddWindow(IAdvUiMessageWindow& view);
    void EmbedWindow(IAdvUiMessageWindow& view);  // shows what a window of its name showed
    void RemoveWindow(const IAdvUiMessageWindow& view);

    void Clear();  // as the scene began
    std::string SaveKey() const override { return "MessageWindowManager"; }
    void OnWrite(BinaryWriter& writer) override;
    void OnRead(BinaryReader& reader) override;

  private:
    void InitWindows();
    AdvMessageWindow* RegisterWindow(IAdvUiMessageWindow& view);
    AdvMessageWindow* Find(std::string_view name);
    void UpdateActiveWindows();
    std::vector<WindowPlace*> Places();

    IAdvUiMessageWindowManager* _registry = nullptr;
    bool _isInitialized = false;
    std::vector<std::unique_ptr<AdvMessageWindow>> _all;
    std::optional<WindowPlace> _placeOfAll;  // what they lie in
    Windows _active;
    std::vector<std::string> _defaults;  // were active in the scene
    AdvMessageWindow *_current = nullptr, *_last = nullptr;
};

}  // namespace game
