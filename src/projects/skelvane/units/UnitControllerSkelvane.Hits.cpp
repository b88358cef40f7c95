// Wounds, the knock-down, the cage, death and escape; and the hunter's own blows.
#include <algorithm>
#include <cmath>
#include <utility>

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "combat/quests/ISpecialDispatcher.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/statistics/IStatistics.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "economy/calendar/DateEvents.h"
#include "economy/calendar/IEventsDispatcher.h"
#include "engine/maths/Maths.h"
#include "engine/scene/SceneObject.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/IAbilityInBattle.h"
#include "projects/skelvane/data/abilities/AbilityMode.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/cages/MoveToCage.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/animation/Turning.h"
#include "units/controllers/UnitCondition.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

// Wounds. The hit points report on every copy of the unit.

void UnitControllerSkelvane::OnChangeHP(Clamper* hp) {
  if (!Current()) return;
  // Kept before SetState overwrites it: both followers decide by the state he comes from.
  const PlayerState previous = currentState;
  SetState(hp->Peaked() ? PlayerState::Normal : PlayerState::Injured);
  if (hp->Peaked()) {
    OnHealed(previous);
  } else {
    // `prevHP_` is still that before a hit; after a revival it is the new value already.
    OnWounded(previous, hp->current < prevHP_);
  }
  UpdateTrailLength();
  CheckBlood();
}

void UnitControllerSkelvane::OnHealed(PlayerState previous) {
  // Hit points that change at full health need nothing; only a real recovery lifts the limp.
  if (previous == PlayerState::Normal) return;
  speed.SetInsensitive(false);
  if (previous == PlayerState::Injured && isMine) PlayUISound("healing");
}

void UnitControllerSkelvane::OnWounded(PlayerState previous, bool dropped) {
  // Only the first wound breaks off the sprint; one who is already injured has been through this.
  if (previous == PlayerState::Normal) {
    abilitiesController->StopBonus(LogicId::sprint, {sprintDist_});
    if (IsPlayedBySurvivor()) PlayUISound("damage");
  }
  // Getting up from the ground also arrives here, with hit points above zero but below full. It
  // must look like an injury without a fresh hit, so there is no flinch, cry or adrenaline.
  const bool isHit = dropped && previous != PlayerState::Knocked;
  // In the cage he flinches and cries out, but gets neither the limp nor the burst of speed.
  if (isHit && previous != PlayerState::Imprisoned) {
    // Set before the adrenaline starts, because the burst fades down to this percentage.
    speed.speedDownPercent = IsInsensitive() ? 1 : speed.injuredSpeedPercent;
    speed.StartAdrenaline();
  }
  if (isHit) animatorSystem->Hit();
  animatorSystem->SetInjured(!IsInsensitive());
  if (isHit) PlaySound("voice,hit");
}

void UnitControllerSkelvane::OnAnyChangeHP(Clamper* hp) {
  // Reports the change against the last known value, with the new one cut off at zero: from 10 to
  // -5 gives -10. The result is rounded up, so a loss of 2.5 is reported as -2.
  OnValueChange()(static_cast<int32_t>(std::ceil(std::max(0.0f, hp->current) - prevHP_)));
  // Must come after the report, and OnChangeHP relies on the old value to tell a hit from a
  // revival.
  prevHP_ = DamageProcessor()->CurrentHP();
}

void UnitControllerSkelvane::OnChangeLife(Clamper* life) {
  if (Player()) Player()->OnUpdate()(life->Percent());
}

void UnitControllerSkelvane::OnImmuneHit() {
  IAbilityInBattle* armor = abilitiesController->GetAbilityInBattle(ItemId::bodyArmor);
  if (!armor) return engine::Log::Error("Ability items.bodyArmor is null", this);
  // The other clients hear of the use from the host; if each copy used it too, one hit would cost several.
  if (IsLocal()) abilitiesController->UseAbilityHost(armor->Ability(), AbilityMode::None);
  // The armour took the blow, so state and limp stay as they are, but he still reacts and gets his
  // burst of speed.
  speed.StartAdrenaline();
  animatorSystem->Hit();
  PlaySound("voice,hit");
}

// Down, caged, up again, dead

void UnitControllerSkelvane::OnKnockedDown() {
  if (IsPlayedBySurvivor()) PlayUISound("fall");
  // Comes before the speed is set to 0 below, as stopping a speed-up puts the ordinary speed back.
  speed.StopSpeedUpCoroutine();
  abilitiesController->StopSurvivorSpeedBonuses();
  SetState(PlayerState::Knocked);
  // Stays until OnImprisoned or RespawnReceived takes it away; a stun coroutine that ends
  // meanwhile leaves it alone.
  AddCondition(UnitCondition::Stun);
  // Stopping the speed-up has already refreshed trail and blood, but that was before the state
  // changed.
  UpdateTrailLength();
  CheckBlood();
  SpeedClamper()->current = 0;

  IUnitController* hunter = ClosestHunter();
  // By now he is down and cannot move; without a hunter only the fall and the cry are left out.
  if (!hunter) return engine::Log::Error("ClosestUnit is NULL", this);
  const float apart = engine::Maths::Angle(hunter->Transform()->Forward(), transform->Forward());
  // Tells the animation whether both face the same way, as when he is struck from behind. The same
  // heading gives 0, and |0 - 180| = 180 is over 90, so true; face to face gives 180, then 0, so
  // false.
  animatorSystem->Death(std::abs(apart - 180) > 90);
  PlaySound("voice,death");
}

void UnitControllerSkelvane::OnImprisoned() {
  DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("Imprisoned; was {0}", "red"),
                  currentState);
  if (IsPlayedBySurvivor()) PlayUISound("cage");
  // The state goes before the stun: removing the stun can run UpdateActorState, which keeps the
  // actor off for a knocked player.
  SetState(PlayerState::Imprisoned);
  RemoveCondition(UnitCondition::Stun);
  // With no life left he is not stood up and no attachment begins.
  if (!SettingsContainer()->GetSetting(SettingName::Life)->Minimum()) {
    animatorSystem->Respawn();
    // A loop left from an earlier cage would write to the same stat as the new one.
    stockholmCoroutine_.Stop();
    Start(StockholmCoroutine(), &stockholmCoroutine_);
  }
  ExtensionsBase::Reaction(StaticType::UI, Message::Imprisoned, {this});
}

// `automatic` means that he got up by himself from the ground; otherwise he was freed from a cage,
// and the lines after the return undo what belongs to the cage.
void UnitControllerSkelvane::RespawnReceived(bool automatic) {
  RemoveCondition(UnitCondition::Stun);
  PlayUISound(automatic ? "wakeup" : "free");
  animatorSystem->Respawn();
  // SetInsensitive looks at the player's state, so he limps only if he already counts as Injured
  // here.
  speed.SetInsensitive(IsInsensitive());  // unless he feels no pain, he limps
  if (moveToCageMine) moveToCageMine->InteractiveProcessor()->ForceTimer(0.0f);
  CountTask(automatic ? "tasks.getUpAfterKnockdown" : "tasks.escapeCage");
  if (automatic) return;
  if (isMine) {
    stockholmCoroutine_.Stop();
    buffs.ActivateBuff("buffs.stockholm", false, false);
  }
  RemoveAbilityEffectLocal(ItemId::muzzle, {});
}

void UnitControllerSkelvane::OnSuddenDeath() { DamageProcessor()->SuddenDeath(); }

void UnitControllerSkelvane::OnDeathComplete() {
  animatorSystem->Death(ExtensionMethods::_50x50());
  speed.StopSpeedUpCoroutine();
  abilitiesController->StopSurvivorSpeedBonuses();
  // Unlike a knock-down, nothing here ends this stun again: StunCoroutine leaves it in place for
  // the dead.
  AddCondition(UnitCondition::Stun);
  SetState(PlayerState::Dead);
  SpeedClamper()->Reset();
  if (IsPlayedBySurvivor()) PlayUISound("death");
  PlaySound("voice,death");
}

// The hunter's blows

IUnitController* UnitControllerSkelvane::LastInteractedUnit() const { return lastInteractedUnit_; }

void UnitControllerSkelvane::SetLastInteractedUnit(IUnitController* unit) { lastInteractedUnit_ = unit; }

void UnitControllerSkelvane::OnAttackBegin(IDamageProcessor* target, bool sound) {
  // Blocks movement by the player until OnAttackEnd; meanwhile OnAttackProcess steers him. The
  // actor stays on, since UpdateActorState does not ask for Attack.
  AddCondition(UnitCondition::Attack);
  animatorSystem->Attack(engine::Client::Current().random.Int(1, 3), target && target->HasActor());
  if (sound) PlaySound("voice,attack");
}

// He lunges at a target that backs away.
void UnitControllerSkelvane::OnAttackProcess(IDamageProcessor* target) {
  const engine::Vector3 place = target->Transform()->Position();
  // Beyond 1.5 metres he is driven at the target: one that stands 2 metres away along z gives the
  // axis (0, 1). Within reach he stops and only aims.
  if (place.DistanceTo(transform->Position()) > 1.5f) {
    const engine::Vector3 direction = Turning::Flat(place - transform->Position()).Normalized();
    SetAxis(direction.x, direction.z);
  } else {
    animatorSystem->Aim(place);
    ResetMovement();
  }
}

void UnitControllerSkelvane::OnAttackPreDamage(IDamageProcessor* target, bool ignoreArmor) {
  PlaySound("impact");
  ResetMovement();
  auto* victim = target->Transform()->object->GetAbove<UnitControllerSkelvane>();
  // Stored even when null: after a blow at something that is not such a unit, the previous victim
  // no longer counts.
  lastInteractedUnit_ = victim;
  if (!victim) return;
  // The flag is used up only by a blow during the event, so blows outside it do not spend the
  // gift.
  if (firsthit_ && EventsDispatcher() && EventsDispatcher()->EventIsActive(DateEvents::Halloween)) {
    firsthit_ = false;
    victim->abilitiesController->ActivateItem("item_halloween", true);
  }
  // Only the local copy uses abilities; otherwise one blow would use them once for each copy.
  if (IsLocal()) UseHitAbilities(victim, ignoreArmor);
}

void UnitControllerSkelvane::UseHitAbilities(IUnitController* victim, bool ignoreArmor) {
  if (ignoreArmor) ForceUseAbilityLocal(AbilityId::headStrike);
  // Armour keeps the infection off unless the blow ignores it. An ordinary blow at an armoured
  // victim therefore leaves just the memories and perhaps the favourite.
  if (ignoreArmor || !victim->HasAbilityInBattle(ItemId::bodyArmor))
    ForceUseAbilityLocal(AbilityId::infection);
  ForceUseAbilityLocal(AbilityId::memories);
  // He picks one favourite a match.
  ReferenceAbility* favorite = Available(AbilityId::favorite);
  if (favorite && BonusApplier()->GetLogic(favorite->logic, true)->Counter() == 0)
    abilitiesController->UseAbilityHost(favorite, AbilityMode::None);
}

void UnitControllerSkelvane::OnAttackEnd(IDamageProcessor*) {
  RemoveCondition(UnitCondition::Attack);
  animatorSystem->Attack(0, 0);
  // A blow costs him the speed that he gathered in pursuit, so he has to find footprints again.
  speed.ResetPursuit();
}

void UnitControllerSkelvane::OnMiss(IDamageProcessor*) { PlaySound("voice,miss"); }

void UnitControllerSkelvane::Fatality() { PlaySound("voice,fatality"); }

// Escape

bool UnitControllerSkelvane::EscapedHost() {
  // An elevator takes nobody out of the hunter's hands.
  if (moveToCageMine && moveToCageMine->Interactive()->IsBeingUsed(nullptr)) return false;
  // He is taken out here first and the others are told afterwards. Without a connector the escape
  // stays local and still succeeds.
  EscapedLocal();
  if (IConnector* connector = OptionalServices::Connector())
    connector->SendNetEventToOthers(NetEvent::PlayerEscaped, {ViewID()});
  return true;
}

void UnitControllerSkelvane::EscapedLocal() {
  // A repeated escape ends here; past this point the statistics and the message to the UI would be
  // counted twice.
  if (!IsActive()) return;
  SetActive(false);
  ExtensionsBase::Reaction(StaticType::UI, Message::PlayerEscaped, {this});
}

void UnitControllerSkelvane::SetActive(bool active) {
  UnitAnimatorController::SetActive(active);
  IConnector* connector = OptionalServices::Connector();
  // With a connector and a player, switching the unit off counts as an escape, so this must not be
  // used merely to hide him.
  if (active || !connector || !Player()) return;
  for (auto [id, player] : connector->Players()) {
    if (player->Team() != Team()) continue;
    // In a team of four, the one who leaves gets the escape, and the other three an ally's escape.
    const bool isEscaper = player->Id() == Player()->Id();
    Statistics()->IncrementStat(player->Id(),
                                isEscaper ? "stats.survivor.escape" : "stats.survivor.escape_ally", 1);
  }
}

void UnitControllerSkelvane::PlayEscapeVoice() {
  if (!IsHunter()) return PlayUISound("escape");
  PlaySound(SpecialDispatcher()->GetFreeUnits() > 0 ? "voice,angry" : "voice,defeat");
}

// `gone` has been caged, or is about to escape and still counts as free.
void UnitControllerSkelvane::CheckLastMan(IUnitController* gone) {
  // Each remaining survivor asks for himself, on his local copy, so the ability is used once per
  // unit.
  if (gone == this || IsHunter() || !IsLocal()) return;
  const auto* survivors = GameManager()->GetByTeam(HuntTeams::survivors);
  // Looks for one more free survivor besides himself and `gone`. With three, one caged before and
  // a second leaving now, the third finds nobody and becomes the last man.
  const bool hasCompany = survivors && std::ranges::any_of(*survivors, [&](IUnitController* other) {
                            return other && other != this && other != gone && other->Player()->IsFree();
                          });
  if (!hasCompany) ForceUseAbilityLocal("ability.survivor.lastManStanding");
}

}  // namespace Morvik
