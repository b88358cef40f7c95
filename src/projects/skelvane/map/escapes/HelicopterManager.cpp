/*
 * Runs the helicopter in two phases. Enabling it starts the approach, which is paced by two delays
 * alone; the completed boarding starts the departure with its animation, sound and camera. Both
 * phases steer the same rotor sound through one parameter: 1 on the way in, 0 after the arrival,
 * -1 on the way out.
 */
#include "projects/skelvane/map/escapes/HelicopterManager.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/map/MapEvents.h"

namespace Morvik {

void HelicopterManager::WhenStarted() {
  if (!processor) return;
  processor->onComplete.Add(this, &HelicopterManager::OnComplete);
  if (behaviour) ChooseLabel();
}

void HelicopterManager::ChooseLabel() {
  const std::string map = MapEvents::MapId();
  DebugTools::Log(this, DebugSubject::DEV2, "ScenesManager.Current.Name {0}", map);
  // The hospital is tested first, so a name with both words gets its label. On any other map the
  // behaviour keeps the key it already has.
  if (engine::Text::Contains(map, "hospital")) {
    behaviour->textKey = "actions.heli.exitHospital.label";
  } else if (engine::Text::Contains(map, "mansion")) {
    behaviour->textKey =
        ExtensionMethods::_50x50() ? "actions.heli.exit.label" : "actions.heli.exitHospital.label";
  }
}

Routine HelicopterManager::Approach() {
  co_await Seconds(static_cast<float>(incomingDelay));
  ExtensionMethods::SafePlay(moving, {transform});
  SetRotor(1);
  // With the default values the rotor starts 20 seconds after the helicopter is enabled and
  // settles at 40.
  co_await Seconds(static_cast<float>(incomingTime));
  SetRotor(0);
}

void HelicopterManager::SetRotor(float move) {
  if (moving && !moving->IsEmpty()) moving->UpdateParameter({std::string("move"), move});
}

void HelicopterManager::OnComplete(const std::vector<Ref<IActor>>& actors) {
  ExtensionMethods::SafeSetTrigger(animator, "Ready");
  ExtensionMethods::SafePlay(escaping, {transform});
  SetRotor(-1);
  for (IActor* actor : actors) {
    if (!actor || !actor->IsMine()) continue;
    // Moves the actor's parent rather than the actor, so that what hangs below that parent is
    // carried along. This is done for the local player only.
    if (engine::Transform* unit = actor->Transform()->Parent()) unit->SetParent(transform);
    MapEvents::StartCamera(CameraAnimation::Heli);
  }
}

void HelicopterManager::Describe(engine::Type& type) {
  using Self = HelicopterManager;
  type.Field("processor", &Self::processor);
  type.Field("behaviour", &Self::behaviour);
  type.Field("animator", &Self::animator);
  type.Field("moving", &Self::moving);
  type.Field("escaping", &Self::escaping);
  type.Field("incomingDelay", &Self::incomingDelay);
  type.Field("incomingTime", &Self::incomingTime);
}
ENGINE_TYPE(HelicopterManager)

}  // namespace Morvik
