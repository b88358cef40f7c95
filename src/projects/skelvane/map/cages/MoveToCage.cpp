/*
 * Links the carrying of a survivor to his health and to the hunter. A knock-down resets the carry
 * processor, the start of the interaction records the hunter, completion informs the survivor's
 * health and then the hunter, and a respawn withdraws the offer. The recorded hunter is kept from
 * start to stop, which lets a respawn make him let go.
 */
#include "projects/skelvane/map/cages/MoveToCage.h"

#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

// Looked up at the first call and then kept, so others may ask for it before this component has
// started.
InteractiveSimpleProcessor* MoveToCage::InteractiveProcessor() {
  if (!interactiveProcessor) interactiveProcessor = object->GetBelow<InteractiveSimpleProcessor>(true);
  return interactiveProcessor;
}

InteractiveSimpleBehaviour* MoveToCage::Interactive() {
  if (!interactiveBehaviour) interactiveBehaviour = object->GetBelow<InteractiveSimpleBehaviour>(true);
  return interactiveBehaviour;
}

IActor* MoveToCage::CurrentActor() const { return currentActor_; }

IUnitController* MoveToCage::Survivor() const { return object->GetAbove<IUnitController>(); }

void MoveToCage::WhenStarted() {
  if (!hPSystem && Survivor()) hPSystem = Survivor()->Transform()->object->GetBelow<SimpleHPSystem>(true);
  // The two getters also fill the fields that the lines below use directly. If a part is missing,
  // nothing is subscribed, and so the handlers can use all three without a check.
  if (!hPSystem || !Interactive() || !InteractiveProcessor()) return;
  interactiveBehaviour->onStartInteract.Add(this, &MoveToCage::OnCarryStart);
  interactiveBehaviour->onStopInteract.Add(this, [this](IActor*) { currentActor_ = nullptr; });
  interactiveProcessor->onComplete.Add(this, &MoveToCage::OnCarryComplete);
  hPSystem->onDeathCallback.Add(this, &MoveToCage::OnKnockDown);
  hPSystem->onRespawnCallback.Add(this, &MoveToCage::OnRespawn);
}

void MoveToCage::OnCarryStart(IActor* hunter) {
  currentActor_ = hunter;
  hunter->OnMoveToCageStart()(Survivor());
}

// Only the first actor counts as the carrier.
void MoveToCage::OnCarryComplete(const std::vector<Ref<IActor>>& actors) {
  IActor* hunter = actors.empty() ? nullptr : actors.front().Get();
  // The survivor got up while the news of the carry was on its way, and so this client's hunter has let go.
  if (!hunter) return DebugTools::Warning(this, DebugSubject::DEV2, "MoveToCage actor is NULL");
  hPSystem->onImprisonedCallback();
  ExtensionMethods::SafePlay(sound, {hunter->Transform(), hunter->Transform()->Position()});
  hunter->OnMoveToCageComplete()(Survivor());
}

void MoveToCage::OnKnockDown() {
  // Silenced is read at each knock-down, so it can be switched while the match runs.
  if (!Silenced) interactiveProcessor->Reset();
}

void MoveToCage::OnRespawn(bool) {
  // The offer is withdrawn before the hunter is made to let go, so that he can't take it up again
  // at once.
  interactiveProcessor->SetAvailable(false);
  interactiveBehaviour->SetVisible(false);
  // Stopping may come back through onStopInteract, which empties currentActor_, so nothing after
  // this call should rely on it.
  if (currentActor_) currentActor_->StopUseCurrentObject();
}

void MoveToCage::Describe(engine::Type& type) {
  type.Field("interactiveBehaviour", &MoveToCage::interactiveBehaviour);
  type.Field("hPSystem", &MoveToCage::hPSystem);
  type.Field("sound", &MoveToCage::sound);
}
ENGINE_TYPE(MoveToCage)

}  // namespace Morvik
