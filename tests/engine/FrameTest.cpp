/*
 * Pins down the order of work within a frame and what happens to time between frames. Components,
 * routines, a tween, an animation and a touch leave notes in a shared trace, and Trace::Take()
 * returns them joined and empties it, so each comparison covers only what came after the last one.
 * The expected texts rest on a physics step of 0.02 seconds.
 */
#include <gtest/gtest.h>

#include "engine/animation/Animator.h"
#include "engine/content/Resources.h"
#include "engine/device/Input.h"
#include "engine/physics/Body.h"
#include "engine/physics/SphereCollider.h"
#include "engine/tweens/Tweens.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/PointerEvents.h"
#include "engine/ui/layout/Rectangle.h"
#include "tests/support/ContentFolder.h"
#include "tests/support/Probe.h"

namespace engine::test {
namespace {

class Worker : public Component {
 public:
  Routine Work() {
    Trace::Note("begun");
    co_await NextFrame();
    Trace::Note("next frame");
    co_await FrameEnd();
    Trace::Note("frame end");
    co_await FrameEnd();
    Trace::Note("second frame end");
    co_await PhysicsStep();
    Trace::Note("physics step");
    co_await Seconds(0.05f);
    Trace::Note("seconds");
  }
};

// Takes part in every step of a frame.
class Witness : public Component {
 public:
  void Clip() { Trace::Note("clip"); }
  Routine Wait() {
    co_await NextFrame();
    Trace::Note("wait");
    co_await FrameEnd();
    // The panel must exist under this name. Its new width, set in EachFrame(), shows that the
    // layout is done before the frame ends.
    auto* panel = static_cast<Rectangle*>(Client::Current().scenes.Find("Panel")->transform);
    Trace::Note(panel->Width() == 300 ? "frame end, laid out" : "frame end");
  }
  Routine WaitForStep() {
    co_await PhysicsStep();
    Trace::Note("wait for a step");
  }
  // The animation clip calls the method by this name.
  static void Describe(engine::Type& type) { type.Method("Clip", &Witness::Clip); }

 protected:
  void WhenStarted() override { Trace::Note("start"); }
  void EachStep() override { Trace::Note("step"); }
  void WhenTriggerEntered(Collider*) override { Trace::Note("contact"); }
  void EachFrame() override {
    Trace::Note("frame");
    static_cast<Rectangle*>(Client::Current().scenes.Find("Panel")->transform)->SetWidth(300);
    // An object made in the middle of a frame is created and enabled at once and started later in
    // that frame; its first own frame is the next one.
    Probe::Create("late");
  }
  void WhenDestroyed() override { Trace::Note("cleared"); }
};
ENGINE_TYPE(Witness)

TEST(Frame, DoesEverythingInItsOrder) {
  ContentFolder content;
  content.Write("common/clip.json",
                R"({"class": "AnimationClip", "calls": [{"time": 0, "method": "Clip"}]})");
  content.Write("common/controller.json",
                R"({"class": "AnimatorController", "states": [{"name": "Only", "clip": "clip"}]})");
  Client client(content.Settings());
  SceneObject* canvas = SceneObject::Create<Rectangle>("Canvas");
  canvas->Add<Canvas>();
  SceneObject* panel = SceneObject::Create<Rectangle>("Panel", canvas->transform);
  panel->Add<Image>();
  auto* pointer = panel->Add<PointerEvents>();
  pointer->down.Add(pointer, [](const Pointer&) { Trace::Note("input"); });
  client.Frame(0.001);  // the canvas knows its screen now

  SceneObject* ground = SceneObject::Create("ground");
  // Both spheres stand at the origin, so they touch in the first physics step.
  ground->Add<SphereCollider>()->SetTrigger(true);
  SceneObject* object = SceneObject::Create("witness");
  auto* witness = object->Add<Witness>();
  // Keeps gravity from moving the witness; its tween does that.
  object->Add<Body>()->SetKinematic(true);
  object->Add<SphereCollider>()->SetTrigger(true);
  object->Add<Animator>()->SetController(Resources::Load<AnimatorController>("controller"));
  // Both routines run to their first wait right here, so the frame under test is the one that ends
  // it.
  witness->Start(witness->Wait());
  witness->Start(witness->WaitForStep());
  // Shorter than the frame to come, so it completes within it.
  Tween* tween = client.Of<Tweens>().MoveTo(object->transform, {0.1f, 0, 0}, 0.01f);
  tween->completed.Add(witness, [] { Trace::Note("tween"); });
  client.Of<Input>().BeginTouch(0, panel->transform->Position().XY());
  client.Post([] { Trace::Note("result"); });
  // Throws away the notes of the preparations.
  Trace::Take();

  // Exactly one physics step long.
  client.Frame(0.02);
  EXPECT_EQ(
      Trace::Take(),
      "result, input, start, step, contact, wait for a step, frame, late create, late enable, wait, tween, "
      "clip, late start, frame end, laid out");
  Scenes::Destroy(object);
  // Too short for another step, so just the removal and the first frame of the late object are
  // noted.
  client.Frame(0.001);
  EXPECT_EQ(Trace::Take(), "cleared, late frame");
}

// One frame after the other, with all kinds of waits.
TEST(Frame, EndsWaitsInTheirSteps) {
  Client client;
  Probe* probe = Probe::Create("a");
  auto* worker = probe->object->Add<Worker>();
  worker->Start(worker->Work());
  client.Post([] { Trace::Note("result from outside"); });
  Trace::Take();
  // Two steps fit into 0.04. The next frame reaches 0.05 and brings none, and the one after
  // completes the third step at 0.06.
  client.Frame(0.04);
  EXPECT_EQ(Trace::Take(), "result from outside, a start, a step, a step, a frame, next frame, frame end");
  client.Frame(0.01);
  EXPECT_EQ(Trace::Take(), "a frame, second frame end");
  client.Frame(0.01);
  EXPECT_EQ(Trace::Take(), "a step, physics step, a frame");
  // The wait of 0.05 seconds began at 0.06 and is due at 0.11. This frame ends at 0.10, so it
  // takes one more.
  client.Frame(0.04);
  EXPECT_EQ(Trace::Take(), "a step, a step, a frame");
  client.Frame(0.01);
  EXPECT_EQ(Trace::Take(), "a frame, seconds");
  client.clock.SetScale(0);
  // No game time passes, so there are no steps, but each frame still gets its callback.
  client.Frame(1);
  EXPECT_EQ(Trace::Take(), "a frame") << "game time stands still";
  client.Pause(true);
  client.Frame(0);
  EXPECT_EQ(Trace::Take(), "a pause, a save, a frame");
}

TEST(Frame, LimitsWhatAStallAddsToGameTime) {
  Client client;
  client.clock.SetLongestDelta(1 / 3.0);
  client.clock.SetUtc(1000);
  // Game time takes at most the longest delta of a third of a second, while real time and the UTC
  // clock move by the full 60.
  client.Frame(60);
  EXPECT_FLOAT_EQ(client.clock.Now(), 1 / 3.f);
  EXPECT_EQ(client.clock.RealNow(), 60);
  EXPECT_EQ(client.clock.Utc(), 1060);
}

TEST(Frame, NeverRunsBack) {
  Client client;
  client.Frame(0.1);
  // A negative or undefined length adds no time, but the frame is counted.
  client.Frame(-5);
  client.Frame(NAN);
  EXPECT_EQ(client.clock.NowExact(), 0.1);
  EXPECT_EQ(client.clock.Frame(), 3);
}

TEST(Frame, TakesNoStepTooFewForRounding) {
  Client client;
  Probe::Create("a");
  // Gets the start of the probe out of the way, so that every pass below shows the same two notes.
  client.Frame(0);
  Trace::Take();
  for (int32_t i = 0; i < 1000; i++) {
    // The sums of 0.02 are not exact in binary. A frame that falls short of a step by rounding
    // alone must still make it, or one pass would have no step.
    client.Frame(0.02);
    EXPECT_EQ(Trace::Take(), "a step, a frame") << i;
  }
}

// Counting down by float steps, as the games do it, takes these numbers of passes.
class Timer : public Component {
 public:
  Routine CountDown(float seconds) {
    passes = 0;
    // Rounding decides the number of passes: 0.1f taken 30 times from 3 leaves a trace above 0,
    // which costs a 31st pass.
    for (float left = seconds; left > 0; left -= 0.1f) {
      passes++;
      co_await Seconds(0.1f);
    }
  }
  int32_t passes = 0;
};

TEST(Frame, CountsDownInFloats) {
  Client client;
  auto* timer = SceneObject::Create("timer")->Add<Timer>();
  for (auto [seconds, passes] : {std::pair{2.f, 20}, {3.f, 31}, {6.f, 61}}) {
    timer->Start(timer->CountDown(seconds));
    // The extra second leaves room for the additional passes.
    client.Run(seconds + 1);
    EXPECT_EQ(timer->passes, passes) << seconds;
  }
  int32_t steps = 0;
  // Five times 0.02f stays just below 0.1f, so a sixth step is needed.
  for (float passed = 0; passed < 0.1f; passed += 0.02f) steps++;
  EXPECT_EQ(steps, 6);
  // In double precision the product falls just short of 58 and would be cut to 57.
  EXPECT_EQ(static_cast<int32_t>(29 / 50.f * 100), 58) << "single precision, as the games count percents";
}

}  // namespace
}  // namespace engine::test
