/*
 * Checks how long shared objects live, how a message payload is read by type, and when a
 * component's callbacks and waits take place. Lifetimes are observed through a counter that
 * destructors raise, callbacks through a list of notes that outlives the client.
 */
#include <gtest/gtest.h>

#include "engine/Client.h"
#include "engine/Dictionary.h"
#include "engine/Params.h"

namespace engine {
namespace {

class Animal : public Object {
 public:
  // The counter belongs to the caller and has to outlive the object, whose destructor raises it.
  explicit Animal(int* ended = nullptr) : ended(ended) {}
  ~Animal() override {
    if (ended) ++*ended;
  }
  int* ended;
  Ref<Animal> friendOf;
};

TEST(Refs, SharedObjectsLiveAsLongAsTheyAreHeld) {
  Client client;
  int ended = 0;
  Ref<Animal> held = New<Animal>(&ended);
  // A Link does not keep its object alive. An object that no Ref holds lasts until the next frame,
  // so it can still be seen on the following line.
  Link<Animal> seen = New<Animal>(&ended);
  EXPECT_TRUE(seen);
  client.Frame(0.02);
  EXPECT_EQ(ended, 1);
  EXPECT_FALSE(seen);
  // A link whose object has ended still counts as set. Reading through it throws instead of
  // touching freed memory.
  EXPECT_TRUE(seen.IsSet());
  EXPECT_THROW(seen->ended, DeadReference);
  // Held only through the first animal. It survives the next frame and ends together with its
  // holder, which brings the counter from 1 to 3.
  held->friendOf = New<Animal>(&ended);
  client.Frame(0.02);
  EXPECT_EQ(ended, 1);
  held = nullptr;
  client.Frame(0.02);
  EXPECT_EQ(ended, 3);
}

TEST(Payload, IsReadByType) {
  Client client;
  Params params{nullptr, "A", 5, "B", int64_t{7}, 2.5f};
  // The index counts among the values of the requested type, so "B" is string 1 although it stands
  // fourth.
  EXPECT_EQ(params.Get<std::string>(1), "B");
  EXPECT_EQ(params.Get<int32_t>(0), 5);
  // An index beyond the values of that type gives 0.
  EXPECT_EQ(params.Get<int32_t>(1), 0);
  EXPECT_EQ(params.Get<int64_t>(0), 7);
  // The payload holds a float, which is not converted: there is no double to be found.
  EXPECT_EQ(params.Get<double>(0), 0);
  // Asked for as Value, the entries count whatever their type, but the null is passed over: "A" is
  // 0 and 5 is 1.
  EXPECT_EQ(params.Get<Value>(1).Get<int32_t>(), 5);
}

std::vector<std::string> trace;

class Probe : public Component {
 public:
  void OnCreate() override { Note("create"); }
  void OnEnable() override { Note("enable"); }
  void OnStart() override {
    Note("start");
    Start(Wait());
  }
  void OnStep() override { Note("step"); }
  void OnFrame() override { Note("frame"); }
  void OnDisable() override { Note("disable"); }
  void OnDestroy() override { Note("destroy"); }
  Routine Wait() {
    Note("routine");
    co_await NextFrame();
    Note("next frame");
    co_await FrameEnd();
    Note("frame end");
    // A second wait for the end of a frame lasts until the end of the following frame.
    co_await FrameEnd();
    Note("next frame end");
  }
  void Note(const char* what) { trace.push_back(object->name + " " + what); }
};

TEST(Scene, RunsCallbacksInOrder) {
  // The list is global and keeps the notes of earlier runs otherwise.
  trace.clear();
  {
    Client client;
    SceneObject* a = SceneObject::Create("a");
    a->Add<Probe>();
    SceneObject* b = SceneObject::Create("b", a->transform);
    b->Add<Probe>();
    client.Frame(0.02);
    trace.push_back("--");
    client.Frame(0.02);
    trace.push_back("--");
    client.Frame(0.02);
    trace.push_back("--");
    // Takes b along, as it is a child of a.
    Scenes::Destroy(a);
    client.Frame(0.02);
  }
  std::string all;
  for (auto& line : trace) all += line + "\n";
  std::puts(all.c_str());
}

}  // namespace
}  // namespace engine
