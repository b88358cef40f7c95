/*
 * Remembers how classes stand to a wanted type, so that dynamic_cast runs once for each class and
 * table. FindSlowly takes over where the quick look in the header misses: it searches on, and if
 * need be asks the resolver and stores its answer.
 */
#include "engine/objects/Cast.h"

#include <cxxabi.h>

namespace engine {

namespace detail {

const Relation& CastTable::FindSlowly(const void* key, const void* object) {
  if (entries_) {
    for (size_t i = Slot(key);; i++) {
      Relation& entry = entries_[i & mask_];
      if (entry.key == key) return entry;
      // Entries are never removed, so an empty slot proves that the key is missing.
      if (!entry.key) break;
    }
  }
  // Keeps the table at most a quarter full, so a search meets an empty slot: the third entry turns
  // 8 slots into 16.
  if (!entries_ || (count_ + 1) * 4 > (mask_ + 1)) Grow();
  Relation found = resolve_(object);
  found.key = key;
  size_t i = Slot(key);
  while (entries_[i & mask_].key) i++;
  count_++;
  // The reference holds only until the table grows.
  return entries_[i & mask_] = found;
}

void CastTable::Grow() {
  Relation* old = entries_;
  size_t size = old ? mask_ + 1 : 0;
  size_t wanted = old ? size * 2 : 8;
  entries_ = new Relation[wanted];
  mask_ = wanted - 1;
  // A slot depends on the mask, so entries must be placed anew.
  for (size_t i = 0; i < size; i++) {
    if (!old[i].key) continue;
    size_t place = Slot(old[i].key);
    while (entries_[place & mask_].key) place++;
    entries_[place & mask_] = old[i];
  }
  delete[] old;
}

bool IsProperBase(const std::type_info& base, const std::type_info& derived) {
  using namespace __cxxabiv1;
  // A class with one plain base has this kind of type information, one with several or virtual
  // bases the next; one without bases falls through to false.
  if (auto* single = dynamic_cast<const __si_class_type_info*>(&derived)) {
    return *single->__base_type == base || IsProperBase(base, *single->__base_type);
  }
  if (auto* several = dynamic_cast<const __vmi_class_type_info*>(&derived)) {
    for (unsigned i = 0; i < several->__base_count; i++) {
      const std::type_info& parent = *several->__base_info[i].__base_type;
      if (parent == base || IsProperBase(base, parent)) return true;
    }
  }
  return false;
}

bool AreRelated(const std::type_info& a, const std::type_info& b) {
  return a == b || IsProperBase(a, b) || IsProperBase(b, a);
}

namespace {

Relation ResolveObject(const void* pointer) {
  auto* interface = const_cast<Interface*>(static_cast<const Interface*>(pointer));
  Relation relation;
  if (auto* object = dynamic_cast<Object*>(interface)) {
    relation.kind = Relation::Is;
    // From the interface's part to the object, which may well be negative.
    relation.offset = reinterpret_cast<const char*>(object) - static_cast<const char*>(pointer);
  }
  return relation;
}

CastTable objectTable{&ResolveObject};

}  // namespace
}  // namespace detail

Object* Interface::AsObject() const {
  const detail::Relation& relation = detail::objectTable.Find(detail::ClassKey(this), this);
  if (relation.kind != detail::Relation::Is) return nullptr;
  return reinterpret_cast<Object*>(const_cast<char*>(reinterpret_cast<const char*>(this)) + relation.offset);
}

}  // namespace engine
