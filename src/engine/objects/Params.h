#pragma once

#include <initializer_list>
#include <memory>

#include "engine/objects/Value.h"

namespace engine {

// The payload of a message: an ordered array of values, read by type instead of by place. A sender only keeps
// the order of the values of one type; a reader asks for the n-th value of that type.
class Params {
 public:
  Params() = default;
  Params(std::initializer_list<Value> values) { Append(values.begin(), values.size()); }
  Params(const Params& other) { Append(other.begin(), other.size()); }
  Params(Params&& other) noexcept;
  Params& operator=(const Params& other);
  Params& operator=(Params&& other) noexcept;
  ~Params() { Clear(); }

  // The n-th value, counted from 0, that is a T: exactly, for values; by class, base or interface, for
  // objects. Get<Value> counts everything that is there. The default of T when there are fewer.
  template <class T>
  Value::Read<T> Get(int32_t n = 0) const {
    Value::Read<T> found{};
    for (const Value& value : *this) {
      if (value.Take<T>(n, found)) break;
    }
    return found;
  }

  // How many values a read of T counts.
  template <class T>
  int32_t Count() const {
    int32_t count = 0;
    for (const Value& value : *this) count += value.Counts<T>();
    return count;
  }

  void Add(Value value);
  void Append(const Params& other);

  size_t size() const { return size_; }
  bool empty() const { return size_ == 0; }
  const Value* begin() const { return values_; }
  const Value* end() const { return values_ + size_; }
  const Value& operator[](size_t place) const { return values_[place]; }

 private:
  static constexpr uint32_t kInside = 4;  // most payloads are this short and need no heap

  Value* Inside() { return reinterpret_cast<Value*>(room_); }
  void Append(const Value* values, size_t count);
  void Reserve(size_t count);
  void Clear();

  Value* values_ = Inside();
  uint32_t size_ = 0;
  uint32_t capacity_ = kInside;
  alignas(Value) std::byte room_[kInside * sizeof(Value)];
};

}  // namespace engine

using engine::Params;
