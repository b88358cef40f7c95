/*
 * Stores each entry in a slot, with its key, value, hash code and link at the same index of
 * parallel lists. A bucket holds the first slot of its chain, and the links lead to the others.
 * Lookups go through FindIndex; Set and Add share Insert, which takes a freed slot or a new one
 * and puts it at the head of its chain. Remove moves a slot from its chain to the list of free
 * ones, linked through the same numbers. Changes to entries raise the version, by which an
 * Enumerator notices that its map has changed.
 */
#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <iterator>
#include <span>
#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

#include "core/debug/Printable.h"
#include "core/toolkit/PrimeHelper.h"
#include "engine/objects/Type.h"

namespace Morvik {

// A hash map whose whole state is lists and numbers, so that it can be a described field. Its entries stand
// in the order of their slots: as they came, but a new one takes the slot that was freed last. A key that is
// a reference must not be none.
template <class TKey, class TValue, class Hash = std::hash<TKey>, class Equal = std::equal_to<TKey>>
class UTDictionary {
 public:
  using Pair = std::pair<TKey, TValue>;

  // Walks the entries; it raises std::logic_error when it goes on after any change of the map.
  class Enumerator {
   public:
    // It starts before the first entry, so MoveNext must come before Current. The map has to
    // outlive it, since only a pointer is kept.
    explicit Enumerator(const UTDictionary& map) : map_(&map), version_(map.version_) {}

    const Pair& Current() const { return current_; }
    // False when no entry is left.
    bool MoveNext() {
      CheckVersion();
      while (next_ < map_->count_ && !map_->IsLive(next_)) next_++;
      hasCurrent_ = next_ < map_->count_;
      // At the end the current pair turns into a default one and the position stays at the count,
      // so further calls keep returning false.
      current_ = hasCurrent_ ? map_->PairAt(next_++) : Pair();
      return hasCurrent_;
    }
    void Reset() {
      CheckVersion();
      *this = Enumerator(*map_);
    }

    const Pair& operator*() const { return current_; }
    void operator++() { MoveNext(); }
    // A range-based for loop ends here: the sentinel equals any enumerator without a current
    // entry.
    bool operator==(std::default_sentinel_t) const { return !hasCurrent_; }

   private:
    void CheckVersion() const {
      if (version_ == map_->version_) return;
      throw std::logic_error(
          engine::Text::Format("Enumerator version {0} != Dictionary version {1}", version_, map_->version_));
    }

    const UTDictionary* map_;
    int32_t version_;
    int32_t next_ = 0;
    bool hasCurrent_ = false;
    Pair current_{};
  };

  UTDictionary() : UTDictionary(0) {}
  explicit UTDictionary(int32_t capacity) {
    if (capacity < 0) throw std::out_of_range("capacity");
    // Even a capacity of 0 becomes 3 here, the smallest prime of the table.
    Resize(PrimeHelper::GetPrime(capacity));
  }
  // From any other map.
  template <class Source>
  requires requires(const Source& source) { source.size(); }
  explicit UTDictionary(const Source& source) : UTDictionary(static_cast<int32_t>(source.size())) {
    // Add makes a source with a repeated key raise an exception instead of losing an entry.
    for (const auto& [key, value] : source) Add(key, value);
  }

  // Freed slots stay within count_, so they are subtracted: 5 slots used and 2 freed make 3
  // entries.
  int32_t Count() const { return count_ - freeCount_; }
  int32_t Capacity() const { return static_cast<int32_t>(keys_.size()); }

  // Raises std::out_of_range for a missing key.
  TValue operator[](const TKey& key) const {
    const int32_t slot = FindIndex(key);
    if (slot < 0) throw std::out_of_range(engine::Text::Format("{0}", Printable(key)));
    return values_[slot];
  }
  TValue Get(const TKey& key, const TValue& defaultValue) const {
    const int32_t slot = FindIndex(key);
    return slot < 0 ? defaultValue : values_[slot];
  }
  bool TryGetValue(const TKey& key, TValue& value) const {
    const int32_t slot = FindIndex(key);
    // A miss overwrites the caller's variable with a default value.
    value = slot < 0 ? TValue() : values_[slot];
    return slot >= 0;
  }
  bool ContainsKey(const TKey& key) const { return FindIndex(key) >= 0; }
  bool ContainsValue(const TValue& value) const {
    // The search runs over a copy of the live values, because a freed slot holds a default value
    // that would otherwise be found. It takes time in proportion to the size of the map.
    const std::vector<TValue> values = Values();
    return std::find(values.begin(), values.end(), value) != values.end();
  }
  bool Contains(const Pair& pair) const {
    const int32_t slot = FindIndex(pair.first);
    return slot >= 0 && values_[slot] == pair.second;
  }

  // Adds or replaces.
  void Set(TKey key, TValue value) { Insert(std::move(key), std::move(value), false); }
  // Raises std::invalid_argument for a key that is there.
  void Add(TKey key, TValue value) { Insert(std::move(key), std::move(value), true); }
  void Add(const Pair& pair) { Add(pair.first, pair.second); }
  bool Remove(const TKey& key) {
    const int32_t slot = FindIndex(key);
    if (slot < 0) return false;
    // The pointer goes from link to link, so the bucket itself and a link inside the chain are
    // changed in the same way. With the chain 2, 1, 0, removing slot 1 makes the link of 2 point
    // to 0, and slot 1 then links to the slot freed before it.
    int32_t* link = &Bucket(hashCodes_[slot]);
    while (*link != slot) link = &next_[*link];
    *link = std::exchange(next_[slot], freeList_);
    hashCodes_[slot] = -1;
    // The defaults let go of whatever the key and the value held, as the slot may stay unused for
    // long.
    keys_[slot] = TKey();
    values_[slot] = TValue();
    freeList_ = slot;
    freeCount_++;
    version_++;
    return true;
  }
  // Whatever the pair's value.
  bool Remove(const Pair& pair) { return Remove(pair.first); }
  // Keeps the capacity.
  void Clear() {
    if (count_ == 0) return;
    // The new map starts at version 0, so the old number is carried on; otherwise an enumerator
    // made earlier could find its version again and go on.
    const int32_t version = version_;
    *this = UTDictionary(Capacity());
    version_ = version + 1;
  }

  // Copies.
  std::vector<TKey> Keys() const { return Live(keys_); }
  std::vector<TValue> Values() const { return Live(values_); }
  std::unordered_map<TKey, TValue, Hash, Equal> AsDictionary() const {
    std::unordered_map<TKey, TValue, Hash, Equal> copy;
    for (const Pair& pair : *this) copy.insert(pair);
    return copy;
  }
  void CopyTo(std::span<Pair> array, int32_t index) const {
    const auto length = static_cast<int32_t>(array.size());
    // An index equal to the length is allowed; it suits an empty map, which needs no room.
    if (index < 0 || index > length) {
      throw std::out_of_range(engine::Text::Format("index = {0} array.Length = {1}", index, length));
    }
    if (length - index < Count()) {
      throw std::invalid_argument(
          engine::Text::Format("The number of elements in the dictionary ({0}) is greater than the available "
                               "space from index to the end of the destination array {1}.",
                               Count(), length));
    }
    for (const Pair& pair : *this) array[index++] = pair;
  }

  Enumerator GetEnumerator() const { return Enumerator(*this); }
  Enumerator begin() const {
    Enumerator first(*this);
    first.MoveNext();
    return first;
  }
  std::default_sentinel_t end() const { return {}; }

  // The lists refer to one another by slot number, so they mean something only when all of them
  // are stored and restored together.
  static void Describe(engine::Type& type) {
    type.Field("_Buckets", &UTDictionary::buckets_);
    type.Field("_HashCodes", &UTDictionary::hashCodes_);
    type.Field("_Next", &UTDictionary::next_);
    type.Field("_Count", &UTDictionary::count_);
    type.Field("_Version", &UTDictionary::version_);
    type.Field("_FreeList", &UTDictionary::freeList_);
    type.Field("_FreeCount", &UTDictionary::freeCount_);
    type.Field("_Keys", &UTDictionary::keys_);
    type.Field("_Values", &UTDictionary::values_);
  }

 private:
  static int32_t HashOf(const TKey& key) {
    if constexpr (std::is_pointer_v<TKey> || engine::detail::IsReference<TKey>::value) {
      if (!key) throw std::invalid_argument("key");
    }
    // The mask drops the sign bit, which leaves -1 free as the mark of an unused slot.
    return static_cast<int32_t>(Hash()(key) & INT32_MAX);
  }
  int32_t& Bucket(int32_t hash) { return buckets_[hash % buckets_.size()]; }
  bool IsLive(int32_t slot) const { return hashCodes_[slot] >= 0; }
  Pair PairAt(int32_t slot) const { return {keys_[slot], values_[slot]}; }
  template <class T>
  std::vector<T> Live(const std::vector<T>& bySlot) const {
    std::vector<T> live;
    for (int32_t slot = 0; slot < count_; slot++) {
      if (IsLive(slot)) live.push_back(bySlot[slot]);
    }
    return live;
  }

  // Comparing the hash codes first spares most calls of Equal. The test for an empty bucket list
  // avoids a remainder by zero.
  int32_t FindIndex(const TKey& key) const {
    const int32_t hash = HashOf(key);
    int32_t slot = buckets_.empty() ? -1 : buckets_[hash % buckets_.size()];
    while (slot >= 0 && !(hashCodes_[slot] == hash && Equal()(keys_[slot], key))) slot = next_[slot];
    return slot;
  }

  void Insert(TKey key, TValue value, bool add) {
    int32_t slot = FindIndex(key);
    if (slot >= 0 && add) {
      // This comes before any change, so a refused Add leaves the map and its enumerators as they
      // were.
      throw std::invalid_argument(engine::Text::Format("Key already exists: {0}", Printable(key)));
    }
    if (slot < 0) {
      // TakeSlot may resize and chain all slots anew, so it has to run before the new slot is
      // written and chained.
      slot = TakeSlot();
      // The hash must be taken before the key is moved away in the next step.
      hashCodes_[slot] = HashOf(key);
      keys_[slot] = std::move(key);
      Chain(slot);
    }
    values_[slot] = std::move(value);
    // Replacing a value counts as a change too, so a loop over the map can't call Set and go on.
    version_++;
  }

  // If slots 1 and then 3 were freed, the next entries take 3 and then 1. The first slot freed
  // links to -1, so the list is empty again after it.
  int32_t TakeSlot() {
    if (freeCount_ > 0) {
      freeCount_--;
      return std::exchange(freeList_, next_[freeList_]);
    }
    if (count_ == Capacity()) Resize(PrimeHelper::ExpandPrime(count_));
    // The count grows only after Resize, which would otherwise chain the new slot before it has a
    // hash code.
    return count_++;
  }

  // The slot becomes the head and links to the former one. At capacity 3 the hashes 1 and 4 share
  // bucket 1: with slots 0 and 1, the bucket holds 1, slot 1 links to 0, and slot 0 to -1.
  void Chain(int32_t slot) { next_[slot] = std::exchange(Bucket(hashCodes_[slot]), slot); }

  // Only while no slot is free.
  void Resize(int32_t capacity) {
    buckets_.assign(capacity, -1);
    hashCodes_.resize(capacity);
    next_.resize(capacity);
    keys_.resize(capacity);
    values_.resize(capacity);
    // A bucket depends on the capacity, so each chain is rebuilt: hash 4 lies in bucket 1 of 3,
    // but in bucket 4 of 7. A freed slot has no hash to chain by, and its link in the free list
    // would be lost.
    for (int32_t slot = 0; slot < count_; slot++) Chain(slot);
  }

  std::vector<int32_t> buckets_;    // the first slot of each chain, or -1
  std::vector<int32_t> hashCodes_;  // by slot; -1 for a free one
  std::vector<int32_t> next_;       // by slot: the next one of its chain, or of the free ones
  int32_t count_ = 0;               // slots used so far
  // Compared only for equality, by the enumerators.
  int32_t version_ = 0;
  // The slot freed last, or -1 when none is free.
  int32_t freeList_ = -1;
  int32_t freeCount_ = 0;
  std::vector<TKey> keys_;
  std::vector<TValue> values_;
};

}  // namespace Morvik
