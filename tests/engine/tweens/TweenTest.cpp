/*
 * Checks how tweens carry a value from its start to its end, frame by frame, and when they report
 * that they started or completed. The fixture owns a client whose frames drive the tweens. Most
 * tests create a tween, set its options before the first frame, pass some frames and compare the
 * course of the value or the trace of callbacks. Sequences are run the same way, with tweens,
 * pauses or other sequences inside them. The easing functions are tested by themselves, without a
 * client.
 */
#include <gtest/gtest.h>

#include "engine/objects/Text.h"
#include "engine/tweens/Tweens.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "tests/support/Probe.h"

namespace engine::test {
namespace {

class TweenTest : public testing::Test {
 protected:
  TweenTest() : place(SceneObject::Create("a")->transform) {}

  // A tween of one number that a test can read.
  Tween* Change(float end, float seconds) {
    // The setter writes the same field that the getter reads, so a later tween picks up where an
    // earlier one has left the value. Both capture the fixture, and place is the object the tween
    // belongs to.
    return tweens.To<float>(
        place, [this] { return value; }, [this](const float& next) { value = next; }, end, seconds);
  }
  // The value after each frame of 0.1 s.
  std::string Course(int32_t frames) {
    // Plays on from wherever the client stands, so consecutive calls continue one timeline.
    // Rounding to one decimal hides float noise: a quarter of the way with InQuad gives 0.625,
    // noted as 0.6.
    std::string course;
    while (frames--) {
      client.Frame(0.1);
      course += (course.empty() ? "" : " ") + Text::Fixed(value, 1);
    }
    return course;
  }
  // The lambdas copy the name because they run in later frames, long after this call has returned.
  void NoteCallbacks(Tween* tween, std::string name) {
    tween->started.Add(place, [name] { Trace::Note(name + " started"); });
    tween->completed.Add(place, [name] { Trace::Note(name + " completed"); });
  }

  // Must stay above the members below: they are initialized in the order of declaration, and
  // tweens is a reference taken from the client.
  Client client;
  Tweens& tweens = client.Of<Tweens>();
  Transform* place;
  float value = 0;
};

// Each case goes from 0 to 10 in 0.4 s, thus 2.5 per frame. A frame that lands exactly on the end
// of a round already shows the next one: "restart" has 0.0 at 0.4 s and reaches 10.0 only at the
// end of its last round. "incremental" begins its second round at 10 and ends at 20.
TEST_F(TweenTest, FollowsItsSettings) {
  struct Case {
    const char* name;
    std::function<void(Tween*)> settings;
    std::string course;
  };
  const Case cases[] = {
      {"plain", [](Tween*) {}, "2.5 5.0 7.5 10.0 10.0 10.0 10.0 10.0"},
      {"delay", [](Tween* t) { t->delay = 0.2f; }, "0.0 0.0 2.5 5.0 7.5 10.0 10.0 10.0"},
      {"restart", [](Tween* t) { t->loops = 2; }, "2.5 5.0 7.5 0.0 2.5 5.0 7.5 10.0"},
      {"yoyo", [](Tween* t) { t->loops = -1, t->loopType = LoopType::Yoyo; },
       "2.5 5.0 7.5 10.0 7.5 5.0 2.5 0.0"},
      {"incremental", [](Tween* t) { t->loops = 2, t->loopType = LoopType::Incremental; },
       "2.5 5.0 7.5 10.0 12.5 15.0 17.5 20.0"},
      {"own time scale", [](Tween* t) { t->timeScale = 2; }, "5.0 10.0 10.0 10.0 10.0 10.0 10.0 10.0"},
      {"ease", [](Tween* t) { t->ease = Ease::InQuad; }, "0.6 2.5 5.6 10.0 10.0 10.0 10.0 10.0"},
      {"killed", [](Tween* t) { t->Kill(); }, "0.0 0.0 0.0 0.0 0.0 0.0 0.0 0.0"},
  };
  for (const Case& test : cases) {
    value = 0;
    Tween* tween = Change(10, 0.4f);
    test.settings(tween);
    // Most cases end within the eight frames, and the reference lets the tween still be addressed
    // after that.
    Ref<Tween> keep = tween;
    EXPECT_EQ(Course(8), test.course) << test.name;
    // The yoyo case has no end and would go on writing the value during the next case.
    keep->Kill();
  }
  // A relative end is added to the start: 5 + 10 = 15, with 10 at half time.
  value = 5;
  Change(10, 0.2f)->relative = true;
  EXPECT_EQ(Course(3), "10.0 15.0 15.0");
  // The scale of all tweens turns a frame of 0.1 s into 0.4 s, the whole length of the next tween.
  tweens.SetTimeScale(4);
  Change(0, 0.4f);
  EXPECT_EQ(Course(1), "0.0");
}

// A frame of 3600 s holds 3.6 billion rounds of a microsecond, more than a signed 32-bit counter
// can hold and far too many to play one by one.
TEST_F(TweenTest, PassesQuicklyOverShortRounds) {
  Change(10, 1e-6f)->loops = -1;
  client.Frame(3600);
  client.Frame(3600);
  EXPECT_LE(value, 10);
}

// The second tween waits until the first has brought the value to 10, so it passes 15 on its way
// to 20. Had it read its start when it was created, it would go from 0 and show 10.0 in the second
// frame.
TEST_F(TweenTest, ReadsItsStartValueWhenItStarts) {
  Change(10, 0.1f);
  Tween* second = Change(20, 0.2f);
  second->delay = 0.1f;
  EXPECT_EQ(Course(4), "10.0 15.0 20.0 20.0");
}

// One round lasts 0.2 s for "up", 0.1 s of delay, 0.1 s for "down" and 0.1 s of pause: 0.5 s, and
// two rounds make 1 s. The fifth frame lands on the border of the rounds, so "up" starts again in
// it. The sequence itself starts and completes once, whatever its number of rounds.
TEST_F(TweenTest, PlaysSequences) {
  Sequence* sequence = tweens.CreateSequence();
  Tween* up = Change(10, 0.2f);
  Tween* down = Change(0, 0.1f);
  down->delay = 0.1f;
  NoteCallbacks(up, "up");
  NoteCallbacks(down, "down");
  NoteCallbacks(sequence, "all");
  sequence->Append(up);
  sequence->Append(down);
  sequence->AppendInterval(0.1f);
  sequence->loops = 2;
  EXPECT_FLOAT_EQ(sequence->Duration(), 1);
  EXPECT_EQ(Course(5), "5.0 10.0 10.0 0.0 0.0");
  EXPECT_EQ(Trace::Take(), "all started, up started, up completed, down started, down completed, up started");
  EXPECT_EQ(Course(5), "5.0 10.0 10.0 0.0 0.0") << "with the nested delay again";
  EXPECT_EQ(Trace::Take(), "up completed, down started, down completed, all completed");
}

// Joined tweens begin at the same moment: after 0.1 s the first is halfway through its 0.2 s and
// the second a quarter through its 0.4 s. With the X axis chosen, the 9s given for y and z change
// nothing.
TEST_F(TweenTest, PlaysTogetherWhatIsJoined) {
  Sequence* sequence = tweens.CreateSequence();
  sequence->Join(Change(10, 0.2f));
  sequence->Join(tweens.MoveTo(place, {4, 9, 9}, 0.4f, TweenAxis::X, true));
  client.Frame(0.1);
  EXPECT_EQ(value, 5);
  EXPECT_EQ(place->LocalPosition(), (Vector3{1, 0, 0}));
  client.Frame(1);
  EXPECT_EQ(place->LocalPosition(), (Vector3{4, 0, 0}));
}

// Orders act without waiting for a frame. Completing a tween that hasn't begun still reports its
// start first, and a restart waits for the delay again. After Kill the other orders have no
// effect, so the value stays at 2.0.
TEST_F(TweenTest, ObeysAtOnce) {
  Ref<Tween> tween = Change(10, 1);
  NoteCallbacks(tween, "a");
  tween->Complete();
  EXPECT_EQ(value, 10);
  EXPECT_EQ(Trace::Take(), "a started, a completed");
  tween->GoTo(0.5f);
  EXPECT_EQ(value, 5);
  EXPECT_EQ(Course(1), "5.0") << "it doesn't play on";
  tween->delay = 0.1f;
  tween->Restart();
  EXPECT_EQ(Course(3), "0.0 1.0 2.0");
  tween->Kill();
  tween->Complete();
  tween->Restart();
  EXPECT_EQ(Course(1), "2.0");
}

// Delay plus three rounds of 0.3 s is rarely exact in floats; near 5000 their steps are about
// 0.0005. Completion must be reported once even so. Each tween aims one above the current value,
// so it has a way to go.
TEST_F(TweenTest, CompletesWhateverItsLength) {
  for (const float delay : {0.1f, 33.3f, 200.1f, 300.7f, 5000.1f}) {
    Tween* tween = Change(value + 1, 0.3f);
    tween->delay = delay;
    tween->loops = 3;
    NoteCallbacks(tween, "a");
    tween->Complete();
    EXPECT_EQ(Trace::Take(), "a started, a completed") << delay;
  }
}

// After Kill, "b" never starts and the value stays at 1. After Restart the rest of the long frame
// is dropped, and the next 0.1 s brings "a" halfway, to 0.5. Complete runs "b" to its end within
// the same call.
TEST_F(TweenTest, ObeysItsOwnCallbacks) {
  struct Case {
    void (Tween::*order)();
    std::string trace, course;
  };
  // One frame passes over all of the row, but the end of its first tween gives it an order.
  const Case cases[] = {
      {&Tween::Kill, "a started, a completed", "1.0"},
      {&Tween::Restart, "a started, a completed", "0.5"},
      {&Tween::Complete, "a started, a completed, b started, b completed, row completed", "2.0"}};
  for (const Case& each : cases) {
    value = 0;
    Ref<Sequence> row = tweens.CreateSequence();
    Tween *a = Change(1, 0.2f), *b = Change(2, 0.2f);
    row->Append(a);
    row->Append(b);
    NoteCallbacks(a, "a");
    NoteCallbacks(b, "b");
    a->completed.Add(place, [&] { (row.Get()->*each.order)(); });
    row->completed.Add(place, [] { Trace::Note("row completed"); });
    client.Frame(0.5);
    EXPECT_EQ(Trace::Take(), each.trace);
    EXPECT_EQ(Course(1), each.course);
    // The listener of "a" refers to variables of this round of the loop. A restarted row is still
    // playing here and would call it after they are gone.
    row->Kill();
    Trace::Take();
  }

  // An order may also come while the tween is just starting; the frame then ends at 10 instead of
  // 1.
  Ref<Tween> skipped = Change(10, 1);
  skipped->started.Add(place, [&] { skipped->Complete(); });
  EXPECT_EQ(Course(1), "10.0");
}

TEST_F(TweenTest, ANestedSequenceWaitsForItsTurnInEveryRound) {
  Sequence *outer = tweens.CreateSequence(), *inner = tweens.CreateSequence();
  Tween* change = Change(1, 0.2f);
  NoteCallbacks(change, "a");
  inner->Append(change);
  outer->AppendInterval(0.3f);
  outer->Append(inner);
  outer->loops = 2;
  client.Frame(0.6);
  EXPECT_EQ(Trace::Take(), "a started, a completed");
  client.Frame(0.3);
  EXPECT_EQ(Trace::Take(), "a started");
}

// A sequence with nothing but an interval works as a timer, its completed callback being the
// action.
TEST_F(TweenTest, CarriesOutADelayedAction) {
  Sequence* wait = tweens.CreateSequence();
  wait->AppendInterval(0.2f);
  NoteCallbacks(wait, "wait");
  client.Frame(0.1);
  EXPECT_EQ(Trace::Take(), "wait started");
  client.Frame(0.1);
  EXPECT_EQ(Trace::Take(), "wait completed");
}

// The four tweens depend on the destroyed object in different ways: as owner, as target, through a
// reference inside the setter, and through a tween nested in an endless sequence. All must stop
// without a completed callback or a line in the log.
TEST_F(TweenTest, EndsSilentlyWithItsObjects) {
  LogRecorder log;
  Transform* other = SceneObject::Create("b")->transform;
  Ref<Transform> used = other;
  Ref<Tween> byOwner = tweens.MoveTo(other, {1, 1, 1}, 1);
  Ref<Tween> byTarget = Change(1, 1);
  byTarget->SetTarget(other);
  Ref<Tween> bySetter = tweens.To<float>(
      place, [] { return 0.f; },
      [used](const float& x) {
        used->SetLocalPosition({x, 0, 0});
      },
      1, 1);
  Ref<Sequence> endless = tweens.CreateSequence();
  endless->Append(tweens.ScaleTo(other, {2, 2, 2}, 1));
  endless->loops = -1;
  NoteCallbacks(byOwner, "a");
  client.Frame(0.1);
  EXPECT_EQ(Trace::Take(), "a started");
  other->object->SetActive(false);
  client.Frame(0.1);
  EXPECT_TRUE(byOwner->IsPlaying()) << "goes on while it is switched off";
  Scenes::Destroy(other->object);
  client.Frame(0.1);
  client.Frame(0.1);
  for (const Ref<Tween>& tween : {byOwner, byTarget, bySetter, Ref<Tween>(endless)})
    EXPECT_FALSE(tween->IsPlaying());
  EXPECT_EQ(Trace::Take(), "");
  EXPECT_TRUE(log.Lines().empty());
}

// Half of the six characters of the longer text are replaced at half time. Letters are counted,
// not bytes: each Cyrillic one takes two in UTF-8. The paddings of 1.5 and 3.5 become 2 and 4,
// rounding like the 2.5 that becomes 2. From 350 to 30 degrees the shorter way is 40, and half of
// it leads to 10.
TEST_F(TweenTest, ChangesEveryKindOfValue) {
  std::string text = "abcdef";
  tweens.To<std::string>(
      place, [&] { return text; }, [&](const std::string& next) { text = next; }, "Жук", 1);
  int32_t whole = 0;
  tweens.To<int32_t>(
      place, [&] { return whole; }, [&](const int32_t& next) { whole = next; }, 5, 1);
  Color color = Color::White();
  tweens.To<Color>(
      place, [&] { return color; }, [&](const Color& next) { color = next; }, Color{1, 0, 0, 0}, 1);
  Padding edges;
  tweens.To<Padding>(
      place, [&] { return edges; }, [&](const Padding& next) { edges = next; }, Padding{3, 0, 0, 7}, 1);
  place->SetEulerAngles({0, 350, 0});
  tweens.RotateTo(place, {0, 30, 0}, 1, RotateMode::Fast);
  client.Frame(0.5);
  EXPECT_EQ(text, "Жукdef");
  EXPECT_EQ(whole, 2) << "halves go to the even neighbour";
  EXPECT_EQ(color, (Color{1, 0.5f, 0.5f, 0.5f}));
  EXPECT_EQ(edges, (Padding{2, 0, 0, 4}));
  EXPECT_NEAR(place->EulerAngles().y, 10, 1e-3f) << "the shorter way";
  client.Frame(0.5);
  EXPECT_EQ(text, "Жук");
  // LocalAxisAdd turns by the given angle, from 30 to 120, instead of turning to it.
  tweens.RotateLocallyTo(place, {0, 90, 0}, 1, RotateMode::LocalAxisAdd);
  client.Frame(1);
  EXPECT_NEAR(place->EulerAngles().y, 120, 1e-3f);
}

// The ends are checked for each entry of the enum table, so a newly added ease is covered without
// a change here. Between the ends an ease may pass 1, as OutBack does.
TEST(Eases, LeadFromStartToEnd) {
  for (const EnumTable::Entry& entry : EnumOf<Ease>().Entries()) {
    auto ease = static_cast<Ease>(entry.value);
    EXPECT_NEAR(EaseAt(ease, 0), 0, 1e-3) << entry.name;
    EXPECT_NEAR(EaseAt(ease, 1), 1, 1e-3) << entry.name;
  }
  EXPECT_NEAR(EaseAt(Ease::OutBack, 0.5), 1.0877, 1e-3);
  EXPECT_NEAR(EaseAt(Ease::OutBounce, 0.5), 0.7656, 1e-3);
  EXPECT_NEAR(EaseAt(Ease::InSine, 0.5), 0.2929, 1e-3);
}

}  // namespace
}  // namespace engine::test
