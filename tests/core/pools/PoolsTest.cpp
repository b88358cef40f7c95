/*
 * Checks how pooled and instantiated objects are handed out, parked and destroyed, using templates
 * held in memory. Pool tests take lamps, park them under a string key and take them again, so the
 * order of parking decides what comes back. Instantiator tests step frames by hand because filling
 * at the start and destruction show up in a frame. References that turn false when their target is
 * destroyed tell which objects are left.
 */
#include <gmock/gmock.h>

#include "core/pools/DestroyByTimer.h"
#include "core/pools/IPool.h"
#include "core/pools/Instantiator.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Light.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

using engine::Light;
using engine::SceneObject;
using engine::Scenes;

class PoolTest : public testing::Test {
 protected:
  Light* Take() { return pool->Get("lamp", lamp); }

  TestClient client{
      {.files = {{"Lamp.json", R"({"Light": {}})"}, {"Scenes/Empty.json", R"({"objects": {}})"}}}};
  // The pool and the template both come from the running client, so they must be declared after
  // it.
  IPool* pool = BehaviourBase::Pool();
  Light* lamp = engine::Resources::Load<Light>("Lamp");
};

TEST_F(PoolTest, HandsOutWhatWasParkedLongestThenCopies) {
  Light* a = Take();
  Light* b = Take();
  EXPECT_EQ(a->object->name, "Lamp");
  EXPECT_FALSE(a->transform->Parent());
  a->transform->SetPosition({1, 2, 3});
  // The queue under this key becomes a, b, a. The three takes below return them in that order, and
  // the fourth finds nothing parked and makes a copy.
  for (Light* parked : {a, b, a}) pool->PutIntoPool("lamp", parked);
  EXPECT_FALSE(a->object->IsActive());
  EXPECT_EQ(a->transform->Position(), engine::Vector3(1, 2, 3));
  // Keys are separate: a is parked, but under another name.
  EXPECT_NE(pool->Get("other", lamp), a);

  EXPECT_EQ(Take(), a);
  EXPECT_TRUE(a->object->IsActive());
  EXPECT_EQ(Take(), b);
  EXPECT_EQ(Take(), a) << "parked twice";
  EXPECT_THAT(Take(), testing::Not(testing::AnyOf(a, b, lamp, nullptr)));
}

TEST_F(PoolTest, CopiesByPathOnlyWhatHasTheComponent) {
  engine::LogRecorder log;
  // Counting the roots shows that a failed request leaves no stray copy in the scene.
  const size_t roots = client.scenes.Roots().size();
  EXPECT_FALSE(pool->Get<Light>("lamp", "Missing"));
  EXPECT_FALSE(pool->Get<engine::Camera>("lamp", "Lamp"));
  EXPECT_EQ(client.scenes.Roots().size(), roots);

  Light* copy = pool->Get<Light>("lamp", "Lamp");
  EXPECT_EQ(copy->object->name, "Lamp");
  pool->PutIntoPool("lamp", copy);
  // The parked light is taken out and activated before its component is looked for, so a null
  // result still uses up the entry.
  EXPECT_FALSE(pool->Get<engine::Camera>("lamp", "Lamp"));
  EXPECT_TRUE(copy->object->IsActive()) << "taken, though it was something else";
}

TEST_F(PoolTest, ParkedObjectsOutliveTheirSceneAndDestroyedOnesAreSkipped) {
  Ref<Light> destroyed = Take(), kept = Take(), outside = Take();
  pool->PutIntoPool("lamp", destroyed);
  pool->PutIntoPool("lamp", kept);
  // This one heads the queue, so the last Take has to pass over it to reach kept.
  Scenes::Destroy(destroyed->object);
  client.scenes.Load("Empty");
  client.Run(0.1);
  // It was never parked, so it goes with the old scene.
  EXPECT_FALSE(outside);
  ASSERT_TRUE(kept);
  EXPECT_EQ(Take(), kept.Get());
}

class InstantiatorTest : public testing::Test {
 protected:
  TestClient client{{.files = {{"Set/A.json", R"({"Light": {}, "Transform": {"position": [0, 1, 0]}})"},
                               {"Set/B.json", "{}"},
                               {"Set/C.json", "{}"}}}};
};

TEST_F(InstantiatorTest, FillsItsObjectAtItsStartAndEmptiesItAgain) {
  SceneObject* holder = SceneObject::Create("Holder");
  holder->transform->SetPosition({5, 0, 0});
  // With check set, an object of this name that is already in the scene keeps B from being made.
  // Its place in the list stays as null, giving three entries but two children.
  SceneObject::Create("B(Clone)");
  Ref<Instantiator> instantiator = Instantiator::Create(holder, "Set");
  // Must be set before the first frame, as that is when the objects are made.
  instantiator->check = true;
  EXPECT_EQ(holder->transform->ChildCount(), 0);
  client.driver.Frame();
  ASSERT_EQ(instantiator->Instantiated.size(), 3u);
  // The template's (0, 1, 0) is taken relative to the holder at (5, 0, 0).
  EXPECT_EQ(instantiator->Instantiated[0]->transform->Position(), engine::Vector3(5, 1, 0));
  EXPECT_FALSE(instantiator->Instantiated[1]);
  EXPECT_EQ(holder->transform->ChildCount(), 2);

  instantiator->DestroyAll();
  client.driver.Frame();
  // DestroyAll removes the component along with the objects it made.
  EXPECT_FALSE(instantiator);
  EXPECT_EQ(holder->transform->ChildCount(), 0);
}

TEST_F(InstantiatorTest, WorksAtCreationOrOnRequest) {
  auto* early =
      client.Make(R"({"Instantiator": {"path": "Set", "method": "AtCreation", "setParent": false}})");
  // No frame has run yet: AtCreation fills inside Make.
  EXPECT_FALSE(client.scenes.Find("A(Clone)")->transform->Parent());
  early->Get<Instantiator>()->DestroyAll();

  auto* asked = client.Make(R"({"Instantiator": {"path": "Set", "method": "OnRequest"}})");
  client.driver.Frame();
  EXPECT_EQ(asked->transform->ChildCount(), 0);
  engine::LogRecorder log;
  // The result has one element for each template, null where the component is absent, so positions
  // still match.
  EXPECT_THAT(asked->Get<Instantiator>()->InstantiateAll<Light>(),
              testing::ElementsAre(testing::IsTrue(), testing::IsFalse(), testing::IsFalse()));
  EXPECT_EQ(log.Count("Instantiated object 'B(Clone)' has not component 'engine::Light'"), 1);
}

TEST(Lifetime, TimersEndObjectsAndTheScriptKeepsThem) {
  TestClient client({.files = {{"Scenes/Empty.json", R"({"objects": {}})"}}});
  Ref<SceneObject> timed = client.Make(R"({"DestroyByTimer": {}, "DontDestroyScript": {}})");
  // One frame passes while the object is active; after it, neither being switched off nor the
  // scene change stops the timer, which runs out between the two checks.
  client.driver.Frame();
  timed->SetActive(false);
  client.scenes.Load("Empty");
  client.Run(1.4);
  EXPECT_TRUE(timed);
  client.Run(0.2);
  EXPECT_FALSE(timed);
}

}  // namespace
}  // namespace Morvik
