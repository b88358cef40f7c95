#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <memory>
#include <new>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <utility>

#include "engine/maths/Color.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Ray.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/maths/Vector4.h"
#include "engine/objects/Cast.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Ref.h"

namespace engine {

class Params;

// Raised by a typed read that meets an object of a mere base class of the wanted type.
class InvalidCast : public std::logic_error {
 public:
  using std::logic_error::logic_error;
};

// The kinds of plain data that the engine can read, write, copy and print without knowing their C++ type.
enum class ValueForm : uint8_t {
  None,
  Bool,
  Byte,
  Int,
  Long,
  Float,
  Double,
  Text,
  Enum,
  Vector2,
  Vector3,
  Vector4,
  Quaternion,
  Color,
  Rect,
  Ray,
  Object,
  Other
};

namespace detail {

template <class T>
constexpr ValueForm FormOf() {
  if constexpr (std::is_same_v<T, bool>) return ValueForm::Bool;
  if constexpr (std::is_same_v<T, uint8_t>) return ValueForm::Byte;
  if constexpr (std::is_same_v<T, int32_t>) return ValueForm::Int;
  if constexpr (std::is_same_v<T, int64_t>) return ValueForm::Long;
  if constexpr (std::is_same_v<T, float>) return ValueForm::Float;
  if constexpr (std::is_same_v<T, double>) return ValueForm::Double;
  if constexpr (std::is_same_v<T, std::string>) return ValueForm::Text;
  if constexpr (std::is_same_v<T, Vector2>) return ValueForm::Vector2;
  if constexpr (std::is_same_v<T, Vector3>) return ValueForm::Vector3;
  if constexpr (std::is_same_v<T, Vector4>) return ValueForm::Vector4;
  if constexpr (std::is_same_v<T, Quaternion>) return ValueForm::Quaternion;
  if constexpr (std::is_same_v<T, Color>) return ValueForm::Color;
  if constexpr (std::is_same_v<T, Rect>) return ValueForm::Rect;
  if constexpr (std::is_same_v<T, Ray>) return ValueForm::Ray;
  if constexpr (std::is_enum_v<T>) return ValueForm::Enum;
  return ValueForm::Other;
}

// What a value needs to know of its type. One of these exists for each type, so types compare by address.
struct ValueKind {
  ValueForm form;
  const std::type_info* type;
  const EnumTable& (*enumeration)();         // for enumerations with names
  void (*copy)(void* to, const void* from);  // none where the bytes can be copied
  void (*move)(void* to, void* from);
  void (*destroy)(void* value);
  bool (*equal)(const void* a, const void* b);
};

inline constexpr size_t valueRoom = 32;

template <class T>
inline constexpr bool standsInside = sizeof(T) <= valueRoom &&
                                     alignof(T) <= 8 && std::is_nothrow_move_constructible_v<T>;

// Larger values are shared by their copies.
template <class T>
using Stored = std::conditional_t<standsInside<T>, T, std::shared_ptr<const T>>;

template <class T>
constexpr ValueKind MakeKind() {
  static_assert(!std::is_enum_v<T> || NamedEnum<T>,
                "include the header of the enumeration: a forward declaration has no names");
  using S = Stored<T>;
  ValueKind kind{FormOf<T>(), &typeid(T), nullptr, nullptr, nullptr, nullptr, nullptr};
  if constexpr (NamedEnum<T>) kind.enumeration = &EnumOf<T>;
  if constexpr (!std::is_trivially_copyable_v<S>) {
    kind.copy = [](void* to, const void* from) { new (to) S(*static_cast<const S*>(from)); };
    kind.move = [](void* to, void* from) { new (to) S(std::move(*static_cast<S*>(from))); };
    kind.destroy = [](void* value) { static_cast<S*>(value)->~S(); };
  }
  if constexpr (std::equality_comparable<T>) {
    kind.equal = [](const void* a, const void* b) {
      if constexpr (standsInside<T>) {
        return *static_cast<const T*>(a) == *static_cast<const T*>(b);
      } else {
        return **static_cast<const S*>(a) == **static_cast<const S*>(b);
      }
    };
  }
  return kind;
}

template <class T>
inline constexpr ValueKind kindOf = MakeKind<T>();

// A reference in a value. It knows the class of its target also when that is gone, so that a payload's other
// entries keep their numbers.
struct HeldObject {
  Ref<Object> target;
  const void* key;
  const std::type_info* type;

  bool operator==(const HeldObject& other) const { return target == other.target; }
};

template <>
inline constexpr ValueKind kindOf<HeldObject> = [] {
  ValueKind kind = MakeKind<HeldObject>();
  kind.form = ValueForm::Object;
  return kind;
}();

// Sizes and other unsigned numbers would be read by nobody: say int32_t or int64_t.
template <class T>
inline constexpr bool isPlainValue =
    std::copy_constructible<T> && !std::is_pointer_v<T> && !isObjectType<T> && !std::is_same_v<T, Params> &&
    (!std::is_integral_v<T> || FormOf<T>() != ValueForm::Other);

template <class T>
struct IsReference : std::false_type {};
template <class T>
struct IsReference<Ref<T>> : std::true_type {};
template <class T>
struct IsReference<Link<T>> : std::true_type {};

}  // namespace detail

// One value of any type that knows this type exactly: an int32 is no int64 and no enumeration.
// Objects are held as by a Ref.
class Value {
 public:
  // What a read of T gives: objects as pointers, everything else by value.
  template <class T>
  using Read = std::conditional_t<detail::isObjectType<T>, T*, T>;

  Value() = default;
  Value(std::nullptr_t) {}
  Value(const char* text) : Value(std::string(text)) {}
  Value(std::string_view text) : Value(std::string(text)) {}
  Value(long long number) : Value(static_cast<int64_t>(number)) {}
  template <class T>
  requires(!std::is_same_v<T, Value> && !detail::IsReference<T>::value && detail::isPlainValue<T>)
      Value(T value)
      : kind_(&detail::kindOf<T>) {
    if constexpr (detail::standsInside<T>) {
      new (room_) T(std::move(value));
    } else {
      new (room_) std::shared_ptr<const T>(std::make_shared<const T>(std::move(value)));
    }
  }
  template <class T>
  requires detail::isObjectType<T> Value(T* object) {
    if (object) Hold(detail::ObjectOf(object));
  }
  template <class T>
  Value(const Ref<T>& object) : Value(object.Reach()) {}
  template <class T>
  Value(const Link<T>& object) : Value(object.Reach()) {}
  // A whole payload as one value of another: {Page::Base, Value(parameters)}, read with Get<Params>.
  // Explicit, since {parameters} must stay a copy.
  explicit Value(const Params& parameters);

  Value(const Value& other) : kind_(other.kind_) { CopyRoom(other); }
  Value(Value&& other) noexcept;
  Value& operator=(const Value& other);
  Value& operator=(Value&& other) noexcept;
  ~Value() {
    if (kind_ && kind_->destroy) kind_->destroy(room_);
  }

  // A value of the given kind from its bytes, for kinds that are nothing but bytes.
  static Value FromBytes(const detail::ValueKind& kind, const void* bytes, size_t size);

  // True when nothing was put in, or the object that was put in is gone.
  bool IsNone() const {
    return !kind_ || (kind_ == &detail::kindOf<detail::HeldObject> && !Held().target.Reach());
  }

  // Whether a typed read of T counts this value: exactly a T, or an object whose class derives from T,
  // implements it or is a base of it. Something that was never there is not counted.
  template <class T>
  bool Counts() const {
    if constexpr (std::is_same_v<T, Value>) {
      return kind_ != nullptr;
    } else if constexpr (detail::isObjectType<T>) {
      return kind_ == &detail::kindOf<detail::HeldObject> && Relates<T>();
    } else {
      return kind_ == &detail::kindOf<T>;
    }
  }

  // The value as a T; the default of T when it is something else. Raises InvalidCast for an object of a mere
  // base class of T.
  template <class T>
  Read<T> Get() const {
    if constexpr (std::is_same_v<T, Value>) {
      return *this;
    } else if constexpr (detail::isObjectType<T>) {
      int32_t place = 0;
      T* object = nullptr;
      Take<T>(place, object);
      return object;
    } else {
      if (kind_ != &detail::kindOf<T>) return T();
      if constexpr (detail::standsInside<T>) {
        return *std::launder(reinterpret_cast<const T*>(room_));
      } else {
        return **std::launder(reinterpret_cast<const std::shared_ptr<const T>*>(room_));
      }
    }
  }

  // Counts and Get in one, for those who look for the value at a place: when this one counts and the place is
  // 0 it gives its value and true, else it merely lowers the place.
  template <class T>
  bool Take(int32_t& place, Read<T>& result) const {
    if constexpr (detail::isObjectType<T>) {
      if (kind_ != &detail::kindOf<detail::HeldObject>) return false;
      const detail::HeldObject& held = Held();
      Object* object = held.target.Reach();
      if (!object) [[unlikely]]
        return detail::AreRelated(*held.type, typeid(T)) && place-- == 0;
      const detail::Relation& relation = detail::castTable<T>.Find(held.key, object);
      if (relation.kind == detail::Relation::Unrelated || place-- != 0) return false;
      if (relation.kind == detail::Relation::IsBaseOf) [[unlikely]]
        RaiseInvalidCast(typeid(T));
      result = reinterpret_cast<T*>(reinterpret_cast<char*>(object) + relation.offset);
      return true;
    } else {
      if (!Counts<T>() || place-- != 0) return false;
      result = Get<T>();
      return true;
    }
  }

  ValueForm Form() const { return kind_ ? kind_->form : ValueForm::None; }
  // The number in it, whatever its kind; enumerations and bools are none.
  std::optional<double> Number() const;
  // The whole number in it, an enumeration's value too.
  std::optional<int64_t> Integer() const;
  // The text of the value as people write it; empty for none.
  std::string ToText() const;
  // The full name of its type: "int32", "Morvik::Page", "Morvik::DataLong"; empty for none.
  std::string TypeName() const;
  static std::string NameOf(ValueForm form, const std::type_info& type);
  template <class T>
  static std::string TypeNameOf() {
    if constexpr (detail::isObjectType<T>) {
      return NameOf(ValueForm::Object, typeid(T));
    } else {
      return NameOf(detail::FormOf<T>(), typeid(T));
    }
  }

  // Same type and same value. Values of types without a comparison are never equal.
  bool operator==(const Value& other) const;

 private:
  const detail::HeldObject& Held() const {
    return *std::launder(reinterpret_cast<const detail::HeldObject*>(room_));
  }
  template <class T>
  bool Relates() const {
    const detail::HeldObject& held = Held();
    Object* object = held.target.Reach();
    if (!object) [[unlikely]]
      return detail::AreRelated(*held.type, typeid(T));
    return detail::castTable<T>.Find(held.key, object).kind != detail::Relation::Unrelated;
  }
  void Hold(Object* object);
  void CopyRoom(const Value& other) {
    if (!kind_) return;
    if (kind_->copy) {
      kind_->copy(room_, other.room_);
    } else {
      std::memcpy(room_, other.room_, sizeof room_);
    }
  }
  [[noreturn]] void RaiseInvalidCast(const std::type_info& wanted) const;

  const detail::ValueKind* kind_ = nullptr;
  alignas(8) std::byte room_[detail::valueRoom];
};

}  // namespace engine

using engine::Value;
