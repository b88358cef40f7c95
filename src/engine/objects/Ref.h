#pragma once

#include <concepts>
#include <functional>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>

#include "engine/objects/Cast.h"
#include "engine/objects/Object.h"

namespace engine {

// Raised where a reference is followed that was never set, or whose object is gone since an earlier frame.
class DeadReference : public std::logic_error {
 public:
  using std::logic_error::logic_error;
};

namespace detail {

void Discard(Tether* tether);  // a shared object lost its last owner
void Free(Tether* tether);     // nobody refers to a dead object any more
[[noreturn]] void RaiseDead(const Tether* tether, const std::type_info& type);
void CheckKeeper(Tether* tether);  // raises an error for what lies on the stack or inside something else

// For holders that test their reference before each use, and so can take any object.
struct AnyKeeper {};

// The part of a reference that doesn't depend on the type of its target.
template <bool owning>
class Hold {
 public:
  Hold() = default;
  explicit Hold(Object* object) : tether_(object ? TetherOf(object) : nullptr) { Take(); }
  Hold(const Hold& other) : tether_(other.tether_) { Take(); }
  Hold(Hold&& other) noexcept : tether_(std::exchange(other.tether_, nullptr)) {}
  ~Hold() { Leave(); }
  Hold& operator=(const Hold& other) {
    Hold copy(other);
    std::swap(tether_, copy.tether_);
    return *this;
  }
  Hold& operator=(Hold&& other) noexcept {
    Hold taken(std::move(other));
    std::swap(tether_, taken.tether_);
    return *this;
  }

  Tether* Get() const { return tether_; }

 private:
  void Take() {
    if (tether_) ++(owning ? tether_->owners : tether_->links);
  }
  void Leave() {
    if (!tether_) return;
    if constexpr (owning) {
      if (--tether_->owners == 0 && tether_->shared && tether_->object) return Discard(tether_);
    } else {
      --tether_->links;
    }
    if (!tether_->object && !tether_->owners && !tether_->links) Free(tether_);
  }

  Tether* tether_ = nullptr;
};

template <class T, bool owning>
class Reference {
 public:
  Reference() = default;
  Reference(std::nullptr_t) {}
  // A template, so that T may be only declared where a reference is merely stored.
  template <class U>
  requires std::convertible_to<U*, T*> Reference(U* target) : hold_(ObjectOf(target)), target_(target) {
    if constexpr (owning && !std::is_same_v<T, Object>) {
      if (target && !hold_.Get()->mayBeHeld) [[unlikely]]
        CheckKeeper(hold_.Get());
    }
  }
  Reference(T* target, AnyKeeper) : hold_(ObjectOf(target)), target_(target) {}
  template <class U, bool other>
  requires(std::convertible_to<U*, T*> && (!std::is_same_v<U, T> || other != owning))
      Reference(const Reference<U, other>& from)
      : Reference(from.Get()) {}

  // The target, or none once it has been destroyed.
  T* Get() const {
    const Tether* tether = hold_.Get();
    if (!tether) return nullptr;
    if (tether->life == Life::Alive) [[likely]]
      return target_;
    return tether->life == Life::Doomed || tether->life == Life::Gone ? nullptr : target_;
  }
  operator T*() const { return Get(); }

  // Follows the reference. What was destroyed in this frame can still be reached.
  T* operator->() const {
    if (!hold_.Get() || !hold_.Get()->object) [[unlikely]]
      RaiseDead(hold_.Get(), typeid(T));
    return target_;
  }
  T& operator*() const { return *operator->(); }

  // The target also when it has been destroyed, until it is cleared away.
  T* Reach() const { return hold_.Get() && hold_.Get()->life != Life::Gone ? target_ : nullptr; }
  // For lists of listeners: as Get, but none as soon as the target has had its destroy callback.
  T* ToCall(bool destroyedToo = false) const {
    return hold_.Get() && MayBeCalled(hold_.Get()->life, destroyedToo) ? target_ : nullptr;
  }

  // Whether it has ever been given a target, dead by now or not.
  bool IsSet() const { return hold_.Get() != nullptr; }

  // Two references to the same object are equal, also when it is dead.
  template <class U, bool other>
  bool operator==(const Reference<U, other>& with) const {
    return hold_.Get() == with.Identity();
  }
  // Against a plain pointer, a dead target counts as none.
  bool operator==(std::nullptr_t) const { return Get() == nullptr; }
  template <class U>
  bool operator==(U* with) const {
    return Get() == with;
  }

  // These would work on the address, where `*hp += 1` or `*hp < *limit` is meant.
  void operator+(auto&&) const = delete;
  void operator-(auto&&) const = delete;
  void operator[](auto&&) const = delete;
  void operator<(auto&&) const = delete;
  void operator>(auto&&) const = delete;
  void operator<=(auto&&) const = delete;
  void operator>=(auto&&) const = delete;

  const void* Identity() const { return hold_.Get(); }

 private:
  Hold<owning> hold_;
  T* target_ = nullptr;
};

template <std::integral Number, class T, bool owning>
void operator+(Number, const Reference<T, owning>&) = delete;

void Register(Object* object);  // lists a new shared object with the current client

// Exists while the constructor of a shared object runs.
struct Constructing {
  Constructing();
  ~Constructing();
};

}  // namespace detail

// The usual stored reference. It keeps records and other shared objects alive; scene objects and components
// belong to their scene, and it merely forgets them when they are destroyed. It raises an error for a
// record that wasn't made with New, which it couldn't keep; only a Ref<Object> takes anything.
template <class T>
class Ref : public detail::Reference<T, true> {
  using detail::Reference<T, true>::Reference;
};

// Never owns: for ways back (a record to its collection) and for what was merely looked up.
template <class T>
class Link : public detail::Reference<T, false> {
  using detail::Reference<T, false>::Reference;
};

// Makes a shared object: it lives until the frame ends, and from then on for as long as a Ref holds it.
// A record made from a dictionary reads it with its own, most derived Deserealize.
template <class T, class... Arguments>
T* New(Arguments&&... arguments) {
  T* object;
  if constexpr (std::is_constructible_v<T, Arguments...>) {
    detail::Constructing constructing;
    object = new T(std::forward<Arguments>(arguments)...);
    detail::Register(object);
  } else {
    static_assert(std::is_default_constructible_v<T>, "no constructor takes these arguments");
    object = New<T>();
    object->Deserealize(std::forward<Arguments>(arguments)...);
  }
  return object;
}

}  // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
  size_t operator()(const engine::Ref<T>& ref) const { return std::hash<const void*>()(ref.Identity()); }
};
template <class T>
struct std::hash<engine::Link<T>> {
  size_t operator()(const engine::Link<T>& ref) const { return std::hash<const void*>()(ref.Identity()); }
};

using engine::Link;
using engine::New;
using engine::Ref;
