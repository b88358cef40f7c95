#pragma once

#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/objects/Dictionary.h"
#include "engine/objects/Params.h"

// The bytes of the room service's messages. Numbers are little-endian, texts and lists have their length in
// front, and each value of a payload its kind: none, bool, uint8_t, int32_t, int64_t, float, std::string,
// vectors of std::string and of int32_t, Vector3, Quaternion or Dictionary. An enumeration becomes an
// int32_t. All numbers are finite.
namespace engine {

// Something can't be sent, or what was received is no message.
class WireError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

class WireWriter {
 public:
  WireWriter() = default;
  template <class Code>
  requires std::is_enum_v<Code>
  explicit WireWriter(Code code) { Byte(static_cast<uint8_t>(code)); }

  WireWriter& Byte(uint8_t byte) { return Plain(byte); }
  WireWriter& Flag(bool flag) { return Byte(flag); }
  WireWriter& Int(int32_t number) { return Plain(number); }
  WireWriter& Count(size_t count);
  WireWriter& Text(std::string_view text);
  WireWriter& Texts(const std::vector<std::string>& texts);
  WireWriter& Vector(const Vector3& vector) { return Floats(vector); }
  WireWriter& Rotation(const Quaternion& rotation) { return Floats(rotation); }
  WireWriter& Values(const Params& values);
  WireWriter& Properties(const Dictionary& properties);
  // What is in this form already.
  WireWriter& Raw(std::string_view bytes);

  const std::string& Bytes() const { return bytes_; }

 private:
  template <class T>
  WireWriter& Plain(const T& value) {
    bytes_.append(reinterpret_cast<const char*>(&value), sizeof value);
    return *this;
  }
  template <class T>
  WireWriter& Floats(const T& value) {
    Plain(value);
    CheckLast(sizeof value);
    return *this;
  }
  void CheckLast(size_t size) const;
  void Write(const Value& value, int32_t depth);
  void WriteMap(const Dictionary& map, int32_t depth);

  std::string bytes_;
};

// Raises a WireError for anything that a WireWriter could not have written.
class WireReader {
 public:
  explicit WireReader(std::string_view bytes) : rest_(bytes) {}

  uint8_t Byte() { return Plain<uint8_t>(); }
  bool Flag() { return Byte() != 0; }
  int32_t Int() { return Plain<int32_t>(); }
  size_t Count();
  std::string_view Text() { return Take(Plain<uint16_t>()); }
  std::vector<std::string> Texts();
  Vector3 Vector() { return Floats<Vector3>(); }
  Quaternion Rotation() { return Floats<Quaternion>(); }
  Params Values();
  Dictionary* Properties() { return ReadMap(0, true); }

  // For the server, which only hands values on: these check as much, make nothing and need no client.
  void SkipValues();
  // The bytes of one value among properties.
  std::string_view RawProperty();

  std::string_view Rest() const { return rest_; }
  // Nothing may be left.
  void End() const;

 private:
  std::string_view Take(size_t size);
  template <class T>
  T Plain() {
    T value;
    std::memcpy(&value, Take(sizeof value).data(), sizeof value);
    return value;
  }
  template <class T>
  T Floats() {
    CheckNext(sizeof(T));
    return Plain<T>();
  }
  void CheckNext(size_t size) const;
  Value Read(int32_t depth, bool makes);
  Dictionary* ReadMap(int32_t depth, bool makes);

  std::string_view rest_;
};

}  // namespace engine
