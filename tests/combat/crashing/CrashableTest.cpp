/*
 * Follows a breakable crate from damage to its broken model and back, and the registry that finds
 * crates by id. A crate breaks by its own damage or by a DestroyObjectReceive that the registry
 * passes on. The fixture gives each test a client, a registry and crates of 50 HP with one hidden
 * board as the broken model.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "combat/crashing/CrashableContainer.h"
#include "combat/crashing/CrashableObject.h"
#include "combat/health/ICollidersContainer.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/levels/MapType.h"
#include "data/stats/SettingsContainer.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/ExpectNear.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/TestClient.h"
#include "world/maps/MapEntity.h"

namespace Morvik {

namespace {

class Crashables : public testing::Test {
 protected:
  CrashableObject* Crate(int32_t id) {
    auto* crate = client
                      .Make(R"({
      "Transform": {"position": [0, 5, 0]}, "BoxCollider": {},
      "SettingsContainer": {"settings": {"list": [{"settingName": "HP", "value": [0, 50, 50]}]}},
      "CrashableObject": {"crashModels": ["Board"], "disableCrashModelDelay": 1},
      "children": {"Board": {"active": false, "Transform": {"position": [1, 0, 0]}, "Body": {}, "BoxCollider": {}}}
    })")
                      ->Get<CrashableObject>();
    crate->settings = crate->object->Get<SettingsContainer>();
    // Set before the first frames run, so that the crate already has its id when it starts.
    crate->id = id;
    client.Run(0.1);
    return crate;
  }

  TestClient client;
  // Declared after the client, because members are made in this order and a service needs a client
  // to live in.
  Morvik::CrashableContainer* registry = ServiceRecorder::Add<Morvik::CrashableContainer>();
};

TEST_F(Crashables, BreaksOnceAndIsWholeAgainAfterTheWayToTheHangar) {
  CrashableObject* crate = Crate(3);
  engine::SceneObject* board = crate->crashModels[0];
  MessageRecorder heard(crate);
  // From 50 HP the first hit leaves 20, the second breaks the crate and returns true, and the
  // third finds it broken already. So true comes once, as does the message.
  EXPECT_FALSE(crate->GetDamage(1, 30, {}));
  EXPECT_TRUE(crate->GetDamage(1, 30, {}));
  EXPECT_FALSE(crate->GetDamage(1, 30, {}));
  EXPECT_EQ(heard.Texts(), std::vector<std::string>{"Destroy CrashableObject"});
  EXPECT_FALSE(crate->object->IsActive());
  // The board is shown for disableCrashModelDelay, one second: still there after 0.9, gone after
  // 1.1.
  client.Run(0.9);
  EXPECT_TRUE(board->IsActive());
  client.Run(0.2);
  EXPECT_FALSE(board->IsActive());

  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar);
  EXPECT_TRUE(crate->object->IsActive());
  // The way to the hangar has restored all 50 HP: 49 leave one, and one more breaks it.
  EXPECT_FALSE(crate->GetDamage(1, 49, {}));
  EXPECT_TRUE(crate->GetDamage(1, 1, {}));
  // The board has a body and may have moved since the first crash; the second finds it back at its
  // place, one to the side of the crate at height 5.
  engine::ExpectNear(board->transform->Position(), {1, 5, 0}, 0.001f);
}

TEST_F(Crashables, WithoutAnIdNoWeaponFindsIt) {
  const auto owner = [](CrashableObject* crate) {
    return BehaviourBase::CollidersContainer()->GetCollider(crate->object->Get<engine::Collider>());
  };
  CrashableObject* nameless = Crate(-1);
  EXPECT_FALSE(owner(nameless));
  // Zero is a proper id; -1 means none. A nameless crate has no owner entry for its collider but
  // still takes damage directly.
  EXPECT_TRUE(owner(Crate(0)));
  EXPECT_TRUE(nameless->GetDamage(-1, 50, {}));
}

TEST_F(Crashables, ACrashOfNothingThatIsKnownCostsOneLine) {
  CrashableObject* crate = Crate(0);
  // An unknown id, no id, a text and a float. The crate has id 0, so a missing or wrongly typed
  // value that was read as 0 would break it.
  for (const Params& event : {Params{4}, Params{}, Params{"0"}, Params{0.f}}) {
    const engine::LogRecorder log;
    registry->Reaction(Message::DestroyObjectReceive, event);
    EXPECT_EQ(log.Lines().size(), 1u);
    EXPECT_FALSE(crate->IsCrashed());
  }
}

TEST_F(Crashables, ACrashIsAskedAndReplayedByItsIdUntilAHangarLoads) {
  CrashableObject* crate = Crate(3);
  MessageRecorder asked(registry);
  EXPECT_FALSE(registry->DestroyRequest(4));
  EXPECT_TRUE(registry->DestroyRequest(3));
  // The refused request for 4 has sent nothing. The granted one only asks: the crate breaks when
  // the answer arrives.
  EXPECT_EQ(asked.Texts(), std::vector<std::string>{"DestroyObjectRequest 3"});
  EXPECT_FALSE(crate->IsCrashed());
  registry->Reaction(Message::DestroyObjectReceive, {3});
  EXPECT_TRUE(crate->IsCrashed());

  auto* hangar = New<MapEntity>();
  hangar->mapType = MapType::Hangar;
  registry->Reaction(Message::LevelLoaded, {hangar});
  EXPECT_FALSE(registry->DestroyRequest(3));
}

}  // namespace

}  // namespace Morvik
