#include "game/story/script/AdvMessageWindowManager.h"

#include "game/AppLog.h"
#include "game/story/StoryInstaller.h"
#include "game/story/sheets/NamedRecords.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvMessageWindowManager>(); });

// ---- Which there are

void AdvMessageWindowManager::InitWindows() {
    if (_isInitialized || !_registry) return;
    _isInitialized = true;
    _placeOfAll.emplace(_registry->SceneObject());
    for (const auto& [name, view] : _registry->AllWindows()) RegisterWindow(*view);
    if (_all.empty()) AppLog::Error("No windows were found in the scene..");
    for (const auto& window : _all)
        if (window->UiWindow().SceneObject().IsActiveSelf()) _defaults.push_back(window->Name());
    for (const auto& window : _all) window->UiWindow().OnInit();
}

AdvMessageWindow* AdvMessageWindowManager::RegisterWindow(IAdvUiMessageWindow& view) {
    if (const std::string& name = view.SceneObject().name; Find(name)) {
        AppLog::Error(name + ". The same name already exists. Please change to a different name.");
        return nullptr;
    }
    return _all.emplace_back(std::make_unique<AdvMessageWindow>(view)).get();
}

const std::vector<std::unique_ptr<AdvMessageWindow>>& AdvMessageWindowManager::AllWindows() {
    InitWindows();
    return _all;
}

AdvMessageWindow* AdvMessageWindowManager::Find(std::string_view name) {
    for (const auto& window : AllWindows())
        if (window->Name() == name) return window.get();
    return nullptr;
}

AdvMessageWindow* AdvMessageWindowManager::FindWindow(std::string_view name) {
    if (name.empty()) return _current;
    AdvMessageWindow* window = Find(name);
    if (!window && _registry) AppLog::Error(std::string(name) + "is not found in all message windows");
    return window;
}

bool AdvMessageWindowManager::IsActiveWindow(std::string_view name) const {
    return std::ranges::find(_active, name, &AdvMessageWindow::Name) != _active.end();
}

void AdvMessageWindowManager::AddWindow(IAdvUiMessageWindow& view) {
    InitWindows();
    if (RegisterWindow(view)) view.OnInit();
}

void AdvMessageWindowManager::EmbedWindow(IAdvUiMessageWindow& view) {
    if (AdvMessageWindow* window = Find(view.SceneObject().name)) window->SetUiWindow(view);
    else AddWindow(view);
}

void AdvMessageWindowManager::RemoveWindow(const IAdvUiMessageWindow& view) {
    const auto found =
        std::ranges::find(_all, &view, [](const auto& window) { return &window->UiWindow(); });
    if (found == _all.end()) return;
    AdvMessageWindow* window = found->get();
    std::erase(_active, window);
    if (_current == window) _current = nullptr;
    if (_last == window) _last = nullptr;
    _all.erase(found);
}

// ---- Which are used

void AdvMessageWindowManager::ChangeActiveWindows(const std::vector<std::string>& names) {
    if (!_registry) return;
    _active.clear();
    for (const std::string& name : names) {
        AdvMessageWindow* window = Find(name);
        if (!window) AppLog::Error(name + " is not found in message windows");
        else if (!IsActiveWindow(name)) _active.push_back(window);
    }
    UpdateActiveWindows();
}

void AdvMessageWindowManager::UpdateActiveWindows() {
    for (const auto& window : AllWindows()) window->SetActive(IsActiveWindow(window->Name()));
    OnChangeActiveWindows(*this);
}

void AdvMessageWindowManager::ChangeCurrentWindow(const std::string& name) {
    if (name.empty() || (IsCurrent(name) && IsActiveWindow(name))) return;
    AdvMessageWindow* next = Find(name);
    if (!next && !_defaults.empty()) next = Find(_defaults.front());
    if (!next) return;
    if (!IsActiveWindow(next->Name())) {
        std::erase(_active, _current);
        _active.push_back(next);
        UpdateActiveWindows();
    }
    if (next == _current) return;
    _last = std::exchange(_current, next);
    if (_last) _last->SetCurrent(false);
    _current->SetCurrent(true);
    OnChangeCurrentWindow(*this);
}

void AdvMessageWindowManager::ChangeCurrentWindowText(AdvMessageWindowText text) {
    if (!_registry) return;
    if (!_current) return AppLog::Error("No message window is current: the line can't be seen");
    _current->SetText(std::move(text));
    OnTextChange(*this);
}

void AdvMessageWindowManager::Clear() {
    InitWindows();
    for (WindowPlace* place : Places()) place->GoHome();
    if (_defaults.empty()) return;
    ChangeActiveWindows(_defaults);
    ChangeCurrentWindow(_defaults.front());
    for (const auto& window : _all) window->Reset();
    OnReset(*this);
}

std::vector<WindowPlace*> AdvMessageWindowManager::Places() {
    std::vector<WindowPlace*> places;
    if (_placeOfAll) places.push_back(&*_placeOfAll);
    for (const auto& window : _all) places.push_back(&window->Place());
    return places;
}

// ---- Saves

void AdvMessageWindowManager::OnWrite(BinaryWriter& writer) {
    WriteNamedRecords(writer, _active);
    writer.WriteText(_current ? _current->Name() : "");
    WriteNamedRecords(writer, Places());
}

void AdvMessageWindowManager::OnRead(BinaryReader& reader) {
    std::vector<std::string> names;
    ReadNamedRecords(reader, [&](std::string_view name) { return FindWindow(names.emplace_back(name)); });
    ChangeActiveWindows(names);
    ChangeCurrentWindow(reader.ReadText());
    if (reader.Left() == 0) return;  // older games didn't keep places
    const auto places = Places();
    ReadNamedRecords(reader, [&](std::string_view name) {
        const auto found = std::ranges::find(places, name, &WindowPlace::Name);
        return found == places.end() ? nullptr : *found;
    });
}

}  // namespace game
