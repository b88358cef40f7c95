/*
 * Exercises the registry that keeps one service under each StaticType key, from registration
 * through replacement to destruction. Services made on scene objects register themselves, and the
 * tests reach them by key through ExtensionsBase or through the typed getters of BehaviourBase.
 * Recorders subscribe to the container or to a service and turn its messages into text, while the
 * fixture's log shows what the getters report. Order matters: a lookup stops finding a service as
 * soon as it is destroyed, but its farewell to subscribers is checked after a further
 * client.Frame.
 */
#include <gmock/gmock.h>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticPattern.h"
#include "engine/device/Device.h"
#include "engine/scene/Client.h"
#include "media/music/IMusic.h"
#include "tests/support/MessageRecorder.h"
#include "ui/pages/UIMain.h"

namespace Morvik {
namespace {

using engine::Client;
using engine::LogRecorder;
using engine::SceneObject;
using engine::Scenes;
using testing::ElementsAre;
using testing::IsEmpty;

// The return type needs its namespace because the method of the same name hides the enum inside
// the class. The body can use the short form, since a name before :: is not looked up among
// functions.
class Service : public StaticBehaviour {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Pool; }
};

class ServicesTest : public testing::Test {
 protected:
  // Returns the component, whose object member leads back to the scene object that a test has to
  // destroy. Callers look the service up straight afterwards, so registration must not wait for a
  // frame.
  template <class T>
  T* Make(const char* name) {
    return SceneObject::Create(name)->Add<T>();
  }

  // Members are built in this order and destroyed in reverse, so the client exists for the whole
  // life of the recorder.
  Client client;
  LogRecorder log;
};

TEST_F(ServicesTest, RegisterWhileTheyLive) {
  // The recorder has to subscribe before the first service is made, or it would miss that
  // registration.
  MessageRecorder registry(StaticContainer::Instance());
  auto* first = Make<Service>("First");
  auto* second = Make<Service>("Second");
  // Both claim Pool, and the later one wins without an error.
  EXPECT_EQ(ExtensionsBase::Instance(StaticType::Pool), second);
  EXPECT_EQ(second->Description(), "[Pool] Second");

  // The one that was replaced leaves the key alone, but still tells its own subscribers.
  MessageRecorder ofFirst(first);
  Scenes::Destroy(first->object);
  client.Frame(0.02);
  EXPECT_EQ(ExtensionsBase::Instance(StaticType::Pool), second);
  EXPECT_THAT(ofFirst.Texts(), ElementsAre("DestroyStatic Pool"));

  Scenes::Destroy(second->object);
  // No frame has run since Destroy, so the key must already count as empty.
  EXPECT_FALSE(ExtensionsBase::Exists(StaticType::Pool));
  client.Frame(0.02);
  StaticContainer::Set(StaticType::Pool, nullptr);
  // The four messages match the two registrations, the end of the second service and the explicit
  // Set with null. The end of the replaced service adds none.
  EXPECT_THAT(registry.Texts(), ElementsAre("StaticInicialized Pool", "StaticInicialized Pool",
                                            "StaticInicialized Pool", "StaticInicialized Pool"));
}

TEST_F(ServicesTest, LiveAcrossScenesUnlessAuthoredOtherwise) {
  auto* root = SceneObject::Create("Root");
  // The service sits on a child, so surviving the close must also work for an object that is not a
  // root.
  SceneObject::Create("Kept", root->transform)->Add<Service>();
  // A template does not enter the scene until Enter, which leaves time to change dontDestroy
  // before the service starts.
  SceneObject* passing = SceneObject::CreateTemplate("Passing");
  passing->Add<UIMain>()->dontDestroy = false;
  passing->Enter();
  EXPECT_TRUE(ExtensionsBase::Exists(StaticType::UI));
  client.scenes.Close();
  EXPECT_TRUE(ExtensionsBase::Exists(StaticType::Pool));
  EXPECT_FALSE(ExtensionsBase::Exists(StaticType::UI));
}

TEST_F(ServicesTest, StayUnregisteredInATool) {
  // With isPlaying off, adding the component must leave the registry untouched.
  client.Of<engine::Device>().isPlaying = false;
  Make<UIMain>("UI");
  EXPECT_FALSE(ExtensionsBase::Exists(StaticType::UI));
}

TEST_F(ServicesTest, AreReachedByKey) {
  MessageRecorder messages(Make<UIMain>("UI"));
  // The recorder writes the message name followed by its parameters, joined by commas. Empty
  // parameters leave the bare name, as with Zoom below.
  ExtensionsBase::Reaction(StaticType::UI, Message::Back, {Page::Shop, Page::Base});
  ExtensionsBase::Event(StaticType::UI, Message::Zoom, {});
  EXPECT_THAT(messages.Texts(), ElementsAre("Back Shop, Base", "Zoom"));

  // Nobody stands under this key.
  ExtensionsBase::Reaction(StaticType::Server, Message::Zoom);
  ExtensionsBase::Event(StaticType::Server, Message::Zoom);
  ExtensionsBase::AddSubscriber(StaticType::Server, &messages);
  ExtensionsBase::RemoveSubscriber(StaticType::Server, &messages);
  // The two entries are those sent to UI above. Calls to the empty key neither reach this recorder
  // nor write to the log.
  EXPECT_EQ(messages.Entries().size(), 2u);
  EXPECT_THAT(log.Texts(), IsEmpty());
}

TEST_F(ServicesTest, SubscribersStandInTheListOnce) {
  auto* ui = Make<UIMain>("UI");
  auto* service = Make<Service>("Pool");
  ui->AddSubscriber(service);
  ui->AddSubscriber(service);
  EXPECT_EQ(ui->Subscribers().Count(), 1);
  ui->AddSubscriber(nullptr);
  // The refused null is reported with the key and the object's name, and the count stays at one.
  EXPECT_THAT(log.Texts(), ElementsAre("Error: Subscriber is null! [UI] UI"));
  // At its end a service leaves the UI by itself.
  Scenes::Destroy(service->object);
  client.Frame(0.02);
  EXPECT_EQ(ui->Subscribers().Count(), 0);
}

TEST_F(ServicesTest, RepeatedLookupsAreReported) {
  // The first miss is silent; from the second on, each further search reports its running number.
  EXPECT_EQ(BehaviourBase::UI(), nullptr);
  EXPECT_EQ(BehaviourBase::UI(), nullptr);
  EXPECT_EQ(BehaviourBase::UI(), nullptr);
  EXPECT_THAT(log.Texts(), ElementsAre("Error: Too more calls: UI=>2", "Error: Too more calls: UI=>3"));
  log.Clear();
  auto* ui = Make<UIMain>("UI");
  // This is the fourth search, so it still reports 4 although it succeeds. The next call adds no
  // line because the getter has kept what it found.
  EXPECT_EQ(BehaviourBase::UI(), ui);
  EXPECT_EQ(BehaviourBase::UI(), ui);
  EXPECT_THAT(log.Texts(), ElementsAre("Error: Too more calls: UI=>4"));
}

TEST_F(ServicesTest, AnotherClassUnderTheKeyIsNone) {
  // A Pool service is forced under the UI key. The getter wants a UIMain, so it returns null and
  // logs on both calls instead of handing out the wrong class.
  StaticContainer::Set(StaticType::UI, Make<Service>("Pool"));
  EXPECT_EQ(BehaviourBase::UI(), nullptr);
  EXPECT_EQ(BehaviourBase::UI(), nullptr);
  EXPECT_THAT(log.Texts(), ElementsAre("Log: Static with type UI not initialized! Fix IT!",
                                       "Log: Static with type UI not initialized! Fix IT!"));
}

TEST_F(ServicesTest, GettersForgetADestroyedServiceAndFindTheNext) {
  auto* ui = Make<UIMain>("UI");
  EXPECT_EQ(BehaviourBase::UI(), ui);
  Scenes::Destroy(ui->object);
  EXPECT_EQ(BehaviourBase::UI(), nullptr);
  client.Frame(0.02);
  auto* next = Make<UIMain>("UI");
  // Drops what the miss above may have logged. Silence afterwards shows that the search count did
  // not run on from the earlier lookups.
  log.Clear();
  EXPECT_EQ(BehaviourBase::UI(), next);
  EXPECT_THAT(log.Texts(), ElementsAre());
}

class Music : public StaticBehaviour, public virtual IMusic {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Music; }
  void Play(const std::string&) override {}
};

TEST_F(ServicesTest, TheMusicCanBeReplaced) {
  // Second is made before First, so First holds the key and is what the getter finds.
  auto* second = Make<Music>("Second");
  auto* first = Make<Music>("First");
  EXPECT_EQ(BehaviourBase::MusicController(), first);
  BehaviourBase::SetMusicController(second);
  EXPECT_EQ(BehaviourBase::MusicController(), second);
  // Null removes the override and brings back the registered service.
  BehaviourBase::SetMusicController(nullptr);
  EXPECT_EQ(BehaviourBase::MusicController(), first);
}

TEST_F(ServicesTest, ClientsHaveTheirOwn) {
  auto* ui = Make<UIMain>("UI");
  EXPECT_EQ(BehaviourBase::UI(), ui);
  {
    // A new client becomes the current one for this block, with a registry and remembered getters
    // of its own. When it ends, the outer client's service is found again.
    Client other;
    EXPECT_EQ(BehaviourBase::UI(), nullptr);
  }
  EXPECT_EQ(BehaviourBase::UI(), ui);
}

TEST_F(ServicesTest, PlainObjectsCanBeServices) {
  auto* ui = Make<UIMain>("UI");
  // No scene object owns this service, so the Ref holds it and the test must call Begin and End
  // itself. End both clears the key and takes the service off the UI's subscriber list.
  Ref<StaticPattern> service = New<StaticPattern>();
  service->Begin();
  ui->AddSubscriber(service);
  EXPECT_EQ(ExtensionsBase::Instance(StaticType::StaticPattern), service);
  service->End();
  EXPECT_EQ(ExtensionsBase::Instance(StaticType::StaticPattern), nullptr);
  EXPECT_EQ(ui->Subscribers().Count(), 0);
}

}  // namespace
}  // namespace Morvik
