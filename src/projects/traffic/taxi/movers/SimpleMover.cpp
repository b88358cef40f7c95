/*
 * Puts one randomly chosen figure into the scene and lets it walk. WhenStarted() creates the
 * figure and the action that moves it; EachFrame() then advances that action and tells the
 * animator whether the figure walks.
 */
#include "projects/traffic/taxi/movers/SimpleMover.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/animation/Animator.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/taxi/movers/MoveAction.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "units/navigation/Way.h"
#include "units/navigation/Waypoint.h"

namespace Morvik {

void SimpleMover::WhenStarted() {
  // move_ stays empty after this, so EachFrame() does nothing.
  if (randomObjects.empty()) {
    return DebugTools::Error(this, DebugSubject::ART3D, "{0} has no figures", object->name);
  }
  engine::SceneObject* figure =
      engine::Instantiate(ExtensionMethods::RandomElement(randomObjects), transform);
  // This must come before the action is made, which looks for its first waypoint from where the
  // figure stands.
  if (way) PlaceOnWay(figure->transform);
  animator_ = figure->GetBelow<engine::Animator>();
  // A way takes precedence over a target. With neither, the figure just stands.
  if (way) {
    // The action reads the numbers by their order, so speed must stay ahead of rotationSpeed.
    move_ = New<MoveActionByWay>(Params{figure->transform, way, speed, rotationSpeed});
  } else if (target) {
    move_ = New<MoveActionToTarget>(Params{figure->transform, target, speed, rotationSpeed});
  }
}

void SimpleMover::PlaceOnWay(engine::Transform* figure) {
  const auto& points = way->Waypoints();
  if (points.empty()) return;
  // Of five points, 0 to 4 are taken as given; -1 or 5 leads to a random one.
  const bool isGiven = defaultPoint >= 0 && defaultPoint < std::ssize(points);
  const Waypoint* point = isGiven ? points[static_cast<size_t>(defaultPoint)].Get()
                                  : ExtensionMethods::RandomElement(points).Get();
  figure->SetPosition(point->transform->Position());
}

void SimpleMover::EachFrame() {
  if (!move_) return;
  // While the figure waits, Update() isn't called at all, so it stays in its place and the
  // animator is told that it stands.
  const bool moves = !Waits() && move_->Update(engine::Client::Current().clock.Delta());
  if (animator_) animator_->SetBool("move", moves);
}

// True only on the menu page with the input left alone, and only within the radius of the nearest
// waypoint, so a figure between two points walks on until it reaches one. Those who head for a
// target don't wait.
bool SimpleMover::Waits() const {
  if (!way || !animator_ || !engine::Client::Current().Of<engine::Input>().IsLeftAlone()) return false;
  if (!UI() || UI()->CurrentPage() != Page::Base) return false;
  const engine::Vector3 place = animator_->transform->Position();
  const Waypoint* point = way->GetNear(place);
  return point && point->transform->Position().DistanceTo(place) < point->Radius();
}

void SimpleMover::Describe(engine::Type& type) {
  type.Field("way", &SimpleMover::way);
  type.Field("target", &SimpleMover::target);
  type.Field("speed", &SimpleMover::speed);
  type.Field("rotationSpeed", &SimpleMover::rotationSpeed);
  type.Field("randomObjects", &SimpleMover::randomObjects);
  type.Field("defaultPoint", &SimpleMover::defaultPoint);
}
ENGINE_TYPE(SimpleMover)

}  // namespace Morvik
