#pragma once

#include <coroutine>
#include <cstdint>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/objects/Ref.h"

namespace engine {

class Component;
class Routine;
class Routines;
struct Method;

namespace detail {

struct RoutineState;

void Take(RoutineState* state);
void Leave(RoutineState* state);
RoutineState* MakeRoutine(std::coroutine_handle<> frame, Object* self);

// What a routine waits for. Plain data, so that it may be a temporary in a co_await.
struct Wait {
  enum Kind : uint8_t { NextFrame, FrameEnd, PhysicsStep, Seconds, RealSeconds, Condition };

  Kind kind;
  float seconds = 0;
  Object* object = nullptr;  // of the condition
  bool (*test)(Object* object, const Wait& wait) = nullptr;
  alignas(8) std::byte function[16] = {};

  bool await_ready() const { return false; }
  void await_suspend(std::coroutine_handle<> frame) const;
  void await_resume() const {}
};

struct RoutineWait {
  RoutineState* awaited;

  bool await_ready() const;
  // Returns false when the awaited one has ended by itself in the meantime.
  bool await_suspend(std::coroutine_handle<> frame) const;
  void await_resume() const {}
};

}  // namespace detail

// A procedure that goes on over several frames, and the handle of one that was started. It is made by calling
// a function that returns a Routine, and runs once a component has started it:
//
//   Routine Window::Fly(float seconds) {
//     co_await Seconds(seconds);
//     ...
//   }
//   Start(Fly(3), &flight);
//
// Whatever lives across a wait is a value or a Ref, parameters too. A routine that is a member ends when its
// object dies, whoever runs it; a record is kept alive by its routine. One that has to outlive its object is
// a static function that gets values and Refs, started on a component that stays.
class Routine {
 public:
  struct promise_type {
    promise_type() { state = detail::MakeRoutine(Frame(), nullptr); }
    template <class Self, class... Arguments>
    explicit promise_type(Self& self, Arguments&...) {
      if constexpr (detail::isObjectType<std::remove_reference_t<Self>>) {  // g++ 12 deduces a reference
        state = detail::MakeRoutine(Frame(), detail::ObjectOf(&self));
      } else {
        state = detail::MakeRoutine(Frame(), nullptr);
      }
    }

    std::coroutine_handle<> Frame() { return std::coroutine_handle<promise_type>::from_promise(*this); }
    Routine get_return_object() { return Routine(state); }
    std::suspend_always initial_suspend() { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void();
    void unhandled_exception();

    detail::Wait await_transform(detail::Wait wait) { return wait; }
    detail::RoutineWait await_transform(Routine& routine) { return {routine.state_}; }
    void await_transform(Routine&& routine) = delete;  // give it a name: co_await is unsafe with temporaries

    detail::RoutineState* state;
  };

  Routine() = default;
  Routine(std::nullptr_t) {}
  Routine(const Routine& other) : state_(other.state_) { detail::Take(state_); }
  Routine(Routine&& other) noexcept : state_(std::exchange(other.state_, nullptr)) {}
  ~Routine() {
    if (state_) detail::Leave(state_);
  }
  Routine& operator=(Routine other) noexcept {
    std::swap(state_, other.state_);
    return *this;
  }

  // Whether it has been set. It stays set when the routine has ended.
  explicit operator bool() const { return state_ != nullptr; }
  // Started, and neither ended nor stopped.
  bool IsRunning() const;
  // Ends it where it waits; a routine that stops itself runs on to its next wait. Harmless for an ended one.
  void Stop() const;

  bool operator==(const Routine& other) const = default;

 private:
  friend class Routines;
  struct Method;
  friend struct detail::RoutineState;
  explicit Routine(detail::RoutineState* state) : state_(state) { detail::Take(state_); }

  detail::RoutineState* state_ = nullptr;
};

// Waits, for co_await in a routine. Times of 0 or less mean the next frame, infinity means never.
inline detail::Wait NextFrame() { return {detail::Wait::NextFrame}; }
// The end of this frame; begun there, the end of the next.
inline detail::Wait FrameEnd() { return {detail::Wait::FrameEnd}; }
inline detail::Wait PhysicsStep() { return {detail::Wait::PhysicsStep}; }
inline detail::Wait Seconds(float seconds) { return {detail::Wait::Seconds, seconds}; }
inline detail::Wait RealSeconds(float seconds) { return {detail::Wait::RealSeconds, seconds}; }
// Until a function of the object answers true; asked once a frame, from the next one on.
template <class Owner, class Class, class Signature>
requires std::is_invocable_r_v<bool, Signature Class::*, Class&> && std::is_function_v<Signature> detail::Wait
Until(Owner* owner, Signature Class::*function) {
  detail::Wait wait{detail::Wait::Condition};
  wait.object = detail::ObjectOf(owner);
  wait.test = [](Object* object, const detail::Wait& wait) -> bool {
    Signature Class::*function;
    __builtin_memcpy(&function, wait.function, sizeof function);
    return (As<Class>(object)->*function)();
  };
  static_assert(sizeof function == sizeof wait.function);
  __builtin_memcpy(wait.function, &function, sizeof function);
  return wait;
}
template <class Owner, bool owning, class Function>
detail::Wait Until(const detail::Reference<Owner, owning>& owner, Function function) {
  return Until(owner.Get(), function);
}

// A client's routines and everything else that is due at a later time.
class Routines {
 public:
  Routines();
  ~Routines();

  // Starts a routine on a component; its first part runs inside the call. The handle is stored before that.
  // On an inactive object nothing starts and the handle is none.
  Routine Start(Component* component, Routine routine, Routine* handle = nullptr);
  // Ends all routines that were started on the component.
  void StopAll(Component* component);

  // Destroys the object after the time, also while it is inactive.
  void DestroyLater(Object* object, float seconds);

  // See Component::CallRepeatedly.
  void CallRepeatedly(Component* component, std::string_view method, float delay, float period);

  // The three places of a frame where waits end.
  void RunDue();
  void RunFrameEnd();
  void RunStep();

  // The routines that wait for a frame, a time or a condition.
  size_t Count() const;
  // Forgets everything, for a client that ends.
  void Clear();

 private:
  friend struct detail::Wait;
  friend struct detail::RoutineWait;

  struct Chore;
  struct Entry;

  void Enlist(detail::RoutineState* state, const detail::Wait& wait);
  void Push(Entry&& entry, float seconds, bool real);
  static void TakeReady(std::vector<Entry>& heap, double now, std::vector<Entry>& ready);
  void Resume(Entry& entry);
  void Entrust(const Chore& chore, float delay);
  void Do(Entry& entry);
  void ResumeAll(std::vector<Entry>& entries);

  std::vector<Entry> nextFrame_;          // waits for the next frame and conditions, by frame
  std::vector<Entry> timed_, realTimed_;  // heaps, the earliest on top
  std::vector<Entry> frameEnd_, step_;
  uint64_t order_ = 0;
};

}  // namespace engine

using engine::FrameEnd;
using engine::NextFrame;
using engine::PhysicsStep;
using engine::RealSeconds;
using engine::Routine;
using engine::Seconds;
using engine::Until;
