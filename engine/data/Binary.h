// Records of bytes: saves and whatever else is read back by the game alone. Little-endian; a text is its length in
// groups of 7 bits and then UTF-8.
//
//   BinaryWriter writer;
//   writer.WriteInt(1);                                        // a record begins with its version
//   writer.WriteBuffer([&] { layer.Write(writer); });          // readers get past it whatever is in there
//   WriteFile(path, writer.Take());
//
// A reader survives any bytes: what goes beyond the end throws BinaryError, inside a buffer it costs only that buffer.
#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/core/Math.h"

namespace engine {

class Transform;

class BinaryError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

class BinaryWriter {
  public:
    void WriteInt(int32_t value) { Put(value); }
    void WriteLong(int64_t value) { Put(value); }
    void WriteFloat(float value) { Put(value); }
    void WriteBool(bool value) { _bytes.push_back(value); }
    void WriteText(std::string_view text);
    void WriteBytes(std::string_view bytes);

    void WriteVector2(Vec2 value) { Put(value); }
    void WriteVector3(Vec3 value) { Put(value); }
    void WriteVector4(Vec4 value) { Put(value); }
    void WriteColor(const Color& value) { Put(value); }
    // Position, angles and scale within the parent.
    void WriteLocalTransform(const Transform& transform);
    // The same, and what holds the rectangle in its parent.
    void WriteRectTransform(const Transform& transform);

    template <class Content>
    void WriteBuffer(Content&& content) {
        const size_t start = _bytes.size();
        WriteInt(0);
        content();
        const auto size = int32_t(_bytes.size() - start - sizeof(int32_t));
        _bytes.replace(start, sizeof size, reinterpret_cast<const char*>(&size), sizeof size);
    }

    const std::string& Bytes() const { return _bytes; }
    std::string Take() { return std::exchange(_bytes, {}); }

  private:
    template <class T>
    void Put(const T& value) {
        _bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
    std::string _bytes;
};

class BinaryReader {
  public:
    // The bytes must outlive the reader.
    explicit BinaryReader(std::string_view bytes) : _rest(bytes) {}

    int32_t ReadInt() { return Get<int32_t>(); }
    int64_t ReadLong() { return Get<int64_t>(); }
    float ReadFloat();
    bool ReadBool() { return Get<char>() != 0; }
    std::string ReadText();
    std::string_view ReadBytes();
    // How many entries follow. Each takes `least` bytes or more, so a count that can't be true is refused before
    // anybody makes room for it.
    int32_t ReadCount(size_t least = 1);

    Vec2 ReadVector2() { return {ReadFloat(), ReadFloat()}; }
    Vec3 ReadVector3() { return {ReadFloat(), ReadFloat(), ReadFloat()}; }
    Vec4 ReadVector4() { return {ReadFloat(), ReadFloat(), ReadFloat(), ReadFloat()}; }
    Color ReadColor() { return {ReadFloat(), ReadFloat(), ReadFloat(), ReadFloat()}; }
    void ReadLocalTransform(Transform& transform);
    void ReadRectTransform(Transform& transform);

    // The content reads from this same reader and can't leave its buffer. What it throws or leaves unread is logged;
    // reading goes on behind the buffer. False when something was wrong.
    bool ReadBuffer(const std::function<void()>& content);
    void SkipBuffer() { ReadBytes(); }

    size_t Left() const { return _rest.size(); }

  private:
    std::string_view Cut(size_t size);
    template <class T>
    T Get() {
        T value;
        std::copy_n(Cut(sizeof value).data(), sizeof value, reinterpret_cast<char*>(&value));
        return value;
    }
    std::string_view _rest;
};

}  // namespace engine
