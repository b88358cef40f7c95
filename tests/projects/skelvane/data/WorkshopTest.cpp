/*
 * Checks upgrades and crafting: abilities that are raised with cards, soft currency and time, and
 * workshop slots that are raised in a similar way and produce items. Definitions are read from
 * JSON or the backend's catalogue, and the player's data holds the grade, the running upgrade and
 * the pieces made. Tests set resources to exact amounts around a price, move the clock, and
 * compare the calls that a recorder catches in place of the server. Take() empties that recorder,
 * so each comparison covers what was sent since the last one.
 */
#include "data/files/JsonHelper.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/resources/DataResource.h"
#include "engine/outside/backend/store/Inventories.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/abilities/DataAbilityBindingBase.h"
#include "projects/skelvane/data/abilities/ReferenceCollectionContainerAbilities.h"
#include "projects/skelvane/data/workshop/DataWorkshopSlot.h"
#include "tests/projects/skelvane/HuntClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

DataWorkshopSlot* SlotOf(HuntClient& client, const std::string& id) {
  return client.Profile()->workshop->GetItem<DataWorkshopSlot>(id);
}

// Grade 0 costs 10 cards and no time. After it grade n costs 4n cards and 900n seconds, so grade 3
// comes to 12 cards and 2,700 seconds.
TEST(Blueprints, ADefinitionThatIsReadWithoutGradesGetsFour) {
  TestClient client;
  auto* item = New<ReferenceAbility>();
  item->abilityType = AbilityType::Item;
  // Set before reading, to show further down that a definition that doesn't mention the radius
  // leaves it in place.
  item->settings->Set(SettingName::Radius, New<Clamper>(3.0f));
  item->Deserealize(JsonHelper::FromJSON(R"({"id": "items.x", "tags": ["Passive", "FoesAura"]})"));
  std::vector<std::pair<double, int64_t>> terms;
  for (ReferenceAbilityGrade* grade : item->grades->items)
    terms.emplace_back(grade->priceCards->amount, grade->priceTime->Seconds());
  EXPECT_THAT(terms,
              ElementsAre(std::pair(10, 0), std::pair(4, 900), std::pair(8, 1800), std::pair(12, 2700)));
  // Grade -1, that of an item not yet owned, is answered with the first grade, and an index past
  // the end still gets one.
  EXPECT_EQ(item->GetGrade(-1)->Id(), "items.x.grade.0");
  EXPECT_EQ(item->GetGrade(4)->priceCards->ResourceId(), "resources.cards.items.x");
  EXPECT_EQ(item->GetGrade(4)->Timer()->timeResource, "resources.time.blueprint.items.x");
  EXPECT_EQ(item->Settings()->Get(SettingName::Radius)->current, 3);
  EXPECT_EQ(item->icon, "UI/Icons/Abilities/items.x.icon");

  engine::ExpectedError added("Add reference", engine::ExpectedError::anyNumber);
  auto* all = New<ReferenceAbilities>();
  all->items = {item};
  // The collection is cloned and read back through its container, so tags and grades have to
  // survive the copy. Four grades, not eight, show that the defaults were not added again.
  ReferenceCollectionContainerBase* holder = all->AddContainerScript(engine::SceneObject::Create("Holder"));
  holder->SetCollection(all->Clone());
  ReferenceAbility* copy = nullptr;
  ASSERT_TRUE(As<ReferenceAbilities>(holder->Collection())->TryGetReferenceAbility("items.x", copy));
  EXPECT_TRUE(copy->IsPassive() && copy->IsAura() && !copy->IsAllyAura());
  EXPECT_EQ(copy->grades->items.size(), 4u);
}

TEST(Blueprints, AreUpgradedOnlyWhenAllIsPaid) {
  HuntClient client;
  DataAbilityBase* pills = client.Item("items.painkiller");
  // Data as it comes for an owned item: two pieces at grade 0, with its own terms for grade 1 in
  // place of those of the definition.
  pills->Set({JsonHelper::FromJSON(R"({"RemainingUses": 2, "inventoryData": {"Grade": 0},
      "grades": {"1": {"cards": 4, "time": 900, "hard": 256, "speedUpPercent": 0.1}}})")});
  EXPECT_EQ(pills->NextGrade()->speedUpCount, 100);
  DataResource* cards = client.Resource("resources.cards.items.painkiller");
  auto* server = ServiceRecorder::Add<ServerRecorder>();
  MessageRecorder messages(StaticType::UI);

  // Without cards the upgrade is refused quietly; the message about a missing resource is kept for
  // the currency.
  EXPECT_FALSE(pills->LevelUp(client.Profile()));
  EXPECT_EQ(messages.Count(Message::NoResource), 0);
  cards->Set(4.0);
  // One short of the price of 300. The cards would suffice, but they must still be there after the
  // refusal: nothing is taken until everything can be paid.
  client.Resource("resources.soft")->Set(299.0);
  EXPECT_FALSE(pills->LevelUp(client.Profile()));
  EXPECT_EQ(messages.Count(Message::NoResource), 1);
  EXPECT_EQ(cards->Value(), 4);
  client.Resource("resources.soft")->Set(300.0);
  EXPECT_TRUE(pills->LevelUp(client.Profile()));
  EXPECT_EQ(cards->Value(), 0);
  EXPECT_THAT(server->Take(), ElementsAre("StartUpgradeItem ItemId=items.painkiller Group=Items"));

  // Half of the 900 seconds are gone, and half of the 256 would be 128. The price is one more,
  // 129, so 128 must be refused without a call to the server.
  client.PassTime(450);
  client.Resource("resources.hard")->Set(128.0);
  EXPECT_FALSE(pills->TimeOutAtOnce(client.Profile()));
  EXPECT_FALSE(pills->TimeOutCheck());
  EXPECT_THAT(server->Take(), IsEmpty());
  client.Resource("resources.hard")->Set(129.0);
  EXPECT_TRUE(pills->TimeOutAtOnce(client.Profile()));
  // An item reports the completion first and the speed-up second; a workshop slot does it the
  // other way round.
  EXPECT_THAT(server->Take(), ElementsAre("CompleteUpgradeItem ItemId=items.painkiller Price=129 Group=Items",
                                          "SpeedUpUpgradeItem ItemId=items.painkiller Group=Items"));
  EXPECT_EQ(std::pair(pills->Grade, pills->LevelUpProcess), std::pair(int64_t{1}, false));
  // The definition shared by all follows the player's grade: its settings are now the very object
  // that belongs to grade 1.
  EXPECT_EQ(pills->Reference()->Settings(), pills->Reference()->GetGrade(1)->settings);

  // 2 + 3 - 1 = 4. Only the piece used up is reported, not the three gained.
  pills->Increment(3);
  pills->Increment(-1);
  EXPECT_THAT(server->Take(), ElementsAre("ConsumeInventoryItem ItemId=items.painkiller Amount=1"));
  EXPECT_EQ(pills->AmountValue(), 4);
  // Empty data means that the item isn't owned: the amount falls to 0 and the grade to -1, which
  // must not pass for the highest.
  pills->Set({New<Dictionary>()});
  EXPECT_EQ(std::pair(pills->AmountValue(), pills->Grade), std::pair(0.0, int64_t{-1}));
  EXPECT_FALSE(pills->MaxGrade());
}

TEST(Workshop, ASlotThatIsReadHoldsOnePieceMoreAtEachGrade) {
  TestClient client;
  auto* slot = New<ReferenceWorkshopSlot>();
  slot->id = "workshop.x";
  slot->grades->items = {New<ReferenceWorkshopSlotGrade>(), New<ReferenceWorkshopSlotGrade>()};
  // Reading fills in the counts, so the slot is read back from its own saved form. The first grade
  // holds 1 piece and the second 2; the indices -1 and 2 lie outside and give the nearest of the
  // two.
  slot->Deserealize(slot->Serialize());
  EXPECT_EQ(slot->GetGrade(-1)->settings->Get(SettingName::Count)->current, 1);
  EXPECT_EQ(slot->GetGrade(2)->settings->Get(SettingName::Count)->current, 2);
  EXPECT_EQ(slot->GetGrade(1)->Id(), "workshop.x.grades.1");
}

TEST(Workshop, BothSidesGoByThePricesOfTheBackendsCatalogue) {
  // The catalogue sets the price of the first grade to 77 and its time to 500 seconds, and a new
  // account starts with 500. The grades are JSON inside a JSON string, hence the escaped quotes.
  HuntDevice device(
      {.client = {
           .files = {
               {"Backend/Rules.json", R"({"class": "BackendRulesSkelvane",
      "rules": {"newAccount": {"currencies": {"SC": 500}}}})"},
               {"Backend/Title.json",
                R"({"class": "BackendTitle", "title": {"catalog": [{"itemId": "workshop.1", "itemClass": "Workshop",
      "customData": "{\"grades\": {\"0\": {\"price\": 77, \"time\": 500, \"hard\": 3, \"speedUpPercent\": 0.1}}}"}]}})"}}}});
  const auto slot = [&] { return device->Profile()->workshop->GetItem<DataWorkshopSlot>("workshop.1"); };
  ASSERT_TRUE(slot()->LevelUp(device->Profile()));
  // 500 - 77 = 423 after the restart, so the client and the backend have taken the same price. 400
  // of the 500 seconds have passed, so the upgrade still runs and the grade is still -1.
  device.Restart(400);
  EXPECT_EQ(device->Resource("resources.soft")->Value(), 423);
  EXPECT_EQ(std::pair(slot()->Grade, slot()->LevelUpProcess), std::pair(int64_t{-1}, true));
  device->PassTime(100);
  EXPECT_TRUE(slot()->TimeOutCheck());
}

TEST(Workshop, ASlotFillsUpAndIsCollected) {
  HuntClient client;
  DataWorkshopSlots* workshop = client.Profile()->workshop;
  DataWorkshopSlot* slot = SlotOf(client, "workshop.0");
  // A piece takes 60 seconds and three fill the slot. The times below follow from these two
  // values.
  slot->CurrentGrade()->settings->Set(SettingName::Duration, New<Clamper>(60.0f));
  slot->CurrentGrade()->settings->Set(SettingName::Count, New<Clamper>(3.0f));
  EXPECT_FALSE(workshop->CraftInProcess());
  // With nothing in the making there is no next piece, and the timer is infinite rather than zero,
  // which would mean that one is ready.
  EXPECT_TRUE(std::isinf(workshop->GetMinTimer()));
  EXPECT_FALSE(SlotOf(client, "workshop.1")->GetAvailable(client.Profile()));

  slot->SetItem("items.trap");
  client.PassTime(59);
  EXPECT_FALSE(workshop->HasItems());
  EXPECT_NEAR(workshop->GetMinTimer(), 1, 0.1);
  // 59 + 71 = 130 seconds make two pieces, with 10 seconds gone towards the third.
  client.PassTime(71);
  EXPECT_EQ(slot->Crafted()->current, 2);
  // 500 seconds would be enough for eight, but the slot stops at three.
  client.PassTime(370);
  EXPECT_EQ(slot->Crafted()->current, 3);
  EXPECT_TRUE(workshop->HasItems());
  workshop->Collect();
  EXPECT_EQ(client.Item("items.trap")->AmountValue(), 5);
  // Time spent while the slot was full isn't credited: after collecting, the next piece needs its
  // full 60 seconds.
  EXPECT_NEAR(slot->LeftTimeToNextItem(), 60, 0.01);
}

TEST(Workshop, WhatBeganWhileTheClockWasAheadBeginsOnceItIsRight) {
  HuntDevice device;
  const auto slot = [&](const char* id) {
    return device->Profile()->workshop->GetItem<DataWorkshopSlot>(id);
  };
  const auto box = [&] { return device->Profile()->lootBoxes->GetItem<DataLootBoxUniversal>("lootboxes.0"); };
  for (const char* id : {"resources.soft", "resources.cards.items.trap"}) device->Give(id, 1000);
  // The box is granted on the server as well, so that it outlasts the restarts.
  device->OnServer([](engine::store::Transaction& call) {
    engine::store::Inventories::Grant(call, call.caller, "lootboxes.0", 1);
  });
  // Four things are begun by the wrong clock: a box is opened, an item and a slot are upgraded,
  // and another slot starts to craft.
  box()->TestReward(1);
  box()->TryStartAction(device->Profile());
  ASSERT_TRUE(device->Item("items.trap")->LevelUp(device->Profile()));
  ASSERT_TRUE(slot("workshop.1")->LevelUp(device->Profile()));
  slot("workshop.0")->SetItem("items.painkiller");

  // The clock goes back by 30 days, so all four starts now lie in the future. Taken literally they
  // would need a month more; instead they count from now, and the craft shows its plain 1,800
  // seconds.
  device.Restart(-30 * 86400);
  EXPECT_NEAR(slot("workshop.0")->LeftTimeToNextItem(), 1800, 10);
  // Half an hour on the right clock is enough to finish all four.
  device.Restart(1800);
  EXPECT_EQ(box()->Opened(), 1);
  EXPECT_EQ(device->Item("items.trap")->Grade, 1);
  EXPECT_EQ(slot("workshop.1")->Grade, 0);
  EXPECT_EQ(slot("workshop.0")->Crafted()->current, 1);
}

TEST(Workshop, EachUpgradeOfASlotHasItsOwnSpeedUpAndReportsWhatWasPaid) {
  HuntClient client;
  DataWorkshopSlot* slot = SlotOf(client, "workshop.0");
  auto* server = ServiceRecorder::Add<ServerRecorder>();
  // Just enough for two upgrades, 300 and 800, and for finishing the second at once for 18.
  client.Resource("resources.soft")->Set(300.0 + 800);
  client.Resource("resources.hard")->Set(18.0);
  ASSERT_TRUE(slot->LevelUp(client.Profile()));
  EXPECT_TRUE(slot->CompleteByAds());
  EXPECT_TRUE(slot->SpeedUp());
  // One upgrade can be sped up once. The second try fails, and the next upgrade has its own.
  EXPECT_FALSE(slot->SpeedUp());
  EXPECT_TRUE(slot->TimeOutCheck());

  ASSERT_TRUE(slot->LevelUp(client.Profile()));
  EXPECT_TRUE(slot->SpeedUpAvailable());
  // Drops the calls of the first upgrade, so that the comparison below sees only those of the
  // second.
  server->Take();
  EXPECT_TRUE(slot->TimeOutAtOnce(client.Profile()));
  EXPECT_THAT(server->Take(), ElementsAre("SpeedUpUpgradeItem ItemId=workshop.0 Group=Slots",
                                          "CompleteUpgradeItem ItemId=workshop.0 Price=18 Group=Slots"));
  EXPECT_EQ(slot->Grade, 2);

  MessageRecorder messages(StaticType::UI);
  bool rejected = false;
  // The soft currency is spent, so this upgrade is refused with a message box. The caller hands in
  // what to do on rejection and the page it came from.
  EXPECT_FALSE(slot->LevelUp(client.Profile(), {server, [&] { rejected = true; }}, Page::Equipment));
  // Pressing every button in turn covers both outcomes: one runs the rejection, another asks for
  // the shop with the missing resource and that page.
  for (MessageButton* button : messages.Last(Message::NoResource).Get<MessageBoxParams>()->buttons)
    button->onClick();
  EXPECT_TRUE(rejected);
  EXPECT_THAT(messages.Texts(), testing::Contains("RequestPage Shop, resources.soft, Equipment"));

  auto* tasks = ServiceRecorder::Add<TaskRecorder>();
  // The hard currency was used up above, so the upgrade at once is paid in soft currency alone.
  client.Resource("resources.soft")->Set(1800.0);
  EXPECT_TRUE(slot->InstantUpgrade(client.Profile()));
  EXPECT_TRUE(slot->MaxGrade());
  // The recorder was added just before, so it has seen this one upgrade, which must be reported as
  // a single step.
  EXPECT_THAT(tasks->Take(), ElementsAre("tasks.upgradeCharacter 1"));
}

}  // namespace
}  // namespace Morvik
