/*
 * Applies impacts to a target's settings and follows its hit points over time. An impact is made
 * by the factory and then begun with the target and that factory.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "combat/impacts/IImpact.h"
#include "combat/impacts/ImpactFactory.h"
#include "combat/impacts/ImpactType.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/TestClient.h"

namespace Morvik {

namespace {

class Impacts : public testing::Test {
 protected:
  Impacts() {
    target->Set(SettingName::HP, hp);
    // An eighth of the maximum of 80, so each application adds 10.
    delta->Set(SettingName::HP, New<Clamper>(0.125f, 0.f, 0.125f));
    delta->Set(SettingName::Speed, New<Clamper>(1.f, 1.f, 1.f));
  }
  void Begin(ImpactType type, float seconds, int32_t count = 0) {
    factory->CreateImpact({type, delta, seconds, count})->Begin({target, factory});
  }

  TestClient client;
  Morvik::ImpactFactory* factory = ServiceRecorder::Add<Morvik::ImpactFactory>();
  Ref<Clamper> hp = New<Clamper>(0.f, 0.f, 80.f);
  Ref<Settings> target = New<Settings>(), delta = New<Settings>();
};

TEST_F(Impacts, APeriodicOneAppliesAtOnceAndThenEachPeriod) {
  // A count of 0 applies nothing: the first reading is 10, from the second impact alone, which
  // stops after three at 30.
  Begin(ImpactType::Periodic, 1, 0);
  Begin(ImpactType::Periodic, 1, 3);
  client.Run(0.1);
  for (const float expected : {10, 20, 30, 30, 30}) {
    EXPECT_EQ(hp->current, expected);
    client.Run(1);
  }
}

TEST_F(Impacts, ATimedOneAlsoUndoesOtherChanges) {
  Begin(ImpactType::Permanent, 0);
  Begin(ImpactType::Timer, 2);
  EXPECT_EQ(hp->current, 20);
  hp->current = 3;
  client.Run(2.1);
  // The value from before the timer began comes back, so the 3 written meanwhile is lost too.
  EXPECT_EQ(hp->current, 10);
  EXPECT_FALSE(target->Contains(SettingName::Speed));
  EXPECT_FALSE(factory->CreateImpact({ImpactType::None, delta}));
}

}  // namespace

}  // namespace Morvik
