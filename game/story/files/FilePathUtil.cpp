#include "game/story/files/FilePathUtil.h"

#include "engine/core/Assets.h"
#include "engine/core/Letters.h"
#include "engine/data/Format.h"
#include "game/AppLog.h"

namespace game {

namespace {

constexpr std::string_view separators = "/\\";

std::string_view FileName(std::string_view path) {
    const size_t folder = path.find_last_of(separators);
    return folder == path.npos ? path : path.substr(folder + 1);
}

// Where the ending begins, with its dot; the path's end when it has none.
size_t FindExtension(std::string_view path) {
    const size_t dot = FileName(path).rfind('.');
    return dot == path.npos ? path.size() : path.size() - FileName(path).size() + dot;
}

std::string WithSlashes(std::string_view path) {
    std::string result(path);
    std::ranges::replace(result, '\\', '/');
    return result;
}

}  // namespace

std::string FilePathUtil::Combine(std::initializer_list<std::string_view> parts) {
    std::string path;
    for (const std::string_view part : parts) {
        if (part.empty()) continue;
        if (separators.find(part[0]) != part.npos) path.clear();
        else if (!path.empty() && separators.find(path.back()) == part.npos) path += '/';
        path += part;
    }
    return WithSlashes(path);
}

std::string FilePathUtil::GetExtension(std::string_view path) {
    const std::string_view extension = path.substr(FindExtension(path));
    return extension == "." ? "" : std::string(extension);
}

std::string FilePathUtil::ChangeExtension(std::string_view path, std::string_view extension) {
    return std::string(path.substr(0, FindExtension(path))) += extension;
}

std::string FilePathUtil::GetFileNameWithoutExtension(std::string_view path) {
    return std::string(FileName(path.substr(0, FindExtension(path))));
}

std::string FilePathUtil::GetBareFileName(std::string_view path) {
    return GetFileNameWithoutExtension(GetFileNameWithoutExtension(path));
}

std::string FilePathUtil::RemoveLastExtension(std::string_view path) {
    const size_t dot = path.rfind('.');
    return std::string(dot == path.npos || dot == 0 ? path : path.substr(0, dot));
}

std::string FilePathUtil::GetParentPath(std::string_view path) {
    const size_t end = path.find_last_of(separators);
    if (end != path.npos) return std::string(path.substr(0, end));
    return path.find('.') == path.npos ? std::string(path) : "";
}

std::string FilePathUtil::GetInnerExtension(std::string_view path, std::string_view doubleExtension) {
    std::string extension = GetExtension(path);
    const bool isDouble = ToLower(extension) == ToLower(doubleExtension);
    return isDouble ? GetExtension(path.substr(0, path.size() - doubleExtension.size())) : extension;
}

bool FilePathUtil::IsAbsoluteUri(std::string_view path) {
    const size_t scheme = path.find("://");
    const auto belongs = [](char letter) { return std::isalnum(uint8_t(letter)) || letter == '+' || letter == '-'; };
    return scheme != path.npos && scheme > 0 && std::ranges::all_of(path.substr(0, scheme), belongs);
}

std::string FilePathUtil::NormalizeUri(std::string_view url) {
    if (!IsAbsoluteUri(url)) {
        AppLog::Error(url, ":this is no whole address");
        return std::string(url);
    }
    constexpr std::string_view allowed = "-._~:/?#[]@!$&'()*+,;=%";
    std::string normal;
    for (const char letter : WithSlashes(url)) {
        const auto byte = uint8_t(letter);
        if ((byte < 128 && std::isalnum(byte)) || allowed.find(letter) != allowed.npos) normal += letter;
        else normal += *Format("%{0:X2}", byte);
    }
    return normal;
}

std::string FilePathUtil::ToFileUrl(std::string_view path) {
    if (path.find("://") != path.npos) return std::string(path);
    return (path.starts_with('/') ? "file://" : "file:///") + std::string(path);
}

std::string FilePathUtil::ShippedFileUrl(std::string_view relativePath) {
    return ToFileUrl(Combine({(RootFolder() / "assets").string(), relativePath}));
}

std::string FilePathUtil::AddCacheBustingQuery(std::string_view url) {
    if (url.find((RootFolder() / "assets").string()) != url.npos) return std::string(url);
    using Ticks = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;
    constexpr std::chrono::sys_days since = std::chrono::year(1601) / 1 / 1;
    return Join(url, "?datetime=", Ticks(DateTime::Now().moment - since).count());
}

std::string FileExtensionRules::ReplaceLegacySoundExtension(std::string_view path) {
    const bool isLegacy = ToLower(FilePathUtil::GetExtension(path)) == ".ogg";
    return isLegacy ? FilePathUtil::ChangeExtension(path, ".mp3") : std::string(path);
}

}  // namespace game
