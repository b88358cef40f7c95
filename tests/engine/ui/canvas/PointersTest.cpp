/*
 * Checks which object a mouse or finger hits and which objects then hear of presses, clicks, drags
 * and drops, and in what order. The fixture lays pictures on a canvas and has them note the chosen
 * events in a trace. A driver, or the input itself where the timing within a frame matters, then
 * plays the part of the user. Most tests compare the whole trace, so a missing, additional or
 * misplaced event fails them. The hit test is also called directly, without events.
 */
#include "engine/ui/canvas/Pointers.h"

#include <gmock/gmock.h>

#include "engine/device/Input.h"
#include "engine/objects/Text.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/PointerEvents.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "tests/support/Driver.h"
#include "tests/support/Probe.h"

namespace engine::test {
namespace {

// Objects side by side, 100 pixels wide, that note what they hear.
class PointersTest : public testing::Test {
 protected:
  // Pairs the word used in Hear and in the traces with the list it stands for. No word may be part
  // of another, because Hear searches for them as plain substrings.
  static constexpr std::pair<const char*, PointerEvents::List PointerEvents::*> allEvents[] = {
      {"down", &PointerEvents::down},   {"up", &PointerEvents::up},
      {"click", &PointerEvents::click}, {"enter", &PointerEvents::enter},
      {"exit", &PointerEvents::exit},   {"begin", &PointerEvents::beginDrag},
      {"drag", &PointerEvents::drag},   {"end", &PointerEvents::endDrag},
      {"drop", &PointerEvents::drop},
  };

  PointersTest() { canvas->Add<Canvas>(); }

  // With a picture that catches pointers, at a place counted from the left.
  SceneObject* Create(const char* name, int place, Transform* parent = nullptr) {
    // Without a parent the object goes directly under the canvas. Its position is given for the
    // screen, not the parent, so nested objects with the same place cover each other exactly.
    // Place 0 has its centre at x = 50, place 1 at x = 150. Of siblings at one place, the later
    // one lies on top.
    SceneObject* object = SceneObject::Create<Rectangle>(name, parent ? parent : canvas->transform);
    object->Add<Image>();
    object->transform->SetPosition({50 + 100 * static_cast<float>(place), 500, 0});
    return object;
  }
  // Can be called again for the same object, since an existing component is reused. Events that
  // are not named get no listener, and that matters beyond the trace: what an object handles
  // decides where events go.
  void Hear(SceneObject* object, std::string_view events) {
    auto* lists = object->Get<PointerEvents>();
    if (!lists) lists = object->Add<PointerEvents>();
    for (auto [name, list] : allEvents) {
      if (!Text::Contains(events, name)) continue;
      (lists->*list).Add(lists, [object, name](const Pointer&) { Trace::Note(object->name + " " + name); });
    }
  }

  Client client;
  Driver driver{client};
  SceneObject* canvas = SceneObject::Create<Rectangle>("Canvas");
};

// The finger leaves the screen with the release, which is why the exit follows at once.
TEST_F(PointersTest, ClicksComeBeforeTheRelease) {
  SceneObject* a = Create("a", 0);
  Hear(a, "down up click enter exit");
  driver.Press("a");
  EXPECT_EQ(Trace::Take(), "a enter, a down");
  driver.Release();
  EXPECT_EQ(Trace::Take(), "a click, a up, a exit");
}

// ReleaseAll lets go of the keys on behalf of the system, not the player. The pressed object still
// gets its "up", so that it doesn't stay pressed, but no click. A drag gets its end, but the
// object below hears no drop.
TEST_F(PointersTest, TurningToAnotherWindowIsNeitherAClickNorADrop) {
  Input& input = client.Of<Input>();
  Hear(Create("a", 0), "down up click end");
  Hear(Create("b", 1), "drop");
  // The 0.06 s give the input time to deliver what is still waiting before the trace is read.
  const auto turnAway = [&] {
    input.ReleaseAll();
    client.Run(0.06);
    return Trace::Take();
  };
  input.MoveMouse({50, 500});
  input.Press(Key::Primary);
  client.Frame(0.02);
  EXPECT_EQ(turnAway(), "a down, a up");
  input.Press(Key::Primary);
  EXPECT_EQ(turnAway(), "a down, a up") << "no frame had seen the press yet";
  // Press and release both come before the next frame and before ReleaseAll, so this remains a
  // click.
  input.Press(Key::Primary);
  input.Release(Key::Primary);
  EXPECT_EQ(turnAway(), "a down, a click, a up") << "the player himself has let go";

  driver.Press("a");
  EXPECT_EQ(turnAway(), "a down, a up");
  driver.Press("a");
  driver.MoveTo("b");
  EXPECT_EQ(turnAway(), "a down, a up, a end");
}

// All three objects cover each other and the icon is on top. Each event looks for its own handler,
// going from the icon outward: the press finds the panel, while the click stops at the button and
// never reaches the panel.
TEST_F(PointersTest, EventsGoToTheNearestObjectThatHandlesThem) {
  SceneObject* panel = Create("panel", 0);
  SceneObject* button = Create("button", 0, panel->transform);
  SceneObject* icon = Create("icon", 0, button->transform);
  Hear(panel, "down up click drop");
  Hear(button, "click");
  Hear(icon, "enter");
  driver.Click("icon");
  EXPECT_EQ(Trace::Take(), "icon enter, panel down, button click, panel up");
  // A disabled component handles nothing.
  button->Get<PointerEvents>()->SetEnabled(false);
  driver.Click("icon");
  EXPECT_EQ(Trace::Take(), "icon enter, panel down, panel click, panel up");
}

// The release goes to the object that took the press, even if it has been switched off since, and
// also to the one now under the finger. There is no click, as the two differ.
TEST_F(PointersTest, TheReleaseReachesWhoTookThePress) {
  SceneObject* a = Create("a", 0);
  Hear(a, "down up click");
  Hear(Create("b", 1), "up click");
  driver.Press("a");
  driver.MoveTo("b");
  a->SetActive(false);
  driver.Release();
  EXPECT_EQ(Trace::Take(), "a down, a up, b up");
  a->SetActive(true);
  driver.Press("a");
  driver.MoveBy({5, 0});  // too little for a drag
  driver.Release();
  EXPECT_EQ(Trace::Take(), "a down, a click, a up");
}

// The dragged object hears its release first, then the target hears the drop, and the end comes
// last. A drag leaves no click behind.
TEST_F(PointersTest, DropsComeBeforeTheEndOfTheDrag) {
  SceneObject* a = Create("a", 0);
  Hear(a, "up click begin end drop");
  SceneObject* b = Create("b", 1);
  Hear(b, "drop");
  driver.Drag("a", "b");
  EXPECT_EQ(Trace::Take(), "a begin, a up, b drop, a end");

  // Nothing is dropped on itself. A picture that follows the finger is in nobody's way.
  driver.Drag("a", Vector2{20, 0});
  EXPECT_EQ(Trace::Take(), "a begin, a up, a end");
  // The picture lies over "b" but handles nothing itself, so the drop passes through it. That the
  // canvas around it hears drags must not change this.
  Create("picture", 1);
  Hear(canvas, "drag");
  driver.Drag("a", "b");
  EXPECT_EQ(Trace::Take(), "a begin, a up, b drop, a end");

  // This one handles clicks and is therefore in the way: it hides "b" from the drop although it
  // has no use for a drop itself.
  Hear(Create("button", 1), "click");
  driver.Drag("a", "b");
  EXPECT_EQ(Trace::Take(), "a begin, a up, a end");
  driver.Find("button")->SetActive(false);

  // The drop may destroy what was dragged.
  b->Get<PointerEvents>()->drop.Add(b, [a](const Pointer& pointer) {
    EXPECT_EQ(pointer.dragged, a);
    // The trace below still ends with "a end", so the drag must be finished properly after its
    // object was destroyed in the handler.
    Scenes::Destroy(a);
  });
  driver.Drag("a", "b");
  EXPECT_EQ(Trace::Take(), "a begin, a up, b drop, a end");
}

// An object that handles the beginning gets the entire drag. The item has no listener for moves or
// the end, and yet the list hears neither. Once the item's events are disabled, the list takes
// over; the driver moves in three steps, hence three drags.
TEST_F(PointersTest, OneObjectIsDragged) {
  // It takes the drag from the list around it, also the parts that only the list handles.
  SceneObject* list = Create("list", 0);
  Hear(list, "begin drag end");
  SceneObject* item = Create("item", 0, list->transform);
  Hear(item, "begin");
  driver.Drag("item", Vector2{0, 50});
  EXPECT_EQ(Trace::Take(), "item begin");
  item->Get<PointerEvents>()->SetEnabled(false);
  driver.Drag("item", Vector2{0, 20});
  EXPECT_EQ(Trace::Take(), "list begin, list drag, list drag, list drag, list end");
}

// A finger that slides onto "b" enters it but doesn't press it, as the press belongs to "a".
// Moving up by 300 leaves "b" again, so the release adds nothing.
TEST_F(PointersTest, SwipesEnterOtherObjects) {
  Hear(Create("a", 0), "down enter exit");
  Hear(Create("b", 1), "down enter exit");
  driver.Press("a");
  driver.MoveTo("b");
  driver.MoveBy({0, 300});
  driver.Release();
  EXPECT_EQ(Trace::Take(), "a enter, a down, a exit, b enter, b exit");
}

// Each finger keeps its own press and drag. The first one drags "a" away while the second still
// clicks "b", with neither disturbing the other.
TEST_F(PointersTest, FingersActSideBySide) {
  Hear(Create("a", 0), "down up click begin end");
  Hear(Create("b", 1), "down up click");
  driver.Press("a", 0);
  driver.Press("b", 1);
  driver.MoveBy({0, 200}, 0);
  driver.Release(1);
  driver.Release(0);
  EXPECT_EQ(Trace::Take(), "a down, b down, a begin, b click, b up, a up, a end");
}

// Unlike a finger, the mouse enters without a press and stays after the click, so the exit comes
// only when it moves away. The button goes down and up between two frames, and the click must not
// get lost.
TEST_F(PointersTest, TheMouseHovers) {
  Hear(Create("a", 0), "enter exit click");
  Input& input = client.Of<Input>();
  input.MoveMouse({50, 500});
  driver.Frame();
  input.Press(Key::Primary);
  input.Release(Key::Primary);
  driver.Wait(0.1);
  input.MoveMouse({500, 500});
  driver.Frame();
  EXPECT_EQ(Trace::Take(), "a enter, a click, a exit");
}

// Accepts points with y below 400, so the test point at y = 500 falls through to what lies
// beneath.
class Hole : public Component, public PointerFilter {
 public:
  bool CatchesPointer(const Vector2& screen) override { return screen.y < 400; }
};

// Takes away one condition at a time and restores it before the next, so each change of the result
// has a single cause.
TEST_F(PointersTest, OnlyWhatIsThereAndCatchesIsHit) {
  SceneObject* lower = Create("lower", 0);
  SceneObject* upper = Create("upper", 0);
  const Vector2 place = {50, 500};
  EXPECT_EQ(Pointers::Hit(place), upper);
  EXPECT_EQ(Pointers::Hit({150, 500}), nullptr);

  upper->SetActive(false);
  EXPECT_EQ(Pointers::Hit(place), lower);
  upper->SetActive(true);
  upper->Get<Image>()->SetEnabled(false);
  EXPECT_EQ(Pointers::Hit(place), lower);
  upper->Get<Image>()->SetEnabled(true);
  upper->Get<Image>()->catchesPointer = false;
  EXPECT_EQ(Pointers::Hit(place), lower);
  upper->Get<Image>()->catchesPointer = true;
  // Being invisible doesn't let pointers through; that takes blocksPointer to be off.
  upper->Add<Group>()->alpha = 0;
  EXPECT_EQ(Pointers::Hit(place), upper);
  upper->Get<Group>()->blocksPointer = false;
  EXPECT_EQ(Pointers::Hit(place), lower);
  upper->Get<Group>()->blocksPointer = true;
  upper->transform->SetLocalScale({0, 0, 0});
  EXPECT_EQ(Pointers::Hit(place), lower);
  upper->transform->SetLocalScale({1, 1, 1});
  Hole* hole = upper->Add<Hole>();
  EXPECT_EQ(Pointers::Hit(place), lower);
  Scenes::Destroy(hole);
  EXPECT_EQ(Pointers::Hit(place), upper);

  // Drawn and hit by layer, order and place in the hierarchy.
  auto* layer = lower->Add<Canvas>();
  layer->sortingOrder = 1;
  EXPECT_EQ(Pointers::Hit(place), upper);
  layer->overrideSorting = true;
  EXPECT_EQ(Pointers::Hit(place), lower);
  SceneObject* other = SceneObject::Create<Rectangle>("Other");
  other->Add<Canvas>()->sortingLayer = 1;
  SceneObject* highest = Create("highest", 0, other->transform);
  EXPECT_EQ(Pointers::Hit(place), highest);
}

// The button's handler throws in the middle of the click. The other listeners still hear the click
// and the release, and the error is logged once with the name of the object.
TEST_F(PointersTest, ErrorsOfOneHandlerStopNobodyElse) {
  LogRecorder log;
  Hear(Create("a", 0), "down up click");
  auto* broken = driver.Find("a")->Add<Button>();
  broken->clicked.Add(broken, [] { throw std::runtime_error("broken"); });
  driver.Click("a");
  EXPECT_EQ(Trace::Take(), "a down, a click, a up");
  EXPECT_EQ(log.Count("broken (in a"), 1);
}

}  // namespace
}  // namespace engine::test
