#include "engine/scene/Routine.h"

#include <algorithm>
#include <memory>

#include "engine/objects/Prefetch.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Callout.h"
#include "engine/scene/Client.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scratch.h"

namespace engine {

namespace detail {

struct RoutineState {
  enum Phase : uint8_t { Made, Running, Waiting, Ended };

  std::coroutine_handle<> frame;
  uint32_t handles = 0;
  uint32_t wait = 0;  // counts the waits, so that an old entry in a list resumes nothing
  Phase phase = Made;
  bool stopped = false;    // while it was running: ends at its next wait
  bool completed = false;  // reached its end
  bool isMember = false;
  bool offered = false;            // to a component, even if that couldn't run it
  Ref<Object> self;                // whose member it is
  Link<Component> owner;           // on which it runs
  RoutineState* next = nullptr;    // on the owner's list
  RoutineState** place = nullptr;  // what leads to it there
  std::vector<Routine> waiters;
  Routine inner;                    // made for the current wait
  const Wait* condition = nullptr;  // for which it waits; lies in the frame
  Ref<Object> asked;                // of the condition

  bool MayRun() const { return owner.ToCall() && (!isMember || self.ToCall()); }
  // The one way on after a wait: whatever ran meanwhile may have stopped it or destroyed its object.
  void GoOn();
  void Run();
  void Stop();
  void End();
  void Unlist();
  void ForgetCondition();
  static RoutineState* Of(std::coroutine_handle<> frame) {
    return std::coroutine_handle<Routine::promise_type>::from_address(frame.address()).promise().state;
  }
  static Routine Handle(RoutineState* state) { return Routine(state); }
  static RoutineState* Of(const Routine& routine) { return routine.state_; }
};

void Take(RoutineState* state) {
  if (state) state->handles++;
}

void Leave(RoutineState* state) {
  if (!state || --state->handles) return;
  if (state->frame) {  // it never ran
    if (!state->offered && Client::Find()) {
      const std::string maker = state->self ? state->self->ToString() : "a function";
      Log::Warning("A routine of " + maker + " was made, but never started", state->self);
    }
    state->frame.destroy();
  }
  delete state;
}

RoutineState* MakeRoutine(std::coroutine_handle<> frame, Object* self) {
  auto* state = new RoutineState;
  state->frame = frame;
  state->self = self;
  state->isMember = self != nullptr;
  return state;
}

void RoutineState::Run() {
  Routine keep = Handle(this);
  phase = Running;
  wait++;
  if (inner) inner = nullptr;
  if (condition) ForgetCondition();
  frame.resume();
  if (frame.done() || stopped) {
    End();
  } else {
    phase = Waiting;
  }
}

void RoutineState::GoOn() {
  if (phase == Waiting) MayRun() ? Run() : Stop();
}

void RoutineState::Stop() {
  if (phase == Running) {
    stopped = true;
  } else if (phase != Ended) {
    End();
  }
}

void RoutineState::End() {
  Routine keep = Handle(this);
  Unlist();
  phase = Ended;
  wait++;
  std::exchange(frame, nullptr).destroy();
  if (!completed) std::exchange(inner, nullptr).Stop();
  self = nullptr;
  ForgetCondition();
  for (const Routine& waiter : std::exchange(waiters, {})) {
    completed ? waiter.state_->GoOn() : waiter.Stop();
  }
}

void RoutineState::Unlist() {
  if (!place) return;
  *place = next;
  if (next) next->place = place;
  place = nullptr;
  Leave(this);  // the list held it
}

void RoutineState::ForgetCondition() {
  condition = nullptr;
  asked = nullptr;
}

void Wait::await_suspend(std::coroutine_handle<> frame) const {
  Client::Current().routines.Enlist(RoutineState::Of(frame), *this);
}

bool RoutineWait::await_ready() const { return awaited && awaited->completed; }

bool RoutineWait::await_suspend(std::coroutine_handle<> frame) const {
  RoutineState* waiting = RoutineState::Of(frame);
  if (!awaited) {
    // Nothing was started, as on an inactive object.
    Client::Current().routines.Enlist(waiting, NextFrame());
    return true;
  }
  Routine inner = RoutineState::Handle(awaited);
  if (awaited->phase == RoutineState::Made) {
    waiting->inner = inner;
    Client::Current().routines.Start(waiting->owner, inner);
    if (awaited->completed && !waiting->stopped && waiting->MayRun()) return false;
  }
  if (!inner.IsRunning()) {
    waiting->stopped = true;
  } else {
    awaited->waiters.push_back(RoutineState::Handle(waiting));
  }
  return true;
}

}  // namespace detail

using detail::RoutineState;
using detail::Wait;

void Routine::promise_type::return_void() { state->completed = true; }

void Routine::promise_type::unhandled_exception() { Log::Exception(std::current_exception(), state->self); }

bool Routine::IsRunning() const {
  return state_ && (state_->phase == RoutineState::Running || state_->phase == RoutineState::Waiting);
}

void Routine::Stop() const {
  if (state_) state_->Stop();
}

// For an object, without a routine: a delayed destroy, or a repeating call.
struct Routines::Chore {
  Ref<Object> object;
  const Method* method = nullptr;  // to call
  float period = 0;
};

// Small, since a frame moves many of them.
struct Routines::Entry {
  Routine routine;
  std::unique_ptr<Chore> chore;  // instead of a routine
  uint32_t wait = 0;             // the routine's number for this wait; it has gone on since if they differ
  uint64_t order = 0;            // in which the waits began
  int64_t frame = 0;             // in which the wait began
  double due = 0;                // whole microseconds of its clock
  double ready = 0;              // seconds; earlier than due by what rounding may have cost
};

Routines::Routines() = default;

Routines::~Routines() { Clear(); }

Routine Routines::Start(Component* component, Routine routine, Routine* handle) {
  RoutineState* state = routine.state_;
  if (state) state->offered = true;
  if (!state || state->phase != RoutineState::Made || !component || !component->object->IsActive() ||
      !MayBeCalled(component->life_) || (state->isMember && !state->self.ToCall(true))) {
    if (handle) *handle = nullptr;
    return nullptr;
  }
  state->owner = component;
  // A routine that ends takes itself off the list, also inside its first part.
  state->place = &component->routines_;
  state->next = component->routines_;
  if (state->next) state->next->place = &state->next;
  component->routines_ = state;
  detail::Take(state);
  if (handle) *handle = routine;
  state->Run();
  return routine;
}

void Routines::StopAll(Component* component) {
  // Those that run right now stay on the list until their next wait.
  std::vector<Routine> running;
  for (RoutineState* state = component->routines_; state; state = state->next)
    running.push_back(Routine(state));
  for (const Routine& routine : running) routine.Stop();
}

void Routines::DestroyLater(Object* object, float seconds) { Entrust({object}, seconds); }

void Routines::CallRepeatedly(Component* component, std::string_view name, float delay, float period) {
  const Method* method = component->ObjectType().FindMethod(name);
  if (!method || !method->parameters.empty()) {
    return Log::Error(
        Text::Format("{0} describes no method \"{1}\" without parameters", component->ToString(), name),
        component);
  }
  Entrust({component, method, period}, delay);
}

void Routines::Entrust(const Chore& chore, float delay) {
  Entry entry;
  entry.chore = std::make_unique<Chore>(chore);
  entry.order = order_++;
  Push(std::move(entry), delay, false);
}

void Routines::Do(Entry& entry) {
  const Chore chore = *entry.chore;
  if (!chore.method) return Scenes::Destroy(chore.object);
  auto* component = static_cast<Component*>(chore.object.Get());
  if (!component) return;
  // Counted from when it was due, so that frames don't make it drift.
  const auto left = static_cast<float>(chore.period + entry.due / 1e6);
  entry.order = order_++;
  Push(std::move(entry), left, false);
  Callout::To(component, [&] { chore.method->call(component, *chore.method, nullptr); });
}

namespace {

constexpr auto later = [](const auto& a, const auto& b) { return a.ready > b.ready; };

double Microseconds(double seconds) { return static_cast<double>(static_cast<int64_t>(seconds * 1e6 + 0.5)); }

constexpr auto beginNow = [](auto& entry) {
  const Clock& clock = Client::Current().clock;
  entry.due = Microseconds(clock.NowExact());
  entry.frame = clock.Frame();
};

}  // namespace

void Routines::Enlist(RoutineState* state, const Wait& wait) {
  Entry entry;
  entry.routine = Routine(state);
  entry.wait = state->wait;
  entry.order = order_++;
  switch (wait.kind) {
    case Wait::FrameEnd:
      frameEnd_.push_back(std::move(entry));
      break;
    case Wait::PhysicsStep:
      step_.push_back(std::move(entry));
      break;
    case Wait::Seconds:
      Push(std::move(entry), wait.seconds, false);
      break;
    case Wait::RealSeconds:
      Push(std::move(entry), wait.seconds, true);
      break;
    case Wait::Condition:
      state->condition = &wait;
      state->asked = wait.object;
      [[fallthrough]];
    case Wait::NextFrame:
      beginNow(entry);
      nextFrame_.push_back(std::move(entry));
      break;
  }
}

void Routines::Push(Entry&& entry, float seconds, bool real) {
  constexpr float longest = 1e12f;
  if (seconds > longest) return;  // nobody will ever resume it
  const Clock& clock = Client::Current().clock;
  const double now = real ? clock.RealNowExact() : clock.NowExact();
  const double length = seconds > 0 ? seconds : 0;
  const double tolerance = 1e-6 + length * 1e-7;
  entry.due = Microseconds(now + length);
  entry.ready = now + length - tolerance;
  entry.frame = clock.Frame();
  if (length <= tolerance) {
    nextFrame_.push_back(std::move(entry));
    return;
  }
  std::vector<Entry>& heap = real ? realTimed_ : timed_;
  heap.push_back(std::move(entry));
  std::push_heap(heap.begin(), heap.end(), later);
}

void Routines::TakeReady(std::vector<Entry>& heap, double now, std::vector<Entry>& ready) {
  while (!heap.empty() && heap.front().ready <= now) {
    std::pop_heap(heap.begin(), heap.end(), later);
    ready.push_back(std::move(heap.back()));
    heap.pop_back();
    ready.back().due -= Microseconds(now);  // how long ago, whichever clock it is
  }
}

void Routines::RunDue() {
  const Clock& clock = Client::Current().clock;
  Scratch<Entry> ready;
  ready.swap(nextFrame_);
  // For what began in this frame, the next one is still to come.
  auto early = std::partition_point(ready.begin(), ready.end(),
                                    [&](const Entry& e) { return e.frame < clock.Frame(); });
  nextFrame_.assign(std::make_move_iterator(early), std::make_move_iterator(ready.end()));
  ready.erase(early, ready.end());
  const double now = Microseconds(clock.NowExact());
  for (Entry& entry : ready) entry.due -= now;
  const size_t untimed = ready.size();
  TakeReady(timed_, clock.NowExact(), ready);
  TakeReady(realTimed_, clock.RealNowExact(), ready);
  const auto earlier = [](const Entry& a, const Entry& b) {
    return a.due != b.due ? a.due < b.due : a.order < b.order;
  };
  // Mostly they have come in their order.
  if (ready.size() > untimed && !std::ranges::is_sorted(ready, earlier)) std::ranges::sort(ready, earlier);
  ResumeAll(ready);
}

void Routines::RunFrameEnd() {
  Scratch<Entry> ready;
  ready.swap(frameEnd_);
  ResumeAll(ready);
}

void Routines::RunStep() {
  if (step_.empty()) return;
  Scratch<Entry> ready;
  ready.swap(step_);
  ResumeAll(ready);
}

void Routines::ResumeAll(std::vector<Entry>& entries) {
  constexpr size_t ahead = 2;
  for (size_t i = 0; i < entries.size() + ahead; i++) {
    if (i < entries.size()) Prefetch(entries[i].routine.state_);
    if (i >= ahead) Resume(entries[i - ahead]);
  }
}

void Routines::Resume(Entry& entry) {
  if (entry.chore) return Do(entry);
  RoutineState* state = entry.routine.state_;
  if (state->phase != RoutineState::Waiting || state->wait != entry.wait) return;
  if (!state->MayRun()) return state->Stop();
  if (const Wait* condition = state->condition) {
    const Ref<Object> asked = state->asked;  // which may stop the routine
    if (!asked) return state->Stop();
    try {
      if (!condition->test(asked, *condition)) {
        beginNow(entry);
        nextFrame_.push_back(std::move(entry));
        return;
      }
    } catch (...) {
      Log::Exception(std::current_exception(), asked);
      return state->Stop();
    }
  }
  state->GoOn();
}

size_t Routines::Count() const {
  size_t count = 0;
  for (const std::vector<Entry>* entries : {&nextFrame_, &timed_, &realTimed_, &frameEnd_, &step_}) {
    for (const Entry& entry : *entries) count += entry.routine.IsRunning();
  }
  return count;
}

void Routines::Clear() {
  for (std::vector<Entry>* list : {&nextFrame_, &timed_, &realTimed_, &frameEnd_, &step_}) {
    for (Entry& entry : std::exchange(*list, {})) entry.routine.Stop();
  }
}

}  // namespace engine
