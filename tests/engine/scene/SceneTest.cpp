/*
 * Follows components through create, enable, start, step, frame, disable and destroy, and checks
 * what happens when callbacks switch off, create, destroy or move objects midway. A Probe notes
 * its callbacks in Trace under the name of its object, and its act lets a test interfere from
 * inside one. Most tests share the fixture's client; those about its end or about several clients
 * make their own. The last group covers parents, searches and the order of siblings.
 */
#include <gtest/gtest.h>

#include "engine/objects/Type.h"
#include "tests/support/Probe.h"

namespace engine::test {
namespace {

class SceneTest : public testing::Test {
 protected:
  void Frame() { client.Frame(0.02); }
  // Drops the notes made before, so that the result holds this frame alone.
  std::string TraceOfFrame() {
    Trace::Take();
    Frame();
    return Trace::Take();
  }

  Client client;
};

TEST_F(SceneTest, CallsEachComponentThroughItsLife) {
  SceneObject* tree = SceneObject::CreateTemplate("a");
  tree->Add<Probe>();
  SceneObject* child = SceneObject::CreateTemplate("b");
  child->Add<Probe>();
  // Entering below a template leaves the child outside the scene too. Both come in with the Enter
  // of the tree, which creates the whole tree before it enables anything.
  child->Enter(tree->transform);
  EXPECT_EQ(Trace::Take(), "") << "nothing in a template is called";
  tree->Enter();
  EXPECT_EQ(Trace::Take(), "a create, b create, a enable, b enable");
  EXPECT_EQ(TraceOfFrame(), "a start, b start, a step, b step, a frame, b frame");
  tree->SetActive(false);
  EXPECT_EQ(Trace::Take(), "a disable, b disable");
  EXPECT_EQ(TraceOfFrame(), "");
  tree->SetActive(true);
  EXPECT_EQ(Trace::Take(), "a enable, b enable");
  child->Get<Probe>()->SetEnabled(false);
  EXPECT_EQ(Trace::Take(), "b disable");
  EXPECT_EQ(TraceOfFrame(), "a step, a frame");
}

TEST_F(SceneTest, CreatesWhatIsSwitchedOffOnlyWithItsFirstActivation) {
  SceneObject* parent = SceneObject::Create("parent");
  parent->SetActive(false);
  // A component is created if its own object is switched on, even below an inactive parent; it is
  // enabled only once everything above is active as well.
  Probe* on = Probe::Create("on", parent->transform);
  EXPECT_EQ(Trace::Take(), "on create") << "created in a hidden place too";
  SceneObject* off = SceneObject::CreateTemplate("off");
  off->Add<Probe>();
  off->SetActive(false);
  off->Enter(parent->transform);
  EXPECT_EQ(Trace::Take(), "");
  // off stays silent here, as its own switch is still off.
  parent->SetActive(true);
  EXPECT_EQ(Trace::Take(), "on enable");
  off->SetActive(true);
  EXPECT_EQ(Trace::Take(), "off create, off enable");
  // Moving from one active place to another calls nothing, so the next trace begins with the
  // disable.
  on->object->transform->SetParent(off->transform);
  off->SetActive(false);
  EXPECT_EQ(Trace::Take(), "off disable, on disable");
  on->object->transform->SetParent(nullptr);
  EXPECT_EQ(Trace::Take(), "on enable") << "moving it out switches it on";
}

TEST_F(SceneTest, ToleratesChangesOfActivityInCallbacks) {
  SceneObject* tree = SceneObject::CreateTemplate("a");
  auto* first = tree->Add<Probe>();
  tree->Add<Probe>();
  SceneObject* child = SceneObject::CreateTemplate("b");
  child->Add<Probe>();
  child->Enter(tree->transform);
  // Two Probes sit on a, and the first one switches the tree off. Creation must still reach the
  // second and b, because an object that is never created would miss its setup when it is switched
  // on later.
  first->act = [=](const std::string& callback) {
    if (callback == "create") tree->SetActive(false);
  };
  tree->Enter();
  EXPECT_EQ(Trace::Take(), "a create, a create, b create") << "the rest is created, nobody is enabled";
  // Now the first is enabled when it switches the tree off, so it alone gets a disable; the second
  // and b have seen no enable.
  first->act = [=](const std::string& callback) {
    if (callback == "enable") tree->SetActive(false);
  };
  tree->SetActive(true);
  EXPECT_EQ(Trace::Take(), "a enable, a disable") << "no disable without an enable";
}

TEST_F(SceneTest, StartsWhatAStartCreatesInTheSameFrame) {
  Probe* a = Probe::Create("a");
  // b comes up during the starts and takes part in the whole frame. c comes up during the frame
  // callbacks: it still starts in this frame, but its first step and frame have to wait for the
  // next.
  a->act = [](const std::string& callback) {
    if (callback == "start") Probe::Create("b");
    if (callback == "frame") Probe::Create("c");
  };
  Trace::Take();
  Frame();
  EXPECT_EQ(
      Trace::Take(),
      "a start, b create, b enable, b start, a step, b step, a frame, c create, c enable, b frame, c start");
}

TEST_F(SceneTest, KeepsTheOrderOfCreationWhenSomethingIsSwitchedOffAndOn) {
  Probe* a = Probe::Create("a");
  Probe::Create("b");
  Frame();
  // A frame passes while a is off. On its return it must stand before b again, not behind it as
  // the last one enabled.
  a->SetEnabled(false);
  Frame();
  a->SetEnabled(true);
  EXPECT_EQ(TraceOfFrame(), "a step, b step, a frame, b frame");
}

class Late : public Probe {
 public:
  // Order 1 puts the class behind a plain Probe within start, step and frame alike, although the
  // test creates the late one first.
  static void Describe(engine::Type& type) { type.SetOrder(1); }
};
ENGINE_TYPE(Late)

TEST_F(SceneTest, CallsClassesInTheirOwnOrder) {
  SceneObject::Create("late")->Add<Late>();
  Probe::Create("a");
  EXPECT_EQ(TraceOfFrame(), "a start, late start, a step, late step, a frame, late frame");
}

TEST_F(SceneTest, LogsAnErrorFromACallbackAndGoesOn) {
  LogRecorder log;
  // The note is made before act throws, so a frame is in the trace, and b must get its own
  // callback all the same.
  Probe::Create("a")->act = [](const std::string& callback) {
    if (callback == "frame") throw std::runtime_error("no fuel");
  };
  Probe::Create("b");
  EXPECT_EQ(TraceOfFrame(), "a start, b start, a step, b step, a frame, b frame");
  EXPECT_EQ(log.Count("no fuel"), 1);
}

// Destroying

TEST_F(SceneTest, ForgetsAndSkipsWhatIsDestroyed) {
  Ref<Probe> a = Probe::Create("a");
  Ref<Probe> b = Probe::Create("b", a->transform);
  Probe::Create("c");
  Frame();
  a->act = [&](const std::string& callback) {
    if (callback == "frame") {
      // Destroy only marks: from now on references read as false, Find passes over the object, and
      // b gets no more frame callback. The objects themselves last until the end of the frame,
      // when disable and destroy are called.
      Scenes::Destroy(a->object);
      EXPECT_FALSE(a);
      EXPECT_FALSE(b) << "with all below it";
      EXPECT_EQ(b->object->name, "b") << "still there for this frame";
      EXPECT_EQ(client.scenes.Find("a"), nullptr);
    }
    // While the destroy callbacks run, references within the tree read as true again, so that a
    // component can still use its neighbours.
    if (callback == "destroy") {
      EXPECT_TRUE(b) << "its own callbacks find everything";
    }
  };
  EXPECT_EQ(TraceOfFrame(),
            "a step, b step, c step, a frame, c frame, a disable, b disable, a destroy, b destroy");
  EXPECT_FALSE(a);
  // IsSet tells a reference to something destroyed from one that was never assigned. Going through
  // it now throws, whereas during the frame it still worked.
  EXPECT_TRUE(a.IsSet());
  EXPECT_THROW(b->object, DeadReference);
  EXPECT_EQ(TraceOfFrame(), "c step, c frame");
}

TEST_F(SceneTest, ClearsAwayBeforeWaitingStarts) {
  Probe* old = Probe::Create("old");
  Frame();
  // Destroyed between two frames, so the next frame begins with the clearing, ahead of the start
  // of new.
  Scenes::Destroy(old->object);
  Scenes::Destroy(old->object);  // twice is harmless
  Probe::Create("new");
  EXPECT_EQ(TraceOfFrame(), "old disable, old destroy, new start, new step, new frame");
}

// The second of two services that may exist only once ends like this.
TEST_F(SceneTest, NeverSwitchesOnWhatEndsItselfWhenCreated) {
  SceneObject* tree = SceneObject::CreateTemplate("a");
  SceneObject* below = SceneObject::CreateTemplate("b");
  below->Add<Probe>();
  below->Enter(tree->transform);
  tree->Add<Probe>()->act = [&](const std::string& callback) {
    // b lies below and is never created, so it gets no destroy either. a was created but not
    // enabled, so its end has no disable.
    if (callback == "create") Scenes::Destroy(tree);
  };
  tree->Enter();
  EXPECT_EQ(Trace::Take(), "a create");
  EXPECT_EQ(TraceOfFrame(), "a destroy");
}

TEST_F(SceneTest, SparesWhatADestroyCallbackMovesOut) {
  Ref<Probe> a = Probe::Create("a");
  Ref<Probe> b = Probe::Create("b", a->transform);
  Frame();
  a->act = [&](const std::string& callback) {
    // b has had its disable but not yet its destroy. Moved out, it is enabled again, takes part in
    // the same frame, and references to it hold.
    if (callback == "destroy") b->transform->SetParent(nullptr);
  };
  Scenes::Destroy(a->object);
  EXPECT_EQ(TraceOfFrame(), "a disable, b disable, a destroy, b enable, b step, b frame");
  EXPECT_TRUE(b);
  EXPECT_EQ(TraceOfFrame(), "b step, b frame");
}

TEST_F(SceneTest, DestroysSingleComponents) {
  Probe* a = Probe::Create("a");
  Ref<Probe> second = a->object->Add<Probe>();
  Frame();
  Scenes::Destroy(second);
  // The count drops at once, before the frame that calls disable and destroy; the object and its
  // first Probe stay.
  EXPECT_EQ(a->object->GetAll<Probe>().size(), 1u);
  EXPECT_EQ(TraceOfFrame(), "a disable, a destroy, a step, a frame");
}

TEST_F(SceneTest, ClosesASceneButForWhatIsKept) {
  Probe* kept = Probe::Create("kept");
  kept->object->KeepAcrossScenes();
  Ref<Probe> gone = Probe::Create("gone");
  Frame();
  client.scenes.Close();
  EXPECT_FALSE(gone);
  // Nothing of gone turns up in this frame, as Close has dealt with it before.
  EXPECT_EQ(TraceOfFrame(), "kept step, kept frame");
}

TEST_F(SceneTest, ClosesAlsoWhileItIsClearedAway) {
  Probe* last = Probe::Create("last");
  last->act = [&](const std::string& callback) {
    // Closes the scene in the midst of clearing last away. other goes through its whole end inside
    // this call, and last must not be disabled a second time but get its destroy afterwards.
    if (callback == "disable") client.scenes.Close();
  };
  Probe::Create("other");
  Frame();
  Trace::Take();
  Scenes::Destroy(last->object);
  Frame();
  EXPECT_EQ(Trace::Take(), "last disable, other disable, other destroy, last destroy");
}

TEST(SceneEnd, QuitsThenClearsAwayWhatComesUpMeanwhile) {
  // Declared outside the block, because the callbacks still write to it while the client is being
  // destroyed.
  std::vector<std::string> lines;
  {
    Client client;
    Probe::Create("a")->act = [&](const std::string& callback) {
      lines.push_back(callback);
      // b is created when the client is almost gone. Its act is set after Create has returned, so
      // create and enable aren't in the list; it still gets a disable and a destroy, but no quit
      // or save.
      if (callback == "destroy")
        Probe::Create("b")->act = [&](const std::string& late) { lines.push_back("b " + late); };
    };
    client.Frame(0.02);
    lines.clear();
  }
  EXPECT_EQ(lines,
            (std::vector<std::string>{"quit", "save", "disable", "destroy", "b disable", "b destroy"}));
}

TEST(SceneEnd, ClearsAwayWhatWasJustDestroyed) {
  std::vector<std::string> lines;
  {
    Client client;
    Probe* last = Probe::Create("a");
    last->act = [&](const std::string& callback) { lines.push_back(callback); };
    // No frame follows, so the end of the client has to do the clearing. What is already destroyed
    // gets no quit and no save.
    Scenes::Destroy(last->object);
  }
  EXPECT_EQ(lines, (std::vector<std::string>{"disable", "destroy"}));
}

TEST(Clients, RunSideBySide) {
  Client first;
  auto second = std::make_unique<Client>();
  Ref<Probe> a, b;
  {
    Client::Scope scope(first);
    a = Probe::Create("a");
  }
  {
    Client::Scope scope(*second);
    b = Probe::Create("b");
  }
  first.Frame(0.02);
  // A long frame of the second client must not move the clock of the first, which stays at 0.02 s.
  second->Frame(0.5);
  second = nullptr;
  EXPECT_FALSE(b);
  EXPECT_TRUE(a);
  EXPECT_EQ(first.clock.Now(), 0.02f);
  first.Frame(0.02);
  // With first as the current client, Take returns what a went through and nothing of b.
  Client::Scope scope(first);
  EXPECT_EQ(Trace::Take(), "a create, a enable, a start, a step, a frame, a step, a frame");
}

TEST(Clients, EndInAnyOrder) {
  auto first = std::make_unique<Client>();
  auto second = std::make_unique<Client>();
  // The older client goes first, so the current one can't be found by undoing the creations in
  // reverse.
  first = nullptr;
  EXPECT_EQ(Client::Find(), second.get());
  second = nullptr;
  EXPECT_EQ(Client::Find(), nullptr);
}

// Hierarchy and placement

TEST_F(SceneTest, KeepsTheWorldPlaceOrTheLocalOne) {
  Transform* parent = SceneObject::Create("parent")->transform;
  parent->SetPosition({10, 0, 0});
  parent->SetEulerAngles({0, 90, 0});
  parent->SetLocalScale({2, 2, 2});
  Transform* child = SceneObject::Create("child")->transform;
  child->SetPosition({1, 2, 3});
  // Keeps the place and size in the world, although the parent is turned and twice as large; the
  // local values make up for it.
  child->SetParent(parent);
  EXPECT_LT(child->Position().DistanceTo({1, 2, 3}), 1e-5f);
  EXPECT_NEAR(child->Scale().x, 1, 1e-5f);
  child->SetParent(nullptr);
  child->SetPosition({1, 2, 3});
  // Keeps the local values instead. (1, 2, 3) doubled is (2, 4, 6); turned by 90 degrees about y
  // it becomes (6, 4, -2), and the parent's x adds 10.
  child->SetParent(parent, false);
  EXPECT_EQ(child->LocalPosition(), (Vector3{1, 2, 3}));
  EXPECT_LT(child->Position().DistanceTo({10 + 6, 4, -2}), 1e-5f) << "x of the parent points backward";
  parent->SetPosition({0, 0, 0});
  EXPECT_LT(child->Position().DistanceTo({6, 4, -2}), 1e-5f);
  // Angles are read back from 0 up to 360, so -10 becomes 350.
  parent->SetEulerAngles({0, -10, 0});
  EXPECT_NEAR(parent->EulerAngles().y, 350, 1e-3f);
}

TEST_F(SceneTest, FindsObjectsAndComponents) {
  SceneObject* root = SceneObject::Create("root");
  SceneObject* panel = SceneObject::Create("Panel", root->transform);
  SceneObject* button = SceneObject::Create("Button", panel->transform);
  Probe* probe = button->Add<Probe>();
  // Find follows a path from child to child, so Button alone isn't found from root; FindBelow
  // looks at any depth.
  EXPECT_EQ(root->transform->Find("Panel/Button"), button->transform);
  EXPECT_EQ(root->transform->Find("Button"), nullptr);
  EXPECT_EQ(root->transform->FindBelow("Button"), button->transform);
  EXPECT_EQ(root->GetBelow<Probe>(), probe);
  // The search upwards begins with the object itself.
  EXPECT_EQ(button->GetAbove<Transform>(), button->transform);
  panel->SetActive(false);
  EXPECT_EQ(root->GetBelow<Probe>(), nullptr);
  EXPECT_EQ(root->GetBelow<Probe>(true), probe);
  EXPECT_EQ(client.scenes.Find("Button"), nullptr) << "only active ones";
  EXPECT_EQ(client.scenes.All<Probe>(true).size(), 1u);
}

TEST_F(SceneTest, KeepsSiblingsInOrder) {
  Transform* parent = SceneObject::Create("parent")->transform;
  for (const char* name : {"a", "b", "c", "d"}) SceneObject::Create(name, parent);
  auto order = [&] {
    std::string names;
    for (Transform* child : parent->Children()) names += child->object->name;
    return names;
  };
  parent->Child(3)->SetSiblingIndex(0);
  EXPECT_EQ(order(), "dabc");
  // An index past the end means the last place, so d goes back behind c.
  parent->Child(0)->SetSiblingIndex(99);
  EXPECT_EQ(order(), "abcd");
  Scenes::Destroy(parent->Child(1)->object);
  EXPECT_EQ(order(), "acd") << "destroyed ones aren't counted";
}

}  // namespace
}  // namespace engine::test
