/*
 * Tests three ways of putting work off to later frames: a priority queue of messages, coroutines
 * owned by keys, and a list of objects updated in each frame. Queue tests add pages, release them
 * and read what a recorder on the UI heard. Coroutine tests have routines write their names into a
 * shared list, so its content shows which ones ran and in what order. Time moves on just when a
 * test steps the client.
 */
#include <gmock/gmock.h>

#include "core/messages/EventsQueue.h"
#include "core/routines/Coroutines.h"
#include "core/routines/UpdateSystem.h"
#include "engine/device/Input.h"
#include "tests/support/MessageRecorder.h"
#include "ui/pages/UIMain.h"

namespace Morvik {
namespace {

using engine::Client;
using engine::SceneObject;
using engine::Scenes;
using testing::ElementsAre;
using testing::IsEmpty;

class EventsQueueTest : public testing::Test {
 protected:
  void Queue(Page page, int32_t priority, bool immediate = false) {
    queue->AddToQueue(StaticType::UI, Message::RequestPage, immediate, priority, {page});
  }
  // Releases one and returns what has arrived after so many frames.
  std::vector<std::string> Release(int frames = 2) {
    // Clearing first limits the result to what arrives in these frames.
    messages.Clear();
    queue->SendFromQueue();
    for (int i = 0; i < frames; i++) client.Frame(0.02);
    return messages.Texts();
  }

  // The client comes first because the components below are created in it, and the recorder last
  // because it listens to ui.
  Client client;
  engine::LogRecorder log;
  UIMain* ui = SceneObject::Create("UI")->Add<UIMain>();
  EventsQueue* queue = SceneObject::Create("Queue")->Add<EventsQueue>();
  MessageRecorder messages{ui};
};

TEST_F(EventsQueueTest, SendsTheMostUrgentFirstTwoFrameEndsLater) {
  EXPECT_THAT(Release(), IsEmpty());
  Queue(Page::Daily, 0);
  Queue(Page::Levels, 10);
  Queue(Page::Fail, 5);
  // A higher number goes first and equal ones keep the order of adding: Levels and Event at 10,
  // then Fail at 5, then Daily at 0.
  Queue(Page::Event, 10);
  EXPECT_THAT(Release(1), IsEmpty());
  // The entry stays in the queue until it is delivered, so releasing again after one frame picks
  // Levels once more. That neither delays nor doubles it: it arrives at the second frame, and the
  // next release moves on to Event.
  EXPECT_THAT(Release(1),
              ElementsAre("RequestPage Levels", "SetPage Levels"));  // a second release of the same one
  EXPECT_THAT(Release(), ElementsAre("RequestPage Event", "SetPage Event"));
  EXPECT_THAT(Release(), ElementsAre("RequestPage Fail", "SetPage Fail"));
  EXPECT_THAT(Release(), ElementsAre("RequestPage Daily", "SetPage Daily"));
  EXPECT_THAT(Release(), IsEmpty());
}

TEST_F(EventsQueueTest, ImmediateOnesReleaseThemselves) {
  Queue(Page::Daily, 0, true);
  EXPECT_EQ(log.Count("Add event to queue: UI, RequestPage, True, \n[0]Daily (Morvik::Page)"), 1);
  // Both lines are logged before any frame has run. The release starts inside AddToQueue, and the
  // delivery still waits its two frames.
  EXPECT_EQ(log.Count("<color=magenta>SendFromQueue: \n[0]Daily (Morvik::Page)\n</color>"), 1);
  client.Frame(0.02);
  client.Frame(0.02);
  EXPECT_THAT(messages.Texts(), ElementsAre("RequestPage Daily", "SetPage Daily"));
}

TEST_F(EventsQueueTest, WithdrawsTheFirstOfAPage) {
  Queue(Page::BonusInfo, 0);
  Queue(Page::BonusInfo, 0);
  Queue(Page::Daily, 0);
  // Removes one entry, not each one with this page, so the other BonusInfo still goes out ahead of
  // Daily.
  queue->RemoveFromQueue(Page::BonusInfo);
  EXPECT_THAT(Release(), ElementsAre("RequestPage BonusInfo", "SetPage BonusInfo"));
  EXPECT_THAT(Release(), ElementsAre("RequestPage Daily", "SetPage Daily"));
}

TEST_F(EventsQueueTest, WithdrawnWhileItsDeliveryRunsIsSentOnlyAmongOthers) {
  Queue(Page::Daily, 0);
  queue->SendFromQueue();
  // Daily was the sole entry, so withdrawing it leaves nothing to deliver.
  queue->RemoveFromQueue(Page::Daily);
  EXPECT_THAT(Release(), IsEmpty());
  Queue(Page::Daily, 5);
  Queue(Page::Levels, 0);
  queue->SendFromQueue();
  // Daily had already been picked by the send. With Levels still queued the delivery goes through,
  // and Levels has to wait for the next release.
  queue->RemoveFromQueue(Page::Daily);
  EXPECT_THAT(Release(), ElementsAre("RequestPage Daily", "SetPage Daily"));
  EXPECT_THAT(Release(), ElementsAre("RequestPage Levels", "SetPage Levels"));
}

TEST_F(EventsQueueTest, GoesOnAfterItWasSwitchedOff) {
  Queue(Page::Daily, 0);
  queue->SendFromQueue();
  // Switching the object off interrupts the delivery halfway. The entry must remain, and a mark
  // that a delivery is running must not outlast it, or later releases would be held back.
  queue->object->SetActive(false);
  client.Frame(0.02);
  queue->object->SetActive(true);
  EXPECT_THAT(Release(), ElementsAre("RequestPage Daily", "SetPage Daily"));
}

// Fails at every message.
class Broken : public BehaviourBase, public virtual ISubscriber {
 public:
  std::string Description() override { return "Broken"; }
  void SetDescription(const std::string&) override {}
  void Reaction(Message, const Params&) override { throw std::runtime_error("broken"); }
};

TEST_F(EventsQueueTest, AFailingReceiverDoesNotHoldItUp) {
  auto* broken = SceneObject::Create("Broken")->Add<Broken>();
  ui->AddSubscriber(broken);
  Queue(Page::Daily, 5);
  Queue(Page::Levels, 0);
  // The recorder was subscribed earlier and hears the request before Broken throws. The exception
  // cuts off the SetPage that would follow, yet the entry counts as sent and Levels comes next.
  EXPECT_THAT(Release(), ElementsAre("RequestPage Daily"));
  EXPECT_THAT(Release(), ElementsAre("RequestPage Levels"));
  ui->RemoveSubscriber(broken);
}

class CoroutinesTest : public testing::Test {
 protected:
  struct Key : engine::Object {};

  // Static, with its name taken by value: the coroutine keeps its own copies of the parameters, so
  // it doesn't depend on the caller's string after it suspends.
  static Routine Count(std::vector<std::string>* steps, std::string name) {
    while (true) {
      steps->push_back(name);
      co_await NextFrame();
    }
  }
  Routine Count(const char* name) { return Count(&steps, name); }
  std::vector<std::string> Frame() {
    steps.clear();
    client.Frame(0.02);
    return steps;
  }

  // Declared before the client and therefore destroyed after it, because suspended routines hold a
  // pointer to this list.
  std::vector<std::string> steps;
  Client client;
  Coroutines* service = SceneObject::Create("Coroutines")->Add<Coroutines>();
  Ref<Key> key = New<Key>();
};

TEST_F(CoroutinesTest, RunOneForEachKey) {
  service->StartStaticCoroutine(key, Count("a"));
  Ref<Key> other = New<Key>();
  service->StartStaticCoroutine(other, Count("b"));
  // The same key as a, so a is stopped. A started routine runs at once up to its first wait, which
  // is why all three names are there before any frame.
  service->StartStaticCoroutine(key, Count("c"));
  EXPECT_THAT(steps, ElementsAre("a", "b", "c"));
  EXPECT_THAT(Frame(), ElementsAre("b", "c"));
  service->StopStaticCoroutine(key);
  EXPECT_THAT(Frame(), ElementsAre("b"));
  service->StopStaticCoroutine(client.scenes.Roots()[0]->object);  // never a key
}

TEST_F(CoroutinesTest, QueuedOnesStartInTheNextPass) {
  client.Frame(0.02);  // the service is started
  std::vector<bool> running;
  auto note = [&](const Routine& routine) {
    running.push_back(routine.IsRunning());
    // Queued from within the pass, at the second callback. It must wait for the following pass;
    // otherwise c would show up in the first frame.
    if (running.size() == 2) service->StartStaticCoroutineQueued(key, Count("c"), {});
  };
  service->StartStaticCoroutineQueued(key, Count("a"), {service, note});
  service->StartStaticCoroutineQueued(key, Count("b"), {service, note});
  EXPECT_THAT(steps, IsEmpty());
  // Both share a key, yet each gets to run its first step: a starts, then b starts and replaces
  // it. In the next frame c replaces b before b can resume.
  EXPECT_THAT(Frame(), ElementsAre("a", "b"));
  EXPECT_THAT(running, ElementsAre(true, true));
  EXPECT_THAT(Frame(), ElementsAre("c"));
  EXPECT_THAT(Frame(), ElementsAre("c"));
}

TEST_F(CoroutinesTest, QueuedOnesKeepTheirKeysWhenThoseAreDestroyed) {
  client.Frame(0.02);
  for (const char* name : {"a", "b"}) {
    SceneObject* owner = SceneObject::Create(name);
    service->StartStaticCoroutineQueued(owner, Count(name), {});
    // The owners are gone before the pass starts their routines. They must still count as two
    // different keys: if both were treated as one null key, b would replace a.
    Scenes::Destroy(owner);
  }
  Frame();
  EXPECT_THAT(Frame(), ElementsAre("a", "b"));
}

TEST_F(CoroutinesTest, NothingStartsOnADestroyedService) {
  Scenes::Destroy(service->object);
  // The argument is built before the service refuses it, but a routine runs no step until it is
  // started, so the list stays empty.
  EXPECT_FALSE(service->StartStaticCoroutine(key, Count("a")));
  EXPECT_THAT(steps, IsEmpty());
}

TEST_F(CoroutinesTest, ManyKeysAreForgottenWhenTheirRoutinesEnd) {
  service->StartStaticCoroutine(key, Count("a"));
  for (int i = 0; i < 1000; i++) {
    Key* passing = New<Key>();
    service->StartStaticCoroutine(passing, Count("b"));
    // Ending the routines of a thousand passing keys must not disturb the one held by key.
    service->StopStaticCoroutine(passing);
  }
  EXPECT_THAT(Frame(), ElementsAre("a"));
  service->StopStaticCoroutine(key);
  EXPECT_THAT(Frame(), IsEmpty());
}

class Unit : public BehaviourBase, public virtual IUpdatable {
 public:
  void AddToManager() override { UpdateSystem()->AddUpdatable(this); }
  void RemoveFromManager() override { UpdateSystem()->RemoveUpdatable(this); }
  void Upd(float deltaTime) override {
    time += deltaTime;
    if (leaves) RemoveFromManager();
  }
  float time = 0;
  bool leaves = false;
};

TEST(UpdateSystemTest, CallsAllInTheList) {
  Client client;
  SceneObject::Create("UpdateSystem")->Add<UpdateSystem>();
  auto* a = SceneObject::Create("a")->Add<Unit>();
  auto* b = SceneObject::Create("b")->Add<Unit>();
  auto* c = SceneObject::Create("c")->Add<Unit>();
  for (Unit* unit : {a, b, c, c}) unit->AddToManager();
  a->leaves = true;
  client.Frame(0.5);
  // The list is a, b, c, c. When a removes itself during its call the rest move up, so the pass
  // goes on with the first c: b misses this frame, and c gets 0.5 twice.
  EXPECT_THAT((std::vector<float>{a->time, b->time, c->time}), ElementsAre(0.5f, 0, 1));
  // Takes out one of the two entries, so c gains 0.5 in the next frame instead of 1.
  c->RemoveFromManager();
  client.Frame(0.5);
  EXPECT_THAT((std::vector<float>{a->time, b->time, c->time}), ElementsAre(0.5f, 0.5f, 1.5f));
}

}  // namespace
}  // namespace Morvik
