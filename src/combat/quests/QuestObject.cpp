/*
 * Links a processor, which notices what actors do, to a quest, which counts finished objects. On
 * start the object finds its processor, signs up with the dispatcher and subscribes. A completion
 * then passes the checks of availability, player and team before DoComplete marks the object and
 * raises the event. Completions credited through DoCompleteHost are also sent to the other
 * clients.
 */
#include "combat/quests/QuestObject.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestProcessor.h"
#include "combat/quests/Quest.h"
#include "core/debug/DebugTools.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void QuestObject::WhenStarted() {
  processor = object->Get<IQuestProcessor>();
  if (!processor && transform->Parent()) processor = transform->Parent()->object->Get<IQuestProcessor>();
  // Signing up may change both the quest id and the network id, if the quest is personalized.
  if (IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher())
    quest = dispatcher->AddQuestObject(this);
  // Without a processor the object can still be completed by a direct call, such as
  // ForceCompletion.
  if (!processor) return;
  interestPoint_ = processor->Transform()->object->Get<IInterestPointAI>();
  if (!customSubscriptions) processor->OnComplete().Add(this, &QuestObject::OnProcessorCompleteActors);
  processor->OnFail().Add(this, &QuestObject::OnProcessorFailActors);
  processor->OnStart().Add(this, &QuestObject::OnProcessorStartActor);
  processor->OnStop().Add(this, &QuestObject::OnProcessorStopActor);
  // SetUp uses the quest unchecked, so it must not start without one.
  if (quest) Start(SetUp());
}

Routine QuestObject::SetUp() {
  Routine arrival = LocalUnit::Arrival();
  co_await arrival;
  // The local unit's team is known only after the wait. The processor then gets the availability
  // stored so far; for other teams it is left as it is.
  if (processor && quest->AffectProcessors() && LocalUnit::Current()->Team() == team_) {
    processor->SetAvailable(available_);
  }
}

void QuestObject::WhenDestroyed() {
  if (IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher()) dispatcher->RemoveQuestObject(this);
  if (!processor) return;
  processor->OnComplete().RemoveAll(this);
  processor->OnFail().RemoveAll(this);
  processor->OnStart().RemoveAll(this);
  processor->OnStop().RemoveAll(this);
}

void QuestObject::SetInterestPoint(IInterestPointAI* point) { interestPoint_ = point; }

// A completed object stays unavailable even if this sets true, since Available also looks at the
// completion.
void QuestObject::SetAvailable(bool available, bool affectProcessors) {
  available_ = available;
  if (affectProcessors && processor) processor->SetAvailable(available);
  onSetAvailable_(available);
}

// Asks neither for availability nor for the team. A completed object is skipped unless it is
// always active.
void QuestObject::ForceCompletion(IActor* actor, bool changeAvailable) {
  if (!completed || alwaysActive) DoComplete(actor, changeAvailable);
}

void QuestObject::ForcePercent(float value) {
  if (processor) processor->ForceTimer(value);
}

bool QuestObject::Ignore(const char* reason) {
  if (quest && Quest::AreTraced())
    engine::Log::Info(std::string("Ignoring processor completion because of ") + reason, this);
  return false;
}

bool QuestObject::CheckAvailable() { return Available() || Ignore("unavailability"); }

// The actor must not be null. Normally its team must equal the object's; with
// TriggerOnlyForOtherTeam the same comparison lets only other teams pass. DynamicStatus waives the
// team, but not the player check.
bool QuestObject::Accepts(IActor* actor) {
  if (!quest) return false;
  if (quest->OnlyForPlayer() && !actor->IsMine()) return Ignore("invalid actor (should be player)");
  if (quest->DynamicStatus() || (actor->Team() == team_) != quest->TriggerOnlyForOtherTeam()) return true;
  return Ignore("invalid team");
}

void QuestObject::OnProcessorCompleteActors(const std::vector<Ref<IActor>>& actors) {
  // Checked once for the whole group: the first completion makes the object unavailable, yet the
  // other actors are still credited.
  if (!CheckAvailable()) return;
  for (IActor* actor : std::vector(actors)) {
    if (!actor) continue;
    // A refused actor ends the loop, so those after it get nothing, while those before it keep
    // their credit.
    if (!Accepts(actor)) return;
    DoCompleteHost(actor);
    if (considerOneActor) return;
  }
}

void QuestObject::OnProcessorResult(const Params& parameters) {
  if (!CheckAvailable()) return;
  auto* actor = parameters.Get<IActor>();
  if (actor && Accepts(actor) && actor->IsLocal()) DoComplete(actor, true);
}

void QuestObject::OnProcessorCompleteCollider(engine::Collider* collider) {
  engine::Transform* unit = collider->transform->Parent();
  IActor* actor = unit ? unit->object->GetBelow<IActor>() : nullptr;
  // Only the client that runs the unit goes on, so the completion isn't reported by several
  // clients.
  if (actor && actor->IsLocal()) OnProcessorCompleteActors(std::vector<Ref<IActor>>{actor});
}

void QuestObject::OnProcessorCompleteInt() {
  if (CheckAvailable()) DoComplete(nullptr, true);
}

void QuestObject::DoComplete(IActor* actor, bool changeAvailable) {
  DebugTools::Log(this, DebugSubject::DEV2, "QuestObject complete {0}", questID);
  if (!completed && !alwaysActive) {
    // Set before the availability changes, so listeners already see a completed object. An always
    // active one is never marked and can raise the event again.
    completed = true;
    if (changeAvailable) SetAvailable(false, true);
  }
  onComplete_(actor);
}

void QuestObject::DoCompleteHost(IActor* actor) {
  DoComplete(actor, true);
  // With an empty network id the completion stays on this client, as the others couldn't tell
  // which object is meant.
  if (IConnector* connector = id.empty() ? nullptr : OptionalServices::Connector()) {
    connector->SendNetEventToOthers(NetEvent::QuestObjectComplete, {actor->ViewID(), id});
  }
}

void QuestObject::Describe(engine::Type& type) {
  using Self = QuestObject;
  type.Field("id", &Self::id);
  type.Field("questID", &Self::questID);
  type.Field("completed", &Self::completed);
  type.Field("index", &Self::index);
  type.Field("customSubscriptions", &Self::customSubscriptions);
  type.Field("alwaysActive", &Self::alwaysActive);
  type.Field("considerOneActor", &Self::considerOneActor);
  type.Method("OnProcessorStartActor", &Self::OnProcessorStartActor);
  type.Method("OnProcessorStopActor", &Self::OnProcessorStopActor);
  type.Method("OnProcessorCompleteActors", &Self::OnProcessorCompleteActors);
  type.Method("OnProcessorFailActors", &Self::OnProcessorFailActors);
  type.Method("OnProcessorCompleteCollider", &Self::OnProcessorCompleteCollider);
  type.Method("OnProcessorResult", &Self::OnProcessorResult);
  type.Method("OnProcessorCompleteInt", &Self::OnProcessorCompleteInt);
  type.Method("ForcePercent", &Self::ForcePercent);
}
ENGINE_TYPE(QuestObject)

}  // namespace Morvik
