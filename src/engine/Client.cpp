/*
 * Runs a client frame by frame and takes it apart at the end. Frame makes the client current, then
 * keeps a fixed order: posted results, loads, input, physics steps, frame updates, layout,
 * drawing, clearing. Parts such as Physics are reached through Of, and AddPart notes how to end
 * them. Clients nest: previous_ leads to the one that was current before.
 */
#include "engine/Client.h"

#include <stdexcept>

#include "engine/Animator.h"
#include "engine/Canvases.h"
#include "engine/Contacts.h"
#include "engine/Device.h"
#include "engine/Drawing.h"
#include "engine/Focus.h"
#include "engine/Input.h"
#include "engine/Layout.h"
#include "engine/ParticleSystem.h"
#include "engine/Physics.h"
#include "engine/Physics2D.h"
#include "engine/Pointers.h"
#include "engine/SoundOutput.h"
#include "engine/Tweens.h"

namespace engine {

constinit size_t Client::partCount_ = 0;

Client::Client(ClientSettings settings)
    : settings(std::move(settings)), parts_(partCount_), previous_(std::exchange(current_, this)) {}

Client::~Client() {
  // Code that runs while the client ends has to find this one as current, even if another is
  // current now.
  Client* previous = std::exchange(current_, this);
  scenes.Quit();
  routines.Clear();
  // Listeners keep records alive, and these hold further lists.
  lists.EmptyAll();
  scenes.FreeCleared();
  records.Sweep();
  // Parts end in the reverse order of their making; made_ is read anew each round because an end
  // may add another part.
  while (!made_.empty()) {
    Part last = made_.back();
    made_.pop_back();
    *last.place = nullptr;  // who still asks for it gets a new one, which ends here too
    last.end(last.part);
    records.Sweep();
  }
  for (const std::string& name : records.Names()) Log::Warning("Still held when its client ended: " + name);
  // If B was made within A and ends while current, A is current again; if A ends first, B stays
  // current and is unlinked from A below.
  current_ = previous == this ? previous_ : previous;
  for (Client* later = current_; later; later = later->previous_) {
    if (later->previous_ == this) later->previous_ = previous_;
  }
}

void Client::RaiseNoClient() { throw std::logic_error("No client is running"); }

void Client::AddPart(void*& place, void* part, void (*end)(void*)) {
  place = part;
  made_.push_back({&place, part, end});
}

void Client::Post(std::function<void()> result) { results_.push_back(std::move(result)); }

void Client::Pause(bool paused) {
  paused_ = paused;
  Of<SoundOutput>().SetPaused(paused && !Of<Device>().runInBackground);
  // The scenes hear of it when the next results are run, not in the middle of the present work.
  Post([this, paused] { scenes.Pause(paused); });
}

void Client::Frame(double seconds) {
  Scope scope(*this);
  clock.Advance(seconds);

  // Results from outside
  for (const std::function<void()>& result : std::exchange(results_, {})) Log::Guard(nullptr, result);
  scenes.RunLoads();

  Of<Input>().Sample();
  Of<Canvases>().Fit();
  Of<Pointers>().Update();
  Of<Focus>().Update();

  scenes.Changeover();
  while (clock.TakeStep()) {
    scenes.Changeover();
    scenes.RunSteps();
    Of<Physics>().Step(clock.StepLength());
    Of<Physics2D>().Step(clock.StepLength());
    Of<Contacts>().Deliver();
    routines.RunStep();
  }
  scenes.Changeover();
  scenes.RunFrames();
  routines.RunDue();
  Of<Tweens>().Update(clock.Delta());
  Animator::AdvanceAll(clock.Delta());
  ParticleSystem::AdvanceAll(clock.Delta());
  Of<SoundOutput>().Update();
  scenes.Changeover();
  Of<Layout>().Settle();
  Of<Drawing>().Update();
  routines.RunFrameEnd();

  // Only clearing: what the end of the frame has made starts in the next one.
  scenes.ClearAway();
  scenes.FreeCleared();
  records.Sweep();
}

void Client::Run(double seconds) {
  // The margin keeps a sum of steps that rounding leaves just short of the end from costing one
  // more frame.
  double end = clock.RealNowExact() + seconds - 1e-6;
  while (clock.RealNowExact() < end) Frame(clock.StepLength());
}

}  // namespace engine
