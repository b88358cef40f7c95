#pragma once

#include <cstddef>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/Ref.h"
#include "engine/Value.h"

namespace engine {

class Curve;
class EventBase;
class Type;

// How the fields of one C++ type are read, written and copied. All the work is done by kind, in one place;
// what depends on the C++ type are only the few functions below.
struct FieldKind {
  enum Shape : uint8_t {
    Plain,      // a number, text, vector, enumeration...
    Reference,  // Ref or Link to a scene object, component, asset or record
    List,       // std::vector
    Record,     // a struct that stands by value and describes itself
    Event,      // a list of authored listeners
    Curve,
  };

  Shape shape = Plain;
  const std::type_info* type = nullptr;
  const detail::ValueKind* value = nullptr;  // Plain

  // Reference
  const std::type_info* target = nullptr;  // the class or interface it refers to
  Object* (*get)(const void* reference) = nullptr;
  bool (*set)(void* reference, Object* object) = nullptr;  // false for an object of another type

  // List
  const FieldKind* element = nullptr;
  size_t (*size)(const void* list) = nullptr;
  void (*resize)(void* list, size_t size) = nullptr;
  void* (*at)(void* list, size_t place) = nullptr;

  // Record
  const Type& (*record)() = nullptr;
};

struct Field {
  std::string name;
  const FieldKind* kind;
  ptrdiff_t offset;  // from the Object, or from the start of a record

  void* In(void* holder) const { return static_cast<char*>(holder) + offset; }
  const void* In(const void* holder) const { return static_cast<const char*>(holder) + offset; }
};

namespace detail {

template <class T>
const Type& RecordTable();

// Where the members of C are counted from, seen from the Object in it.
template <class C>
ptrdiff_t OffsetIn() {
  if constexpr (std::is_base_of_v<Object, C>) {
    auto* some = reinterpret_cast<C*>(0x10000);  // no real object is needed to measure a plain base class
    return reinterpret_cast<char*>(some) - reinterpret_cast<char*>(static_cast<Object*>(some));
  } else {
    return 0;
  }
}

template <class F>
struct MakeFieldKind {
  static constexpr FieldKind Make() {
    FieldKind kind;
    kind.type = &typeid(F);
    if constexpr (requires { F::Describe; }) {
      kind.shape = FieldKind::Record;
      kind.record = &RecordTable<F>;
    } else if constexpr (std::is_base_of_v<EventBase, F>) {
      kind.shape = FieldKind::Event;
    } else if constexpr (std::is_same_v<F, engine::Curve>) {
      kind.shape = FieldKind::Curve;
    } else {
      static_assert(FormOf<F>() != ValueForm::Other, "content can't hold a field of this type");
      kind.value = &kindOf<F>;
    }
    return kind;
  }
};

template <class R, class T>
struct MakeReferenceKind {
  static constexpr FieldKind Make() {
    FieldKind kind;
    kind.shape = FieldKind::Reference;
    kind.type = &typeid(R);
    kind.target = &typeid(T);
    kind.get = [](const void* reference) -> Object* {
      return ObjectOf(static_cast<const R*>(reference)->Get());
    };
    kind.set = [](void* reference, Object* object) {
      T* target = As<T>(object);
      *static_cast<R*>(reference) = target;
      return target || !object;
    };
    return kind;
  }
};
template <class T>
struct MakeFieldKind<Ref<T>> : MakeReferenceKind<Ref<T>, T> {};
template <class T>
struct MakeFieldKind<Link<T>> : MakeReferenceKind<Link<T>, T> {};

}  // namespace detail

template <class F>
inline constexpr FieldKind fieldKindOf = detail::MakeFieldKind<F>::Make();

template <class E>
struct detail::MakeFieldKind<std::vector<E>> {
  static constexpr FieldKind Make() {
    using L = std::vector<E>;
    FieldKind kind;
    kind.shape = FieldKind::List;
    kind.type = &typeid(L);
    kind.element = &fieldKindOf<E>;
    kind.size = [](const void* list) { return static_cast<const L*>(list)->size(); };
    kind.resize = [](void* list, size_t size) { static_cast<L*>(list)->resize(size); };
    kind.at = [](void* list, size_t place) -> void* { return &(*static_cast<L*>(list))[place]; };
    return kind;
  }
};

}  // namespace engine
