#pragma once

#include <cstddef>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/objects/ListRing.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Value.h"

namespace engine {

struct Method;

namespace detail {

struct Listener {
  Ref<Object> owner;         // weak for components; records are kept alive
  void* target = nullptr;    // the owner, as the class that has the function
  void (*call)() = nullptr;  // knows the real types
  alignas(8) std::byte function[16] = {};
  std::shared_ptr<void> closure;   // a function object, in place of target and function
  const Method* method = nullptr;  // for a listener from content
  std::vector<Value> constant;     // what that is called with, if not with the event's own arguments

  bool IsSame(const Listener& other) const {
    return owner == other.owner && call == other.call && closure == other.closure &&
           !std::memcmp(function, other.function, sizeof function);
  }
};

template <class T>
Value ToValue(const T& argument) {
  if constexpr (std::is_constructible_v<Value, const T&>) {
    return Value(argument);
  } else {
    return Value();
  }
}

}  // namespace detail

// The part of an event that doesn't depend on its arguments.
class EventBase {
 public:
  EventBase() = default;
  EventBase(const EventBase& other);  // with its listeners
  EventBase(EventBase&& other) noexcept : list_(std::exchange(other.list_, nullptr)) {}
  EventBase& operator=(EventBase other) noexcept {
    std::swap(list_, other.list_);
    return *this;
  }
  ~EventBase();

  bool IsEmpty() const;
  void Clear();
  void RemoveAll(Object* owner);

  // A listener from content; these stand before those that code adds. It is called with the constant if there
  // is one, else with as many of the event's arguments as it takes.
  void AddAuthored(Object* owner, const Method& method, std::vector<Value> constant = {});
  std::vector<detail::Listener> AuthoredListeners() const;

 protected:
  using Listeners = std::vector<detail::Listener>;

  void Add(detail::Listener listener);
  void Remove(const detail::Listener& listener);
  std::shared_ptr<const Listeners> Snapshot() const { return list_ ? list_->listeners : nullptr; }
  static void LogError(const detail::Listener& listener);  // that is being caught
  static void CallAuthored(const detail::Listener& listener, const Value* arguments, size_t count);

 private:
  struct List : ListRing {
    std::shared_ptr<Listeners> listeners;  // copied before a change while somebody walks it
    void Empty() override;
    size_t Living() const override;
  };
  Listeners& Writable();

  List* list_ = nullptr;
};

// A callback list. A raise calls the listeners that stood in it when the raise began, in their order, but
// none whose component is destroyed. The same listener may stand in it several times.
//
//   changed.Add(this, &Window::OnChanged);
//   changed.Remove(this, &Window::OnChanged);  // the last one added, by the same spelling
//   changed(value);
//
// It also hands over a single callback, so that nobody calls a component that is gone by then:
//
//   price->Pay(payer, {this, &Window::OnPaid}, 1);
template <class... Arguments>
class Event : public EventBase {
 public:
  Event() = default;
  template <class Owner, class Function>
  Event(Owner* owner, Function function) {
    Add(owner, std::move(function));
  }

  template <class Owner, class Class, class Result, class... Taken>
  void Add(Owner* owner, Result (Class::*function)(Taken...)) {
    EventBase::Add(Bind(owner, function));
  }
  template <class Owner, class Class, class Result, class... Taken>
  void Remove(Owner* owner, Result (Class::*function)(Taken...)) {
    EventBase::Remove(Bind(owner, function));
  }
  // A function object; it leaves the list only with RemoveAll(owner) or Clear.
  template <class Owner, class Function>
  requires std::is_invocable_v<Function&, Arguments...>
  void Add(Owner* owner, Function function) {
    detail::Listener listener;
    listener.owner = detail::ObjectOf(owner);
    listener.closure = std::make_shared<Function>(std::move(function));
    listener.call = reinterpret_cast<void (*)()>(&CallClosure<Function>);
    EventBase::Add(std::move(listener));
  }

  void operator()(Arguments... arguments) const { Raise(false, arguments...); }
  // Calls also components that were destroyed in this frame: for what ends something of which they have heard
  // the beginning.
  void CallDestroyedToo(Arguments... arguments) const { Raise(true, arguments...); }
  // Where no caller could deal with an error: it is logged, and the other listeners have their turn.
  void CallGuarded(Arguments... arguments) const {
    auto listeners = Snapshot();
    if (!listeners) return;
    for (const detail::Listener& listener : *listeners) {
      try {
        CallOne(listener, false, arguments...);
      } catch (...) {
        LogError(listener);
      }
    }
  }

 private:
  using Call = void(const detail::Listener&, Arguments&...);

  void Raise(bool destroyedToo, Arguments&... arguments) const {
    auto listeners = Snapshot();
    if (!listeners) return;
    for (const detail::Listener& listener : *listeners) CallOne(listener, destroyedToo, arguments...);
  }
  static void CallOne(const detail::Listener& listener, bool destroyedToo, Arguments&... arguments) {
    if (!listener.owner.ToCall(destroyedToo)) return;
    if (listener.method) {
      const Value values[] = {detail::ToValue(arguments)..., Value()};
      CallAuthored(listener, values, sizeof...(Arguments));
    } else {
      reinterpret_cast<Call*>(listener.call)(listener, arguments...);
    }
  }

  template <class Owner, class Class, class Result, class... Taken>
  static detail::Listener Bind(Owner* owner, Result (Class::*function)(Taken...)) {
    detail::Listener listener;
    listener.owner = detail::ObjectOf(owner);
    listener.target = static_cast<Class*>(owner);
    listener.call = reinterpret_cast<void (*)()>(&CallMember<Class, Result, Taken...>);
    static_assert(sizeof function == sizeof listener.function);
    std::memcpy(listener.function, &function, sizeof function);
    return listener;
  }
  template <class Class, class Result, class... Taken>
  static void CallMember(const detail::Listener& listener, Arguments&... arguments) {
    Result (Class::*function)(Taken...);
    std::memcpy(&function, listener.function, sizeof function);
    (static_cast<Class*>(listener.target)->*function)(arguments...);
  }
  template <class Function>
  static void CallClosure(const detail::Listener& listener, Arguments&... arguments) {
    (*static_cast<Function*>(listener.closure.get()))(arguments...);
  }
};

}  // namespace engine
