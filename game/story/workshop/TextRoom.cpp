#include "game/story/workshop/TextRoom.h"

#include "engine/core/Log.h"
#include "engine/scene/SceneBuilder.h"
#include "game/story/StoryInstaller.h"

namespace game {

template <class T>
T* TextRoom::Find(std::string_view name) const {
    for (const auto& root : _scene.Roots())
        for (T* each : root->GetInChildren<T>(true))
            if (each->GetObject().name == name) return each;
    throw std::logic_error(Join("The story's templates have no ", name));
}

static int count = 0;  // one may be used while the next is made

TextRoom::TextRoom() : _scene(World::Current().CreateScene(Join("TextRoom", ++count))) {
    if (!Ui::Exists()) _ui.emplace(World::Current());
    StoryInstaller::InstallAll(_scene.container, StoryStaging::Silent);
    BuildObject("<StoryEffects/>", _scene);
    BuildObject("<Canvas><MessageWindow name='Window'/></Canvas>", _scene);
    _window = Find<AdvCanvasMessageWindow>("Window");
    _speaker = Find<Text>("speaker");
    _place = Find<Text>("name");
    _title = Find<Text>("title");
}

TextRoom::~TextRoom() { World::Current().UnloadScene(_scene.Name()); }

// These get smaller first; then an ellipsis takes the place of the rest.
bool TextRoom::Fits(Text& text, std::string_view words) {
    text.SetText(words);
    const auto& shown = text.Layout().Characters();
    return shown.empty() || shown.back().code != U'…' || words.ends_with("…");
}

// Her plate grows with the name, up to the menu's button.
bool TextRoom::FitsAsSpeaker(std::string_view name) const {
    constexpr float besideName = 300;
    _speaker->SetText(name);
    return _speaker->PreferredWidth() < _window->GetObject().transform.Size().x - besideName;
}

}  // namespace game
