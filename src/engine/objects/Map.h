#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <iterator>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

// How keys are handed in for a search: texts as views, so that none is copied.
template <class K>
struct MapKey {
  using View = std::conditional_t<std::is_trivially_copyable_v<K>, K, const K&>;
};
template <>
struct MapKey<std::string> {
  using View = std::string_view;
};

// A hash map that keeps the order in which its keys came; erasing one leaves the order of the others, and a
// new value for a key leaves its place. Small maps are searched from end to end and have no hash table.
//
//   for (auto [key, value] : map) value += 1;  // `value` is a reference into the map
//
// Pointers and references to values hold until a key is added or erased. Loops stay safe even then: one goes
// by position, meets what is added behind it, and misses the next key when one at or before it is erased.
template <class K, class V>
class Map {
 public:
  using Key = typename MapKey<K>::View;

  template <bool isConst>
  class Iterator {
   public:
    using Owner = std::conditional_t<isConst, const Map, Map>;
    using Reference = std::pair<std::conditional_t<std::is_trivially_copyable_v<K>, K, const K&>,
                                std::conditional_t<isConst, const V&, V&>>;
    using value_type = Reference;
    using difference_type = std::ptrdiff_t;

    Iterator() = default;
    Iterator(Owner& map, size_t position) : map_(&map), position_(position) {}

    Reference operator*() const {
      return {map_->entries_[position_].first, map_->entries_[position_].second};
    }
    Iterator& operator++() {
      ++position_;
      return *this;
    }
    Iterator operator++(int) { return {*map_, position_++}; }
    bool operator==(const Iterator& other) const { return position_ == other.position_; }
    bool operator==(std::default_sentinel_t) const { return position_ >= map_->entries_.size(); }

   private:
    Owner* map_ = nullptr;
    size_t position_ = 0;
  };

  Map() = default;
  Map(std::initializer_list<std::pair<K, V>> list) {
    for (const auto& [key, value] : list) set(key, value);
  }

  size_t size() const { return entries_.size(); }
  bool empty() const { return entries_.empty(); }
  auto begin() { return Iterator<false>(*this, 0); }
  auto begin() const { return Iterator<true>(*this, 0); }
  auto end() const { return std::default_sentinel; }

  // None when the key is missing.
  V* find(Key key) {
    const size_t position = PositionOf(key);
    return position != entries_.size() ? &entries_[position].second : nullptr;
  }
  const V* find(Key key) const { return const_cast<Map*>(this)->find(key); }
  bool contains(Key key) const { return find(key) != nullptr; }

  // Adds a default value when the key is missing.
  V& operator[](Key key) {
    V* value = find(key);
    return value ? *value : Add(key, V());
  }
  V& set(Key key, V value) {
    V* old = find(key);
    return old ? *old = std::move(value) : Add(key, std::move(value));
  }

  // False when the key was missing.
  bool erase(Key key) {
    const size_t position = PositionOf(key);
    if (position == entries_.size()) return false;
    if (!slots_.empty()) Leave(static_cast<uint32_t>(position));
    entries_.erase(entries_.begin() + position);
    return true;
  }
  void clear() {
    slots_.clear();
    entries_.clear();
  }

 private:
  // Up to this size looking at all keys is faster than hashing one.
  static constexpr size_t smallSize = 8;
  static constexpr uint32_t free = UINT32_MAX;

  struct Slot {
    uint32_t position = free;
    uint32_t hash = 0;
  };

  static uint32_t Hash(Key key) {
    // Numbers and pointers hash to themselves: the factor spreads them over the upper half.
    return static_cast<uint32_t>(std::hash<std::remove_cvref_t<Key>>()(key) * 0x9E3779B97F4A7C15ull >> 32);
  }

  size_t PositionOf(Key key) const {
    if (slots_.empty()) {
      size_t position = 0;
      while (position < entries_.size() && !(entries_[position].first == key)) ++position;
      return position;
    }
    const uint32_t hash = Hash(key);
    for (size_t i = hash & (slots_.size() - 1);; i = (i + 1) & (slots_.size() - 1)) {
      const Slot& slot = slots_[i];
      if (slot.position == free) return entries_.size();
      if (slot.hash == hash && entries_[slot.position].first == key) return slot.position;
    }
  }

  V& Add(Key key, V value) {
    entries_.emplace_back(K(key), std::move(value));
    if (entries_.size() > smallSize && entries_.size() * 2 > slots_.size()) {
      BuildSlots();
    } else if (!slots_.empty()) {
      Enter(static_cast<uint32_t>(entries_.size() - 1));
    }
    return entries_.back().second;
  }

  void Enter(uint32_t position) {
    const uint32_t hash = Hash(entries_[position].first);
    size_t i = hash & (slots_.size() - 1);
    while (slots_[i].position != free) i = (i + 1) & (slots_.size() - 1);
    slots_[i] = {position, hash};
  }

  void Leave(uint32_t position) {
    const size_t mask = slots_.size() - 1;
    size_t gap = Hash(entries_[position].first) & mask;
    while (slots_[gap].position != position) gap = (gap + 1) & mask;
    // Slots behind the gap move up into it, unless that would bring them before the place where their search
    // begins.
    for (size_t i = (gap + 1) & mask; slots_[i].position != free; i = (i + 1) & mask) {
      if (((i - slots_[i].hash) & mask) < ((i - gap) & mask)) continue;
      slots_[gap] = slots_[i];
      gap = i;
    }
    slots_[gap].position = free;
    for (Slot& slot : slots_) {
      if (slot.position != free && slot.position > position) --slot.position;
    }
  }

  void BuildSlots() {
    size_t count = 4 * smallSize;
    while (count < entries_.size() * 2) count *= 2;
    slots_.assign(count, {});
    for (uint32_t i = 0; i < entries_.size(); ++i) Enter(i);
  }

  std::vector<std::pair<K, V>> entries_;
  // Open addressing with linear steps; a power of two, at most half full. Empty for a small map.
  std::vector<Slot> slots_;
};

}  // namespace engine
