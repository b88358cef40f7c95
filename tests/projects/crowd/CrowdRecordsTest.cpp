/*
 * Checks that crowd records keep usable values after a round trip: each record is filled in,
 * turned into a dictionary by Serialize, and read back through a constructor or Deserealize. The
 * expectations then look at values the tests never set themselves, such as price ids, icon paths
 * and durations, and at grades far out of range.
 */
#include "data/containers/ReferencesContainerBase.h"
#include "economy/prices/ReferencePriceResource.h"
#include "projects/crowd/data/grades/DataObjectGrade.h"
#include "projects/crowd/data/objects/DataEffectCrowd.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"
#include "projects/crowd/data/profile/ProfileCorvan.h"
#include "projects/crowd/match/GradeModel.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

class CrowdRecords : public testing::Test {
 protected:
  // GoogleTest builds a new fixture for each test, so this client exists before the body runs and
  // no test inherits another's.
  TestClient client;
};

TEST_F(CrowdRecords, CompleteAStoredLook) {
  const Ref<ReferenceUnitCrowd> stored = New<ReferenceUnitCrowd>();
  stored->SetId("units.cook");
  stored->priceResource->SetAmount(100);
  const Ref<ReferenceUnitCrowd> read = New<ReferenceUnitCrowd>(stored->Serialize());
  EXPECT_TRUE(read->CanBuy());
  EXPECT_EQ(read->priceResource->Id(), "units.cook.price");
  EXPECT_EQ(read->priceResource->ResourceId(), "resources.money");
  EXPECT_EQ(read->priceResource->ResourceType(), ReferenceType::Resources);

  // The amount alone decides here: with 100 the unit can be bought, with 0 it can't.
  stored->priceResource->SetAmount(0);
  EXPECT_FALSE(New<ReferenceUnitCrowd>(stored->Serialize())->CanBuy());

  const Ref<ReferenceEffectCrowd> effect = New<ReferenceEffectCrowd>();
  effect->SetId("effects.boom");
  EXPECT_EQ(New<ReferenceEffectCrowd>(effect->Serialize())->Icon(), "UI/Icons/Effects/effects.boom");
}

TEST_F(CrowdRecords, GiveStoredBarracksTheirSeconds) {
  const engine::ExpectedError told("Add reference: ", engine::ExpectedError::anyNumber);
  const Ref<ReferenceObjectGrade> barracks = New<ReferenceObjectGrade>();
  barracks->SetId("entities.barracks");
  // No duration is set on these grades, yet the copy read back must have one.
  for (int i = 0; i < 100; i++) barracks->grades->items.push_back(New<ReferenceGrade>());
  const Ref<ReferenceObjectGrade> read = New<ReferenceObjectGrade>(barracks->Serialize());
  const auto seconds = [&](int64_t grade) {
    return read->GetGrade(grade)->settings->Get(SettingName::Duration)->current;
  };
  // Valid indexes are 0 to 99, and others clamp to the nearest end: -1 gives grade 0, 1000 gives
  // grade 99. Both ends fit a step of 0.1 seconds: 15 - 99 * 0.1 = 5.1.
  EXPECT_FLOAT_EQ(seconds(0), 15);
  EXPECT_FLOAT_EQ(seconds(-1), 15);
  EXPECT_FLOAT_EQ(seconds(99), 5.1f);
  EXPECT_FLOAT_EQ(seconds(1000), 5.1f);
}

// As a damaged file may have it.
TEST_F(CrowdRecords, CountOnFromAnAbsurdGrade) {
  const engine::ExpectedError told("", engine::ExpectedError::anyNumber);
  const Ref<DataObjectGrade> barracks = New<DataObjectGrade>();
  Dictionary* stored = barracks->Serialize();
  stored->Set("grade", INT64_MAX);
  barracks->Deserealize(stored);
  barracks->OnGradeUp();
  // The grade must end up below INT64_MAX, since adding 1 to that maximum would be signed
  // overflow.
  EXPECT_GT(barracks->Grade() + 1, 0);

  auto* look = engine::SceneObject::Create("Weapons")->Add<GradeModel>();
  // Nothing is asserted; the test passes if Set returns for both 32-bit extremes and the values
  // around zero.
  for (const int32_t grade : {INT32_MIN, -1, 0, 1, INT32_MAX}) look->Set(grade);
}

}  // namespace
}  // namespace Morvik
