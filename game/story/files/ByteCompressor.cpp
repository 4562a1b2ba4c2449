#include "game/story/files/ByteCompressor.h"

#include "engine/data/Binary.h"

namespace game {

namespace {

constexpr size_t shortest = 3, longest = 18;  // a repeated stretch
constexpr size_t window = 2048;               // how far back it may lie
constexpr size_t longestRun = 128;            // of plain bytes

// The last places of each byte value, the newest first.
class Places {
  public:
    Places() { _newest.fill(none); }
    void Add(std::string_view data, size_t at) {
        size_t& newest = _newest[uint8_t(data[at])];
        _before[at % window] = std::exchange(newest, at);
    }

    struct Match {
        size_t place = 0, length = 0;
    };
    Match FindLongest(std::string_view data, size_t at) const {
        const size_t most = std::min(longest, data.size() - at);
        Match best;
        for (size_t place = _newest[uint8_t(data[at])]; place != none && at - place <= window && best.length < most;
             place = _before[place % window]) {
            size_t length = 1;
            while (length < most && data[place + length] == data[at + length]) ++length;
            if (length > best.length) best = {place, length};
            if (at - place == window) break;  // what was before it is forgotten
        }
        return best;
    }

  private:
    static constexpr size_t none = SIZE_MAX;
    std::array<size_t, 256> _newest;
    std::array<size_t, window> _before{};
};

}  // namespace

std::string ByteCompressor::Compress(std::string_view data) {
    BinaryWriter header;
    header.WriteInt(int32_t(data.size()));
    std::string packed = header.Take();
    Places places;
    size_t run = 0;  // where the plain bytes begin that aren't written yet
    const auto writeRun = [&](size_t end) {
        for (; run < end; run += std::min(longestRun, end - run)) {
            const size_t length = std::min(longestRun, end - run);
            packed += char(length - 1);
            packed += data.substr(run, length);
        }
    };
    for (size_t at = 0; at < data.size();) {
        const Places::Match match = places.FindLongest(data, at);
        const size_t next = at + (match.length < shortest ? 1 : match.length);
        if (match.length >= shortest) {
            writeRun(at);
            const size_t distance = at - match.place - 1;
            packed += char(0x80 | (distance >> 4 & 0x70) | (match.length - shortest));
            packed += char(distance & 0xFF);
            run = next;
        }
        for (; at < next; ++at) places.Add(data, at);
    }
    writeRun(data.size());
    return packed;
}

std::string ByteCompressor::Decompress(std::string_view packed) {
    BinaryReader header(packed);
    const int32_t size = header.ReadInt();
    packed.remove_prefix(sizeof size);
    constexpr size_t mostGain = longest / 2;
    if (size < 0 || size_t(size) > packed.size() * mostGain) throw BinaryError("the length of packed data is wrong");
    std::string data;
    data.reserve(size_t(size));
    const auto fail = [] { throw BinaryError("packed data is damaged"); };
    for (size_t at = 0; at < packed.size();) {
        const auto code = uint8_t(packed[at++]);
        if (code < 0x80) {
            const size_t length = code + 1u;
            if (packed.size() - at < length) fail();
            data += packed.substr(at, length);
            at += length;
        } else {
            if (at == packed.size()) fail();
            const size_t distance = size_t(code & 0x70) << 4 | uint8_t(packed[at++]);
            if (distance >= data.size()) fail();
            for (size_t length = (code & 0x0F) + shortest; length > 0; --length) data += data[data.size() - distance - 1];
        }
        if (data.size() > size_t(size)) fail();
    }
    if (data.size() < size_t(size)) throw BinaryError("packed data is cut off");
    return data;
}

}  // namespace game
