/*
 * Turns the id of a bonus into a new logic object. The head strike is tested first because its
 * constructor needs the unit; the other ids are looked up in a table that pairs each with a
 * function making its class. An id that is in neither place goes to the base applier.
 */
#include "projects/skelvane/abilities/logics/BonusApplierSV.h"

#include <string_view>

#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/logics/HunterLogics.h"
#include "projects/skelvane/abilities/logics/ItemLogics.h"
#include "projects/skelvane/abilities/logics/PlainLogics.h"
#include "projects/skelvane/abilities/logics/SurvivorLogics.h"

namespace Morvik {

namespace {

// Gives the constructors one common signature, so that the table can hold them as plain function
// pointers. It passes no arguments, so a class listed below must be default constructible.
template <class Logic>
TimeBonusLogic* Make() {
  return New<Logic>();
}

// Nothing is created until an entry's function is called. The ids are compared exactly, upper and
// lower case included, and the first match wins, so a second entry with the same id would never be
// reached. The lockpicks name their namespace on purpose: without it the name would mean the class
// that opens the ordinary cage page. A new logic needs an entry here, or its id falls through to
// the base.
constexpr std::pair<std::string_view, TimeBonusLogic* (*)()> logicMakers[] = {
    {"items.bodyArmor", Make<TimeBonusBodyArmor>},
    {"items.club", Make<TimeBonusClub>},
    {"items.dynamite", Make<TimeBonusDynamite>},
    {"items.headphones", Make<TimeBonusHeadphones>},
    {"items.lockpicks", Make<SKELVANE::TimeBonusLockpicks>},
    {"items.money", Make<TimeBonusMoney>},
    {"items.muzzle", Make<TimeBonusMuzzle>},
    {"items.nomadrenaline", Make<TimeBonusNOMADrenaline>},
    {"items.nomadYellow", Make<TimeBonusNomadYellow>},
    {"items.painkiller", Make<TimeBonusPainkiller>},
    {"items.pda", Make<TimeBonusPDA>},
    {"items.sedative", Make<TimeBonusSedative>},
    {"items.ticket", Make<TimeBonusTicket>},
    {"items.transponder", Make<TimeBonusTransponder>},
    {"items.trap", Make<TimeBonusTrap>},
    {"settings.adrenaline", Make<TimeBonusAndrenalineSettings>},
    {"settings.aura.ironWill", Make<TimeBonusAuraIronWill>},
    {"settings.aura.spiderSense", Make<TimeBonusAuraSpiderSense>},
    {"settings.concentration", Make<TimeBonusConcentrationSettings>},
    {"settings.drink", Make<TimeBonusDrink>},
    {"settings.eavesdrop", Make<TimeBonusEavesdrop>},
    {"settings.fastResqueTarget", Make<TimeBonusFastResqueTarget>},
    {"settings.favorite", Make<TimeBonusFavorite>},
    {"settings.fear", Make<TimeBonusFearSettings>},
    {"settings.frighten", Make<TimeBonusFrighten>},
    {"settings.fromTheCorner", Make<TimeBonusFromTheCorner>},
    {"settings.healing", Make<TimeBonusHealingSettings>},
    {"settings.hunting", Make<TimeBonusHuntingSettings>},
    {"settings.infection", Make<TimeBonusInfection>},
    {"settings.ironWill", Make<TimeBonusIronWill>},
    {"settings.lastManStanding", Make<TimeBonusLastManStanding>},
    {"settings.memories", Make<TimeBonusMemories>},
    {"settings.MGAmbre", Make<TimeBonusAmbre>},
    {"settings.MGCageDamage", Make<TimeBonusMGCageDamage>},
    {"settings.MGCageUpgrade", Make<TimeBonusMGCageUpgrade>},
    {"settings.MGInteraction", Make<TimeBonusMGInteraction>},
    {"settings.MGPursuit", Make<TimeBonusPursuit>},
    {"settings.miniGameAlert", Make<TimeBonusMiniGameAlert>},
    {"settings.miniGameAlertMan", Make<TimeBonusAlertMan>},
    {"settings.miniGameCage", Make<TimeBonusMiniGameCage>},
    {"settings.miniGameCageDamage", Make<TimeBonusCageDamage>},
    {"settings.miniGameInspiration", Make<TimeBonusMiniGameInspiration>},
    {"settings.monkery", Make<TimeBonusMonkery>},
    {"settings.nimble", Make<TimeBonusNimbleSettings>},
    {"settings.ownBlood", Make<TimeBonusOwnBlood>},
    {"settings.perfectHearing", Make<TimeBonusPerfectHearing>},
    {"settings.perfectInteraction", Make<TimeBonusPerfectInteraction>},
    {"settings.picklock", Make<TimeBonusPickLockSettings>},
    {"settings.propertyDamage", Make<TimeBonusPropertyDamage>},
    {"settings.ram", Make<TimeBonusRam>},
    {"settings.repairInjured", Make<TimeBonusRepairInjured>},
    {"settings.respawn", Make<TimeBonusRespawnSettings>},
    {"settings.spiderSense", Make<TimeBonusSpiderSense>},
    {"settings.sprint", Make<TimeBonusSprint>},
    {"settings.teleport", Make<TimeBonusTeleport>},
    {"settings.toxicity", Make<TimeBonusToxicity>},
    {"settings.vitality", Make<TimeBonusVitality>},
    {"settings.vomit", Make<TimeBonusVomit>},
    {"settings.woodCutter", Make<TimeBonusWoodCutter>},
    {"settings.woodWorker", Make<TimeBonusWoodWorker>},
};

}  // namespace

// For "settings.sprint" the scan passes the entries before it and returns a new TimeBonusSprint;
// for an id without an entry it runs to the end and asks the base.
TimeBonusLogic* BonusApplierSV::CreateBonusLogic(const std::string& bonus) {
  // This class has no entry in the table, since Make could not hand it the actor. Its constructor
  // also sets the starting chance, so the counter is right before the first strike.
  if (bonus == LogicId::headStrike) return New<TimeBonusHeadStrike>(BonusActor());
  for (const auto& [id, make] : logicMakers) {
    if (id == bonus) return make();
  }
  return BonusApplier::CreateBonusLogic(bonus);
}

}  // namespace Morvik
