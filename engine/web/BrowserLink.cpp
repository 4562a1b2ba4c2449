#include "engine/web/BrowserLink.h"

#include <sys/socket.h>

#include <cerrno>
#include <cstring>

namespace engine {

namespace {

struct Head {
    Packet::Kind kind;
    std::array<double, 4> numbers;
};
constexpr size_t longestText = 100'000;  // well below what a socket takes at once

union FileSlot {
    cmsghdr header;
    char bytes[CMSG_SPACE(sizeof(int))];
};

}  // namespace

bool Send(int socket, const Packet& packet) {
    if (packet.text.size() > longestText) return false;
    Head head{packet.kind, packet.numbers};
    iovec parts[] = {{&head, sizeof head}, {const_cast<char*>(packet.text.data()), packet.text.size()}};
    msghdr message{};
    message.msg_iov = parts;
    message.msg_iovlen = 2;
    FileSlot slot{};
    if (packet.file >= 0) {
        message.msg_control = &slot;
        message.msg_controllen = sizeof slot;
        slot.header = {.cmsg_len = CMSG_LEN(sizeof(int)), .cmsg_level = SOL_SOCKET, .cmsg_type = SCM_RIGHTS};
        std::memcpy(CMSG_DATA(&slot.header), &packet.file, sizeof(int));
    }
    return sendmsg(socket, &message, MSG_NOSIGNAL | MSG_DONTWAIT) >= 0;
}

std::optional<Packet> Receive(int socket) {
    Head head{};
    static thread_local std::array<char, longestText> text;
    iovec parts[] = {{&head, sizeof head}, {text.data(), text.size()}};
    msghdr message{};
    message.msg_iov = parts;
    message.msg_iovlen = 2;
    FileSlot slot{};
    message.msg_control = &slot;
    message.msg_controllen = sizeof slot;
    const ssize_t size = recvmsg(socket, &message, MSG_DONTWAIT | MSG_CMSG_CLOEXEC);
    if (size < 0 && (errno == EAGAIN || errno == EINTR)) return {};
    if (size < ssize_t(sizeof head)) return Packet{};
    Packet packet{head.kind, head.numbers, {text.data(), size_t(size) - sizeof head}};
    if (const cmsghdr* carried = CMSG_FIRSTHDR(&message); carried && carried->cmsg_type == SCM_RIGHTS)
        std::memcpy(&packet.file, CMSG_DATA(carried), sizeof(int));
    return packet;
}

}  // namespace engine
