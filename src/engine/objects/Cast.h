#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <type_traits>
#include <typeinfo>

#include "engine/objects/Object.h"

namespace engine {

namespace detail {

// How the class of some object stands to a wanted type.
struct Relation {
  enum Kind : int8_t { Unrelated, Is, IsBaseOf };

  const void* key = nullptr;  // the object's class, by its table of virtual functions
  ptrdiff_t offset = 0;       // from the object to the wanted type's part of it
  Kind kind = Unrelated;
};

// The relations of all classes met so far to one wanted type. A plain hash table, since the place of a base
// class within a class never changes and dynamic_cast finds it anew each time, slowly.
class CastTable {
 public:
  using Resolver = Relation (*)(const void* object);

  explicit constexpr CastTable(Resolver resolve) : resolve_(resolve) {}

  const Relation& Find(const void* key, const void* object) {
    if (entries_) {
      const Relation& entry = entries_[Slot(key) & mask_];
      if (entry.key == key) [[likely]]
        return entry;
    }
    return FindSlowly(key, object);
  }

 private:
  static size_t Slot(const void* key) {
    auto bits = reinterpret_cast<uintptr_t>(key);
    return (bits >> 4) ^ (bits >> 11);
  }
  const Relation& FindSlowly(const void* key, const void* object);
  void Grow();

  Resolver resolve_;
  Relation* entries_ = nullptr;  // never freed: a write-once cache of the program
  size_t mask_ = 0;
  size_t count_ = 0;
};

inline const void* ClassKey(const void* object) {
  const void* key;
  std::memcpy(&key, object, sizeof key);
  return key;
}

// True when base is a proper base class of derived.
bool IsProperBase(const std::type_info& base, const std::type_info& derived);
// True when they are the same, or one is a base of the other.
bool AreRelated(const std::type_info& a, const std::type_info& b);

template <class T>
Relation Resolve(const void* pointer) {
  auto* object = const_cast<Object*>(static_cast<const Object*>(pointer));
  Relation relation;
  if (auto* found = dynamic_cast<T*>(object)) {
    relation.kind = Relation::Is;
    relation.offset = reinterpret_cast<const char*>(found) - static_cast<const char*>(pointer);
  } else if (IsProperBase(typeid(*object), typeid(T))) {
    relation.kind = Relation::IsBaseOf;
  }
  return relation;
}

template <class T>
inline CastTable castTable{&Resolve<T>};

// T is a class or an interface that an object may be.
template <class T>
inline constexpr bool isObjectType = std::is_base_of_v<Object, T> || std::is_base_of_v<Interface, T>;

// The object behind a pointer to a class or an interface.
template <class T>
Object* ObjectOf(T* pointer) {
  static_assert(isObjectType<T>, "neither an object nor an interface");
  if constexpr (std::is_base_of_v<Object, T>) {
    return const_cast<std::remove_const_t<T>*>(pointer);
  } else {
    return pointer ? pointer->AsObject() : nullptr;
  }
}

}  // namespace detail

// The object as a T, a class or an interface, or none if it isn't one.
template <class T, class From>
T* As(From* from) {
  if constexpr (std::is_base_of_v<T, From>) {
    return from;
  } else {
    Object* object = detail::ObjectOf(from);
    if (!object) return nullptr;
    const detail::Relation& relation = detail::castTable<T>.Find(detail::ClassKey(object), object);
    if (relation.kind != detail::Relation::Is) return nullptr;
    return reinterpret_cast<T*>(reinterpret_cast<char*>(object) + relation.offset);
  }
}

}  // namespace engine

using engine::As;
