#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// Declares an enumeration and its names in one list, at namespace scope:
//
//   ENGINE_ENUM(Page, int32_t, None = 0, Loading = 5, Hangar)
//
// A value is left out (one more than the one before) or a plain decimal or hexadecimal number, since the
// names and values are read from the text of the list.
#define ENGINE_ENUM(Name, Type, ...) ENGINE_ENUM_AS(inline, Name, Type, #__VA_ARGS__, __VA_ARGS__)

// The same for an enumeration inside a class.
#define ENGINE_MEMBER_ENUM(Name, Type, ...) ENGINE_ENUM_AS(friend, Name, Type, #__VA_ARGS__, __VA_ARGS__)

#define ENGINE_ENUM_AS(specifier, Name, Type, list, ...)                                       \
  enum class Name : Type { __VA_ARGS__ };                                                      \
  specifier const ::engine::EnumTable& EngineEnumTable(Name) {                                 \
    static const ::engine::EnumTable table(#Name, sizeof(Type), std::is_signed_v<Type>, list); \
    return table;                                                                              \
  }

namespace engine {

// Names and values of one enumeration. Made at the first question about it.
class EnumTable {
 public:
  struct Entry {
    std::string_view name;
    int64_t value;
  };

  // `list` is the text between the braces of the enumeration; it must live as long as the table.
  EnumTable(std::string_view name, int size, bool isSigned, std::string_view list);
  EnumTable(const EnumTable&) = delete;
  EnumTable& operator=(const EnumTable&) = delete;

  // The type's own name, without namespace or class.
  std::string_view Name() const { return name_; }
  // Width of a stored value in bytes.
  int Size() const { return size_; }
  bool IsSigned() const { return isSigned_; }

  // One entry a name, as declared.
  std::span<const Entry> Entries() const { return entries_; }
  // One entry a name, by value read as an unsigned number: negative ones come last. Names that share a value
  // stand side by side, as declared.
  std::span<const Entry> InValueOrder() const { return inValueOrder_; }

  // The first name of the value, or its decimal number if it has none.
  std::string ToText(int64_t value) const;
  // Reads a name or a decimal number; any number that fits the type is a value, named or not.
  std::optional<int64_t> Parse(std::string_view text, bool ignoreCase = false) const;

  // The first name of the value, or null.
  const Entry* Find(int64_t value) const;
  const Entry* Find(std::string_view name, bool ignoreCase = false) const;

 private:
  void ReadList(std::string_view list);
  void IndexNames();

  std::string_view name_;
  int size_;
  bool isSigned_;
  std::vector<Entry> entries_;
  std::vector<Entry> inValueOrder_;
  // Hash table over the names in lower case: position in entries_ plus one, 0 where free.
  std::vector<uint16_t> slots_;
};

// An enumeration declared with ENGINE_ENUM. Ask only where its full declaration is included: after a forward
// declaration alone the answer is no, and the compiler may keep that answer.
template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) {
  EngineEnumTable(value);
};

template <NamedEnum E>
const EnumTable& EnumOf() {
  return EngineEnumTable(E{});
}

template <NamedEnum E>
std::string ToText(E value) {
  return EnumOf<E>().ToText(static_cast<int64_t>(value));
}

template <NamedEnum E>
std::optional<E> FromText(std::string_view text, bool ignoreCase = false) {
  std::optional<int64_t> value = EnumOf<E>().Parse(text, ignoreCase);
  if (!value) return std::nullopt;
  return static_cast<E>(*value);
}

}  // namespace engine
