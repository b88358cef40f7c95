/*
 * Turns values into bytes and back, with the overloads chosen by type at compile time. Packer
 * appends values one after the other, and Unpacker must take them in the same order and with the
 * same types, as the bytes hold no names or types. Both reach the fields of a record through
 * EachField, so they can't disagree about their order. Unpacker checks lengths and counts before
 * it uses them, and raises a PackingError when they don't fit.
 */
#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/objects/Map.h"
#include "engine/outside/backend/BackendResults.h"

// The bytes of a backend call and of its answer: numbers as they lie in memory, texts, lists and maps with
// their length in front, records field by field.
namespace engine {

// These bytes were packed as something else.
class PackingError : public std::runtime_error {
 public:
  PackingError() : std::runtime_error("The message can't be understood") {}
};

// How many fields a record has. A wrong number doesn't compile.
template <class T>
inline constexpr size_t fieldCount = 0;
template <>
inline constexpr size_t fieldCount<BackendSession> = 2;
template <>
inline constexpr size_t fieldCount<KeptCall> = 4;
template <>
inline constexpr size_t fieldCount<KeptCallAnswer> = 3;
template <>
inline constexpr size_t fieldCount<LoginResult> = 3;
template <>
inline constexpr size_t fieldCount<AccountInfo> = 6;
template <>
inline constexpr size_t fieldCount<FunctionResult> = 3;
template <>
inline constexpr size_t fieldCount<CatalogItem> = 4;
template <>
inline constexpr size_t fieldCount<ItemInstance> = 5;
template <>
inline constexpr size_t fieldCount<InventoryResult> = 2;
template <>
inline constexpr size_t fieldCount<LeaderboardEntry> = 5;
template <>
inline constexpr size_t fieldCount<LeaderboardResult> = 4;
template <>
inline constexpr size_t fieldCount<FriendInfo> = 3;
template <>
inline constexpr size_t fieldCount<CombinedQuery> = 3;
template <>
inline constexpr size_t fieldCount<CombinedInfo> = 6;

// Structured bindings give the fields in the order of their declaration. Moving a field or
// changing its type therefore changes the bytes, and what was packed before can't be read
// correctly any more.
template <class T, class Function>
void EachField([[maybe_unused]] T& record, const Function& function) {
  constexpr size_t count = fieldCount<std::remove_const_t<T>>;
  [[maybe_unused]] const auto each = [&](auto&... fields) { (function(fields), ...); };
  if constexpr (count == 2) {
    auto& [a, b] = record;
    each(a, b);
  } else if constexpr (count == 3) {
    auto& [a, b, c] = record;
    each(a, b, c);
  } else if constexpr (count == 4) {
    auto& [a, b, c, d] = record;
    each(a, b, c, d);
  } else if constexpr (count == 5) {
    auto& [a, b, c, d, e] = record;
    each(a, b, c, d, e);
  } else if constexpr (count == 6) {
    auto& [a, b, c, d, e, f] = record;
    each(a, b, c, d, e, f);
  } else {
    // A record without fields adds no bytes; any other without a count stops here.
    static_assert(std::is_empty_v<T>, "Give this record its number of fields above");
  }
}

template <class T>
concept PlainNumber = std::is_arithmetic_v<T> || std::is_enum_v<T>;

class Packer {
 public:
  template <class... Values>
  static std::string Pack(const Values&... values) {
    // The fold adds the values from left to right, the order in which they must be taken.
    Packer packer;
    (packer.Add(values), ...);
    return std::move(packer.bytes_);
  }

 private:
  // Lengths take four bytes, so "abc" becomes 4 + 3 = 7 bytes.
  void AddSize(size_t size) { Add(static_cast<uint32_t>(size)); }
  template <PlainNumber T>
  void Add(const T& number) {
    // Both ends need the same byte order and the same size for each type.
    bytes_.append(reinterpret_cast<const char*>(&number), sizeof number);
  }
  void Add(const std::string& text) {
    AddSize(text.size());
    bytes_ += text;
  }
  template <class T>
  void Add(const std::optional<T>& value) {
    // The flag always comes first; when there is no value, nothing follows it.
    Add(value.has_value());
    if (value) Add(*value);
  }
  template <class T>
  void Add(const std::vector<T>& list) {
    AddSize(list.size());
    for (const T& element : list) Add(element);
  }
  template <class T>
  void Add(const Map<std::string, T>& map) {
    AddSize(map.size());
    for (const auto& [key, value] : map) {
      Add(key);
      Add(value);
    }
  }
  // Lists, maps, texts and optionals have closer overloads above, so only records come here.
  template <class T>
  requires(!PlainNumber<T>) void Add(const T& record) {
    EachField(record, [this](const auto& field) { Add(field); });
  }

  std::string bytes_;
};

// Raises a PackingError where the bytes end too early.
class Unpacker {
 public:
  // Only a view: the bytes must outlive the Unpacker. The texts that it reads are copies.
  explicit Unpacker(std::string_view bytes) : rest_(bytes) {}

  template <class T>
  T Take() {
    T value{};
    Read(value);
    return value;
  }
  std::string_view Rest() const { return rest_; }
  // More in all lists and maps that follow raise a PackingError too.
  void AllowEntries(uint32_t most) { entriesLeft_ = most; }
  // Nothing may be left.
  void End() const {
    if (!rest_.empty()) throw PackingError();
  }

 private:
  std::string_view TakeBytes(size_t size) {
    // Compared with what is left, not added to a position, so a huge size can't overflow.
    if (size > rest_.size()) throw PackingError();
    const std::string_view bytes = rest_.substr(0, size);
    rest_.remove_prefix(size);
    return bytes;
  }
  uint32_t TakeCount() {
    const auto count = Take<uint32_t>();
    // All lists and maps draw on one allowance, nested ones too: after AllowEntries(10) a list of
    // 6 leaves 4, and a further one of 5 raises. Checking before the subtraction keeps the number
    // from wrapping round.
    if (count > entriesLeft_) throw PackingError();
    entriesLeft_ -= count;
    return count;
  }
  // Whatever byte stands for a flag becomes false or true.
  template <PlainNumber T>
  void Read(T& number) {
    // Any number of the underlying type gets through, even one that the enum doesn't name, so who
    // uses the value must check its range.
    if constexpr (std::is_enum_v<T>) {
      number = static_cast<T>(Take<std::underlying_type_t<T>>());
    } else if constexpr (std::is_same_v<T, bool>) {
      // Copying a byte other than 0 or 1 straight into a bool would be undefined behavior.
      number = Take<uint8_t>() != 0;
    } else {
      // Copied, since a number may lie at any address in the bytes, not only at an aligned one.
      std::memcpy(&number, TakeBytes(sizeof number).data(), sizeof number);
    }
  }
  void Read(std::string& text) { text = TakeBytes(Take<uint32_t>()); }
  template <class T>
  void Read(std::optional<T>& value) {
    if (Take<bool>()) value = Take<T>();
  }
  template <class T>
  void Read(std::vector<T>& list) {
    // The list grows as elements are read. Nothing is reserved for the count, which may promise
    // more than the bytes hold.
    for (uint32_t left = TakeCount(); left > 0; left--) list.push_back(Take<T>());
  }
  template <class T>
  void Read(Map<std::string, T>& map) {
    for (uint32_t left = TakeCount(); left > 0; left--) {
      // Read in a statement of its own, because the order in which arguments are evaluated isn't
      // fixed and the key comes first.
      const std::string key = Take<std::string>();
      map.set(key, Take<T>());
    }
  }
  template <class T>
  requires(!PlainNumber<T>) void Read(T& record) {
    EachField(record, [this](auto& field) { Read(field); });
  }

  std::string_view rest_;
  uint32_t entriesLeft_ = UINT32_MAX;
};

}  // namespace engine
