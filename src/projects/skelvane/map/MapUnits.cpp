/*
 * Finds the unit behind a collider or an actor and answers questions about its health, abilities
 * and items. Most lookups accept null and pass it on as null, false or a fallback value, so calls
 * can be chained without tests in between. PlaceAt and Hurt are the two that change something.
 */
#include "projects/skelvane/map/MapUnits.h"

#include <algorithm>

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IActor.h"
#include "core/services/BehaviourBase.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "media/tweens/ITweenAnimation.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/network/MatchEvents.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

IUnitController* MapUnits::UnitOf(engine::Collider* collider) {
  // The collider's object must be a direct child of the unit's root. For HunterOf it lies one
  // level deeper.
  engine::Transform* parent = collider ? collider->transform->Parent() : nullptr;
  return parent ? parent->object->Get<IUnitController>() : nullptr;
}

IUnitController* MapUnits::HunterOf(engine::Collider* collider) {
  engine::Transform* parent = collider ? collider->transform->Parent() : nullptr;
  return parent && parent->Parent() ? parent->Parent()->object->Get<IUnitController>() : nullptr;
}

IUnitController* MapUnits::UnitOf(IActor* actor) { return actor ? actor->Owner() : nullptr; }

IDamageProcessor* MapUnits::HitPointsOf(IActor* actor) {
  IUnitController* unit = UnitOf(actor);
  return unit ? unit->DamageProcessor() : nullptr;
}

bool MapUnits::IsHurt(IActor* actor) {
  IDamageProcessor* hitPoints = HitPointsOf(actor);
  // A dead unit isn't hurt, nor is an actor without a unit or hit points.
  return hitPoints && !hitPoints->IsAtFullHealth() && !hitPoints->IsDead();
}

bool MapUnits::AnyIsMine(const std::vector<Ref<IActor>>& actors) {
  return std::ranges::any_of(actors, [](IActor* actor) { return actor && actor->IsMine(); });
}

ReferenceAbility* MapUnits::Available(IUnitController* unit, const std::string& id) {
  ReferenceAbility* ability = nullptr;
  // The ability is filled in by the call, and whatever it holds is dropped when the answer is no.
  return unit && unit->AbilityIsAvailable(id, ability) ? ability : nullptr;
}

bool MapUnits::Holds(IUnitController* unit, const std::string& id) {
  return unit && unit->HasAbilityInBattle(id);
}

bool MapUnits::AnyHolds(int32_t team, const std::string& id) {
  const auto* units = BehaviourBase::GameManager()->GetByTeam(team);
  return units && std::ranges::any_of(*units, [&](IUnitController* unit) {
           // Units that hold the item but have no player, or one who isn't walking, don't count.
           return Holds(unit, id) && unit->Player() && unit->Player()->IsWalking();
         });
}

float MapUnits::Stat(IUnitController* unit, ReferenceAbility* ability, SettingName stat) {
  if (!ability) return 0;
  const std::string id = ability->Id();
  // A held ability has settings of the unit's own, which go before those of the record. If the
  // unit holds it but has no settings for it, the result is 0 and not the record's value.
  return Holds(unit, id) ? Stat(unit, id, stat, 0) : ability->Settings()->Get(stat)->current;
}

float MapUnits::Stat(IUnitController* unit, const std::string& id, SettingName stat, float otherwise) {
  Settings* settings = Holds(unit, id) ? unit->GetAbilitySettings(id) : nullptr;
  return settings ? settings->Get(stat)->current : otherwise;
}

void MapUnits::PlaceAt(IActor* actor, engine::Transform* stand) {
  constexpr float seconds = 0.25f;
  IUnitController* unit = UnitOf(actor);
  // Other clients' units are left alone, so each client places only its own.
  if (!unit || !unit->IsLocal() || !stand) return;
  // The unit turns at once but takes a quarter of a second to get there.
  unit->Transform()->SetRotation(stand->Rotation());
  BehaviourBase::TweenEngine()->AnimLocalMove(unit->Transform(), stand->Position(), seconds, false);
}

void MapUnits::Hurt(IDamageProcessor* victim, float damage, IUnitController* attacker) {
  // SendHit leaves out this client, so the damage is also applied directly below. The attacker may
  // be null and is then sent as nobody, but the victim must exist.
  MapEvents::SendHit({.attacker = attacker ? attacker->ViewID() : HitEvent::nobody,
                      .target = victim->ViewID(),
                      .damage = damage,
                      .ignoresArmor = true});
  victim->ProcessDamage(attacker ? attacker->DamageActor() : nullptr, damage, true);
}

}  // namespace Morvik
