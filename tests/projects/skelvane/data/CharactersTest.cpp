/*
 * Checks the hunt's characters from their stored records up to the upgrades, choices and refills
 * that a player makes with them. The first tests write a sparse record, read it back and look at
 * what reading has filled in. The others work on a client or device: recorders stand in for the
 * backend, ads and analytics and show what is sent, while restarts and reinstallations show what
 * is kept. Several tests depend on the order of their steps, since each builds on the amounts,
 * prices or answers that the one before it left.
 */
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/files/JsonHelper.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/characters/ReferenceCollectionContainerUnitsSV.h"
#include "projects/skelvane/data/tasks/DataQuestsSkelvane.h"
#include "tests/projects/skelvane/HuntClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/pages/Page.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {
namespace {

using engine::ExpectedError;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(CharacterRecords, AGradeThatIsReadChoosesItsCurrencyAndItsCards) {
  TestClient client;
  // In order: level, written price and cards, then the expected currency, price and cards. Cards
  // of 0 are replaced by the level plus 2, so level 5 needs 7, while a written 3 stays. At level 5
  // a price of 40 is raised to 2480 but 1500 is kept; the other levels keep their 40. Levels 4 and
  // 6 cost hard currency, 3 and 5 soft.
  const std::tuple<int64_t, double, double, const char*, double, double> cases[] = {
      {5, 40, 0, "resources.soft", 2480, 7},
      {5, 1500, 3, "resources.soft", 1500, 3},
      {6, 40, 0, "resources.hard", 40, 8},
      {4, 40, 0, "resources.hard", 40, 6},
      {3, 40, 0, "resources.soft", 40, 5}};
  for (const auto& [level, price, cards, currency, paid, needed] : cases) {
    SCOPED_TRACE(level);
    auto* written = New<ReferenceUnitGradeSkelvane>();
    written->level = level;
    written->price->amount = price;
    written->priceCards->amount = cards;
    // The rules apply when a record is read, so the grade is written out and built again; the
    // written object itself does not show them.
    auto* grade = New<ReferenceUnitGradeSkelvane>(written->Serialize());
    EXPECT_EQ(grade->price->ResourceId(), currency);
    EXPECT_EQ(grade->price->amount, paid);
    EXPECT_EQ(grade->priceCards->amount, needed);
    EXPECT_EQ(grade->order, level);
  }
}

TEST(CharacterRecords, ACharacterThatIsReadIsCompletedFromHisId) {
  TestClient client;
  ExpectedError added("Add reference", ExpectedError::anyNumber);
  auto* written = New<ReferenceUnitsSkelvane>();
  // Only the id and two bare grades are given. The ids of the grades, cards and rest time as well
  // as the two abilities have to be derived on reading.
  written->items = {New<ReferenceUnitSkelvane>()};
  written->items[0]->id = "units.x";
  for (const int64_t level : {0, 1}) {
    written->items[0]->grades->items.push_back(New<ReferenceUnitGradeSkelvane>());
    written->items[0]->grades->items.back()->level = level;
  }

  ReferenceCollectionContainerBase* holder =
      written->AddContainerScript(engine::SceneObject::Create("Holder"));
  holder->SetCollection(written->Clone());
  // A collection of another kind is turned away with an exception, and the holder keeps the units
  // it has, as the next line shows.
  EXPECT_THROW(holder->SetCollection(New<ReferenceAbilities>()), engine::InvalidCast);
  ReferenceUnitSkelvane* unit = As<ReferenceUnitsSkelvane>(holder->Collection())->items.at(0);
  EXPECT_EQ(unit->MaxLevel(), 1);
  // Levels out of range are clamped to the first and the last grade, so callers get a grade and no
  // null for -1 or 9.
  EXPECT_EQ(unit->GetGrade(-1)->Id(), "units.x.grades.0");
  EXPECT_EQ(unit->GetGrade(9)->Id(), "units.x.grades.1");
  EXPECT_EQ(unit->GetGrade(1)->priceCards->ResourceId(), "resources.cards.units.x");
  EXPECT_EQ(unit->restPrice->Requirement()->timeResource, "resources.time.rest.units.x");
  ASSERT_EQ(unit->abilities->items.size(), 2u);
  EXPECT_EQ(unit->abilities->GetAbilityLevel("ability.survivor.healing"), 4);
  EXPECT_EQ(unit->abilities->items[1]->level, 9);
  EXPECT_EQ(unit->abilities->items[1]->order, 1);
}

TEST(Characters, AnUpgradeIsPaidReportedAndSpedUpOnce) {
  HuntClient client;
  DataUnitSkelvane* mona = client.Character("units.mona");
  client.Choose("units.mona", 4);
  // The recorders come after the preparation, so that they hold only what the upgrade itself
  // sends.
  auto* server = ServiceRecorder::Add<ServerRecorder>();
  auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
  MessageRecorder messages(StaticType::UI);

  client.Resource("resources.soft")->Set(500.0);
  EXPECT_FALSE(mona->LevelUp(client.Profile()));
  MessageButton* toShop = messages.Last(Message::NoResource).Get<MessageBoxParams>()->buttons[1];
  // The button offers just what is missing: 2480 - 500 = 1980.
  EXPECT_EQ(toShop->text, "1980");
  toShop->onClick();
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<Page>(), Page::Shop);
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<std::string>(), "resources.soft");
  client.Resource("resources.soft")->Set(2500.0);
  // Now the money suffices but the cards do not. Both are checked before either is taken, so the
  // 2500 must still be there afterwards.
  EXPECT_FALSE(mona->LevelUp(client.Profile()));
  EXPECT_EQ(messages.Last(Message::NoResource).Get<MessageBoxParams>()->message,
            "You need more: Mona's cards.\nChests and good matches bring them.");
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 2500);

  client.Resource("resources.cards.units.mona")->Set(8.0);
  EXPECT_TRUE(mona->LevelUp(client.Profile()));
  // The upgrade takes 2480 of the 2500 coins and 7 of the 8 cards.
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 20);
  EXPECT_EQ(client.Resource("resources.cards.units.mona")->Value(), 1);
  EXPECT_EQ(messages.Count(Message::UnitUpgraded), 1);
  // The request names the level to be reached, 5, and the currency by its short code.
  EXPECT_THAT(
      server->Take(),
      ElementsAre("LevelUpUnit CharacterId=units.mona Level=5 PriceFromServer=True VirtualCurrency=SC"));
  server->answerScript(true, nullptr);
  // The purchase is reported with the new level 5, while the player's own data still says 4,
  // because the upgrade has only begun.
  EXPECT_THAT(analytics->Take(),
              ElementsAre(testing::HasSubstr("item_id=hero_upgrade/units.mona.name/5 value=2480"),
                          testing::HasSubstr("role=survivor hero_name=units.mona.name hero_level=4")));

  EXPECT_TRUE(mona->DownTime());
  // An upgrade can be sped up once; the second attempt is refused and leaves the 2400 that remain
  // as they are.
  EXPECT_FALSE(mona->DownTime());
  EXPECT_NEAR(mona->NextGrade()->priceTime->Left(), 2400, 0.01);
  EXPECT_FALSE(mona->GradeUpCheck());
}

TEST(Characters, TheFirstUpgradeKeepsTheChaptersThatMatchesHaveTold) {
  HuntClient client;
  DataUnitSkelvane* mona = client.Character("units.mona");
  // The test is about the step from level 0, the one at which the chapters already told must not
  // be counted anew.
  ASSERT_EQ(mona->Level, 0);
  while (mona->BiographyCount < 2) mona->IncrementBiographyCount();
  mona->OnGradeUp();
  EXPECT_EQ(mona->Level, 1);
  EXPECT_EQ(mona->BiographyCount, 2);
}

TEST(Characters, AnUpgradeOutlastsALoginAndEndsWhileTheGameIsClosed) {
  HuntDevice device;
  device->Choose("units.mona", 4);
  // Enough for the one upgrade: the 2480 leave 500, which the last check finds again, so no login
  // has charged it twice.
  device->Give("resources.soft", 2980);
  device->Give("resources.cards.units.mona", 7);
  DataQuestsSkelvane* tasks = device->Profile()->quests;
  // The task has to be active for the upgrade to count towards it. If it is not, it takes the
  // place of the first one.
  if (!tasks->AlreadyHasQuest("tasks.upgradeCharacter")) {
    tasks->Quests.erase(tasks->Quests.begin());
    tasks->ActivateQuest(tasks->GetQuest("tasks.upgradeCharacter"), 2, 0, device->Profile(), true);
  }
  ASSERT_TRUE(device->Character("units.mona")->LevelUp(device->Profile()));
  device->Character("units.mona")->DownTime();

  // 2400 remain after the speeding up, so 600 later the upgrade still runs, and the login must
  // also remember that it was sped up.
  device.Restart(600);
  DataUnitSkelvane* mona = device->Character("units.mona");
  EXPECT_EQ(std::tuple(mona->Level, mona->LevelUpProcess, mona->SpeedUpCount), std::tuple(4, true, 1));

  // The second pause completes the 2400. The upgrade ends during the login, the count of speed-ups
  // goes back to 0, and the task gets its single point although the game was closed.
  device.Restart(1800);
  mona = device->Character("units.mona");
  EXPECT_EQ(std::tuple(mona->Level, mona->LevelUpProcess, mona->SpeedUpCount), std::tuple(5, false, 0));
  EXPECT_TRUE(mona->MaxLevel());
  EXPECT_EQ(device->Resource("resources.tasks.upgradeCharacter")->Value(), 1);
  EXPECT_EQ(device->Profile()->quests->GetQuest("tasks.upgradeCharacter")->State(), QuestState::Completed);
  EXPECT_EQ(device->Resource("resources.soft")->Value(), 500);
}

TEST(Characters, ChoicesSlotsAndSkinsComeBackFromTheFileAndFromTheBackend) {
  HuntDevice device;
  DataUnitsSkelvane* units = device->Profile()->units;
  std::vector<std::string> owned;
  for (DataUnitSkelvane* unit : units->GetByTeam(-1)) {
    if (unit->Bought()) owned.push_back(unit->ReferenceId());
  }
  EXPECT_THAT(owned, ElementsAre("units.mona", "units.irons", "units.garik"));
  EXPECT_FALSE(units->GetRandom(units->GetByTeam(-1)));
  units->SetCurrent(device->Character("units.irons"));
  units->SetTeam(1);
  device.Restart();

  // Alone in a run, so that nothing else gets the file written.
  device->Run(1.1);
  device->Character("units.irons")->Inventory->Slots()[0]->SetItem("items.painkiller");
  device.Restart();
  device->Character("units.irons")->SetSkinActive(true);
  // The first round reads what the device has saved, the second starts without that and has only
  // the backend. The expectations are the same for both.
  for (const bool fromBackend : {false, true}) {
    fromBackend ? device.Reinstall() : device.Restart();
    units = device->Profile()->units;
    DataUnitSkelvane* irons = units->GetCurrent(0);
    EXPECT_EQ(irons->ReferenceId(), "units.irons");
    // With -1 the chosen team decides, and that was set to 1 above, so Garik is the answer
    // although Irons was the last one picked.
    EXPECT_EQ(units->GetCurrent(-1)->ReferenceId(), "units.garik");
    EXPECT_EQ(units->Items().size(), 9u);
    EXPECT_TRUE(irons->SkinActive());
    EXPECT_EQ(irons->BiographyCount, 1);
    EXPECT_EQ(irons->CurrentProfession(), 1);
    EXPECT_TRUE(irons->GetAbilityBinding("ability.survivor.sprint")->GetAvailable(irons->Level));
    EXPECT_FALSE(irons->GetAbilityBinding("ability.survivor.spiderSense")->GetAvailable(irons->Level));
    ASSERT_EQ(irons->Inventory->Items().size(), 3u);
    // Compares pointers: the slot has to refer to the profile's own item and not to a copy of it.
    EXPECT_EQ(irons->Inventory->Slots()[0]->Item(), device->Item("items.painkiller"));
    EXPECT_FALSE(irons->Inventory->Slots()[1]->Item());
    EXPECT_FALSE(irons->Inventory->Slots()[1]->GetAvailable(irons->Level));
  }
}

TEST(Characters, ASavedRecordIsKeptWithinBounds) {
  HuntClient client;
  DataUnitSkelvane* tessa = client.Character("units.tessa");
  Dictionary* saved = tessa->Serialize();
  saved->Set("level", int64_t{12});
  saved->Set("biography", int64_t{3});
  saved->Set("profession.7", true);
  tessa->Deserealize(saved);
  // Level 12 is brought down to 6, one above the last grade, and the current grade is then that
  // last one, of level 5.
  EXPECT_EQ(tessa->Level, 6);
  EXPECT_EQ(tessa->CurrentGrade(), tessa->GetGrade(5));
  EXPECT_EQ(tessa->CurrentProfession(), 7);
  // The 3 from the record is already the upper bound, so counting further changes nothing.
  tessa->IncrementBiographyCount();
  EXPECT_EQ(tessa->BiographyCount, 3);
  tessa->UnlockProfession(1);
  // What is unlocked as 1 is found in the saved record under the number 2.
  EXPECT_TRUE(tessa->Serialize()->Get<bool>("profession.2"));

  // A character that the game no longer has is dropped.
  ExpectedError unknown("units.gone", ExpectedError::anyNumber);
  saved->Set("id", "other");
  saved->Set("refId", "units.gone");
  // Even a record that claims a running upgrade must be dropped quietly; the nine known characters
  // stay.
  saved->Set("levelUpProcess", true);
  auto* items = New<engine::List>();
  items->values = {saved};
  client.Profile()->units->Load(New<Dictionary>(Dictionary{{"items", items}}));
  EXPECT_EQ(client.Profile()->units->Items().size(), 9u);
}

TEST(Characters, ADefectIsDroppedFromTheBindingsThatAreLoaded) {
  HuntClient client;
  DataUnitSkelvane* mona = client.Character("units.mona");
  ReferenceAbilityBinding* healing = mona->GetAbilityBinding("ability.survivor.healing")->Reference();
  EXPECT_TRUE(mona->Abilities->HasPermanent());
  EXPECT_FALSE(mona->IsSuspended(healing->Ability()));
  // The order is changed in the reference, which the binding reads at once, so no reload is needed
  // for the ability to count as suspended.
  healing->order = 101;
  EXPECT_TRUE(mona->IsSuspended(healing->Ability()));

  healing->Ability()->tags.push_back("Defect");
  // Unlike the order, the tag has an effect only when bindings are loaded, hence the round through
  // the saved form. The healing binding is then gone, and without it the ability is no longer
  // suspended despite its order of 101.
  mona->Deserealize(mona->Serialize());
  EXPECT_EQ(mona->Abilities->Items().size(), 5u);
  EXPECT_FALSE(mona->GetBindingByRefId("ability.survivor.healing"));
  EXPECT_FALSE(mona->IsSuspended(healing->Ability()));
}

TEST(Characters, TheBackendSetsThePricesOfAGrade) {
  HuntClient client;
  DataUnitSkelvane* mona = client.Character("units.mona");
  // Each call leaves its prices in the grade, so the results below depend on the order of the
  // calls.
  const auto pricesAfter = [&](const char* json) {
    mona->SetGrade(JsonHelper::FromJSON(json));
    ReferenceUnitGradeSkelvane* grade = mona->GetGrade(2);
    return engine::Text::Format("{0} {1}, {2} {3}", grade->price->amount, grade->price->ResourceId(),
                                grade->priceCards->amount, grade->priceCards->ResourceId());
  };
  EXPECT_EQ(pricesAfter(R"({"grade": 2})"), "400 resources.soft, 0 resources.cards.units.mona");
  EXPECT_EQ(
      pricesAfter(R"({"grade": 2, "cards": 3, "units.mona": 9, "priceResource": "HC", "priceAmount": 5})"),
      "5 resources.hard, 9 resources.cards.units.mona");
  EXPECT_EQ(pricesAfter(R"({"grade": 2, "prices": {"units.mona": {"price": {"refId": "SC", "amount": 7},
                            "priceCards": {"refId": "resources.cards.units.irons", "amount": 2}}}})"),
            "7 resources.soft, 2 resources.cards.units.irons");
  ExpectedError unknown("short id 'XX'");
  // The unknown currency leaves the 7 soft of the call before untouched, while the number of cards
  // is still taken over.
  EXPECT_EQ(pricesAfter(R"({"grade": 2, "cards": 1, "priceResource": "XX", "priceAmount": 5})"),
            "7 resources.soft, 1 resources.cards.units.irons");
}

TEST(Characters, ARefillIsAnsweredOnceAndReportedOnlyWhenItIsPaid) {
  HuntClient client;
  DataUnitSkelvane* mona = client.Character("units.mona");
  auto* server = ServiceRecorder::Add<ServerRecorder>();
  auto* ads = ServiceRecorder::Add<AdsRecorder>();
  // Each of the four calls has to add exactly one entry, at the moment when its outcome is known.
  std::vector<bool> answers;
  const engine::Event<bool> callback(server, [&](bool result) { answers.push_back(result); });

  ads->isAvailable = false;
  mona->BuyRest(client.Profile(), callback, PriceBase::ADS);
  ads->isAvailable = true;
  // This ad starts but is not finished yet, so no answer comes until Finish. The two refusals
  // around it are answered at once, and none of this reaches the backend.
  mona->BuyRest(client.Profile(), callback, PriceBase::ADS);
  client.Resource("resources.hard")->Set(0.0);
  mona->BuyRest(client.Profile(), callback, PriceBase::HardValute);
  EXPECT_THAT(answers, ElementsAre(false, false));
  EXPECT_THAT(server->Take(), IsEmpty());

  mona->Reference()->restPrice->Requirement()->UpdateByPercent(0.25f);
  // A quarter of the rest time counts with the factor 0.3, which gives 0.075.
  EXPECT_NEAR(mona->RestCoefficient(), 0.25f * 0.3f, 1e-4);
  ads->Finish(true);
  EXPECT_EQ(mona->Rest()->current, 1);
  client.Resource("resources.hard")->Set(1.0);
  mona->BuyRest(client.Profile(), callback, PriceBase::HardValute);
  // The third entry belongs to the second call, whose ad has now been watched, and the last one to
  // the refill paid with the single hard coin. Only these two are reported, in that order.
  EXPECT_THAT(answers, ElementsAre(false, false, true, true));
  EXPECT_THAT(server->Take(), ElementsAre("RestoreEnergy CharacterId=units.mona ADS=True",
                                          "RestoreEnergy CharacterId=units.mona"));
}

}  // namespace
}  // namespace Morvik
