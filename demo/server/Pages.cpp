#include "demo/server/Pages.h"

#include "engine/data/Files.h"
#include "engine/data/Format.h"

namespace demo {

namespace {

std::string Read(const std::filesystem::path& path) { return ReadFile(path).value_or(""); }

std::string Fill(std::string text, std::string_view place, std::string_view value) {
    if (auto at = text.find(place); at != text.npos) text.replace(at, place.size(), value);
    return text;
}

std::string Escape(std::string_view text) {
    std::string escaped;
    for (char c : text)
        if (c == '<' || c == '>' || c == '&' || c == '"') escaped += "&#" + std::to_string(int(c)) + ';';
        else escaped += c;
    return escaped;
}

}  // namespace

std::string Pages::Frame(std::string_view content) const {
    return Fill(Read(_folder / "frame.html"), "{content}", content);
}

std::optional<std::string> Pages::Find(std::string_view name) const {
    auto isPlain = [](char c) { return std::isalnum((unsigned char)c) || c == '.' || c == '-'; };
    if (!std::all_of(name.begin(), name.end(), isPlain) || !name.ends_with(".html")) return {};
    auto content = Read(_folder / name);
    if (content.empty()) return {};
    return Frame(content);
}

std::string Pages::News(const NoticeRow& news, std::string_view pictureUrl) const {
    auto page = Fill(Read(_folder / "news.html"), "{title}", Escape(news.title));
    page = Fill(page, "{date}", *Format("{0:d}", *DateTime::Parse(news.open_at)));
    page = Fill(page, "{picture}", pictureUrl.empty() ? "" : "<img src=\"" + std::string(pictureUrl) + "\" alt=\"\">");
    return Frame(Fill(page, "{text}", Escape(news.text)));
}

std::string Pages::SignIn(std::string_view session, bool hasFailed) const {
    auto page = Fill(Read(_folder / "signin.html"), "{session}", Escape(session));
    return Frame(Fill(page, "{failed}", hasFailed ? "" : "hidden"));
}

}  // namespace demo
