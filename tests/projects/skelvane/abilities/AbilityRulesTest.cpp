/*
 * Checks the rules of abilities and items by playing short simulated matches and comparing what
 * the hunter's and the survivor's clients hold afterwards. A typical test sets stats, hands out an
 * ability, uses it, runs a stretch of time and then reads conditions, cooldowns, objects or
 * recorded messages. Units, logics and objects have a copy on each client, and the second argument
 * of the accessors says whose copy is meant. Static accessors and message recorders work on
 * whichever client is current. A call on the duel that names a client also makes it current, so
 * the order of such calls matters even where the result is dropped.
 */
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/IInteractiveDispatcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/stats/ISettingsContainer.h"
#include "economy/bonuses/PickupBonuses.h"
#include "engine/device/Input.h"
#include "projects/skelvane/abilities/IAbilityInBattle.h"
#include "projects/skelvane/abilities/effects/ObjectsContainer.h"
#include "projects/skelvane/abilities/inventory/UnitInventory.h"
#include "projects/skelvane/abilities/logics/BonusApplierSV.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/map/traps/ObjectController.h"
#include "tests/projects/skelvane/abilities/Duel.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/pages/Page.h"
#include "units/spawning/SpawnType.h"

namespace Morvik {
namespace {

using enum Duel::Side;
using engine::Vector3;
using testing::ElementsAre;

// The kind of message is tested first, so the parameters are read as a Page only for page
// requests, not for the other messages in the recorder.
int32_t CountPageRequests(const MessageRecorder& messages, Page page) {
  return std::ranges::count_if(messages.Entries(), [&](const MessageRecorder::Entry& entry) {
    return entry.message == Message::RequestPage && entry.parameters.Get<Page>() == page;
  });
}

// Logics

TEST(AbilityLogics, EveryIdMakesItsLogicAndSixteenDoSoInThePlainApplier) {
  TestClient client;
  // The order of the two lists carries the test: these 16 ids are read first, and the countdown
  // below treats exactly them as known to the plain applier. An id added here needs a higher start
  // value there.
  const std::string inBoth =
      "settings.favorite settings.MGPursuit settings.eavesdrop settings.vitality settings.respawn "
      "settings.woodWorker settings.teleport settings.toxicity settings.hunting settings.propertyDamage "
      "settings.ram settings.nimble items.lockpicks settings.picklock settings.healing settings.memories";
  const std::string inTheHunt =
      "settings.adrenaline settings.aura.ironWill settings.aura.spiderSense items.bodyArmor "
      "settings.miniGameCageDamage items.dynamite settings.fastResqueTarget items.headphones "
      "settings.ironWill "
      "settings.MGCageDamage settings.MGCageUpgrade settings.MGInteraction items.money settings.monkery "
      "items.nomadrenaline items.pda items.painkiller settings.perfectHearing settings.perfectInteraction "
      "settings.repairInjured items.sedative settings.spiderSense items.ticket items.trap settings.vomit "
      "settings.woodCutter settings.miniGameAlertMan settings.MGAmbre items.club settings.concentration "
      "settings.drink settings.fear settings.frighten settings.fromTheCorner settings.headStrike "
      "settings.infection settings.lastManStanding settings.miniGameAlert settings.miniGameCage "
      "settings.miniGameInspiration items.muzzle items.nomadYellow settings.ownBlood settings.sprint "
      "items.transponder";
  const Ref<BonusApplier> hunt = New<BonusApplierSV>(), plain = New<BonusApplier>();
  std::set<std::type_index> classes;
  std::istringstream ids(inBoth + " " + inTheHunt);
  // Counts down with each id, so it is positive for the first 16 only: 16 at the first id, 1 at
  // the sixteenth, 0 at the seventeenth. From there on the plain applier must return null.
  int32_t shared = 16;
  for (std::string id; ids >> id; shared--) {
    TimeBonusLogic* logic = hunt->CreateBonusLogic(id);
    ASSERT_TRUE(logic) << id;
    classes.emplace(typeid(*logic));
    TimeBonusLogic* copy = plain->CreateBonusLogic(id);
    ASSERT_EQ(copy != nullptr, shared > 0) << id;
    if (copy) {
      // Both appliers make the same class for a shared id, with one exception: for the lockpicks
      // the hunt has a logic of its own, so there the types must differ.
      EXPECT_EQ(typeid(*copy) == typeid(*logic), id != ItemId::lockpicks) << id;
    }
  }
  // 16 shared ids and 45 of the hunt make 61, so no two ids may end up with the same class.
  EXPECT_EQ(classes.size(), 61);
  EXPECT_TRUE(As<TimeBonusMagnet>(hunt->CreateBonusLogic("magnet")));
  // Ids are case-sensitive: "settings.sprint" from the list above makes a logic, this spelling
  // makes none.
  EXPECT_FALSE(hunt->CreateBonusLogic("settings.Sprint"));
}

// The sprint

TEST(AbilitySprint, ItsCooldownGrowsWithTheDistanceAndCountsFromTheStart) {
  Duel duel;
  duel.Give(survivor, AbilityId::sprint);
  // The numbers fit 21 seconds plus 5 for each whole metre, held to 120 at most. 19.9 metres count
  // as 19 and give 21 + 95 = 116; 20 would give 121 and are cut to 120; 0.9 counts as 0 and leaves
  // 21.
  for (auto [distance, cooldown] : {std::pair{19.9f, 116.f}, {20.f, 120.f}, {0.9f, 21.f}}) {
    duel.Use(survivor, AbilityId::sprint);
    duel.Run(0.5);
    duel.Abilities(survivor)->StopBonus(LogicId::sprint, {distance});
    TimeBonusLogic* sprint = duel.Logic(survivor, LogicId::sprint);
    EXPECT_EQ(sprint->CooldownClamper()->max, cooldown);
    // Half a second has already passed although the sprint was stopped only now: the cooldown runs
    // from the use, not from the stop.
    EXPECT_NEAR(sprint->CooldownClamper()->current, 0.5, 0.03);
    // Brings the cooldown to half a second before its end: 0.5 + (cooldown - 1). It is therefore
    // still closed in the next line, and open after another 0.6 seconds. The tolerance of 0.03
    // above is small enough not to upset either check.
    sprint->FastenCooldown(cooldown - 1);
    EXPECT_FALSE(duel.IsAvailable(survivor, AbilityId::sprint));
    duel.Run(0.6);
    EXPECT_TRUE(duel.IsAvailable(survivor, AbilityId::sprint));
  }
}

TEST(AbilitySprint, AWallEndsItButTheGroundDoesNot) {
  Duel duel;
  duel.Give(survivor, AbilityId::sprint);
  duel.Place(hunter, {-20, 0, 0});
  // Called only to make the survivor's client current, so that the task recorder is added to that
  // client's services.
  duel.Unit(survivor);
  auto* tasks = ServiceRecorder::Add<TaskRecorder>();
  duel.Use(survivor, AbilityId::sprint);
  TimeBonusLogic* sprint = duel.Logic(survivor, LogicId::sprint);
  duel.Run(sprint->Duration() - 0.1);
  EXPECT_TRUE(sprint->Active);
  duel.Run(0.2);
  EXPECT_FALSE(sprint->Active);
  // A sprint that runs its full duration leaves the cooldown at the base of 21. Only the one that
  // the wall cuts short below is charged for its distance.
  EXPECT_EQ(sprint->CooldownClamper()->max, 21);
  EXPECT_THAT(tasks->Take(), ElementsAre("tasks.sprint50 1"));

  duel.Place(survivor, {0, 0, 0});
  duel.BuildWall({0, 0, 11});
  // The first sprint has left a cooldown that would refuse the second one.
  duel.Logic(survivor, LogicId::sprint)->ResetCooldown();
  duel.Use(survivor, AbilityId::sprint);
  duel.Run(3);
  EXPECT_FALSE(sprint->Active);
  // The wall stands at 11 metres and ten whole metres are charged, hence 21 + 50 = 71.
  EXPECT_EQ(sprint->CooldownClamper()->max, 21 + 5 * 10);
}

// First aid

TEST(AbilityHealing, IsSpentOnlyOnWounds) {
  Duel duel;
  duel.Give(survivor, AbilityId::healing);
  EXPECT_FALSE(duel.IsAvailable(survivor, AbilityId::healing));
  duel.SetHP(survivor, 40);
  EXPECT_TRUE(duel.IsAvailable(survivor, AbilityId::healing));
  // A wound alone is not enough: the same ability that was open a line ago is closed to a
  // prisoner.
  duel.Imprison(0);
  EXPECT_FALSE(duel.IsAvailable(survivor, AbilityId::healing));
}

// Timed effects and auras

TEST(AbilityEffects, TheTimerCountsTenthsInSinglePrecision) {
  Duel duel;
  // A pass comes every tenth of a second, which is five frames of 0.02. Thirty steps of 0.1 don't
  // quite use up 3 seconds in single precision, so a 31st pass follows and the stun lasts 155
  // frames instead of 150. For 2 seconds the steps suffice, and it is 100.
  for (auto [seconds, passes] : {std::pair{2.f, 20}, {3.f, 31}, {6.f, 61}}) {
    // Each round begins right after a pass, when the stun before it has just ended.
    auto stun = [&](float time) {
      Settings* stats = New<Settings>();
      stats->Set(SettingName::Stun, New<Clamper>(time));
      duel.Unit(hunter)->SetAbilityEffectLocal(ItemId::club, {stats});
      int32_t frames = 0;
      // The limit of 400 frames is 8 seconds, well above the longest expected stun of 305 frames.
      // A stun that never ends thus fails the comparison instead of hanging the test.
      for (; duel.Has(hunter, UnitCondition::Stun) && frames < 400; frames++) duel.Run(0.02);
      return frames;
    };
    // This short stun only brings the clock into step with the passes. Without it the first pass
    // could come after fewer than five frames, and the count would depend on what ran before.
    stun(0.05f);
    EXPECT_EQ(stun(seconds), passes * 5);
  }
}

TEST(AbilityMonkery, StunsOncePerUseAndHealsOnceOnEveryClient) {
  Duel duel({.survivor = "units.tenzin"});
  duel.Give(survivor, ItemId::bodyArmor);
  duel.SetHP(survivor, 20);
  const float gain = duel.Stat(AbilityId::monkery, SettingName::HP);
  duel.Use(survivor, AbilityId::monkery);
  duel.Run(2.2);
  for (Duel::Side client : Duel::both) {
    // Two portions of healing fit into the 2.2 seconds. If the unit were healed once for each
    // client, the health would be above 20 + 2 * gain; if only its own client healed it, the other
    // copy would still be at 20.
    EXPECT_FLOAT_EQ(duel.Unit(survivor, client)->DamageProcessor()->CurrentHP(), 20 + 2 * gain);
    // The armor given above is still whole, so channeling neither spends it nor adds to it.
    EXPECT_EQ(duel.Unit(survivor, client)->DamageProcessor()->ImmuneToHit(), 1);
  }
  EXPECT_FALSE(duel.IsAvailable(survivor, "ability.survivor.ironWill"))
      << "not even passive ones while channeling";

  // Steps out to 9 metres and back to 3. The check in between proves that no earlier stun is still
  // running, so the result tells only whether this approach caused one.
  auto comeNear = [&] {
    duel.Place(hunter, {0, 0, 9});
    EXPECT_FALSE(duel.Has(hunter, UnitCondition::Stun));
    duel.Place(hunter, {0, 0, 3});
    return duel.Has(hunter, UnitCondition::Stun);
  };
  EXPECT_TRUE(comeNear());
  // The second approach during the same use must have no effect. Only after the ability has been
  // stopped and used again does an approach stun once more.
  EXPECT_FALSE(comeNear());

  duel.Abilities(survivor)->StopChannelingAbilities();
  duel.Run(0.6);
  EXPECT_FALSE(duel.Logic(survivor, LogicId::monkery, hunter)->Active);
  duel.Logic(survivor, LogicId::monkery)->ResetCooldown();
  duel.Use(survivor, AbilityId::monkery);
  EXPECT_TRUE(comeNear());
}

TEST(AbilityMonkery, EndsWithAKnockDown) {
  Duel duel({.survivor = "units.tenzin"});
  duel.Use(survivor, AbilityId::monkery);
  duel.Run(0.5);
  duel.match.Wound(survivor, 1000);
  // Longer than the healing took to come twice in the test above, so a channel that survived the
  // knock-down would show up as health above 0.
  duel.Run(2.2);
  for (Duel::Side client : Duel::both) {
    EXPECT_FALSE(duel.Logic(survivor, LogicId::monkery, client)->Active);
    EXPECT_EQ(duel.Unit(survivor, client)->DamageProcessor()->CurrentHP(), 0);
    EXPECT_TRUE(duel.Unit(survivor, client)->PlayerHasState(PlayerState::Knocked));
  }
}

TEST(AbilityAuras, ReachAlliesInRangeAndInSight) {
  Duel duel({.survivor = "units.tenzin", .level = 2});
  const std::string aura = "ability.survivor.aura.ironWill";
  const float radius = duel.Stat(aura, SettingName::Radius);
  // The bots are numbered after the clients' own characters, survivors first, so this is a
  // survivor whom a bot plays.
  constexpr int32_t ally = 2;
  duel.BuildWall({0, 0, 2});
  duel.Move(hunter, {-3, 0, 0});
  // The first two places lie on the open x axis, a metre inside and a metre outside the radius.
  // The last two are equally far away, but the wall at z = 2 hides only the one at z = 4. The
  // hunter stands in range all the time and must never get the aura.
  for (auto [place, reached] : {std::pair{Vector3{radius - 1, 0, 0}, true},
                                {{radius + 1, 0, 0}, false},
                                {{0, 0, -4}, true},
                                {{0, 0, 4}, false}}) {
    duel.match.Move(ally, Duel::origin + place);
    duel.Run(0.5);
    for (Duel::Side client : Duel::both) {
      EXPECT_FALSE(duel.Unit(hunter, client)->HasAura(aura));
      // The match answers for the current client, which the duel's call in the line above has just
      // set. With the two lines swapped, this one would read the copy of the previous client.
      EXPECT_EQ(duel.match.Unit(ally)->HasAura(aura), reached);
    }
  }
}

TEST(AbilityEffects, WhatAUnitDidToOthersEndsWithIt) {
  Duel duel;
  duel.Give(hunter, "ability.maniac.eavesdrop");
  duel.Give(hunter, AbilityId::hunting);
  duel.Use(hunter, AbilityId::hunting);
  duel.Use(hunter, "ability.maniac.eavesdrop");
  duel.Run(0.2);
  ASSERT_TRUE(duel.Unit(survivor)->HasAbilityEffect(LogicId::eavesdrop));
  // Must exist before the hunter's unit is destroyed, since the replacement by a bot is reported
  // as an error.
  engine::ExpectedError replaced("SPAWN BOT");
  // Destroys only the copy on the survivor's client, and only that client then runs a frame. The
  // effects must therefore be cleared locally, without word from the hunter's client.
  engine::Scenes::Destroy(duel.Unit(hunter, survivor)->object);
  duel.Client(survivor).Frame(0.02);
  EXPECT_FALSE(duel.Unit(survivor)->HasAbilityEffect(LogicId::eavesdrop));
  EXPECT_EQ(duel.Unit(survivor)->TrailAbilityCoeff(), 1);
}

TEST(AbilityEffects, OnlyTheVictimsScreenIsToldOfAPanic) {
  Duel duel({.hunter = "units.agatha"});
  duel.Place(hunter, {0, 0, 6});
  // A recorder listens on the client that is current when it is made, so each client is selected
  // just before its recorder.
  duel.Client(hunter);
  MessageRecorder onlooker(StaticType::UI);
  duel.Client(survivor);
  MessageRecorder victim(StaticType::UI);
  duel.Use(hunter, AbilityId::frighten);
  duel.Run(0.2);
  EXPECT_EQ(onlooker.Count(Message::AbilityEffect), 0);
  EXPECT_EQ(victim.Count(Message::AbilityEffect), 1);
}

// Drugs

TEST(AbilityYellowDrug, WearsOffEveryCopyAndOnlyItsVictimHallucinates) {
  Duel duel;
  // With an effect of one second, the first check at 0.8 seconds finds it acting and the second at
  // 1.6 finds it gone, on both copies.
  duel.SetStat(ItemId::nomadYellow, SettingName::Spending, 1);
  duel.Give(hunter, ItemId::nomadYellow);
  duel.Client(hunter);
  MessageRecorder onlooker(StaticType::UI);
  duel.Use(hunter, ItemId::nomadYellow);
  for (bool acts : {true, false}) {
    duel.Run(0.8);
    for (Duel::Side client : Duel::both)
      EXPECT_EQ(duel.Unit(survivor, client)->HasAbilityEffect(ItemId::nomadYellow), acts);
  }
  EXPECT_EQ(onlooker.Count(Message::DrugEffect), 0);
}

TEST(AbilitySedative, EndsAPanicWithItsAnimationAndWardsOffTheNext) {
  Duel duel({.hunter = "units.agatha"});
  duel.Place(hunter, {0, 0, 6});
  duel.Give(survivor, ItemId::sedative, 1);
  duel.Use(hunter, AbilityId::frighten);
  duel.Run(0.2);
  duel.Use(survivor, ItemId::sedative);
  duel.Run(0.2);
  // Using the pills doesn't stop the panic at once. It lasts while they are being taken and ends
  // with that action.
  EXPECT_TRUE(duel.Has(survivor, UnitCondition::Panic));
  duel.RunUntil(
      "the pills are down", [&] { return !duel.Has(survivor, UnitCondition::ActionOnTheFly); }, 3);
  duel.Run(0.1);
  for (Duel::Side client : Duel::both) EXPECT_FALSE(duel.Unit(survivor, client)->IsPanicking());

  duel.RunUntil(
      "she can act again", [&] { return !duel.Unit(hunter)->IsBusy(); }, 3);
  duel.Logic(hunter, LogicId::frighten)->ResetCooldown();
  // The id of the last use as the survivor's client knows it. If it is unchanged after the second
  // attempt, that use never arrived there, and the hunter's ability is still available because the
  // attempt has cost her no cooldown.
  const std::string lastUse = duel.Logic(hunter, LogicId::frighten, survivor)->ID();
  duel.Use(hunter, AbilityId::frighten);
  duel.Run(0.2);
  EXPECT_EQ(duel.Logic(hunter, LogicId::frighten, survivor)->ID(), lastUse);
  EXPECT_TRUE(duel.IsAvailable(hunter, AbilityId::frighten));
}

TEST(AbilityMemories, TheStrikeIgnoresArmorOnEveryClientUnlessAStrongSedativeActs) {
  Duel duel;
  // The durations are matched: the strike is due after 2 seconds while the sedative holds for 2.5.
  // In the first round it still protects; the 2.6 seconds of that round outlast it, so the second
  // strike kills. The chance of 100 leaves nothing to the draw.
  duel.SetStat(AbilityId::memories, SettingName::Duration, 2);
  duel.SetStat(AbilityId::memories, SettingName::Chance, 100);
  duel.SetStat(ItemId::sedative, SettingName::Spending, 2.5f, 3);
  duel.Give(hunter, AbilityId::memories);
  duel.Give(survivor, ItemId::bodyArmor);
  duel.Give(survivor, ItemId::sedative, 3);
  duel.Use(survivor, ItemId::sedative);
  duel.RunUntil(
      "the sedative acts", [&] { return duel.Unit(survivor)->IsSedated(); }, 3);
  for (bool struck : {false, true}) {
    duel.Use(hunter, AbilityId::memories);
    duel.Run(2.6);
    for (Duel::Side client : Duel::both) {
      EXPECT_EQ(duel.Unit(survivor, client)->DamageProcessor()->IsDead(), struck);
      // The armor is untouched in both rounds: it neither saves him from the strike nor is spent
      // by it.
      EXPECT_EQ(duel.Unit(survivor, client)->DamageProcessor()->ImmuneToHit(), 1);
    }
  }
}

TEST(AbilityInfection, GivesOneFitForEachChargeAndOnlyToTheHealthy) {
  Duel duel;
  for (SettingName stat : {SettingName::TimeIn, SettingName::TimeOut})
    duel.SetStat(AbilityId::infection, stat, 0.4f);
  duel.SetStat(AbilityId::infection, SettingName::Duration, 0.2f);
  duel.Give(hunter, AbilityId::infection);
  // Wounded, the survivor gets no fits, so the charges of all three uses pile up until his health
  // is restored below.
  duel.SetHP(survivor, 50);
  // The first leaves nothing behind, and the last adds to the second.
  for (int32_t charges : {0, 1, 2}) {
    duel.Logic(hunter, LogicId::alertMan)->SetCounter(charges);
    duel.Use(hunter, AbilityId::infection);
    duel.Run(0.5);
    EXPECT_EQ(duel.Logic(hunter, LogicId::alertMan)->Counter(), 0);
  }
  duel.SetHP(survivor, 100);
  int32_t fits = 0;
  // Counts the frames in which a stun begins: the exchange stores the new state and returns the
  // old one before the new one is read. The states 0, 1, 1, 0, 1 make two fits. The 200 frames
  // cover 4 seconds, and 0 + 1 + 2 charges must give three fits.
  for (int32_t frame = 0, stunned = 0; frame < 200; frame++, duel.Run(0.02))
    fits += !std::exchange(stunned, duel.Has(survivor, UnitCondition::Stun)) && stunned;
  EXPECT_EQ(fits, 3);
  EXPECT_TRUE(duel.Abilities(survivor)->AbilitiesCoroutines().empty());
}

TEST(AbilityInfection, EndsWhateverCountAnotherClientHasSent) {
  Duel duel;
  for (SettingName stat : {SettingName::TimeIn, SettingName::TimeOut, SettingName::Duration})
    duel.SetStat(AbilityId::infection, stat, 0);
  duel.Give(hunter, AbilityId::infection);
  UnitControllerSkelvane *sender = duel.Unit(hunter, survivor), *victim = duel.Unit(survivor);
  for (int32_t use = 0; use < 2; use++) {
    // Feeds the message straight to the receiving side, on the survivor's client, with the largest
    // count an int32_t can hold. It comes twice because charges add up, and the sum of two such
    // counts doesn't fit the type.
    sender->UseAbilityReceived(AbilityId::infection, {sender->ViewID(), victim->ViewID(),
                                                      AbilityId::infection, INT32_MAX, uint8_t{0}, victim});
  }
  duel.RunUntil(
      "the infection is over", [&] { return duel.Abilities(survivor)->AbilitiesCoroutines().empty(); }, 20);
}

// What lasts for the match

TEST(AbilityFromTheCorner, StartlesBothOnlyAfterTheHunterWasHiddenLongEnough) {
  Duel duel({.survivor = "units.irons", .level = 1});
  constexpr float hiding = 2;
  duel.SetStat(AbilityId::fromTheCorner, SettingName::DeltaTime, hiding);
  duel.BuildWall({0, 0, 2});
  auto hideAndAppear = [&](float seconds) {
    duel.Place(hunter, {0, 0, 4});
    duel.Run(seconds);
    duel.Move(hunter, {4, 0, 0});
  };
  duel.Place(hunter, {4, 0, 0});
  duel.Run(1);
  // Two rounds of one second hidden add up to the required two, yet nothing happens: each
  // appearance starts the count anew.
  for (int32_t round = 0; round < 2; round++) {
    hideAndAppear(hiding / 2);
    duel.Run(0.6);
    EXPECT_FALSE(duel.Has(hunter, UnitCondition::ActionFull));
  }

  duel.Client(survivor);
  MessageRecorder messages(StaticType::UI);
  hideAndAppear(hiding);
  // The times below are measured from the moment the hunter is held. The survivor's speed-up
  // begins between 0.4 and 0.6 seconds after it, and the hunter is free again between 0.94 and
  // 1.04.
  duel.RunUntil(
      "the hunter is held", [&] { return duel.Has(hunter, UnitCondition::ActionFull); }, 1);
  duel.Run(0.4);
  EXPECT_FALSE(duel.Unit(survivor)->speed.SpeedUpCor());
  duel.Run(0.2);
  EXPECT_TRUE(duel.Unit(survivor)->speed.SpeedUpCor());
  duel.Run(0.34);
  EXPECT_TRUE(duel.Has(hunter, UnitCondition::ActionFull));
  duel.Run(0.1);
  EXPECT_FALSE(duel.Has(hunter, UnitCondition::ActionFull));
  EXPECT_EQ(messages.Count(Message::CameraAnimation), 1);
}

TEST(AbilityAmbre, WalkingRunsHisBreathOutAndSuccessesHastenTheVomit) {
  // Static, so that the lambda below needs no capture for it.
  static constexpr float breath = 10;
  Duel duel({.hunter = "units.lucky", .prepare = [] {
               Duel::Record(AbilityId::ambre)->Settings()->Set(SettingName::DeltaTime, New<Clamper>(breath));
             }});
  duel.Place(hunter, {10, 0, 0});
  duel.Run(2);
  duel.Unit(hunter);
  MessageRecorder messages(StaticType::UI);
  duel.Client(hunter).Of<engine::Input>().Press(engine::Key::W);
  // The checks bracket the 10 seconds of breath: at 9.8 the warning effect is on and the mini-game
  // hasn't been asked for, at 10.2 the page has been requested and the effect is off.
  duel.Run(breath - 0.2);
  EXPECT_EQ(CountPageRequests(messages, Page::MGCloud), 0);
  EXPECT_EQ(messages.Count(Message::FullScreenEffect), 1);
  duel.Run(0.4);
  EXPECT_EQ(CountPageRequests(messages, Page::MGCloud), 1);
  EXPECT_EQ(messages.Count(Message::FullScreenEffectOff), 1);

  duel.Use(hunter, AbilityId::vomit);
  Clamper* cooldown = duel.Logic(hunter, LogicId::vomit)->CooldownClamper();
  // No time passes between the use and this call, so the whole 6 seconds on the cooldown come from
  // the success of 3. A success of 0 adds nothing.
  duel.Abilities(hunter)->MiniGameCloudSuccess(3);
  EXPECT_EQ(cooldown->current, 6);
  duel.Abilities(hunter)->MiniGameCloudSuccess(0);
  EXPECT_EQ(cooldown->current, 6);
  EXPECT_EQ(duel.Logic(hunter, LogicId::ambre)->Counter(), 2);
}

TEST(AbilityAmbre, HeHoldsHisBreathWhileHeWorks) {
  Duel duel({.hunter = "units.lucky", .prepare = [] {
               Duel::Record(AbilityId::ambre)->Settings()->Set(SettingName::DeltaTime, New<Clamper>(4));
             }});
  duel.Run(2);
  duel.Unit(hunter)->AddCondition(UnitCondition::Interaction);
  MessageRecorder messages(StaticType::UI);
  // By now the 4 seconds of breath are long over, but the page is held back while he works. It
  // then comes within a tenth of a second of his stopping; a breath that began anew would take
  // seconds.
  duel.Run(6);
  EXPECT_EQ(CountPageRequests(messages, Page::MGCloud), 0);
  duel.Unit(hunter)->RemoveCondition(UnitCondition::Interaction);
  duel.Run(0.1);
  EXPECT_EQ(CountPageRequests(messages, Page::MGCloud), 1);
}

TEST(AbilityAmbre, TheCloudsSpreadWithTheCounterUpToFourteenMetres) {
  Duel duel({.hunter = "units.lucky"});
  duel.SetStat(AbilityId::ambre, SettingName::Spacing, 0.1f);
  duel.SetStat(AbilityId::ambre, SettingName::Accelerate, 1);
  duel.Place(hunter, {0, 0, 30});
  auto farthestCloud = [&](Duel::Side client) {
    // Distances are taken from the same client's copy of the hunter. Without clouds the result is
    // 0, which fails the check below.
    const Vector3 centre = duel.Unit(hunter, client)->transform->Position();
    float farthest = 0;
    for (ObjectController* cloud : duel.Objects(client))
      farthest = std::max(farthest, cloud->transform->Position().DistanceTo(centre));
    return farthest;
  };
  for (auto [counter, spread] : {std::pair{4, 1.f}, {200, 14.f}}) {
    duel.Logic(hunter, LogicId::ambre)->SetCounter(counter);
    duel.Run(3.5);
    // Allows 0.755 to 1.005 of the spread: the farthest cloud must come near the edge and not pass
    // it. A counter of 200 must stay within about 14 metres.
    for (Duel::Side client : Duel::both) EXPECT_NEAR(farthestCloud(client), spread * 0.88f, spread * 0.125f);
  }
  duel.Logic(hunter, LogicId::ambre)->SetCounter(0);
  duel.Run(6.5);
  for (Duel::Side client : Duel::both) EXPECT_TRUE(duel.Objects(client).empty());
}

TEST(AbilityAmbre, TheCloudsGoWithTheHunterAndANewHostTakesThemOver) {
  engine::ExpectedError replaced("SPAWN BOT!!", engine::ExpectedError::anyNumber);
  HuntMatch match({.characters = {"units.lucky", "units.mona", "units.irons"}});
  // Reads the container of the current client, so a scope from On must be alive when it is called.
  // Entries may be null and are skipped.
  const auto countClouds = [] {
    return std::ranges::count_if(
        As<ObjectsContainer>(BehaviourBase::ObjectsContainer())->Instances(),
        [](ObjectController* each) { return each && each->Type() == ObjectControllerType::Stench; });
  };
  // Whoever hosts the hunter quits: first she herself, then the client that runs the bot in her place.
  for (const int32_t host : {0, 1}) {
    SCOPED_TRACE(host);
    {
      const auto on = match.On(host);
      HuntMatch::Hunter()->BonusApplier()->GetLogic(LogicId::ambre, true)->SetCounter(40);
    }
    match.Run(4);
    const auto on = match.On(2);
    EXPECT_GT(countClouds(), 0);
    match.Quit(host);
    match.Run(8);
    EXPECT_EQ(countClouds(), 0);
  }
}

// Items

TEST(AbilityItems, ATrapHurtsByTheGradeOfItsOwnerOnTheVictimsClient) {
  Duel duel;
  // Only grade 2 does 37 damage here, and the trap is given at that grade, so 100 - 37 = 63 shows
  // that the owner's grade was used.
  duel.SetStat(ItemId::trap, SettingName::Damage, 37, 2);
  duel.Give(hunter, ItemId::trap, 2);
  duel.Use(hunter, ItemId::trap);
  duel.Run(0.7);
  ASSERT_EQ(duel.Objects(survivor).size(), 1);
  // Objects report world positions while Place counts from the duel's origin, hence the
  // subtraction.
  const Vector3 trap = duel.Objects(survivor)[0]->transform->Position() - Duel::origin;
  duel.Place(hunter, {20, 0, 0});
  duel.Place(survivor, trap);
  for (Duel::Side client : Duel::both)
    EXPECT_EQ(duel.Unit(survivor, client)->DamageProcessor()->CurrentHP(), 63);
}

TEST(AbilityItems, ATrapLiesBeforeAWallAndNotInIt) {
  Duel duel;
  duel.Place(hunter, {10, 0, 0});
  duel.BuildWall({10, 0, 1.2f});
  duel.Run(0.2);
  duel.Give(hunter, ItemId::trap);
  duel.Use(hunter, ItemId::trap);
  duel.Run(0.7);
  ASSERT_EQ(duel.Objects(survivor).size(), 1);
  const Vector3 trap = duel.Objects(survivor)[0]->transform->Position() - Duel::origin;
  // The trap must lie short of the wall at 1.2 metres and still in front of the hunter, not at his
  // feet.
  EXPECT_LT(trap.z, 0.8f);
  EXPECT_GT(trap.z, 0.2f);
}

TEST(AbilityItems, ThePoisonOfAPuddleHoldsOnTheVictimsClient) {
  Duel duel({.hunter = "units.lucky", .level = 1});
  const float before = duel.Unit(survivor)->GradeSettingsPenaltyPercent();
  duel.Use(hunter, AbilityId::vomit);
  duel.Run(0.2);
  ASSERT_EQ(duel.Objects(survivor).size(), 1);
  const Vector3 puddle = duel.Objects(survivor)[0]->transform->Position() - Duel::origin;
  duel.Place(hunter, {20, 0, 0});
  duel.Place(survivor, puddle);
  // Vomit makes the puddle, but the strength of the poison comes from the toxicity ability. That
  // stat is in percent, the unit's value a fraction.
  EXPECT_NEAR(duel.Unit(survivor)->GradeSettingsPenaltyPercent() - before,
              duel.Stat(AbilityId::toxicity, SettingName::Penalty) / 100, 1e-5);
}

TEST(AbilityItems, ArmorThatWasPickedUpTwiceTakesAllItsWeightWithIt) {
  Duel duel;
  const float agility = duel.Unit(survivor)->GetSettingValue(SettingName::Agility);
  duel.Give(survivor, ItemId::bodyArmor);
  duel.Give(survivor, ItemId::bodyArmor);
  // Each pick-up adds its own change of agility, while one use turns both into protection: two
  // hits are absorbed and the agility is back to its first value.
  EXPECT_EQ(duel.Unit(survivor)->GetSettingValue(SettingName::Agility),
            agility + 2 * duel.Stat(ItemId::bodyArmor, SettingName::Agility));
  duel.Use(survivor, ItemId::bodyArmor);
  EXPECT_EQ(duel.Unit(survivor)->GetSettingValue(SettingName::Agility), agility);
  EXPECT_EQ(duel.Unit(survivor)->DamageProcessor()->ImmuneToHit(), 2);
}

TEST(AbilityItems, ASlotItemCostsOneOfTheStockHoweverOftenItIsUsed) {
  Duel duel({.slots = {ItemId::lockpicks, ItemId::lockpicks, ItemId::pda}});
  HuntClient& owner = duel.Client(survivor);
  EXPECT_EQ(owner.Item(ItemId::pda)->AmountValue(), Duel::stock - 1) << "it is used at once, and stays";
  MessageRecorder messages(StaticType::UI);
  // Three uses on each client, and the item must still be in battle before every one. Together
  // they cost a single piece of the stock and one message.
  for (int32_t left = 3; left > 0; left--) {
    for (Duel::Side client : Duel::both) {
      ASSERT_TRUE(duel.Unit(survivor, client)->HasAbilityInBattle(ItemId::lockpicks));
      duel.Abilities(survivor, client)->ForceUseItem(ItemId::lockpicks);
    }
  }
  EXPECT_EQ(duel.Client(survivor).Item(ItemId::lockpicks)->AmountValue(), Duel::stock - 1);
  EXPECT_EQ(messages.Count(Message::LoseItem), 1);
  EXPECT_EQ(As<UnitInventory>(duel.Unit(survivor)->Inventory())->Items().size(), 1);
  EXPECT_EQ(duel.Client(hunter).Item(ItemId::lockpicks)->AmountValue(), 0);
}

TEST(AbilityItems, LockpicksAreUsedUpOnEveryClient) {
  Duel duel;
  duel.SetStat(ItemId::lockpicks, SettingName::Usages, 1);
  duel.Give(survivor, ItemId::lockpicks);
  duel.Imprison(0);
  duel.Use(survivor, ItemId::lockpicks);
  duel.Run(0.3);
  for (Duel::Side client : Duel::both)
    EXPECT_FALSE(duel.Unit(survivor, client)->HasAbilityInBattle(ItemId::lockpicks)) << client;
}

TEST(AbilityItems, ThePdaMarksItsShareOfTheGenerators) {
  Duel duel;
  // Clears the marks on both clients first, because anything already shown on the map would be
  // counted as the PDA's work.
  for (Duel::Side client : Duel::both) {
    duel.Client(client);
    for (auto [id, thing] : BehaviourBase::InteractiveDispatcher()->Items()) {
      if (thing) thing->SetShowOnMap(false);
    }
  }
  duel.SetStat(ItemId::pda, SettingName::Reveal, 60);
  duel.Give(survivor, ItemId::pda);
  for (Duel::Side client : Duel::both) {
    duel.Client(client);
    int32_t generators = 0, marked = 0;
    for (auto [id, thing] : BehaviourBase::InteractiveDispatcher()->Items()) {
      if (!thing || !thing->Static() || thing->Type() != SpawnType::Generator) continue;
      generators++;
      marked += thing->ShowOnMap();
    }
    // With a single generator the integer share would be 1 * 60 / 100 = 0, and the comparison
    // below would prove nothing. With 7 it is 4.
    ASSERT_GT(generators, 1);
    EXPECT_EQ(marked, client == survivor ? generators * 60 / 100 : 0);
  }
}

// Effect objects

TEST(AbilityObjects, ComeAndGoOnAllClientsAfterTheirDelays) {
  Duel duel;
  IUnitController* owner = duel.Unit(hunter);
  // Returns nothing because the object is only due in a second: it is absent at 0.9 and present at
  // 1.1 on the other client too.
  EXPECT_FALSE(BehaviourBase::ObjectsContainer()->SpawnHost(ObjectControllerType::Stench,
                                                            Duel::origin + Vector3{9, 0, 0}, 1, owner));
  duel.Run(0.9);
  EXPECT_TRUE(duel.Objects(hunter).empty());
  duel.Run(0.2);
  ASSERT_EQ(duel.Objects(survivor).size(), 1);
  EXPECT_EQ(duel.Objects(survivor)[0]->Owner(), duel.Unit(hunter, survivor));

  const std::string id = duel.Objects(hunter)[0]->ID();
  // Two orders for the same id. The object outlasts both delays: it is still there after 5.4
  // seconds and gone everywhere at 6.2.
  for (float delay : {0.5f, 1.f}) BehaviourBase::ObjectsContainer()->DestroyHost(id, delay);
  duel.Run(5.4);
  EXPECT_EQ(duel.Objects(survivor).size(), 1);
  duel.Run(0.8);
  for (Duel::Side client : Duel::both) EXPECT_TRUE(duel.Objects(client).empty());
}

// Cages

TEST(AbilityCage, AFailureGivesTheCageBackAndASuccessBreaksIt) {
  Duel duel({.survivor = "units.zevezad"});
  const float vitality = duel.Unit(survivor)->GetSettingValue(SettingName::Vitality);
  duel.Imprison(3);
  for (bool success : {false, true}) {
    duel.Logic(survivor, LogicId::cage)->ResetCooldown();
    duel.Use(survivor, AbilityId::cage);
    duel.Run(0.1);
    // While the prisoner is trying, the hunter's copy of the cage is taken; only a failure makes
    // it available again.
    EXPECT_FALSE(duel.Cage(hunter)->InteractiveProcessor()->Available());
    duel.Abilities(survivor)->MiniGameCageResult(success);
    duel.Run(0.3);
    if (!success) {
      EXPECT_TRUE(duel.Cage(hunter)->InteractiveProcessor()->Available());
    }
    for (Duel::Side client : Duel::both)
      EXPECT_EQ(duel.Unit(survivor, client)->PlayerHasState(PlayerState::Imprisoned), !success);
  }
  EXPECT_EQ(duel.Logic(survivor, LogicId::cage)->Counter(), 1);
  EXPECT_EQ(duel.Unit(survivor)->GetSettingValue(SettingName::Vitality),
            vitality + 3 * duel.Stat(AbilityId::propertyDamage, SettingName::Default));

  // She has left the cage by now, so a late result of the mini-game finds none. It must be
  // reported as this error and do nothing worse; the expectation has to stand before the call.
  engine::ExpectedError error("Lockpicks successed, but cage is NULL");
  duel.Abilities(survivor)->MiniGameLockpicksSuccess(true);
}

// Bots. Their coroutine needs nothing that a player's unit lacks.

TEST(AbilityBots, AHunterUsesWhatFitsTheDistanceToTheNearestSurvivor) {
  Duel duel;
  // The order must ascend. An ability used in one round is on cooldown in the next, so each new
  // distance leaves one fresh choice; starting at 31 metres, all four would fit at once.
  const std::pair<std::string, float> leastDistances[] = {
      {AbilityId::vomit, 10}, {AbilityId::hunting, 15}, {AbilityId::ownBlood, 25}, {AbilityId::teleport, 30}};
  for (const auto& [id, distance] : leastDistances) duel.Give(hunter, id);
  // All four corners name the same far point, so the teleport ends at x = 90 whichever corner is
  // chosen.
  duel.Client(hunter).Make(R"({
    "SpecialPointsManager": {"pointsBL": ["Far"], "pointsTL": ["Far"], "pointsTR": ["Far"], "pointsBR": ["Far"]},
    "children": {"Far": {"Transform": {"position": [90, 40, 0]}}}
  })");
  duel.Place(hunter, {0, 0, 9});
  duel.Abilities(hunter)->Start(duel.Abilities(hunter)->CheckBotAbilities());
  for (const auto& [id, distance] : leastDistances) {
    duel.Place(hunter, {0, 0, distance - 1});
    duel.RunUntil(
        "he is free", [&] { return !duel.Unit(hunter)->IsBusy(); }, 3);
    duel.Run(0.6);
    EXPECT_FALSE(duel.Abilities(hunter)->GetAbilityInBattle(id)->OnCooldown()) << id;
    duel.Place(hunter, {0, 0, distance + 1});
    duel.Run(0.5);
    EXPECT_TRUE(duel.Abilities(hunter, survivor)->GetAbilityInBattle(id)->OnCooldown()) << id;
  }
  duel.Run(2.2);
  EXPECT_NEAR(duel.Unit(hunter)->transform->Position().x, 90, 0.5);
}

TEST(AbilityBots, APrisonerBreaksOutWhenHisTryEndsAfterTheCooldown) {
  Duel duel({.survivor = "units.zevezad"});
  duel.Give(survivor, AbilityId::propertyDamage);
  duel.Imprison(0);
  // Taken while he is inside, because the last round frees him and the cages are still checked
  // afterwards.
  const std::vector<ICage*> cages = {duel.Cage(survivor), duel.Cage(hunter)};
  for (auto [extraSeconds, freed] : {std::pair{1.f, false}, {2.5f, true}}) {
    duel.Logic(survivor, LogicId::cage)->ResetCounter();
    AbilitiesController* bot = duel.Abilities(survivor);
    // Fixes the draw that sets how long the bot's try lasts beyond the cooldown, out of 3 seconds:
    // 1 / 3 stands for one second and 2.5 / 3 for two and a half. Only the longer one frees him.
    ExtensionMethods::Rnd().Script({extraSeconds / 3});
    bot->Start(bot->SimulateBotMiniGameCage(bot->GetAbilityInBattle(AbilityId::cage)->Ability()));
    bot->ForceUseAbilityLocal(AbilityId::cage);
    duel.Logic(survivor, LogicId::cage)->SetCounter(-1);  // below every draw
    duel.Run(9);
    for (Duel::Side client : Duel::both)
      EXPECT_EQ(duel.Unit(survivor, client)->PlayerHasState(PlayerState::Imprisoned), !freed);
    for (ICage* cage : cages) EXPECT_EQ(cage->Interactive()->Counter(), freed);
  }
}

}  // namespace
}  // namespace Morvik
