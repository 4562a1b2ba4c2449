#include "game/story/files/AddressableAssetFile.h"

#include "engine/core/Assets.h"
#include "engine/core/Workers.h"
#include "engine/render/Screen.h"
#include "game/characters/Wardrobe.h"
#include "game/story/files/FilePathUtil.h"

namespace game {

std::vector<std::string> AddressableAssetFile::PictureAddresses() const {
    if (FileType() == AssetFileType::Texture) return {FilePathUtil::RemoveLastExtension(FileName())};
    if (!FileName().starts_with("pictures/place/")) return {};
    const Screen* screen = Screen::Current();
    const std::string folder = FileName() + (screen && screen->Size().x > screen->Size().y ? "/wide/" : "/");
    return {folder + "far", folder + "middle", folder + "near"};
}

std::vector<std::string> AddressableAssetFile::ModelAddresses() const {
    constexpr std::string_view folder = "models/";
    if (!FileName().starts_with(folder)) return {};
    return Wardrobe::ForStory(FileName().substr(folder.size()));
}

std::vector<std::string> AddressableAssetFile::ContentAddresses() const {
    std::vector<std::string> addresses = PictureAddresses();
    for (const std::string& model : ModelAddresses()) addresses.push_back(FilePathUtil::RemoveLastExtension(model));
    if (addresses.empty()) addresses.push_back(FilePathUtil::RemoveLastExtension(FileName()));
    return addresses;
}

Task<> AddressableAssetFile::LoadAsync() {
    const CancelToken token(this);
    if (const std::vector<std::string> model = ModelAddresses(); !model.empty()) {
        _model = co_await OrCancelled(Model::Load(model), token);
    } else if (FileType() == AssetFileType::Text) {
        const auto text =
            co_await OrCancelled(Workers::Compute([path = FileName()] { return ReadAsset(path); }), token);
        if (!text) throw std::runtime_error("there is no such text");
        _text = *text;
    }
    for (const std::string& address : PictureAddresses()) _pictures.push_back(Pictures::Load(address));
    const auto isHere = [this] { return std::ranges::none_of(_pictures, &Sprite::IsLoading); };
    co_await Until(isHere, token);
    if (std::ranges::any_of(_pictures, &Sprite::IsMissing)) throw std::runtime_error("there is no such picture");
}

void AddressableAssetFile::Unload() {
    _pictures.clear();
    _model = nullptr;
    _text.clear();
}

}  // namespace game
