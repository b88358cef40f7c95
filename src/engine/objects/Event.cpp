/*
 * Keeps the listeners of an event in a shared vector that a raise holds on to while it walks it.
 * Changes to the listeners go through Writable, which copies the vector first if somebody else
 * holds it, so a listener may add or remove others during a raise. The List around the vector is
 * made at the first change and enters the client's ring, through which it can be emptied from
 * outside.
 */
#include "engine/objects/Event.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

// The copy gets a List of its own; copying an empty event allocates nothing.
EventBase::EventBase(const EventBase& other) {
  if (!other.IsEmpty()) Writable() = *other.list_->listeners;
}

EventBase::~EventBase() { delete list_; }

bool EventBase::IsEmpty() const { return !list_ || !list_->listeners || list_->listeners->empty(); }

void EventBase::Clear() {
  delete list_;
  list_ = nullptr;
}

void EventBase::RemoveAll(Object* owner) {
  if (IsEmpty()) return;
  std::erase_if(Writable(), [&](const detail::Listener& listener) { return listener.owner == owner; });
}

EventBase::Listeners& EventBase::Writable() {
  if (!list_) {
    list_ = new List;
    list_->JoinClient();
  }
  // The List can outlive its vector: List::Empty moves the vector out and leaves null here.
  if (!list_->listeners) {
    list_->listeners = std::make_shared<Listeners>();
  } else if (list_->listeners.use_count() > 1) {
    // With two listeners, one of which adds a third during a raise, that raise still walks the old
    // vector of two; the next one sees three.
    list_->listeners = std::make_shared<Listeners>(*list_->listeners);
  }
  return *list_->listeners;
}

void EventBase::Add(detail::Listener listener) {
  Listeners& listeners = Writable();
  // Windows leave some events for ever: their places are used again before the list grows.
  if (listeners.size() == listeners.capacity()) {
    std::erase_if(listeners, [](const detail::Listener& other) { return !other.owner.Reach(); });
  }
  listeners.push_back(std::move(listener));
}

void EventBase::Remove(const detail::Listener& listener) {
  if (IsEmpty()) return;
  Listeners& listeners = Writable();
  auto last = std::find_if(listeners.rbegin(), listeners.rend(),
                           [&](const detail::Listener& other) { return other.IsSame(listener); });
  // The base of a reverse iterator lies one place behind its element, hence the step. In A, B, A
  // the last A is found, and next(last).base() points to index 2.
  if (last != listeners.rend()) listeners.erase(std::next(last).base());
}

void EventBase::AddAuthored(Object* owner, const Method& method, std::vector<Value> constant) {
  detail::Listener listener;
  listener.owner = owner;
  listener.method = &method;
  listener.constant = std::move(constant);
  Listeners& listeners = Writable();
  auto firstOfCode =
      std::find_if(listeners.begin(), listeners.end(), [](const auto& other) { return !other.method; });
  // Lands behind earlier authored listeners and before the first from code, or at the end if there
  // is none.
  listeners.insert(firstOfCode, std::move(listener));
}

std::vector<detail::Listener> EventBase::AuthoredListeners() const {
  std::vector<detail::Listener> authored;
  if (IsEmpty()) return authored;
  for (const detail::Listener& listener : *list_->listeners) {
    if (listener.method) authored.push_back(listener);
  }
  return authored;
}

void EventBase::LogError(const detail::Listener& listener) {
  Log::Exception(std::current_exception(), listener.owner.Reach());
}

void EventBase::CallAuthored(const detail::Listener& listener, const Value* arguments, size_t count) {
  const Method& method = *listener.method;
  Object* owner = listener.owner.Reach();
  // Constants count only if they cover all parameters; a method without parameters always goes
  // this way.
  if (listener.constant.size() >= method.parameters.size()) {
    method.call(owner, method, listener.constant.data());
  } else if (count >= method.parameters.size()) {
    method.call(owner, method, arguments);
  } else {
    std::vector<Value> filled(arguments, arguments + count);
    // A method of two parameters on an event with one argument gets a default Value as its second.
    filled.resize(method.parameters.size());
    method.call(owner, method, filled.data());
  }
}

size_t EventBase::List::Living() const {
  if (!listeners) return 0;
  return std::count_if(listeners->begin(), listeners->end(),
                       [](const detail::Listener& listener) { return listener.owner != nullptr; });
}

void EventBase::List::Empty() {
  // What the listeners kept alive may end here and take this list along.
  std::shared_ptr<Listeners> last = std::move(listeners);
}

}  // namespace engine
