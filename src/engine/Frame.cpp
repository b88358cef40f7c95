// The parts of a client that know every room of the engine.

#include "engine/animation/Animated.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/drawing/Drawing.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/graphics/renderers/TrailRenderer.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Physics2D.h"
#include "engine/scene/Client.h"
#include "engine/sound/SoundOutput.h"
#include "engine/tweens/Tweens.h"
#include "engine/ui/canvas/Canvases.h"
#include "engine/ui/canvas/Focus.h"
#include "engine/ui/canvas/Pointers.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

// The flag and the sound change at once, whereas the scenes learn of it through Post. Sound pauses
// only if the device does not run in the background.
void Client::Pause(bool paused) {
  paused_ = paused;
  Of<SoundOutput>().SetPaused(paused && !Of<Device>().runInBackground);
  Post([this, paused] { scenes.Pause(paused); });
}

// Runs one frame in a fixed order. results_ is emptied before its entries run, so one added to it
// meanwhile waits for the next frame.
void Client::Frame(double seconds) {
  Scope scope(*this);
  clock.Advance(seconds);

  // Results from outside
  for (const std::function<void()>& result : std::exchange(results_, {})) Log::Guard(nullptr, result);
  Of<RoomService>().Receive();
  scenes.RunLoads();

  // Input is sampled first, because pointers and focus work from what it holds for this frame.
  Of<Input>().Sample(clock.RealDelta());
  Of<Screen>().Update();
  Of<Canvases>().Fit();
  Of<Pointers>().Update();
  Of<Focus>().Update();

  scenes.Changeover();
  // Steps run as long as the clock grants them, so a frame may have none or several. Contacts are
  // delivered after both physics have moved.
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
  Animated::AdvanceAll();
  ParticleSystem::AdvanceAll(clock.Delta());
  TrailRenderer::AdvanceAll(clock.Delta());
  Of<SoundOutput>().Update();
  scenes.Changeover();
  // Layout settles after scripts, tweens and animations have made their changes, and before
  // drawing uses the result.
  Of<Layout>().Settle();
  Of<Drawing>().Update();
  routines.RunFrameEnd();
  Of<RoomService>().Send();

  // Only clearing: what the end of the frame has made starts in the next one.
  scenes.ClearAway();
  scenes.FreeCleared();
  records.Sweep();
}

}  // namespace engine
