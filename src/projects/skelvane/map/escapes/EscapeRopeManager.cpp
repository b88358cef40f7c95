/*
 * Ties three events of the rope's processor to the climber and his camera. A start puts the actor
 * in place and, for the local player, sends the camera a point on the screen; a stop ends that
 * camera. A completion either marks the rope as used by the local player or starts the routine
 * that offers it again.
 */
#include "projects/skelvane/map/escapes/EscapeRopeManager.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/device/Screen.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/MapUnits.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void EscapeRopeManager::WhenStarted() {
  if (!processor) return;
  processor->onStart.Add(this, &EscapeRopeManager::OnStart);
  processor->onStop.Add(this, &EscapeRopeManager::OnStop);
  processor->onComplete.Add(this, &EscapeRopeManager::OnComplete);
}

void EscapeRopeManager::OnStart(IActor* actor) {
  if (!behaviour) return;
  MapUnits::PlaceAt(actor, behaviour->TransformInterest());
  if (!actor->IsMine()) return;
  const engine::Vector2 view = ExtensionMethods::From3DToUI(behaviour->Point()->Position(), MainCamera());
  const engine::Vector2 screen = engine::Client::Current().Of<engine::Screen>().Size();
  // Turns a fraction of the screen into pixels: 0.5 and 0.5 on 1920 by 1080 give 960 and 590, the
  // 50 included.
  const engine::Vector2 pixel{view.x * screen.x, view.y * screen.y + 50};
  ExtensionsBase::Reaction(StaticType::UI, Message::CameraAnimation, {CameraAnimation::WindowEscape, pixel});
}

void EscapeRopeManager::OnStop(IActor* actor) {
  // Once the local player is through, a stop must not cut his camera short, and nothing here
  // clears the flag.
  if (!completed && actor->IsMine()) MapEvents::StopCamera(CameraAnimation::WindowEscape);
}

void EscapeRopeManager::OnComplete(const std::vector<Ref<IActor>>& actors) {
  if (MapUnits::AnyIsMine(actors)) {
    completed = true;
  } else {
    Start(FreeRope());
  }
}

Routine EscapeRopeManager::FreeRope() {
  co_await Seconds(1);
  // The timer goes back to zero before the rope is offered, so the next climber doesn't inherit
  // the last one's progress.
  processor->ForceTimer(0.f);
  processor->SetAvailable(true);
  if (behaviour) behaviour->SetInteractable(true);
}

void EscapeRopeManager::Describe(engine::Type& type) {
  type.Field("behaviour", &EscapeRopeManager::behaviour);
}
ENGINE_TYPE(EscapeRopeManager)

}  // namespace Morvik
