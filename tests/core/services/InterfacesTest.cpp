/*
 * Checks that a service implementing several interfaces remains one object whichever of them it is
 * reached through. A small Ticker plays update system, pool and updatable at once. The tests
 * convert between these faces, send it events and request objects through its pool, comparing
 * pointers to prove identity.
 */
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "core/pools/IPool.h"
#include "core/routines/ICoroutines.h"
#include "core/routines/IUpdatable.h"
#include "core/routines/IUpdateSystem.h"
#include "core/services/StaticBehaviour.h"
#include "core/services/StaticType.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {
namespace {

// Two service interfaces that meet in IStatic, and one without it.
class Ticker : public StaticBehaviour,
               public virtual IUpdateSystem,
               public virtual IPool,
               public virtual IUpdatable {
 public:
  // The return type is qualified because the method's name hides the enumeration inside the class.
  // In the body, a name before :: is looked up among types and namespaces, so the short form works
  // there.
  Morvik::StaticType StaticType() override { return StaticType::UpdateSystem; }

  void AddUpdatable(IUpdatable* updatable) override { updatables.push_back(updatable); }
  void RemoveUpdatable(IUpdatable* updatable) override { std::erase(updatables, updatable); }

  engine::Object* DoGet(const std::string&, engine::Component* prefab) override { return prefab; }
  engine::Object* DoGet(const std::string&, const std::type_info& type, const std::string&) override {
    // Compares the exact type asked for, so a base class of Ticker does not match.
    return type == typeid(Ticker) ? object : nullptr;  // a template as a whole
  }
  void PutIntoPool(const std::string&, engine::Component*) override {}

  void AddToManager() override { AddUpdatable(this); }
  void RemoveFromManager() override { RemoveUpdatable(this); }
  void Upd(float deltaTime) override { time += deltaTime; }

  void Reaction(Message message, const Params& parameters) override {
    if (message == Message::Timer) heard += parameters.Get<int32_t>();
  }

  std::vector<Ref<IUpdatable>> updatables;
  int32_t heard = 0;
  float time = 0;
};

TEST(Interfaces, OneServiceOffersSeveralThatShareTheirBase) {
  engine::Client client;
  engine::Object* object = engine::SceneObject::Create("Ticker")->Add<Ticker>();

  IStatic* service = As<IStatic>(object);
  ASSERT_TRUE(service);
  EXPECT_EQ(service->StaticType(), StaticType::UpdateSystem);
  EXPECT_EQ(service->Description(), "[UpdateSystem] Ticker");
  // Equal pointers require a single IStatic base, which virtual inheritance provides; without it,
  // each interface would bring its own.
  EXPECT_EQ(As<IStatic>(As<IPool>(service)), service);
  EXPECT_EQ(As<IStatic>(As<IUpdateSystem>(service)), service);
  EXPECT_EQ(service->AsObject(), object);
  EXPECT_FALSE(As<ICoroutines>(service));

  // Each of its faces subscribes as the same one.
  service->AddSubscriber(As<IPool>(service));
  service->Event(Message::Timer, {5});
  // It was added as IPool and is removed as IStatic. Had the two counted as different subscribers,
  // the second event would bring heard to 10.
  As<IUpdateSystem>(service)->RemoveSubscriber(service);
  service->Event(Message::Timer, {5});
  EXPECT_EQ(As<Ticker>(service)->heard, 5);

  As<IUpdatable>(service)->AddToManager();
  // AddToManager has put the ticker into its own list, so this call comes back to it as an
  // IUpdatable.
  As<Ticker>(service)->updatables[0]->Upd(0.5f);
  EXPECT_EQ(As<Ticker>(service)->time, 0.5f);
}

TEST(Interfaces, GenericOperationsGiveTheTypeAskedFor) {
  engine::Client client;
  auto* ticker = engine::SceneObject::Create("Ticker")->Add<Ticker>();
  IPool* pool = ticker;

  EXPECT_EQ(pool->Get("cars", ticker), ticker);
  // DoGet returns the whole scene object here, and Get finds the requested component on it.
  EXPECT_EQ(pool->Get<Ticker>("cars", "Prefabs/Ticker"), ticker);
  // Ticker does derive from StaticBehaviour, but DoGet returns null for that type and Get passes
  // the null on.
  EXPECT_EQ(pool->Get<StaticBehaviour>("cars", "Prefabs/Ticker"), nullptr);
}

}  // namespace
}  // namespace Morvik
