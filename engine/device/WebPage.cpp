#include "engine/device/WebPage.h"

#include "engine/core/Letters.h"
#include "engine/core/Task.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceCalls.h"

namespace engine {

namespace {

std::string Unescape(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const auto isHex = [&](std::size_t at) { return at < text.size() && std::isxdigit((unsigned char)text[at]); };
        if (text[i] == '%' && isHex(i + 1) && isHex(i + 2)) {
            plain += char(std::stoi(std::string(text.substr(i + 1, 2)), nullptr, 16));
            i += 2;
        } else {
            plain += text[i] == '+' ? ' ' : text[i];
        }
    }
    return plain;
}

std::string SchemeOf(std::string_view address) {
    return ToLower(address.substr(0, address.find(':')));
}

Task<> Play(Ref<ScriptedWebPage> page, std::string address, std::function<bool()> isWanted) {
    const auto answer = ScriptedWebPage::script ? ScriptedWebPage::script(address) : ScriptedWebPage::Answer{};
    co_await NextFrame();
    if (!page || !isWanted()) co_return;
    page->Started(address);
    co_await NextFrame();
    if (!page || !isWanted() || answer.isEndless) co_return;
    if (!answer.error.empty()) {
        page->Failed(-1, answer.error);
        co_return;
    }
    page->Finished(answer.status, address);
    if (page && !answer.next.empty()) page->Load(answer.next);
}

}  // namespace

WebMessage WebMessage::Parse(std::string_view address) {
    WebMessage message{SchemeOf(address), {}, {}};
    address.remove_prefix(std::min(message.scheme.size() + 1, address.size()));
    while (address.starts_with('/')) address.remove_prefix(1);
    const std::size_t question = std::min(address.find('?'), address.size());
    message.path = address.substr(0, question);
    std::string_view query = address.substr(question);
    query = query.substr(0, query.find('#'));
    while (!query.empty()) {
        query.remove_prefix(1);  // ? or &
        const std::string_view argument = query.substr(0, query.find('&'));
        const std::size_t equals = std::min(argument.find('='), argument.size());
        const std::string_view value = argument.substr(std::min(equals + 1, argument.size()));
        if (equals > 0) message.arguments[Unescape(argument.substr(0, equals))] = Unescape(value);
        query.remove_prefix(argument.size());
    }
    return message;
}

std::unique_ptr<WebPage> WebPage::Create() { return create ? create() : std::make_unique<ScriptedWebPage>(); }

void WebPage::Load(std::string address) {
    address = EscapeSpaces(std::move(address));
    if (Admit(address, Way::PageItself)) return Open(std::move(address));
    constexpr int refused = -4;
    if (!ownSchemes.contains(SchemeOf(address))) Failed(refused, "this is no address of a web page");
}

bool WebPage::Admit(const std::string& address, Way way) {
    if (ownSchemes.contains(SchemeOf(address))) {
        Message(WebMessage::Parse(address));
        return false;
    }
    if (!IsWebAddress(address)) return false;
    const bool isFollowed = way == Way::Link || way == Way::Form;
    if (isFollowed && shouldLoad && !shouldLoad(address)) return false;
    return way != Way::Link || !opensLinksOutside || !Device::OpenInBrowser(address);
}

void ScriptedWebPage::FollowLink(const std::string& link) {
    if (Admit(link, Way::Link)) Open(link);
}

void ScriptedWebPage::Open(std::string newAddress) {
    DeviceCalls::Add("web page", newAddress);
    address = newAddress;
    Play(this, std::move(newAddress), [this, number = ++_load] { return _load == number; });
}

}  // namespace engine
