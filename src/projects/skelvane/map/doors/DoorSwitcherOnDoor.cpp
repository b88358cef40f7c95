/*
 * Opens and shuts the leaves of a door as units enter and leave its zone, and lets the hunter's
 * automatic abilities act on it. Trigger events fill two lists: active holds the colliders that
 * keep the door open, mansNear the hunters in the zone, admitted or not. The first entry into
 * active swings the leaves open, and the loss of the last one shuts them. One routine polls each
 * list while it has entries, and each leaf has a swing routine of its own. Once the hit points run
 * out, new entries are ignored.
 */
#include "projects/skelvane/map/doors/DoorSwitcherOnDoor.h"

#include <algorithm>
#include <cmath>

#include "combat/health/CollidersProcessor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/stats/SettingName.h"
#include "engine/maths/Maths.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/map/MapUnits.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

bool HasAutomatic(IUnitController* unit, const std::string& id) {
  ReferenceAbility* ability = MapUnits::Available(unit, id);
  return ability && MapUnits::Stat(unit, ability, SettingName::Auto) == 1;
}

// The local player stands still with an automatic wood-cutter.
bool CutsAutomatically(IUnitController* hunter) {
  return hunter && hunter->IsMine() && HasAutomatic(hunter, "ability.maniac.woodCutter") &&
         hunter->GetAxis() == engine::Vector3::Zero();
}

float TurnLeft(float yaw, float target) { return std::abs(engine::Maths::DeltaAngle(yaw, target)); }

}  // namespace

void DoorSwitcherOnDoor::WhenStarted() {
  if (hpSystem) hpSystem->onDeathCallback.Add(this, &DoorSwitcherOnDoor::OnDestroyObject);
  if (collidersProcessor) {
    collidersProcessor->onTriggerEnterCallback.Add(this, &DoorSwitcherOnDoor::OnTriggerEnterReceive);
    collidersProcessor->onTriggerExitCallback.Add(this, &DoorSwitcherOnDoor::OnTriggerExitReceive);
  }
  for (engine::Transform* hinge : doors) {
    if (!hinge) continue;
    auto* obstacle = ExtensionMethods::GetOrAdd<engine::NavigationObstacle>(hinge->object);
    // A shut leaf does not carve, so bots still plan their way through the door; Open switches
    // carving on at the end of its swing.
    obstacle->carveOnlyStationary = obstacle->carving = false;
    obstacle->size.x = 0.35f;
    const float yaw = hinge->LocalEulerAngles().y;
    // Brings the angle into the range from -180 to 180: 270 becomes -90, while 90 stays as it is.
    leaves_.push_back({hinge, yaw > 180 ? yaw - 360 : yaw, obstacle, {}, {}});
  }
}

void DoorSwitcherOnDoor::OnTriggerEnterReceive(engine::Collider* other) {
  if (destroyed) return;
  // A hunter who is not admitted stays out of active, so he neither opens the door nor keeps it
  // open.
  if (other->object->tag == "Maniac" && !AdmitsHunter(MapUnits::HunterOf(other))) return;
  if (std::find(active.begin(), active.end(), other) == active.end()) active.emplace_back(other);
  if (!watching_.IsRunning()) Start(WatchOpeners(), &watching_);
  OpenLeaves(other->transform->Position());
}

// True if the hunter may open the door like a survivor. He is put on mansNear in either case,
// since he may walk in and stand still later, which BreakAutomatically then notices.
bool DoorSwitcherOnDoor::AdmitsHunter(IUnitController* hunter) {
  if (!hunter) return false;
  const bool cuts = behaviour && CutsAutomatically(hunter);
  if (cuts) hunter->SetCustomBlocker(1);
  if (std::find(mansNear.begin(), mansNear.end(), hunter) == mansNear.end()) mansNear.emplace_back(hunter);
  if (!breaking_.IsRunning()) Start(BreakAutomatically(), &breaking_);
  if (cuts) behaviour->OnClick();
  // Cutting goes first: a hunter who is already breaking the door does not open it, even with an
  // automatic transponder.
  if (cuts || !HasAutomatic(hunter, ItemId::transponder)) return false;
  // The message makes the local player use the item, whoever stands here.
  if (hunter->IsMine()) ExtensionsBase::Reaction(StaticType::UI, Message::Use, {ItemId::transponder});
  return true;
}

void DoorSwitcherOnDoor::OnTriggerExitReceive(engine::Collider* other) {
  std::erase(mansNear, MapUnits::HunterOf(other));
  if (mansNear.empty()) breaking_.Stop();
  // The count matters: when a hunter leaves who was not admitted, nothing is erased and the leaves
  // are left alone.
  if (std::erase(active, other) > 0 && active.empty()) CloseLeaves();
}

// Asks again every 0.1 seconds, because no trigger event tells that a hunter inside the zone has
// come to a halt.
Routine DoorSwitcherOnDoor::BreakAutomatically() {
  while (!mansNear.empty() && !destroyed) {
    co_await Seconds(0.1f);
    // Units that are gone leave empty links behind; without this the list would not become empty
    // and the loop would go on.
    std::erase(mansNear, nullptr);
    if (behaviour && !destroyed && std::ranges::any_of(mansNear, CutsAutomatically)) behaviour->OnClick();
  }
}

// Physics tells nothing of a unit that vanishes inside the zone.
Routine DoorSwitcherOnDoor::WatchOpeners() {
  while (!active.empty()) {
    co_await Seconds(0.25f);
    const auto isGone = [](engine::Collider* opener) { return !opener || !opener->IsOn(); };
    if (std::erase_if(active, isGone) > 0 && active.empty()) CloseLeaves();
  }
}

void DoorSwitcherOnDoor::OpenLeaves(const engine::Vector3& opener) {
  for (size_t i = 0; i < leaves_.size(); i++) {
    Leaf& leaf = leaves_[i];
    // Leaves that a crash has switched off are passed over, as are those that are open or on their
    // way.
    if (!leaf.hinge || !leaf.hinge->object->IsActiveSelf() || leaf.isOpen) continue;
    leaf.isOpen = true;
    // Ends a closing swing that is still under way, or two routines would turn the same hinge
    // against each other.
    leaf.swing.Stop();
    Start(Open(i, opener), &leaf.swing);
  }
}

void DoorSwitcherOnDoor::CloseLeaves() {
  for (size_t i = 0; i < leaves_.size(); i++) {
    Leaf& leaf = leaves_[i];
    if (!leaf.hinge || !leaf.hinge->object->IsActiveSelf() || !leaf.isOpen) continue;
    leaf.isOpen = false;
    leaf.swing.Stop();
    Start(Close(i), &leaf.swing);
  }
}

// Takes the position by value, since the routine runs on after the call that passed it.
Routine DoorSwitcherOnDoor::Open(size_t index, engine::Vector3 opener) {
  openDoor();
  const Leaf leaf = leaves_[index];
  // For a leaf shut at 0 degrees, an opener at local x = 0.5 gives the target -90, one at x = -0.5
  // gives 90.
  const float target = leaf.closedYaw + (leaf.hinge->PointToLocal(opener).x > 0 ? -90 : 90);  // away from him
  float yaw = leaf.hinge->LocalEulerAngles().y;
  for (currentDelta = TurnLeft(yaw, target); currentDelta > 5;) {
    yaw = Swing(leaf.hinge, yaw, target);
    currentDelta = TurnLeft(yaw, target);
    co_await FrameEnd();
  }
  // Not before: a leaf that is half open seems to close the way. A bot would turn away, the door would close,
  // and he would come back, again and again.
  leaf.obstacle->carving = true;
}

Routine DoorSwitcherOnDoor::Close(size_t index) {
  closeDoor();
  const Leaf leaf = leaves_[index];
  // Given up before the leaf moves, so the way counts as free again while the door is still
  // closing.
  leaf.obstacle->carving = false;
  for (float yaw = leaf.hinge->LocalEulerAngles().y; TurnLeft(yaw, leaf.closedYaw) > 1;) {
    yaw = Swing(leaf.hinge, yaw, leaf.closedYaw);
    co_await FrameEnd();
  }
}

// Turns by a share of the angle that is left: with 90 degrees to go and a frame of 0.02 seconds
// the share is 0.06, so 5.4 degrees. The steps shrink towards the target, which is why the callers
// stop a few degrees short of it.
float DoorSwitcherOnDoor::Swing(engine::Transform* hinge, float yaw, float target) {
  const float next = engine::Maths::LerpAngle(yaw, target, engine::Client::Current().clock.Delta() * 3);
  if (hinge) hinge->SetLocalEulerAngles({0, next, 0});
  return next;
}

void DoorSwitcherOnDoor::Describe(engine::Type& type) {
  using Self = DoorSwitcherOnDoor;
  type.Field("doors", &Self::doors);
  type.Field("collidersProcessor", &Self::collidersProcessor);
  type.Field("behaviour", &Self::behaviour);
  type.Field("hpSystem", &Self::hpSystem);
  type.Field("openDoor", &Self::openDoor);
  type.Field("closeDoor", &Self::closeDoor);
}
ENGINE_TYPE(DoorSwitcherOnDoor)

}  // namespace Morvik
