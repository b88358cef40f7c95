// How a bot decides to use its abilities, and plays their mini-games by chance.

#include "projects/skelvane/abilities/AbilitiesController.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "combat/quests/ISpecialDispatcher.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "engine/scene/Transform.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/IAbilityInBattle.h"
#include "projects/skelvane/abilities/MiniGameType.h"
#include "projects/skelvane/data/abilities/AbilityMode.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/cages/MoveToCage.h"
#include "projects/skelvane/match/Corner.h"
#include "units/controllers/PlayerState.h"

namespace Morvik {

namespace {

// What a bot tries, in this order. Monkery isn't among them: a bot never stands still for long.
constexpr const std::string* botAbilities[] = {
    &AbilityId::sprint,  &AbilityId::concentration, &AbilityId::cage,     &AbilityId::respawn,
    &AbilityId::fear,    &AbilityId::hunting,       &AbilityId::frighten, &AbilityId::vomit,
    &AbilityId::drink,   &AbilityId::ownBlood,      &AbilityId::teleport, &ItemId::nomadrenaline,
    &ItemId::painkiller, &ItemId::lockpicks,        &ItemId::sedative};

}  // namespace

// Goes through the whole list every half second. One pass can start several abilities, and
// availability is asked for each in turn, so that an earlier one can still rule out a later one.
Routine AbilitiesController::CheckBotAbilities() {
  while (true) {
    co_await Seconds(0.5f);
    for (const std::string* id : botAbilities) {
      ReferenceAbility* ability = Available(*id);
      if (ability && BotWants(*id)) UseAsBot(ability);
    }
  }
}

// Distances are in metres. The hunter keeps his slow abilities for when nobody is near enough to chase.
bool AbilitiesController::BotWants(const std::string& id) {
  // The random part is drawn anew at each check, so bots don't all start to run at the same
  // distance.
  if (id == AbilityId::sprint) return HunterDistance() <= 3 + ExtensionMethods::GetRndF(2);
  if (id == AbilityId::cage || id == ItemId::lockpicks) return HunterDistance() >= 10;
  if (id == AbilityId::respawn) return BotWantsToGetUp();
  if (id == AbilityId::vomit) return SurvivorDistance() >= 10;
  if (id == AbilityId::fear || id == AbilityId::hunting) return SurvivorDistance() >= 15;
  if (id == AbilityId::drink || id == AbilityId::ownBlood) return SurvivorDistance() >= 25;
  if (id == AbilityId::teleport) return SurvivorDistance() >= 30;
  // What has no condition above, such as concentration or the painkiller, is used as soon as it is
  // available.
  return true;
}

bool AbilitiesController::BotWantsToGetUp() {
  IInteractiveProcessor* carrying = moveToCageMine ? moveToCageMine->InteractiveProcessor() : nullptr;
  // While he is being carried, he waits until the time left is below the drawn number: with 2, he
  // gets free in the last two seconds. Lying on the ground, he goes by the hunter's distance
  // instead.
  if (carrying && carrying->IsBeingUsed(nullptr)) return carrying->CurrentTime() < abilityRespawnNumber_;
  return HunterDistance() > 6;
}

float AbilitiesController::HunterDistance() {
  return SpecialDispatcher()->MinDistanceToMan(transform->Position());
}

float AbilitiesController::DrawRespawnNumber() {
  // Gives 1, 1.5, 2 or 2.5.
  return 1 + 0.5f * static_cast<float>(ExtensionMethods::GetRnd(4));
}

void AbilitiesController::UseAsBot(ReferenceAbility* ability) {
  const std::string& id = ability->id;
  if (id == AbilityId::cage || id == ItemId::lockpicks) Start(SimulateBotMiniGameCage(ability));
  if (id == AbilityId::teleport) Start(SimulateBotTeleport());
  // A new number for the next time, so that the moment can't be foreseen from the last one.
  if (id == AbilityId::respawn) abilityRespawnNumber_ = DrawRespawnNumber();
  DebugTools::Log(this, DebugSubject::DEV2, "BOT ABILITY {0}", id);
  GetAbilityInBattle(id)->SetOnCooldown(true);
  UseAbilityHost(ability, AbilityMode::None);
}

// Mini-games

Routine AbilitiesController::SimulateBotMiniGameCage(Ref<ReferenceAbility> ability) {
  // Each earlier escape makes the game longer. With a Duration of 10, a DeltaTime of 2 and three
  // escapes, time is 16, and the random part is added to the wait below.
  const float escapes = static_cast<float>(Logic(LogicId::cage)->Counter());
  const float time = ability->Settings()->Get(SettingName::Duration)->current +
                     ability->Settings()->Get(SettingName::DeltaTime)->current * escapes;
  DebugTools::Log(this, DebugSubject::DEV2, "BOT ABILITY ability.survivor.miniGame.cage {0}", time);
  // Held as a link because the cage may be gone after the wait, which is why it is checked twice.
  const Link<ICage> cage = MyCage();
  if (!cage) co_return;
  cage->EnableProcessors(false);
  SendToOthers(NetEvent::MiniGame, {MiniGameType::CageStarted, cage->ID()});

  co_await Seconds(time + ExtensionMethods::GetRndF(3));
  if (!cage) co_return;
  if (PlayerHasState(PlayerState::Dead)) {
    cage->EnableProcessors(false);
    co_return;
  }
  // The chance falls with each escape: with none, four of the five draws succeed, with two only 3
  // and 4 do, and from four on none does.
  const bool success =
      Available(ability->id) && Logic(LogicId::cage)->Counter() < ExtensionMethods::GetRnd(5);
  // A failed attempt is reported too; only a successful one damages the cage and frees the unit.
  ReportCageAttempt(cage, success);
  if (!success) co_return;
  DamageProperty(cage);
  cage->ForceFreeUnit();
}

Routine AbilitiesController::SimulateBotMiniGameInspiration(Ref<ReferenceAbility> ability) {
  co_await Seconds(ability->Settings()->Get(SettingName::Duration)->current);
  if (!IsWalking()) co_return;  // he was struck down meanwhile
  // With a counter of 0, 19 of the 20 draws succeed, and each further point takes one away.
  MiniGameInspirationResult(Logic(LogicId::inspiration)->Counter() < ExtensionMethods::GetRnd(20));
}

Routine AbilitiesController::SimulateBotTeleport() {
  // The ability itself has been used by now, since UseAsBot doesn't wait for this routine. The
  // corner is drawn only after the second has passed, each with the same chance.
  co_await Seconds(1);
  constexpr Corner corners[] = {Corner::BL, Corner::TL, Corner::TR, Corner::BR};
  Start(TeleportCoroutine(corners[ExtensionMethods::GetRnd(4)]));
}

}  // namespace Morvik
