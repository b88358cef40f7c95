/*
 * Checks that callbacks, routines, tweens, listeners and repeating calls stop with the component
 * they belong to, and in a fixed order, even if a callback destroys, moves or creates something
 * meanwhile. Callbacks leave lines in the client's trace. A case from the table does one act to a
 * small family of objects, plays three frames and compares the whole trace. DestroyNow works at
 * once, while Destroy is carried out in a later frame, which decides where its lines stand.
 */
#include <gtest/gtest.h>

#include "core/values/Clamper.h"
#include "data/saves/SaveInt.h"
#include "data/saves/Saves.h"
#include "engine/objects/LiveList.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/tweens/Tweens.h"
#include "tests/support/ContentFolder.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Probe.h"

namespace engine::test {
namespace {

// What the compiler refuses, since it would work on an address or change nothing.
using Morvik::Clamper;
// True if a + b compiles for these types. Inside a template a faulty expression makes this false
// and is no error.
template <class A, class B>
constexpr bool adds = requires(A& a, B& b) {
  a + b;
};
template <class A, class B>
constexpr bool subtracts = requires(A& a, B& b) {
  a - b;
};
template <class A, class B>
constexpr bool orders = requires(A& a, B& b) {
  a < b;
};
static_assert(!adds<Ref<Clamper>, int> && !adds<int, Ref<Clamper>> && !subtracts<Link<Clamper>, int>);
static_assert(!subtracts<Ref<Clamper>, Ref<Clamper>> && !orders<Ref<Clamper>, Ref<Clamper>>);
// Values may be compared but not added. That orders is true here also shows that the checks above
// don't fail for everything.
static_assert(!adds<Clamper, Clamper> && !subtracts<Clamper, Clamper> && orders<Clamper, Clamper>);

// A probe whose reactions can be set from outside, with conditions that end their own object and
// routines that leave a line if they get to their end.
class Mortal : public Probe {
 public:
  static Mortal* Create(std::string name, const Component* parent = nullptr) {
    return SceneObject::Create(std::move(name), parent ? parent->transform : nullptr)->Add<Mortal>();
  }
  // Replaces the reaction set before, so a component has one at a time. Both arguments are copied
  // into it and may be temporaries.
  void On(std::string wanted, std::function<void()> function) {
    act = [=](const std::string& callback) {
      if (callback == wanted) function();
    };
  }

  void Hear() { Trace::Note(object->name + " hears"); }
  // It says true although its object is now off, so a routine waiting for it would go on if nobody
  // checked the object again after the condition.
  bool Hides() {
    object->SetActive(false);
    return true;
  }
  bool Dies() {
    Scenes::Destroy(object);
    return true;
  }
  // Hear() must stay out of the trace if the condition has switched off or destroyed the object.
  Routine HearsAfter(bool (Mortal::*condition)()) {
    co_await Until(this, condition);
    Hear();
  }
  Routine HearsSoon() {
    co_await NextFrame();
    Hear();
  }
  // Being static, it has no object to end with. The name is taken by value, because the routine
  // outlives the call that made it.
  static Routine Outlives(std::string name) {
    co_await NextFrame();
    Trace::Note(name + " is remembered");
  }
  Routine Awaits(Ref<SceneLoad> load) {
    co_await Until(load, &SceneLoad::IsDone);
    Trace::Note(load->HasFailed() ? "failed" : "loaded");
  }

  // Makes Hear reachable by its name, which CallOnComponents and CallRepeatedly need.
  static void Describe(engine::Type& type) { type.Method("Hear", &Mortal::Hear); }
};
ENGINE_TYPE(Mortal)

// Two trees, "a" with "b" below it and "c", all started.
struct Family {
  // The members below are ready before this body runs, so the first frame starts all three
  // components.
  Family() { client.Frame(0.02); }
  // The trace without the callbacks of every frame.
  std::string Run(int32_t frames) {
    for (int32_t i = 0; i < frames; i++) client.Frame(0.02);
    // Only the lines of ordinary frames and steps are dropped; their number would otherwise depend
    // on the frames played.
    std::erase_if(client.Of<Trace>().lines, [](const std::string& line) {
      return line.ends_with(" frame") || line.ends_with(" step");
    });
    return Trace::Take();
  }

  // The order matters: the client takes its settings from the content, and the objects are created
  // in that client.
  ContentFolder content;
  Client client{content.Settings()};
  Mortal* a = Mortal::Create("a");
  Mortal* b = Mortal::Create("b", a);
  Mortal* c = Mortal::Create("c");
  Event<> news;
  LiveList<Mortal> subscribers;
};

const struct {
  const char* name;
  void (*act)(Family& f);
  const char* trace;  // of the act and three frames
} lifeCases[] = {
    {"a condition switches its own object off",
     [](Family& f) { f.c->Start(f.c->HearsAfter(&Mortal::Hides)); }, "c disable"},
    {"a condition destroys its own object", [](Family& f) { f.c->Start(f.c->HearsAfter(&Mortal::Dies)); },
     "c disable, c destroy"},
    {"a member routine ends with its object, whoever runs it; a static one goes on",
     [](Family& f) {
       // The routine belongs to c although a runs it, so it ends with c.
       f.a->Start(f.c->HearsSoon());
       f.a->Start(Mortal::Outlives("c"));
       Scenes::Destroy(f.c->object);
     },
     "c disable, c destroy, c is remembered"},
    {"a member routine is started when its object is gone",
     [](Family& f) {
       // Calling it only makes the routine; nothing of it runs before Start, which refuses it once
       // c is gone.
       Routine late = f.c->HearsSoon();
       Scenes::Destroy(f.c->object);
       f.client.Frame(0.02);
       EXPECT_FALSE(f.a->Start(late));
     },
     "c disable, c destroy"},
    {"a routine waits for a scene, and for a missing one",
     [](Family& f) {
       ExpectedError error("There is no scene");
       f.content.Write("common/Scenes/Next.json", R"({"objects": {}})");
       // Loading a scene ends the objects of the old one. With a go its routines and its child b,
       // so c alone is destroyed.
       f.a->object->KeepAcrossScenes();
       f.a->Start(f.a->Awaits(f.client.scenes.LoadAsync("Next")));
       f.a->Start(f.a->Awaits(f.client.scenes.LoadAsync("Nowhere")));
     },
     "c disable, c destroy, loaded, failed"},
    {"a finished tween is restarted when its owner is gone",
     [](Family& f) {
       Mortal* c = f.c;
       // With no duration it ends in the first frame and calls the setter once. A second "c hears"
       // would mean that Restart had revived it.
       Ref<Tween> tween = f.client.Of<Tweens>().To<float>(
           c, [] { return 0.f; }, [c](float) { c->Hear(); }, 1, 0);
       f.client.Frame(0.02);
       Scenes::Destroy(c->object);
       f.client.Frame(0.02);
       tween->Restart();
       EXPECT_FALSE(tween->IsPlaying());
     },
     "c hears, c disable, c destroy"},
    {"a listener of a loaded scene raises an error",
     [](Family& f) {
       ExpectedError error("no luck");
       f.content.Write("common/Scenes/Next.json", R"({"objects": {}})");
       f.a->object->KeepAcrossScenes();
       // An error in the first listener must neither keep b from hearing the news nor make the
       // load count as failed.
       f.client.scenes.loaded.Add(f.a, [] { throw std::runtime_error("no luck"); });
       f.client.scenes.loaded.Add(f.b, &Mortal::Hear);
       Ref<SceneLoad> load = f.client.scenes.LoadAsync("Next");
       f.client.Frame(0.02);
       EXPECT_TRUE(load->IsDone() && !load->HasFailed());
     },
     "c disable, c destroy, b hears"},
    {"a child tells news from its destroy callback",
     [](Family& f) {
       // When b speaks, a has had its destroy callback and hears nothing more, while c is
       // untouched.
       for (Mortal* listener : {f.a, f.c}) f.news.Add(listener, &Mortal::Hear);
       f.b->On("destroy", [&f] { f.news(); });
       Scenes::Destroy(f.a->object);
     },
     "a disable, b disable, a destroy, b destroy, c hears"},
    {"at the close of a scene all hear it whose end is still to come",
     [](Family& f) {
       // Here c is about to end as well, but its destroy callback is still to come, so it is
       // reached.
       for (Mortal* subscriber : {f.a, f.c}) f.subscribers.Add(subscriber);
       f.b->On("destroy", [&f] { f.subscribers.ForEach([](Mortal* subscriber) { subscriber->Hear(); }); });
       f.client.scenes.Close();
     },
     "a disable, b disable, c disable, a destroy, b destroy, c hears, c destroy"},
    {"a child with two components moves itself out in its destroy callback",
     [](Family& f) {
       // The second component doubles the lines of b. It gets its destroy callback even though the
       // first has moved the object out of the tree by then.
       f.b->object->Add<Mortal>();
       f.b->On("destroy", [&f] { f.b->transform->SetParent(nullptr); });
       Scenes::DestroyNow(f.a->object);
       // Neither a nor the b that moved to the top is left, just c.
       EXPECT_EQ(f.client.scenes.Roots().size(), 1u);
     },
     "b create, b enable, a disable, b disable, b disable, a destroy, b destroy, b destroy"},
    {"a component is added to an object that has had its destroy callbacks",
     [](Family& f) {
       Ref<Mortal> added;
       f.b->On("destroy", [&] { added = f.a->object->Add<Mortal>(); });
       Scenes::DestroyNow(f.a->object);
       // The reference was given a component, but that counts as destroyed from the start. It gets
       // no callbacks, so the trace has no "create".
       EXPECT_TRUE(added.IsSet() && !added);
     },
     "a disable, b disable, a destroy, b destroy"},
    {"an object is moved below one that has had its destroy callbacks",
     [](Family& f) {
       // Whoever joins a tree that is ending ends with it, so c follows although nobody destroyed
       // it.
       f.b->On("destroy", [&f] { f.c->transform->SetParent(f.a->transform); });
       Scenes::Destroy(f.a->object);
     },
     "a disable, b disable, a destroy, b destroy, c disable, c destroy"},
    {"what is moved out of a destroyed tree is created late, and keeps its destroyed components destroyed",
     [](Family& f) {
       Scenes::Destroy(f.b);
       Scenes::Destroy(f.a->object);
       // Below a doomed parent the new component is not created yet. That happens when b moves to
       // the top, hence "moves" comes before "b create". The old component of b was destroyed on
       // its own and is not saved by the move.
       f.b->object->Add<Mortal>();
       Trace::Note("moves");
       f.b->transform->SetParent(nullptr);
       EXPECT_TRUE(f.b->IsDestroyed());
     },
     "moves, b create, b enable, b disable, b destroy, a disable, a destroy, b start"},
    {"what is saved at the last moment takes nothing along that has ended",
     [](Family& f) {
       Mortal* d = Mortal::Create("d", f.a);
       // First b goes below d, then d moves to the top and would take b along. As b has already
       // ended, d must arrive without children.
       f.a->On("destroy", [&] { f.b->transform->SetParent(d->transform); });
       f.b->On("destroy", [&] { d->transform->SetParent(nullptr); });
       Trace::Take();
       Scenes::DestroyNow(f.a->object);
       EXPECT_EQ(d->transform->ChildCount(), 0);
     },
     "a disable, b disable, d disable, a destroy, b destroy, d enable, d start"},
    {"the components of a destroyed object are still found",
     [](Family& f) {
       Scenes::Destroy(f.c->object);
       // Until the frame carries out the destruction, the object still gives its component.
       EXPECT_EQ(f.c->object->Get<Mortal>(), f.c);
     },
     "c disable, c destroy"},
    {"destroying at once leaves alone what else is destroyed",
     [](Family& f) {
       const Ref<Mortal> b = f.b;
       Scenes::Destroy(f.c->object);
       Scenes::DestroyNow(f.b->object);
       // The second call must leave no lines. The "after" below shows that c, which was merely
       // marked, is still waiting for its frame.
       Scenes::DestroyNow(f.b->object);
       Scenes::DestroyNow(f.a);
       EXPECT_FALSE(b);
       Trace::Note("after");
     },
     "b disable, b destroy, a disable, a destroy, after, c disable, c destroy"},
    {"a method by name reaches all components that have it, also on a hidden object",
     [](Family& f) {
       f.c->object->SetActive(false);
       f.c->object->Add<Probe>();
       f.c->object->Add<Mortal>();
       // Of three Mortals on the object this one is marked as destroyed, so two hear the call. The
       // plain Probe has no such method and is passed over.
       Scenes::Destroy(f.c->object->Add<Mortal>());
       Trace::Take();
       f.c->object->CallOnComponents("Hear");
     },
     "c hears, c hears, c destroy"},
};

TEST(Life, EndsInOrderWhateverCallbacksDo) {
  for (const auto& [name, act, trace] : lifeCases) {
    SCOPED_TRACE(name);
    Family family;
    // Drops the lines of creating and starting the family, so the trace begins with the act.
    Trace::Take();
    act(family);
    EXPECT_EQ(family.Run(3), trace);
  }
}

TEST(Life, ARepeatingCallKeepsItsBeatWhileHiddenAndEndsWithItsComponent) {
  Family f;
  f.c->CallRepeatedly("Hear", 0, 0.1f);
  f.c->object->SetActive(false);
  Trace::Take();
  // Plays the frames, then counts the calls and empties the trace, so each count covers its own
  // frames.
  const auto count = [&](int32_t frames, double seconds) {
    for (int32_t i = 0; i < frames; i++) f.client.Frame(seconds);
    return std::ranges::count(std::exchange(f.client.Of<Trace>().lines, {}), "c hears");
  };
  EXPECT_EQ(count(1, 0.03), 1);
  // 100 * 0.03 = 3 s hold 30 periods of 0.1 s. Counting each period from the late frame that
  // noticed it would give fewer.
  EXPECT_EQ(count(100, 0.03), 30) << "frames that don't fit the period cause no drift";
  // 0.33 s span three periods, but those missed are not made up for.
  EXPECT_EQ(count(1, 0.33), 1) << "at most once a frame";
  // The component alone ends here; its object stays.
  Scenes::Destroy(f.c);
  EXPECT_EQ(count(10, 0.03), 0);

  ExpectedError error("describes no method \"Deaf\"");
  f.a->CallRepeatedly("Deaf", 0, 1);
}

TEST(Life, ARefRefusesARecordThatItCannotKeep) {
  Client client;
  {
    Morvik::SaveInt onStack(Morvik::SaveKey::ItemOption, 5);
    // A record on the stack can't be kept alive by a reference, so saving it must fail.
    EXPECT_THROW(onStack.Save(), std::logic_error);
  }
  // Made with New it can be kept. It loads the 7 it was given, so the refused 5 has not been
  // stored.
  EXPECT_EQ(New<Morvik::SaveInt>(Morvik::SaveKey::ItemOption, 7)->Load(), Value(7));
}

// Each makes another one when it ends, and destroys that.
void MakeHeir(const std::string& callback) {
  Probe* heir = Probe::Create("heir");
  heir->act = [callback](const std::string& now) {
    if (now == callback) MakeHeir(callback);
  };
  // The heir ends later, and its callback makes the next one, so the chain has no end of its own.
  Scenes::Destroy(heir->object);
}

TEST(Life, AnEndlessLineOfHeirsIsBrokenOff) {
  for (const char* callback : {"disable", "destroy"}) {
    Family f;
    ExpectedError error("keep creating");
    MakeHeir(callback);
    f.Run(1);
    // What remains are a, with b below it, and c. No heir is left over.
    EXPECT_EQ(f.client.scenes.Roots().size(), 2u);
    Probe::Create("d");
    // A newcomer starts as usual, so breaking off the chain has not blocked later creation.
    EXPECT_EQ(f.Run(1), "d create, d enable, d start");
  }
}

TEST(Life, ATimeScaleThatIsNoNumberStopsTheGameAndNotTheClient) {
  Client client;
  for (float scale : {NAN, INFINITY}) {
    client.clock.SetScale(scale);
    client.Frame(0.02);
  }
  client.clock.SetScale(1);
  client.Frame(0.02);
  // The two frames with a bad scale have added nothing to the clock, or it would now be infinite
  // or no number.
  EXPECT_EQ(client.clock.Now(), 0.02f);
}

}  // namespace
}  // namespace engine::test
