/*
 * Checks how an Event calls its listeners: in which order, what happens when the list or a
 * listener changes during a raise, and how long listeners live. Lamp's methods are the callbacks;
 * they write notes to Trace, which a test takes and compares after each raise. Trace::Take also
 * empties the notes, so each expectation covers what came since the last one.
 */
#include <gtest/gtest.h>

#include "engine/objects/Event.h"
#include "engine/objects/Type.h"
#include "tests/support/Probe.h"

namespace engine::test {
namespace {

class Lamp : public Component {
 public:
  Event<int32_t> pressed;

  void Press(int32_t times) { Trace::Note(object->name + " " + std::to_string(times)); }
  void Blink() { Trace::Note(object->name + " blinks"); }
  void DestroyOther(int32_t) {
    Blink();
    Scenes::Destroy(other);
  }
  // Takes itself off the list in the middle of the raise that called it.
  void Leave(int32_t) { pressed.Remove(this, &Lamp::Leave); }
  void AddOther(int32_t) { pressed.Add(other.Get(), &Lamp::Press); }
  Ref<Lamp> other;

  static void Describe(engine::Type& type) {
    type.Field("pressed", &Lamp::pressed);
    type.Method("Press", &Lamp::Press);
    type.Method("Blink", &Lamp::Blink);
  }
};
ENGINE_TYPE(Lamp)

class EventTest : public testing::Test {
 protected:
  EventTest() {
    a = SceneObject::Create("a")->Add<Lamp>();
    b = SceneObject::Create("b")->Add<Lamp>();
    a->other = b;
  }

  Client client;
  Lamp *a, *b;
};

TEST_F(EventTest, RaisesTheListAsItWas) {
  a->pressed.Add(a, &Lamp::Leave);
  a->pressed.Add(a, &Lamp::AddOther);
  a->pressed.Add(a, &Lamp::Press);
  a->pressed.Add(a, &Lamp::Press);
  // Leave and AddOther change the list during this raise, yet both calls of Press still come and
  // b, just added, hears nothing.
  a->pressed(1);
  EXPECT_EQ(Trace::Take(), "a 1, a 1") << "a change counts from the next raise on";
  // Press was added twice and one Remove takes away one of them, so "a 2" still comes once.
  a->pressed.Remove(a, &Lamp::Press);
  a->pressed.Remove(a, &Lamp::AddOther);
  a->pressed(2);
  EXPECT_EQ(Trace::Take(), "a 2, b 2");
}

TEST_F(EventTest, SkipsWhatIsDestroyedMeanwhile) {
  a->pressed.Add(a, &Lamp::DestroyOther);
  a->pressed.Add(b, &Lamp::Press);
  a->pressed.Add(a, &Lamp::Press);
  // The first listener destroys b, so b's Press is passed over in the same raise, before any frame
  // has cleared b away.
  a->pressed(1);
  EXPECT_EQ(Trace::Take(), "a blinks, a 1");
  client.Frame(0.02);
  a->pressed.Remove(a, &Lamp::DestroyOther);
  a->pressed(2);
  EXPECT_EQ(Trace::Take(), "a 2");
}

TEST_F(EventTest, HandsOverASingleCallback) {
  const Event<int32_t> toA(a, &Lamp::Press);
  const Event<int32_t> toB(b, [this](int32_t times) { b->Press(times); });
  // The lambda belongs to b and would use it, so toB(2) must do nothing once b is destroyed.
  Scenes::Destroy(b->object);
  toA(1);
  toB(2);
  EXPECT_EQ(Trace::Take(), "a 1");
}

TEST_F(EventTest, CallsAuthoredListenersFirst) {
  const engine::Type& type = a->ObjectType();
  a->pressed.Add(a, &Lamp::Press);
  a->pressed.AddAuthored(b, *type.FindMethod("Press"));
  // The stored 7 takes the place of the raised 1, and Blink, which has no parameter, is called
  // without it.
  a->pressed.AddAuthored(b, *type.FindMethod("Press"), {7});
  a->pressed.AddAuthored(b, *type.FindMethod("Blink"));
  a->pressed(1);
  EXPECT_EQ(Trace::Take(), "b 1, b 7, b blinks, a 1");
}

class Request : public Object {
 public:
  ~Request() override { Trace::Note("request ended"); }
  void Hear(int32_t) { Trace::Note("heard"); }
  Event<> done;
  void Done() {}
};

TEST(EventEnd, KeepsPlainObjectsAliveUntilItsClientEnds) {
  auto client = std::make_unique<Client>();
  auto* lamp = SceneObject::Create("lamp")->Add<Lamp>();
  auto* request = New<Request>();
  request->done.Add(request, &Request::Done);  // holds itself
  lamp->pressed.Add(request, &Request::Hear);
  // Nothing outside holds the request, so a frame would end it if its listener entries didn't keep
  // it.
  client->Frame(0.02);
  lamp->pressed(1);
  EXPECT_EQ(Trace::Take(), "heard");
  client = nullptr;  // the leak check finds what stays behind
}

}  // namespace
}  // namespace engine::test
