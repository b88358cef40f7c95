/*
 * Walks through the characters, items, workshop slots and tasks of the hunt and checks that what
 * their records point to exists: texts, sprites, resources and items of the backend. The Expect
 * helpers each check one kind of link, and ExpectUpgrade combines them for a grade. The last test
 * is about maps and how many battles they ask for.
 */
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/requirements/RequirementAmountValue.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResources.h"
#include "engine/outside/backend/BackendTitle.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/profile/ReferenceSceneSkelvane.h"
#include "projects/skelvane/data/tasks/DataQuestsSkelvane.h"
#include "projects/skelvane/data/workshop/DataWorkshopSlot.h"
#include "tests/projects/skelvane/HuntClient.h"

namespace Morvik {
namespace {

// What the records of the hunt name in each other, in the texts and on the backend.
class HuntCatalogue : public testing::Test {
 protected:
  // Relies on Translate giving back the key itself when there is no text for it.
  void ExpectText(const std::string& key) { EXPECT_NE(ExtensionMethods::Translate(key), key); }
  void ExpectLook(ReferenceIcon* record) {
    ExpectText(record->GetString({"name"}));
    EXPECT_TRUE(record->GetSprite()) << record->Id();
  }
  void ExpectKeptByBackend(const std::string& id) {
    EXPECT_TRUE(client.Of<engine::Backend>().Title().FindItem(id)) << id;
  }
  // The cards are null for workshop slots, which are upgraded without them; the checks of amounts
  // and of the card's own record are then skipped.
  void ExpectUpgrade(ReferenceGrade* grade, int64_t level, IPrice* cards) {
    SCOPED_TRACE(grade->Id());
    EXPECT_EQ(grade->level, level);
    EXPECT_TRUE(grade->Timer()->DataResource());
    // The backend is told a currency by its short code, such as SC, so a price in a resource
    // without one could not be charged there.
    EXPECT_NE(grade->price->ReferenceResource()->ShortCode(), "");
    if (!cards) return;
    EXPECT_GT(cards->Amount(), 0);
    EXPECT_GT(grade->price->amount, 0);
    ExpectLook(cards->ReferenceResource());
    ExpectKeptByBackend(cards->ResourceId());
  }

  HuntClient client;
};

TEST_F(HuntCatalogue, IsComplete) {
  for (DataUnitSkelvane* unit : client.Profile()->units->GetByTeam(-1)) {
    ReferenceUnitSkelvane* character = unit->Reference();
    ExpectLook(character);
    EXPECT_TRUE(character->restPrice->Requirement()->DataResource());
    // GetGrade answers a level that is out of range with the nearest grade, so a missing sixth
    // grade is not noticed by a null but by its level being wrong.
    for (int64_t level = 0; level < 6; level++)
      ExpectUpgrade(unit->GetGrade(level), level, unit->GetGrade(level)->priceCards);
    for (int64_t chapter = 0; chapter < character->biographyCount; chapter++)
      ExpectText(character->GetString({"biography", std::to_string(chapter)}));
    for (int32_t tip = 0; tip < character->partingWordsCount; tip++)
      ExpectText("label_tip_" + character->labelHelper + "_" + std::to_string(tip));
    for (DataAbilityBindingBase* binding : unit->Abilities->Bindings()) {
      // Asserted and not just expected, because the next line uses the ability.
      ASSERT_TRUE(binding->Ability()) << binding->ReferenceId();
      ExpectLook(binding->Ability());
      // An ability that is not available even at the highest level could never be used.
      EXPECT_TRUE(binding->GetAvailable(character->MaxLevel()));
    }
  }
  for (const int64_t team : {0, 1}) {
    for (DataAbilityBase* item : client.Profile()->abilities->GetByTeamAndType(AbilityType::Item, team)) {
      ExpectLook(item->Reference());
      ExpectKeptByBackend(item->ReferenceId());
      // Items without a spawn type cannot be placed or upgraded here, so only their look and their
      // entry on the backend count.
      if (item->Reference()->spawnType == SpawnType::None) continue;
      auto* all = As<ReferenceAbilities>(item->ReferenceCollection());
      // The way back from the spawn type must lead to the same record, which fails as soon as two
      // items share one.
      EXPECT_EQ(all->GetItemReference(item->Reference()->spawnType), item->Reference());
      int64_t level = 0;
      // The position in the list has to equal the level, counted from 0 without gaps.
      for (ReferenceAbilityGrade* grade : item->Reference()->grades->items)
        ExpectUpgrade(grade, level++, grade->priceCards);
    }
  }
  for (DataWorkshopSlot* slot : client.Profile()->workshop->ItemsOf<DataWorkshopSlot>()) {
    ExpectKeptByBackend(slot->ReferenceId());
    int64_t level = 0;
    for (ReferenceGrade* grade : slot->Reference()->grades->items) ExpectUpgrade(grade, level++, nullptr);
  }
  for (ReferenceQuestWithDifficulty* task : client.Profile()->quests->Reference()->itemsResource) {
    SCOPED_TRACE(task->Id());
    ExpectText(task->Id());
    EXPECT_TRUE(task->GetSprite());
    EXPECT_TRUE(task->resource.Data());
    for (ReferenceQuestDifficulty* row : task->difficulties) ExpectKeptByBackend(row->reward->ResourceId());
    // A task tied to an ability must name a character who has it, or nobody could fulfil it.
    if (task->abilityDependent) {
      EXPECT_TRUE(client.Character(task->dependenceUnit)->GetAbilityBinding(task->dependenceAbility));
    }
  }
}

TEST_F(HuntCatalogue, AMapThatIsReadOpensAfterItsNumberOfBattles) {
  Dictionary* stored = New<ReferenceSceneSkelvane>()->Serialize();
  // A map that was stored without a number of battles is open from the start.
  EXPECT_TRUE(New<ReferenceSceneSkelvane>(stored)->Requirement()->Check(client.Profile()));
  stored->Set("battles", 3.0);
  // Read, written and read again, so that the number is lost if either direction forgets it.
  auto* map = New<ReferenceSceneSkelvane>(New<ReferenceSceneSkelvane>(stored)->Serialize());
  for (const int64_t battles : {2, 3}) {
    ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.battles")->SetValue(battles);
    EXPECT_EQ(map->Requirement()->Check(client.Profile()), battles == 3);
  }
}

}  // namespace
}  // namespace Morvik
