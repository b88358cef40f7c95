// Every ability and item of the content, on the client of its user and on another one.

#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/IInteractiveDispatcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/stats/ISettingsContainer.h"
#include "economy/bonuses/IBonusApplier.h"
#include "engine/animation/Animator.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Texture.h"
#include "projects/skelvane/abilities/IAbilityInBattle.h"
#include "tests/projects/skelvane/abilities/Duel.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/looks/IStepController.h"
#include "units/spawning/SpawnType.h"

namespace Morvik {
namespace {

// What a test sees on one client.
struct Sight {
  UnitControllerSkelvane* user;
  UnitControllerSkelvane* other;
  TimeBonusLogic* logic;
  bool atHome;     // it is the user's client
  // Counted against the user's client before the use. The type is unsigned, so a loss wraps to a
  // huge number and can't pass for 1.
  size_t objects;  // that are new
  ICage* cage;

  bool UserHas(UnitCondition condition) const { return user->HasCondition({condition}); }
  // Relies on TidyUp, which replaces these settings after a case; otherwise a bonus from an
  // earlier ability would count as this one's.
  bool Added(SettingName stat) const { return user->abilitiesSettings->Get(stat)->current != 0; }
  bool Runs() const { return static_cast<bool>(user->speed.SpeedUpCor()); }
  // For the effects that act only where their target is hosted.
  bool AffectsOtherAtHisHome() const {
    // The effect must be missing on the user's client and present on the other one, while the
    // logic is active on both.
    return other->HasAbilityEffect(logic->Type()) == !atHome && logic->Active;
  }
};

enum class Situation { Any, Near, Injured, Knocked, Caged, Working, Startled };

struct AbilityCase {
  std::string id;
  // Comes true on both clients after a use. Without one the ability is never used: others only ask for it.
  std::function<bool(const Sight&)> acts = {};
  Situation situation = Situation::Any;
};

// The lambda captures nothing: a condition can use s, constants and enumerators, but not the local
// strings of the table.
#define SEES(condition) [](const Sight& s) -> bool { return condition; }

// The rows are tried in this order within one match. A condition is polled until it holds, so its
// parts must be true at the same moment. Injured rows start from 50 HP: inspiration is expected to
// bring exactly 60, monkery anything above 50.
std::vector<AbilityCase> AbilityCases() {
  using enum Situation;
  using enum UnitCondition;
  const std::string survivor = "ability.survivor.", maniac = "ability.maniac.";
  return {
      {AbilityId::inspiration,
       SEES(s.Added(SettingName::Mastery) && s.user->DamageProcessor()->CurrentHP() == 60), Injured},
      {AbilityId::concentration, SEES(s.user->UseMultiplier()->current > 2), Working},
      {AbilityId::healing, SEES(s.user->PlayerHasState(PlayerState::Normal)), Injured},
      {survivor + "nimble"},
      {survivor + "aura.spiderSense"},
      {AbilityId::sprint, SEES(s.UserHas(Autopilot) && s.Runs())},
      {AbilityId::alert, SEES(s.Runs() && s.logic->Counter() == 1)},
      {AbilityId::fromTheCorner, SEES(s.Runs() && s.other->HasCondition({ActionFull}))},
      {survivor + "lastManStanding", SEES(s.Runs() && s.logic->Duration() > 0), Startled},
      {survivor + "spiderSense"},
      {AbilityId::cage, SEES(s.cage && !s.cage->InteractiveProcessor()->Available()), Caged},
      {AbilityId::propertyDamage,
       SEES(s.logic->Counter() == 1 && s.Added(SettingName::Vitality) == s.atHome)},
      {AbilityId::respawn, SEES(s.user->PlayerHasState(PlayerState::Injured)), Knocked},
      {survivor + "vitality"},
      {survivor + "miniGame.interaction"},
      {survivor + "perfectInteraction"},
      {survivor + "woodWorker"},
      {survivor + "repairInjured"},
      {AbilityId::monkery, SEES(s.user->DamageProcessor()->CurrentHP() > 50), Injured},
      {survivor + "ironWill"},
      {survivor + "aura.ironWill"},
      {survivor + "fastResqueTarget"},

      {maniac + "miniGame.alertMan",
       SEES(s.UserHas(Autopilot) &&
            s.user->BonusApplier()->GetLogic(LogicId::headStrike, false)->Counter() == 13)},
      {AbilityId::headStrike, SEES(s.AffectsOtherAtHisHome())},
      {AbilityId::infection, SEES(s.AffectsOtherAtHisHome())},
      {maniac + "perfectHearing"},
      {maniac + "eavesdrop", SEES(s.other->HasAbilityEffect(LogicId::eavesdrop))},
      {AbilityId::ambre},
      {AbilityId::vomit, SEES(s.UserHas(ActionFull) && s.objects == 1)},
      {AbilityId::toxicity},
      {AbilityId::drink, SEES(s.Runs() && !s.UserHas(ActionFull))},
      {maniac + "ram", SEES(s.UserHas(Stun))},
      {AbilityId::pursuit, SEES(s.Added(SettingName::Pursuit))},
      {AbilityId::ownBlood,
       SEES(s.Added(SettingName::Speed) && s.user->object->GetBelow<IStepController>()->DrawSteps())},
      {AbilityId::hunting, SEES(s.Added(SettingName::Speed) && s.other->TrailAbilityCoeff() == 2)},
      {maniac + "woodCutter", SEES(s.logic->Active)},
      {maniac + "miniGame.cageDamage"},
      {AbilityId::fear, SEES(s.UserHas(ActionFull))},
      {AbilityId::frighten, SEES(s.UserHas(ActionFull) && s.other->IsPanicking()), Near},
      {AbilityId::memories, SEES(s.AffectsOtherAtHisHome())},
      {AbilityId::favorite, SEES(s.other->IsFrail() && s.other->TrailAbilityCoeff() == 2 &&
                                 s.other->gradeSettingsPenaltyAbilityPercent > 0)},
      {AbilityId::teleport, SEES(s.logic->Active)},
      {maniac + "miniGame.cageUpgrade"},
      {"ability.defect.disorientationOnPursuit"},

      {ItemId::painkiller, SEES(s.user->IsInsensitive() && s.user->speed.speedDownPercent == 1), Injured},
      {ItemId::sedative, SEES(s.user->IsSedated())},
      {ItemId::nomadrenaline, SEES(s.Added(SettingName::Agility) && s.Added(SettingName::Fortitude))},
      {ItemId::lockpicks, SEES(s.cage && !s.cage->InteractiveProcessor()->Available()), Caged},
      {ItemId::bodyArmor,
       SEES(!s.user->HasAbilityInBattle(ItemId::bodyArmor) && !s.Added(SettingName::Agility))},
      {ItemId::club, SEES(s.other->HasCondition({Stun})), Near},
      {ItemId::pda},
      {ItemId::headphones},
      {ItemId::transponder, SEES(s.logic->Counter() == 2)},
      {ItemId::muzzle, SEES(s.other->IsSilentForced() &&
                            s.other->SettingsContainer()->GetSetting(SettingName::Patience)->current > 1)},
      {ItemId::nomadYellow, SEES(s.other->HasAbilityEffect(ItemId::nomadYellow) &&
                                 s.other->AbilitiesController()->AbilitiesCoroutines().contains(
                                     ItemId::nomadYellow) == !s.atHome)},
      {ItemId::trap, SEES(s.objects == 1)},
      {ItemId::money},
      {"items.ticket"},
      {"items.dynamite", SEES(!s.user->HasAbilityInBattle("items.dynamite"))},
  };
}

#undef SEES

// Runs one case after the other in the same match, and puts both units back in between.
class AbilityTrial {
 public:
  // Times are cut in the catalogue before the ability is given, and the ability is given before
  // the scene is arranged, so it is already there when the unit gets hurt or caged.
  void Try(const AbilityCase& row) {
    SCOPED_TRACE(row.id);
    // Team 1 stands for the hunters; a record of another team is tried by the survivor.
    const Duel::Side who = Duel::Record(row.id)->team == 1 ? Duel::hunter : Duel::survivor;
    for (SettingName time :
         {SettingName::Spending, SettingName::Duration, SettingName::TimeIn, SettingName::TimeOut}) {
      // Only longer times are cut: 10 seconds become 1.5, while 1 stays as it is. This keeps a use
      // within the waits of 5 and 8 seconds in UseAndWatch.
      if (duel.Stat(row.id, time) > longest) duel.SetStat(row.id, time, longest);
    }
    // Set after the loop, which would cut the 4 to 1.5.
    if (row.id == AbilityId::drink)
      duel.SetStat(row.id, SettingName::Spending, 4);  // the bottle takes two seconds
    duel.SetStat(AbilityId::memories, SettingName::Chance, 0);
    duel.Give(who, row.id);
    Arrange(row.situation, who);
    if (row.acts) {
      UseAndWatch(row, who);
    } else {
      // A row without a condition claims that the ability is passive, and the record has to agree.
      // An ability that needs a use but was entered without a condition fails here.
      EXPECT_TRUE(Duel::Record(row.id)->IsPassive());
      EXPECT_TRUE(duel.IsAvailable(who, row.id));
    }
    TidyUp(row.id, who);
  }

  Duel duel;

 private:
  static constexpr float longest = 1.5f;  // seconds to which long uses are cut

  // At most one branch applies, as a row has one situation. Near brings the hunter from 20 metres
  // to 4, and Startled sets the counter on both clients because they hold separate logics. The
  // last 0.1 seconds let the change take hold before the use.
  void Arrange(Situation situation, Duel::Side who) {
    if (situation == Situation::Near) duel.Place(Duel::hunter, {0, 0, -4});
    if (situation == Situation::Injured) duel.SetHP(who, 50);
    if (situation == Situation::Knocked) duel.match.Wound(who, 1000);
    if (situation == Situation::Caged) duel.Imprison(0);
    if (situation == Situation::Working) StartRepair();
    if (situation == Situation::Startled) {
      for (Duel::Side client : Duel::both) duel.Logic(who, LogicId::lastManStanding, client)->SetCounter(1);
    }
    duel.Run(0.1);
  }

  // Takes the first generator that can be hastened and waits until the survivor is at work on it.
  // If there is none, it returns without a wait.
  void StartRepair() {
    UnitControllerSkelvane* unit = duel.Unit(Duel::survivor);
    for (auto [id, thing] : BehaviourBase::InteractiveDispatcher()->Items()) {
      if (!thing || thing->Type() != SpawnType::Generator || !thing->Hasten()) continue;
      // Place counts from the duel's origin, but the generator's position is in the world, so
      // origin is taken off first. For a generator at (10, 0, 5) Place gets (10, -40, 3.8) and
      // puts him at (10, 0, 3.8).
      duel.Place(Duel::survivor,
                 thing->Transform()->Position() + engine::Vector3{0, 0, -1.2f} - Duel::origin);
      unit->StartUse(thing, 1);
      return duel.RunUntil(
          "he works", [&] { return duel.Has(Duel::survivor, UnitCondition::Interaction); }, 5);
    }
  }

  // Waits twice: first until the condition has held on both clients, then until the logic and both
  // units are at rest. A mini-game or a repair is ended in between, as it belongs to the scene and
  // not to the ability's own course.
  void UseAndWatch(const AbilityCase& row, Duel::Side who) {
    const Duel::Side other = who == Duel::hunter ? Duel::survivor : Duel::hunter;
    const std::string logic = Duel::Record(row.id)->logic;
    // Taken before the use, so that a new trap shows as 1 even if old ones still lie about: 3
    // after minus 2 before.
    const size_t objects = duel.Objects(who).size();
    EXPECT_GE(Duel::Record(row.id)->effectId, 0) << "nobody would see or hear it";
    duel.Use(who, row.id);
    // Remembers a client once it has seen the effect, so a short effect may be over on one before
    // it shows on the other.
    std::set<Duel::Side> seen;
    duel.RunUntil(
        "it acts on both clients",
        [&] {
          for (Duel::Side client : Duel::both) {
            const Sight sight{duel.Unit(who, client),
                              duel.Unit(other, client),
                              duel.Logic(who, logic, client),
                              client == who,
                              duel.Objects(client).size() - objects,
                              duel.Cage(client)};
            if (row.acts(sight)) seen.insert(client);
          }
          return seen.size() == 2;
        },
        5);

    if (row.situation == Situation::Caged) {
      // The window of the mini-game is closed unplayed, and the test gives the result in its place.
      duel.match.OnAll(
          [](int32_t) { ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::GameMode}); });
      duel.Abilities(who)->MiniGameCageResult(true);
    }
    // The test started the repair, so the test ends it before it waits for him to be free.
    if (row.situation == Situation::Working) duel.Unit(who)->Actor()->StopUseCurrentObject();
    duel.RunUntil(
        "it has ended and both are free",
        [&] {
          // Both units are checked on both clients, four checks in all, as the effect may have hit
          // the other unit too.
          return std::ranges::all_of(Duel::both, [&](Duel::Side client) {
            return !duel.Logic(who, logic, client)->Active && IsFree(duel.Unit(who, client)) &&
                   IsFree(duel.Unit(other, client));
          });
        },
        8);
    for (Duel::Side side : Duel::both) EXPECT_TRUE(duel.Unit(side)->AllowInput());
  }

  // Looks for four signs of an ability still at work, since one can end before another: a running
  // routine, a busy unit, a speed-up, or an AbilityType other than 0 in the animator.
  static bool IsFree(UnitControllerSkelvane* unit) {
    for (auto [id, routine] : unit->AbilitiesController()->AbilitiesCoroutines()) {
      if (routine.IsRunning()) return false;
    }
    return !unit->IsBusy() && !unit->speed.SpeedUpCor() &&
           unit->AnimatorSystem()->Animator()->GetInt("AbilityType") == 0;
  }

  // Removes what an ability can leave behind, as the next row might take it for its own effect.
  // The trail coefficient is an example: hunting and favorite both wait for 2, so a 2 left by the
  // first would meet that part of the second at once.
  void TidyUp(const std::string& id, Duel::Side who) {
    for (Duel::Side client : Duel::both) {
      duel.Abilities(who, client)->RemoveAbility(id);
      duel.Unit(who, client)->abilitiesSettings = New<Settings>();
      duel.Unit(who, client)->DamageProcessor()->SetImmuneToHit(0);
      duel.Unit(Duel::survivor, client)->SetTrailAbilityCoeff(1);
    }
    duel.SetHP(Duel::survivor, 100);
    duel.Move(Duel::hunter, {0, 0, -20});
    duel.Move(Duel::survivor, {});
    duel.Run(0.2);
  }
};

std::vector<ReferenceAbility*> AllAbilityRecords() {
  const auto& items = ExtensionsBase::GetRefs<ReferenceAbilities>(ReferenceType::Abilities)->items;
  return {items.begin(), items.end()};
}

TEST(EveryAbility, ActsOnBothClientsEndsAndLeavesItsUserFree) {
  AbilityTrial trial;
  std::set<std::string> tried = {"ability.maniac.stupor"};  // it only lends its effect to the stuns
  for (const AbilityCase& row : AbilityCases()) {
    EXPECT_NO_THROW(trial.Try(row)) << row.id;
    tried.insert(row.id);
  }
  // An ability new to the catalogue fails here by its id until it gets a row. An id is noted even
  // when its case failed, so it isn't reported a second time.
  for (ReferenceAbility* record : AllAbilityRecords()) EXPECT_TRUE(tried.contains(record->id)) << record->id;
}

TEST(EveryAbility, HasItsIconAndTextsThatItsStatsFill) {
  HuntClient client;
  for (ReferenceAbility* record : AllAbilityRecords()) {
    SCOPED_TRACE(record->id);
    EXPECT_TRUE(engine::Resources::Load<engine::Sprite>(record->GetIcon({})));
    for (const char* text : {"name", "description"})
      EXPECT_NE(ExtensionMethods::Translate(record->GetString({text})), record->GetString({text}));
    for (SettingName stat : record->settingsForLoc) EXPECT_TRUE(record->Settings()->Contains(stat));
    // Items need the icon, the texts and the stats, but their placeholders aren't counted.
    if (record->abilityType == AbilityType::Item) continue;
    const std::string description = ExtensionMethods::Translate(record->GetString({"description"}));
    // Two stats need two opening braces in the text, as in {0} and {1}. One brace more or less
    // means that text and stats don't match.
    EXPECT_EQ(std::ranges::count(description, '{'), record->settingsForLoc.size());
  }
}

}  // namespace
}  // namespace Morvik
