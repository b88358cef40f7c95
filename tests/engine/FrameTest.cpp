#include <gtest/gtest.h>

#include "Probe.h"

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

// One frame after the other, with everything that a frame does, in its order.
TEST(Frame, RunsItsStepsInOrder) {
  Client client;
  Probe* probe = Probe::Create("a");
  auto* worker = probe->object->Add<Worker>();
  worker->Start(worker->Work());
  client.Post([] { Trace::Note("result from outside"); });
  Trace::Take();
  client.Frame(0.04);
  EXPECT_EQ(Trace::Take(), "result from outside, a start, a step, a step, a frame, next frame, frame end");
  client.Frame(0.01);
  EXPECT_EQ(Trace::Take(), "a frame, second frame end");
  client.Frame(0.01);
  EXPECT_EQ(Trace::Take(), "a step, physics step, a frame");
  client.Frame(0.04);
  EXPECT_EQ(Trace::Take(), "a step, a step, a frame");
  client.Frame(0.01);
  EXPECT_EQ(Trace::Take(), "a frame, seconds");
  client.clock.SetScale(0);
  client.Frame(1);
  EXPECT_EQ(Trace::Take(), "a frame") << "game time stands still";
  client.Pause(true);
  client.Frame(0);
  EXPECT_EQ(Trace::Take(), "a pause, a frame");
}

TEST(Frame, LimitsWhatAStallAddsToGameTime) {
  Client client;
  client.clock.SetLongestDelta(1 / 3.0);
  client.clock.SetUtc(1000);
  client.Frame(60);
  EXPECT_FLOAT_EQ(client.clock.Now(), 1 / 3.f);
  EXPECT_EQ(client.clock.RealNow(), 60);
  EXPECT_EQ(client.clock.Utc(), 1060);
}

TEST(Frame, TakesNoStepTooFewForRounding) {
  Client client;
  Probe::Create("a");
  client.Frame(0);
  Trace::Take();
  int32_t steps = 0;
  for (int32_t i = 0; i < 1000; i++) {
    client.Frame(0.02);
    std::string trace = Trace::Take();
    EXPECT_EQ(trace, "a step, a frame") << i;
    steps++;
  }
}

// Counting down by float steps, as the games do it, takes these numbers of passes.
class Timer : public Component {
 public:
  Routine CountDown(float seconds) {
    passes = 0;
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
    client.Run(seconds + 1);
    EXPECT_EQ(timer->passes, passes) << seconds;
  }
  int32_t steps = 0;
  for (float passed = 0; passed < 0.1f; passed += 0.02f) steps++;
  EXPECT_EQ(steps, 6);
  EXPECT_EQ(static_cast<int32_t>(29 / 50.f * 100), 58) << "single precision, as the games count percents";
}

}  // namespace
}  // namespace engine::test
