/*
 * Keeps up to four values in the object itself and moves to the heap beyond that. Clear brings
 * back the empty inside state, on which moving and growing both build.
 */
#include "engine/objects/Params.h"

#include <algorithm>
#include <utility>

namespace engine {

Params::Params(Params&& other) noexcept { *this = std::move(other); }

Params& Params::operator=(const Params& other) {
  if (this == &other) return *this;
  // Copied first, so an error while copying leaves the old values untouched.
  Params copy(other);
  return *this = std::move(copy);
}

Params& Params::operator=(Params&& other) noexcept {
  if (this == &other) return *this;
  Clear();
  // Inside values lie in the other's own room and must be moved one by one; a heap block just
  // changes hands.
  if (other.values_ == other.Inside()) {
    std::uninitialized_move_n(other.values_, other.size_, values_);
    size_ = other.size_;
    other.Clear();
  } else {
    values_ = std::exchange(other.values_, other.Inside());
    size_ = std::exchange(other.size_, 0);
    capacity_ = std::exchange(other.capacity_, kInside);
  }
  return *this;
}

void Params::Add(Value value) {
  Reserve(size_ + 1);
  new (values_ + size_++) Value(std::move(value));
}

void Params::Append(const Params& other) {
  // Growing would free the very values that are being read.
  if (&other == this) return Append(Params(other));
  Append(other.begin(), other.size());
}

void Params::Append(const Value* values, size_t count) {
  Reserve(size_ + count);
  std::uninitialized_copy_n(values, count, values_ + size_);
  size_ += static_cast<uint32_t>(count);
}

void Params::Reserve(size_t count) {
  if (count <= capacity_) return;
  // From 4, a need of 5 gives 8, and a need of 13 gives 13.
  uint32_t capacity = std::max(static_cast<uint32_t>(count), capacity_ * 2);
  auto* values = static_cast<Value*>(operator new(capacity * sizeof(Value)));
  std::uninitialized_move_n(values_, size_, values);
  // Clear sets the size to 0.
  uint32_t size = size_;
  Clear();
  values_ = values;
  size_ = size;
  capacity_ = capacity;
}

void Params::Clear() {
  std::destroy_n(values_, size_);
  if (values_ != Inside()) operator delete(values_);
  values_ = Inside();
  size_ = 0;
  capacity_ = kInside;
}

}  // namespace engine
