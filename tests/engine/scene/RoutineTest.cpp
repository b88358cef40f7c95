/*
 * Starts coroutines on components, steps a client through frames and compares what they leave in
 * Trace, to pin down when a routine runs, resumes and ends. Runner supplies the coroutine bodies
 * and a handle that some of them use on themselves. A test makes a routine, hands it to Start,
 * which runs it up to its first wait, and calls Frames to let waits come due. Take returns the
 * notes since the last Take, so an expected string covers what happened in between.
 */
#include <gtest/gtest.h>

#include "tests/support/Probe.h"

namespace engine::test {
namespace {

class Runner : public Component {
 public:
  Routine handle;
  bool open = false;
  bool IsOpen() { return open; }

  Routine Note(std::string name, float seconds) {
    Trace::Note(name);
    co_await Seconds(seconds);
    Trace::Note(name + " over");
  }
  // The first part runs inside Start, so the note tells whether Start had filled the handle by
  // then. Start must not write it again after it has been cleared here.
  Routine ClearsItsHandle() {
    Trace::Note(handle ? "stored" : "missing");
    handle = nullptr;
    co_return;
  }
  Routine SwitchesItselfOff() {
    object->SetActive(false);
    Trace::Note("runs on");
    co_await NextFrame();
    Trace::Note("never");
  }
  Routine Restarts(int32_t times) {
    Trace::Note("round");
    // The next round is stored and run before this one reaches its wait, so Restarts(3) notes
    // three rounds within one outer Start.
    if (times > 1) Start(Restarts(times - 1), &handle);
    co_await NextFrame();
  }
  Routine Outer() {
    Routine inner = Note("inner", 0.03f);
    co_await inner;
    Trace::Note("outer over");
  }
  Routine WaitFor(Routine other) {
    co_await other;
    Trace::Note("waited");
  }
  Routine Fails() {
    co_await NextFrame();
    throw std::runtime_error("engine on fire");
  }
  // A button shrinks for 0.04 s of real time and comes back, in steps of 0.02 s with one more after each way.
  Routine Shrink() {
    // time goes 0, 0.02, 0.04, and the last value ends the loop: two waits here and a third below.
    // Press runs this twice, which makes six.
    for (float time = 0; time < 0.04f; time = std::min(time + 0.02f, 0.04f)) {
      co_await RealSeconds(0.02f);
    }
    co_await RealSeconds(0.02f);
  }
  Routine Press() {
    Routine there = Shrink();
    co_await there;
    Routine back = Shrink();
    co_await back;
    Trace::Note("action");
  }
  Routine WhenOpen() {
    co_await Until(this, &Runner::IsOpen);
    Trace::Note("open");
  }
  bool StopsWhoAsks() {
    Trace::Note("asked");
    // Stops the very routine whose wait is asking, then still answers true; that answer must not
    // resume it.
    if (open) handle.Stop();
    return open;
  }
  Routine AsksWhoStopsIt() {
    co_await Until(this, &Runner::StopsWhoAsks);
    Trace::Note("never");
  }
};

class RoutineTest : public testing::Test {
 protected:
  RoutineTest() : runner(SceneObject::Create("runner")->Add<Runner>()) {}
  void Frames(int32_t count) {
    while (count--) client.Frame(0.02);
  }

  Client client;
  Runner* runner;
};

TEST_F(RoutineTest, IsMissedWhenNobodyStartsIt) {
  LogRecorder log;
  // The returned handle is dropped at once, so the routine is reported. The one that Start refuses
  // below must not add a second line.
  runner->Note("never", 1);
  EXPECT_EQ(log.Count("was made, but never started"), 1);
  runner->object->SetActive(false);
  runner->Start(runner->Note("never", 1));
  EXPECT_EQ(log.Lines().size(), 1u) << "an inactive object may refuse one";
}

TEST_F(RoutineTest, StoresTheHandleBeforeItsFirstPart) {
  Routine routine = runner->Start(runner->ClearsItsHandle(), &runner->handle);
  EXPECT_EQ(Trace::Take(), "stored");
  EXPECT_FALSE(runner->handle);
  EXPECT_TRUE(routine) << "a handle stays set";
  EXPECT_FALSE(routine.IsRunning());
}

TEST_F(RoutineTest, WaitsForTheNextFrameFromWithinOne) {
  Probe* probe = Probe::Create("a");
  int32_t rounds = 0;
  probe->act = [&](const std::string& callback) {
    // Starts one routine, in the first frame callback. Waits are resumed after the frame
    // callbacks, yet even a wait of 0 s isn't over in the frame that began it.
    if (callback == "frame" && rounds++ == 0) runner->Start(runner->Note("at once", 0));
  };
  Frames(1);
  EXPECT_EQ(Trace::Take(), "a create, a enable, a start, a step, a frame, at once");
  Frames(1);
  EXPECT_EQ(Trace::Take(), "a step, a frame, at once over");
}

TEST_F(RoutineTest, ResumesByDueTimeThenInTheOrderOfTheWaits) {
  runner->Start(runner->Note("late", 0.05f));
  runner->Start(runner->Note("early", 0.03f));
  runner->Start(runner->Note("late too", 0.05f));
  runner->Start(runner->Note("at once", -1));
  runner->Start(runner->Note("never", std::numeric_limits<float>::infinity()));
  Trace::Take();
  client.Frame(0.1);
  EXPECT_EQ(Trace::Take(), "at once over, early over, late over, late too over");
}

TEST_F(RoutineTest, TakesOneFrameForAWaitOfOneFrame) {
  // The clock gets to 40 s here, so a rounding error that grows with the time would show as a wait
  // that takes a second frame.
  for (int32_t i = 0; i < 2000; i++) {
    runner->Start(runner->Note("a", 0.02f));
    client.Frame(0.02);
    ASSERT_EQ(Trace::Take(), "a, a over") << i;
  }
}

TEST_F(RoutineTest, ActsSixWaitsAfterAPress) {
  client.clock.SetScale(0);  // real time goes on
  runner->Start(runner->Press());
  Frames(5);
  EXPECT_EQ(Trace::Take(), "");
  Frames(1);
  EXPECT_EQ(Trace::Take(), "action");
}

TEST_F(RoutineTest, EndsWithTheActivityOfItsObject) {
  Routine running = runner->Start(runner->Note("a", 0));
  runner->SetEnabled(false);
  Frames(1);
  EXPECT_EQ(Trace::Take(), "a, a over") << "a disabled component keeps its routines";
  running = runner->Start(runner->Note("b", 0));
  runner->object->SetActive(false);
  EXPECT_FALSE(running.IsRunning());
  // A refused Start returns an unset handle and also clears the one it was given, which was set by
  // the start of b.
  EXPECT_FALSE(runner->Start(runner->Note("c", 0), &running));
  EXPECT_FALSE(running) << "nothing starts on an inactive object";
  Frames(2);
  EXPECT_EQ(Trace::Take(), "b");
  runner->object->SetActive(true);
  // Switching off its own object doesn't cut the routine short at that line; it runs up to its
  // next wait and isn't resumed from there.
  runner->Start(runner->SwitchesItselfOff());
  Frames(2);
  EXPECT_EQ(Trace::Take(), "runs on");
}

TEST_F(RoutineTest, MayStopAndRestartItself) {
  runner->Start(runner->Restarts(3), &runner->handle);
  EXPECT_EQ(Trace::Take(), "round, round, round");
  runner->handle.Stop();
  runner->handle.Stop();
  runner->StopAllRoutines();
  Frames(2);
}

TEST_F(RoutineTest, LeavesItsComponentInAnyOrder) {
  std::vector<Routine> routines;
  for (const char* name : {"a", "b", "c", "d", "e"}) {
    routines.push_back(runner->Start(runner->Note(name, 0.02f)));
  }
  Trace::Take();
  // Takes out b, e and a: one from the middle, the last and the first. c and d must keep their
  // order, and f, added afterwards, must come behind them.
  for (size_t ended : {1, 4, 0}) routines[ended].Stop();
  runner->Start(runner->Note("f", 0.02f));
  Frames(2);
  EXPECT_EQ(Trace::Take(), "f, c over, d over, f over");
  runner->Start(runner->Note("g", 0.02f));
  runner->StopAllRoutines();
  Frames(2);
  EXPECT_EQ(Trace::Take(), "g");
}

TEST_F(RoutineTest, WaitsForAnother) {
  runner->Start(runner->Outer());
  Routine shared = runner->Start(runner->Note("shared", 0.03f));
  runner->Start(runner->WaitFor(shared));
  runner->Start(runner->WaitFor(shared));
  // The waits of 0.03 s come due in the second frame, at 0.04 s. Whoever awaits a routine goes on
  // as soon as it ends, so outer is over before shared.
  Frames(2);
  EXPECT_EQ(Trace::Take(), "inner, shared, inner over, outer over, shared over, waited, waited");
}

TEST_F(RoutineTest, StopsTheInnerOneWithTheOuter) {
  Routine outer = runner->Start(runner->Outer());
  outer.Stop();
  Frames(3);
  EXPECT_EQ(Trace::Take(), "inner");
}

TEST_F(RoutineTest, DiscardsWhoWaitsForOneThatFailedOrWasStopped) {
  LogRecorder log;
  // Fails throws in the first frame. The error is logged once, and the waiter is dropped without
  // its note, like the one whose routine is stopped below.
  Routine waiter = runner->Start(runner->WaitFor(runner->Start(runner->Fails())));
  Routine stopped = runner->Start(runner->Note("a", 1));
  Routine other = runner->Start(runner->WaitFor(stopped));
  stopped.Stop();
  Frames(2);
  EXPECT_FALSE(waiter.IsRunning());
  EXPECT_FALSE(other.IsRunning());
  EXPECT_EQ(log.Count("engine on fire"), 1);
  EXPECT_EQ(Trace::Take(), "a");
}

TEST_F(RoutineTest, AsksForAConditionOnceAFrame) {
  runner->open = true;
  runner->Start(runner->WhenOpen());
  EXPECT_EQ(Trace::Take(), "") << "not in the frame in which it asks";
  Frames(1);
  EXPECT_EQ(Trace::Take(), "open");
}

TEST_F(RoutineTest, MayBeStoppedByItsCondition) {
  runner->Start(runner->AsksWhoStopsIt(), &runner->handle);
  Frames(2);
  EXPECT_EQ(Trace::Take(), "asked, asked");
  // The next question stops the routine from inside its own condition, so the second of these
  // frames asks no more.
  runner->open = true;
  Frames(2);
  EXPECT_EQ(Trace::Take(), "asked");
}

// A routine of a record runs on whatever component it is started on, and keeps the record alive.
class Bonus : public Object {
 public:
  ~Bonus() override { Trace::Note("freed"); }
  Routine Tick() {
    co_await Seconds(0.03f);
    Trace::Note("tick");
  }
};

TEST_F(RoutineTest, KeepsARecordAlive) {
  // The test holds no reference to the record, so freed appears once the routine has ended, right
  // after tick.
  runner->Start(New<Bonus>()->Tick());
  Frames(1);
  EXPECT_EQ(Trace::Take(), "");
  Frames(2);
  EXPECT_EQ(Trace::Take(), "tick, freed");
}

TEST_F(RoutineTest, EndsWithTheComponentItBelongsTo) {
  auto* other = SceneObject::Create("other")->Add<Runner>();
  runner->Start(other->Note("a", 0));
  Scenes::Destroy(other->object);
  Frames(2);
  EXPECT_EQ(Trace::Take(), "a");
}

TEST_F(RoutineTest, EndsWithAComponentThatStartsItAtItsEnd) {
  auto* probe = runner->object->Add<Probe>();
  probe->act = [&](const std::string& callback) {
    // The first part still runs this late, but the routine ends with the probe, although the
    // runner whose method it is lives on.
    if (callback == "destroy") probe->Start(runner->Note("a", 0));
  };
  Scenes::Destroy(probe);
  Frames(3);
  EXPECT_EQ(Trace::Take(), "runner create, runner enable, runner disable, runner destroy, a");
}

TEST_F(RoutineTest, DestroysLaterAlsoWhatIsInactive) {
  Ref<Runner> held = runner;
  // Due at 0.03 s: the object outlives the first frame and is gone after the second, at 0.04 s.
  client.routines.DestroyLater(runner->object, 0.03f);
  runner->object->SetActive(false);
  Frames(1);
  EXPECT_TRUE(held);
  Frames(1);
  EXPECT_FALSE(held);
}

}  // namespace
}  // namespace engine::test
