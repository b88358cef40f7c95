/*
 * Runs one cycle of shutting and opening, begun either by the local player entering the trigger or
 * by a watch on his distance. The closing routine also serves as a lock: while it runs, the
 * trigger is ignored. With autoClose, which is settled once at the start, each cycle begins a new
 * watch as soon as the cage is open again.
 */
#include "projects/skelvane/map/illusions/CageIllusion.h"

#include <limits>

#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "projects/skelvane/map/MapUnits.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void CageIllusion::WhenStarted() {
  autoClose = ExtensionMethods::_50x50();
  if (autoClose) Start(AutoClose(), &autoClosing_);
}

void CageIllusion::WhenTriggerEntered(engine::Collider* other) {
  IUnitController* unit = MapUnits::UnitOf(other);
  if (!unit || !unit->IsMine() || closing_.IsRunning()) return;
  // Otherwise the watch could shut the cage a second time behind the player who has just been
  // caught.
  autoClosing_.Stop();
  Start(CloseAndOpen(unit), &closing_);
}

float CageIllusion::DistanceToPlayer(float last) const {
  // While there is no player the last distance stands. It begins at the largest float, so a
  // missing player counts as far away and the watch goes on waiting.
  IUnitController* player = LocalUnit::Current();
  return player ? player->Transform()->Position().DistanceTo(transform->Position()) : last;
}

Routine CageIllusion::AutoClose() {
  constexpr float near = 3, away = 5;  // metres
  // He must first come within 3 metres and then be 5 or more away. Readings of 2.5, 4 and 5.2 shut
  // the cage at 5.2.
  float distance = std::numeric_limits<float>::max();
  while ((distance = DistanceToPlayer(distance)) > near) co_await Seconds(0.5f);
  while ((distance = DistanceToPlayer(distance)) < away) co_await Seconds(0.5f);
  // The previous cycle may still be in its last two seconds, and two must not overlap.
  closing_.Stop();
  Start(CloseAndOpen(nullptr), &closing_);
}

Routine CageIllusion::CloseAndOpen(Link<IUnitController> victim) {
  Show(false);
  // There is no victim when the watch shuts the cage, and then nobody is stunned.
  if (victim) victim->Stun(1);
  co_await Seconds(static_cast<float>(3 + ExtensionMethods::GetRnd(5)));
  Show(true);
  if (autoClose) Start(AutoClose(), &autoClosing_);
  co_await Seconds(2);  // time to step out, during which its trigger is deaf
}

void CageIllusion::Show(bool open) {
  ExtensionMethods::SafeSetGOstate(opened, open);
  ExtensionMethods::SafeSetGOstate(closed, !open);
  if (soundsContainer) soundsContainer->Play(open ? "cage_open" : "cage_close");
}

void CageIllusion::Describe(engine::Type& type) {
  type.Field("opened", &CageIllusion::opened);
  type.Field("closed", &CageIllusion::closed);
  type.Field("boxCollider", &CageIllusion::boxCollider);
  type.Field("soundsContainer", &CageIllusion::soundsContainer);
}
ENGINE_TYPE(CageIllusion)

}  // namespace Morvik
