/*
 * Narrows down who may trigger a hint: each OnEnter tests one condition and then hands over to
 * HintProcessor::OnEnter, which still drops everyone but the local player. The test is made only
 * on entering, and leaving is handled by the base class without it.
 */
#include "projects/skelvane/hints/HintProcessors.h"

#include "combat/health/IDamageProcessor.h"
#include "engine/scene/SceneObject.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/controllers/PlayerState.h"

namespace Morvik {

void StepHintProcessor::OnEnter(IPlayer* visitor, IActor* visitorActor) {
  if (visitor->Team() != HuntTeams::survivors) HintProcessor::OnEnter(visitor, visitorActor);
}
ENGINE_TYPE(StepHintProcessor)

void UnitHintProcessor::OnEnter(IPlayer* visitor, IActor* visitorActor) {
  // Without a carrier set through SetProcessorPlayer, this compares with null and lets each
  // visitor through.
  if (visitor != ProcessorPlayer()) HintProcessor::OnEnter(visitor, visitorActor);
}
ENGINE_TYPE(UnitHintProcessor)

void FirstAidKitHintProcessor::OnEnter(IPlayer* visitor, IActor* visitorActor) {
  if (visitor->State() == PlayerState::Injured) HintProcessor::OnEnter(visitor, visitorActor);
}
ENGINE_TYPE(FirstAidKitHintProcessor)

void CageHintProcessor::WhenStarted() {
  HintProcessor::WhenStarted();
  // A cage assigned beforehand takes precedence; the parent is searched only without one.
  if (!cage && transform->Parent()) cage = transform->Parent()->object->Get<Cage>();
}

void CageHintProcessor::OnEnter(IPlayer* visitor, IActor* visitorActor) {
  if (cage && cage->Unit() && !cage->Unit()->IsMine()) HintProcessor::OnEnter(visitor, visitorActor);
}

void CageHintProcessor::Describe(engine::Type& type) { type.Field("cage", &CageHintProcessor::cage); }
ENGINE_TYPE(CageHintProcessor)

}  // namespace Morvik
