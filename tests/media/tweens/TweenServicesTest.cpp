/*
 * Checks the services behind code-driven tweens: a worker that animates transforms, a container,
 * and a library that knows its sequences by number. The fixture creates all three beside a button,
 * and the tests start tweens through static helpers or the library, step frames of 0.02 s and look
 * at the button's transform and at a shared call counter. Some tests destroy a service or the
 * button midway to see what is left of a running tween and its callback.
 */
#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "media/tweens/TweenAnimation.h"
#include "media/tweens/TweenContainer.h"
#include "media/tweens/TweenEngineAPI.h"
#include "media/tweens/TweenExtensions.h"

namespace Morvik {
namespace {

class TweenServices : public testing::Test {
 protected:
  // The members are made before this body runs, so the services and the button all get a first
  // frame before a test begins.
  TweenServices() { client.Frame(0.02); }

  template <class T>
  static T* Make() {
    return engine::SceneObject::Create("Service")->Add<T>();
  }
  float Size() { return button->LocalScale().x; }
  void Step(int32_t frames = 1) {
    while (frames-- > 0) client.Frame(0.02);
  }

  // Declared first, because the members below create their objects in it. `count` needs `worker`
  // in the same way.
  engine::Client client;
  Ref<TweenContainer> container = Make<TweenContainer>();
  Ref<TweenAnimation> worker = Make<TweenAnimation>();
  Ref<TweenEngineAPI> library = Make<TweenEngineAPI>();
  Ref<engine::Transform> button = engine::SceneObject::Create("Button")->transform;
  int32_t calls = 0;
  engine::Event<> count{worker.Get(), [this] { calls++; }};
};

TEST_F(TweenServices, APressShrinksReturnsAndThenActsAtAnyTimeScale) {
  // At scale 0 the scaled clock stands still, so the same sizes in both rounds show that a press
  // runs on unscaled time.
  for (float scale : {1.f, 0.f}) {
    client.clock.SetScale(scale);
    calls = 0;
    TweenExtensions::TweenScale(button, count);
    // The first size is read before any step, so the call itself already shrinks the button to
    // 0.975. It is back at 1 by the fifth check, but the callback comes only with the sixth step.
    for (float size : {0.975f, 0.95f, 0.95f, 0.975f, 1.f, 1.f}) {
      EXPECT_FLOAT_EQ(Size(), size);
      EXPECT_EQ(calls, 0);
      Step();
    }
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(worker->LiveCount(), 0);
  }
}

TEST_F(TweenServices, APressActsAtOnceWhileFramesAreSlow) {
  client.Frame(0.3);
  TweenExtensions::TweenScale(button, count);
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(Size(), 1);
  // Six frames are enough for a whole press, so a delayed second call would show up here.
  Step(6);
  EXPECT_EQ(calls, 1);
}

TEST_F(TweenServices, OverlappingPressesAllActAndLeaveTheRestingSize) {
  // A press lasts six frames, so gaps of 0 to 5 overlap and 6 and 7 do not. A press that took the
  // shrunken size for the resting one would leave the button too small.
  for (int32_t gap = 0; gap < 8; gap++) {
    // The size differs in each round, from 1.5 to 8.5, so one remembered from an earlier round
    // would be noticed.
    float rest = 1.5f + gap;
    button->SetLocalScale(engine::Vector3::One() * rest);
    calls = 0;
    for (int32_t press = 0; press < 3; press++) {
      TweenExtensions::TweenScale(button, count);
      Step(gap);
    }
    Step(6);
    EXPECT_EQ(Size(), rest) << gap;
    EXPECT_EQ(calls, 3) << gap;
  }
}

TEST_F(TweenServices, CyclesCallBackEachOrOnce) {
  struct Case {
    TweenParameter parameter;
    int32_t cycles;
    bool onFinish;
    int32_t calls;
  };
  using enum TweenParameter;
  for (Case c : {Case{Scale, 3, false, 3},
                 {Scale, 3, true, 1},
                 {Scale, 0, false, 1},
                 {Position, 3, true, 3},
                 {Rotation, 1, false, 0},
                 {EulerAngles, 1, false, 1}}) {
    calls = 0;
    // Otherwise the 2 left by the Position case would spoil the check of the Rotation case after
    // it.
    button->SetLocalPosition({});
    TweenExtensions::Tween(button, count, c.parameter, {1, 1, 1}, {2, 2, 2}, 0.04f, 0.02f, TweenMode::OneWay,
                           c.cycles, c.onFinish);
    Step(15);
    EXPECT_EQ(calls, c.calls);
    // EulerAngles moves the button just as Position does, while Scale and Rotation leave it at 0.
    EXPECT_EQ(button->LocalPosition().x, c.parameter == Position || c.parameter == EulerAngles ? 2 : 0);
  }
}

TEST_F(TweenServices, AStopOrALostTransformEndsATweenWithoutItsCallback) {
  TweenExtensions::TweenScale(button, count, 2, 0.2f, TweenMode::PingPong, -1, false);
  Step(15);  // on the way back
  TweenExtensions::StopAllTweens(button);
  float reached = Size();
  Step(20);
  EXPECT_EQ(Size(), reached);

  engine::LogRecorder log;
  TweenExtensions::TweenScale(button, count);
  TweenExtensions::TweenPosition(button, count, {1, 0, 0}, 0.06f, TweenMode::OneWay);
  engine::Scenes::Destroy(button->object);
  Step(10);
  EXPECT_EQ(log.Count("Button transform is null! "), 1);
  EXPECT_EQ(log.Count("Button is NULL"), 2);
  // Nothing has reset the counter, so this covers the stopped tween as well as the two that lost
  // their button.
  EXPECT_EQ(calls, 0);
  EXPECT_EQ(worker->LiveCount(), 0);
}

TEST_F(TweenServices, AButtonActsWithoutAWorkerAndWithoutAContainer) {
  // The fixture's `count` hangs on the worker, which is destroyed here, so this event hangs on the
  // button instead.
  engine::Event<> act{button.Get(), [this] { calls++; }};
  engine::Scenes::Destroy(worker->object);
  TweenExtensions::TweenScale(button, act);
  EXPECT_THROW(container->CreateSequence(), std::logic_error);
  engine::Scenes::Destroy(container->object);
  TweenExtensions::TweenScale(button, act);
  // No frame passes in this test, so both calls were made at once, inside TweenScale.
  EXPECT_EQ(calls, 2);
}

TEST_F(TweenServices, SequencesAreKnownByNumber) {
  auto two = [&] {
    // The elements of a braced list are evaluated from left to right, which makes the numbers
    // predictable.
    return std::vector{library->AnimScaleX(button, 2, 0.5f),
                       library->AnimLocalMoveY(button, 3, 0.25f, false)};
  };
  std::vector first = two();
  EXPECT_EQ(first, std::vector({1, 2}));
  int32_t row = library->CreateSequence(first, 2);
  // One after the other, twice: (0.5 + 0.25) * 2 = 1.5. Side by side the longer one counts: 0.5 *
  // 2 = 1.
  EXPECT_FLOAT_EQ(library->GetDuration(row), 1.5f);
  int32_t together = library->CreateSequenceComplex(two(), 2);
  EXPECT_FLOAT_EQ(library->GetDuration(together), 1);
  // Without this the second set would pull at the same button. An unknown number such as 99 is
  // passed over, whereas Append throws for -1.
  library->Kill(together);
  library->Kill(99);
  EXPECT_EQ(library->GetDuration(99), 0);
  EXPECT_THROW(library->Append(row, -1), std::out_of_range);

  library->OnComplete(row, count);
  client.Run(1.6);
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(Size(), 2);
  EXPECT_EQ(button->LocalPosition().y, 3);
  EXPECT_EQ(library->LiveCount(), 0);
  // The numbers stay valid after their sequences have ended.
  EXPECT_NO_THROW(library->Append(row, first[0]));
}

TEST_F(TweenServices, AHaltedTweenWaitsForItsRestartButNotBeyondItsOwner) {
  int32_t id = library->AnimScaleX(button, 3, 0.2f);
  // Halfway from 1 to 3 is 2, and there it has to stay for 20 frames, twice its own length.
  library->GoTo(id, 0.1f);
  Step(20);
  EXPECT_FLOAT_EQ(Size(), 2);
  library->Restart(id);
  Step(10);
  EXPECT_FLOAT_EQ(Size(), 3);

  library->GoTo(library->AnimScaleX(button, 1, 0.2f), 0);
  engine::Scenes::Destroy(button->object);
  // The count itself doesn't matter yet; the call has to get through right after the owner is
  // gone.
  library->LiveCount();
  Step(2);
  EXPECT_EQ(library->LiveCount(), 0);
}

TEST_F(TweenServices, TheSimpleTweenOfTheLibraryPlaysOnce) {
  library->Tween(button, count, TweenParameter::Scale, {2, 2, 2}, {3, 3, 3}, 0.1f, -1, TweenMode::PingPong, 3,
                 false);
  Step();
  // One frame is a fifth of 0.1 s, hence 2 + 0.2. Ending at 3 with one call shows that the
  // ping-pong mode and the three cycles have no effect here.
  EXPECT_FLOAT_EQ(Size(), 2.2f);
  Step(40);
  EXPECT_EQ(Size(), 3);
  EXPECT_EQ(calls, 1);
}

}  // namespace
}  // namespace Morvik
