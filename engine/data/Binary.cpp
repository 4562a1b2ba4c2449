#include "engine/data/Binary.h"

#include "engine/core/Log.h"
#include "engine/core/Transform.h"

namespace engine {

static_assert(std::endian::native == std::endian::little);

void BinaryWriter::WriteText(std::string_view text) {
    size_t rest = text.size();
    for (; rest > 127; rest >>= 7) _bytes.push_back(char((rest & 127) | 128));
    _bytes.push_back(char(rest));
    _bytes.append(text);
}

void BinaryWriter::WriteBytes(std::string_view bytes) {
    WriteInt(int32_t(bytes.size()));
    _bytes.append(bytes);
}

void BinaryWriter::WriteLocalTransform(const Transform& transform) {
    WriteVector3(transform.LocalPosition());
    WriteVector3(transform.LocalAngles());
    WriteVector3(transform.LocalScale());
}

void BinaryWriter::WriteRectTransform(const Transform& transform) {
    WriteLocalTransform(transform);
    WriteVector3(Vec3(transform.AnchoredPosition(), transform.LocalPosition().z));
    WriteVector2(transform.AnchorMin());
    WriteVector2(transform.AnchorMax());
    WriteVector2(transform.SizeDelta());
    WriteVector2(transform.Pivot());
}

std::string_view BinaryReader::Cut(size_t size) {
    if (size > _rest.size())
        throw BinaryError(Join("the record ends too early: ", size, " bytes wanted, ", _rest.size(), " left"));
    const std::string_view bytes = _rest.substr(0, size);
    _rest.remove_prefix(size);
    return bytes;
}

float BinaryReader::ReadFloat() {
    const auto value = Get<float>();
    if (!std::isfinite(value)) throw BinaryError("a number in the record is none");
    return value;
}

std::string BinaryReader::ReadText() {
    size_t size = 0;
    for (int shift = 0;; shift += 7) {
        const auto group = Get<unsigned char>();
        size |= size_t(group & 127) << shift;
        if (group < 128) return std::string(Cut(size));
        if (shift == 28) throw BinaryError("the length of a text is no number");
    }
}

int32_t BinaryReader::ReadCount(size_t least) {
    const int32_t count = ReadInt();
    if (count < 0 || size_t(count) * least > _rest.size())
        throw BinaryError(Join("the record can't hold ", count, " entries in ", _rest.size(), " bytes"));
    return count;
}

std::string_view BinaryReader::ReadBytes() { return Cut(size_t(ReadCount())); }

void BinaryReader::ReadLocalTransform(Transform& transform) {
    const Vec3 position = ReadVector3(), angles = ReadVector3(), scale = ReadVector3();
    transform.SetLocalPosition(position);
    transform.SetLocalAngles(angles);
    transform.SetLocalScale(scale);
}

void BinaryReader::ReadRectTransform(Transform& transform) {
    ReadLocalTransform(transform);
    const Vec3 position = ReadVector3();
    const Vec2 anchorMin = ReadVector2(), anchorMax = ReadVector2(), sizeDelta = ReadVector2(), pivot = ReadVector2();
    transform.SetAnchors(anchorMin, anchorMax);
    transform.SetSizeDelta(sizeDelta);
    transform.SetPivot(pivot);
    transform.SetAnchoredPosition(Vec2(position));
}

bool BinaryReader::ReadBuffer(const std::function<void()>& content) {
    const std::string_view buffer = ReadBytes();
    const std::string_view behind = std::exchange(_rest, buffer);
    std::string problem;
    try {
        content();
        if (!_rest.empty()) problem = Join(_rest.size(), " bytes were left");
    } catch (const std::exception& error) {
        problem = error.what();
    }
    _rest = behind;
    if (!problem.empty()) LogError("Read Buffer Size Error: ", problem);
    return problem.empty();
}

}  // namespace engine
