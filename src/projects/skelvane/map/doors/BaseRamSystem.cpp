/*
 * Lets a hunter who is fast enough break a thing by running into it. The trigger's handler acts
 * only for a local hunter and kills the hit points; their events then lead to NameDestroyer, which
 * names him to the breaking processor, and to OnDestroyObject, which hides the parts. The active
 * flag admits a single ram, and an owner such as BarricadeManager can switch it as well.
 */
#include "projects/skelvane/map/doors/BaseRamSystem.h"

#include "combat/health/CollidersProcessor.h"
#include "combat/health/IDamageActor.h"
#include "combat/interaction/IInteractiveProcessor.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/statistics/StatValueChanger.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/data/abilities/AbilityMode.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/MapUnits.h"
#include "units/controllers/IAbilitiesController.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void BaseRamSystem::WhenStarted() {
  if (collidersProcessor)
    collidersProcessor->onTriggerEnterCallback.Add(this, &BaseRamSystem::OnTriggerEnterReceive);
  if (hpSystem) {
    hpSystem->OnStruckDown.Add(this, &BaseRamSystem::NameDestroyer);
    hpSystem->onDeathCallback.Add(this, &BaseRamSystem::OnDestroyObject);
  }
  if (engine::Transform* parent = transform->Parent())
    processor = parent->object->GetBelow<IInteractiveProcessor>();
}

// Speed is judged only at the moment of entry: a hunter who comes in at 4.4 and gets faster inside
// breaks nothing until he enters again, while exactly 4.5 is enough.
void BaseRamSystem::OnTriggerEnterReceive(engine::Collider* other) {
  constexpr float leastSpeed = 4.5f;
  IUnitController* unit = MapUnits::HunterOf(other);
  // Testing for a local hunter leaves the decision to his client, so that others who see the same
  // collision don't repeat the kill and the credit.
  if (!active || !hpSystem || !unit || !unit->IsLocal()) return;
  ReferenceAbility* ram = MapUnits::Available(unit, "ability.maniac.ram");
  if (!ram || unit->SettingsContainer()->GetSetting(SettingName::Speed)->current < leastSpeed) return;

  if (unit->IsMine()) MapEvents::StartCamera(CameraAnimation::DoorRam);
  unit->Actor()->Abilities()->UseAbilityHost(ram, AbilityMode::None);
  // The hunter is passed along as the performer, from whom NameDestroyer finds the unit.
  hpSystem->Death(unit->DamageActor());
  Credit(unit);
  // The death's handler clears this too, but here it holds even if that event comes later.
  active = false;
}

// A ram starts no use, so the breaking processor learns only here whom to credit. This runs on every client.
void BaseRamSystem::NameDestroyer(IDamageActor* performer) {
  // The performer may be missing or belong to no unit, and then the processor keeps the actor it
  // had.
  auto* unit = performer ? performer->Transform()->object->GetAbove<IUnitController>() : nullptr;
  if (unit && processor) processor->ForceLastActor(unit->Actor());
}

void BaseRamSystem::Credit(IUnitController* rammer) {
  // Reached only from the local hunter's collision, so one ram counts once. A unit without a
  // player gets no statistic.
  if (statChanger && rammer->Player()) statChanger->Increment(rammer->Player()->Id(), 1);
  if (rammer->IsMine()) MapEvents::CountTask("tasks.breakDoorWithYourFace");
}

void BaseRamSystem::OnDestroyObject() {
  // Runs after any death, by blows as well as by a ram, so a thing already broken can't be rammed.
  active = false;
  for (engine::Transform* part : objectsToDisable) ExtensionMethods::SafeSetGOstate(part, false);
}

void BaseRamSystem::Describe(engine::Type& type) {
  type.Field("collidersProcessor", &BaseRamSystem::collidersProcessor);
  type.Field("hpSystem", &BaseRamSystem::hpSystem);
  type.Field("objectsToDisable", &BaseRamSystem::objectsToDisable);
  type.Field("statChanger", &BaseRamSystem::statChanger);
  type.Field("active", &BaseRamSystem::active);
}
ENGINE_TYPE(BaseRamSystem)

}  // namespace Morvik
