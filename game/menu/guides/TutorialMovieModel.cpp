#include "game/menu/guides/TutorialMovieModel.h"

#include "engine/data/Files.h"
#include "game/Installer.h"

namespace game {

namespace fs = std::filesystem;

static const Installer installer([](Container& services) { services.Bind<TutorialMovieModel>(); });

static fs::path Folder() { return DataFolder() / "movies"; }

void TutorialMovieModel::Open() {
    _isOpen = true;
    _graphics->ApplyLowQuality();
}

Task<std::string> TutorialMovieModel::FetchMovieAsync(std::string name) {
    const fs::path file = Folder() / (name + ".mp4");
    if (fs::exists(file)) co_return file.string();
    const std::string address = (_session->EnvResponse ? _session->EnvResponse->movieUrl : "") + name + ".mp4";
    const HttpResult movie = co_await _http->Send({.url = address});
    co_return _isOpen&& movie.Succeeded() && WriteFile(file, movie.body) ? file.string() : address;
}

void TutorialMovieModel::Cleanup() {
    _isOpen = false;
    _graphics->ApplyGraphicsSetting();
    std::error_code ignored;  // they are in nobody's way
    fs::remove_all(Folder(), ignored);
}

}  // namespace game
