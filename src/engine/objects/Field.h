#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/objects/Value.h"

namespace engine {

class Asset;
class Component;
class Curve;
class EventBase;
template <class... Arguments>
class Event;
template <class K, class V>
class Map;
class SceneObject;
class Type;

// What a method takes or an event hands over.
struct Parameter {
  const detail::ValueKind* value;  // none for objects
  const std::type_info* object;    // the class or interface that an object must have

  std::string TypeName() const {
    return value ? Value::NameOf(value->form, *value->type) : Value::NameOf(ValueForm::Object, *object);
  }
};

// How the fields of one C++ type are read, written and copied. All the work is done by kind, in one place;
// what depends on the C++ type are only the few functions below.
struct FieldKind {
  enum Shape : uint8_t {
    Plain,      // a number, text, vector, enumeration...
    Reference,  // Ref or Link to a scene object, component, asset or record
    List,       // std::vector, or the values of a Map
    Record,     // a struct that stands by value and describes itself
    Event,      // a list of authored listeners
    Curve,
  };
  // What a reference may lead to; an interface or a bare Object leaves that open.
  enum Target : uint8_t { Anything, ToSceneObject, ToComponent, ToAsset, ToRecord };

  Shape shape = Plain;
  const std::type_info* type = nullptr;
  // The struct of a record, or the class or interface that a reference refers to.
  const Type& (*table)() = nullptr;

  // Plain
  const detail::ValueKind* value = nullptr;
  uint32_t bytes = 0;  // its size where copying the bytes copies the value

  // Reference
  Target target = Anything;
  bool owns = false;  // a Ref, not a Link
  Object* (*get)(const void* reference) = nullptr;
  bool (*set)(void* reference, Object* object) = nullptr;  // false for an object of another type

  // List
  const FieldKind* element = nullptr;
  size_t (*size)(const void* list) = nullptr;
  void (*resize)(void* list, size_t size) = nullptr;
  void* (*at)(void* list, size_t place) = nullptr;
  // Only for a Map, which grows by its keys: resizing can merely empty it.
  const detail::ValueKind* key = nullptr;
  Value (*keyAt)(const void* map, size_t place) = nullptr;
  void (*addKey)(void* map, const Value& key) = nullptr;

  // Event
  EventBase* (*event)(void* event) = nullptr;
  std::span<const Parameter> arguments;
};

struct Field {
  std::string name;
  const FieldKind* kind;
  ptrdiff_t offset;       // from the Object, or from the start of a record
  bool isStored = false;  // also in the stored form of its record

  void* In(void* holder) const { return static_cast<char*>(holder) + offset; }
  const void* In(const void* holder) const { return static_cast<const char*>(holder) + offset; }
};

namespace detail {

template <class T>
const Type& RecordTable();
template <class T>
const Type& ObjectTable();

template <class A>
constexpr Parameter ParameterOf() {
  using T = std::remove_cvref_t<A>;
  if constexpr (std::is_pointer_v<T>) {
    return {nullptr, &typeid(std::remove_pointer_t<T>)};
  } else {
    return {&kindOf<T>, nullptr};
  }
}

template <class... A>
inline constexpr Parameter parametersOf[sizeof...(A) + 1] = {ParameterOf<A>()..., {}};

template <class... A>
constexpr std::span<const Parameter> ArgumentsOf(const engine::Event<A...>*) {
  return {parametersOf<A...>, sizeof...(A)};
}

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
      kind.table = &RecordTable<F>;
    } else if constexpr (std::is_base_of_v<EventBase, F>) {
      kind.shape = FieldKind::Event;
      kind.event = [](void* event) -> EventBase* { return static_cast<F*>(event); };
      kind.arguments = ArgumentsOf(static_cast<const F*>(nullptr));
    } else if constexpr (std::is_same_v<F, engine::Curve>) {
      kind.shape = FieldKind::Curve;
    } else {
      static_assert(FormOf<F>() != ValueForm::Other, "content can't hold a field of this type");
      kind.value = &kindOf<F>;
      if constexpr (std::is_trivially_copyable_v<F>) kind.bytes = sizeof(F);
    }
    return kind;
  }
};

template <class T>
constexpr FieldKind::Target TargetOf() {
  if constexpr (std::is_same_v<T, SceneObject>) return FieldKind::ToSceneObject;
  if constexpr (std::is_same_v<T, Component> || std::is_base_of_v<Component, T>)
    return FieldKind::ToComponent;
  if constexpr (std::is_same_v<T, Asset> || std::is_base_of_v<Asset, T>) return FieldKind::ToAsset;
  return std::is_base_of_v<Object, T> && !std::is_same_v<T, Object> ? FieldKind::ToRecord
                                                                    : FieldKind::Anything;
}

template <class R, class T, bool owns>
struct MakeReferenceKind {
  static constexpr FieldKind Make() {
    FieldKind kind;
    kind.shape = FieldKind::Reference;
    kind.type = &typeid(R);
    kind.table = &ObjectTable<T>;
    kind.target = TargetOf<T>();
    kind.owns = owns;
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
struct MakeFieldKind<Ref<T>> : MakeReferenceKind<Ref<T>, T, true> {};
template <class T>
struct MakeFieldKind<Link<T>> : MakeReferenceKind<Link<T>, T, false> {};

}  // namespace detail

template <class F>
inline constexpr FieldKind fieldKindOf = detail::MakeFieldKind<F>::Make();

// Whether the stored form of a record can hold such a field: a number, text, enumeration or place in space,
// or a record with a stored form of its own.
template <class F>
constexpr bool IsStorable() {
  constexpr ValueForm form = detail::FormOf<F>();
  if constexpr (form == ValueForm::Enum) return sizeof(F) == sizeof(int32_t);
  if constexpr (form != ValueForm::Other) {
    return (form <= ValueForm::Text && form != ValueForm::Byte) || form == ValueForm::Vector3;
  } else {
    return fieldKindOf<F>.owns && requires(F & field) {
      field->Serialize();
      field->Deserealize(nullptr);
    };
  }
}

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

template <class K, class V>
struct detail::MakeFieldKind<Map<K, V>> {
  static_assert(std::is_same_v<K, std::string> || std::is_same_v<K, int32_t> || std::is_enum_v<K>,
                "the keys of an authored map are texts, whole numbers or enumerations");
  using M = Map<K, V>;
  static auto Entry(const void* map, size_t place) {
    return *typename M::template Iterator<false>(*static_cast<M*>(const_cast<void*>(map)), place);
  }
  static constexpr FieldKind Make() {
    FieldKind kind;
    kind.shape = FieldKind::List;
    kind.type = &typeid(M);
    kind.element = &fieldKindOf<V>;
    kind.size = [](const void* map) { return static_cast<const M*>(map)->size(); };
    kind.resize = [](void* map, size_t) { static_cast<M*>(map)->clear(); };
    kind.at = [](void* map, size_t place) -> void* { return &Entry(map, place).second; };
    kind.key = &kindOf<K>;
    kind.keyAt = [](const void* map, size_t place) { return Value(Entry(map, place).first); };
    kind.addKey = [](void* map, const Value& key) { (*static_cast<M*>(map))[key.Get<K>()]; };
    return kind;
  }
};

}  // namespace engine
