/*
 * Gives a survivor's client a heartbeat for a hunter that another client controls. Once a second
 * FollowDistance has Measure turn the distance to the client's own survivor into two pauses, and
 * Beat, running beside it, reads them to time its pairs of beats. Ability and match messages shift
 * the perceived distance through distanceError, which takes effect at the next measurement.
 */
#include "projects/skelvane/alerts/AlertHeart.h"

#include "combat/interaction/LocalUnit.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// Metres by which the hunter seems farther away than he is.
constexpr float misledBy = 20, outOfEarshot = 100;

// Null stands for a missing list as well as an empty one, so callers need a single test.
const std::vector<Ref<IUnitController>>* SurvivorsInMatch() {
  const auto* survivors = BehaviourBase::GameManager()->GetByTeam(HuntTeams::survivors);
  return survivors && !survivors->empty() ? survivors : nullptr;
}

}  // namespace

void AlertHeart::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  auto* unit = object->Get<IUnitController>();
  if (!unit || unit->IsMine() || unit->Team() != HuntTeams::hunter) return;
  Start(FollowDistance());
  ExtensionsBase::Reaction(StaticType::UI, Message::AlertCreated, {this, AlertType::AlertSense});
}

Routine AlertHeart::FollowDistance() {
  while (!LocalUnit::Current()) co_await NextFrame();
  // A local hunter gets no heartbeat: nothing is measured and Beat isn't started.
  if (LocalUnit::Current()->Team() == HuntTeams::hunter) co_return;
  while (!SurvivorsInMatch()) co_await NextFrame();
  for (bool beating = false; SurvivorsInMatch(); beating = true) {
    Measure();
    co_await Seconds(1);
    // Beat starts once, after the first round, so that it finds measured pauses.
    if (!beating) Start(Beat());
  }
}

void AlertHeart::Measure() {
  float metres = 1000;
  // The list can be dereferenced because FollowDistance has just found it filled and nothing
  // suspends in between.
  for (IUnitController* survivor : *SurvivorsInMatch()) {
    if (survivor && survivor->IsMine())
      metres = survivor->Transform()->Position().DistanceTo(transform->Position());
  }
  // With a maximum of 60, a true 30 metres and an error of 20 count as 50, while 45 and 20 make 65
  // and are clamped to 60, where Beat is silent. The 1000 that remains when no survivor is this
  // client's own ends there too.
  distance->current = metres + distanceError;
  distance->Clamp();
  frequency->current = frequency->GetPercent(distance->Percent());
  delay->current = delay->GetPercent(distance->Percent());
}

Routine AlertHeart::Beat() {
  for (;;) {
    // This wait precedes the test so that the silent branch suspends as well; otherwise the loop
    // would spin without leaving the frame.
    co_await FrameEnd();
    if (distance->Peaked()) continue;
    co_await Seconds(frequency->current);
    onAlert(false);
    co_await Seconds(delay->current);
    onAlert(false);
  }
}

void AlertHeart::Reaction(Message message, const Params& parameters) {
  if (message == Message::ToBattle || message == Message::ToHangar) {
    distanceError = 0;
    ignoreReset = false;
  } else if (message == Message::AbilityEnd && parameters.Get<std::string>() == LogicId::concentration) {
    ignoreReset = false;
    distanceError = 0;
  } else if (message == Message::EndGame) {
    distanceError = outOfEarshot;
  } else if (message == Message::AbilityBegin) {
    OnAbilityBegin(parameters.Get<std::string>());
  } else if (message == Message::ResetDistanceError) {
    ResetErrorAfter(0);
  }
}

void AlertHeart::OnAbilityBegin(const std::string& ability) {
  if (ability == LogicId::concentration) {
    // Holds off a reset that a teleport has scheduled. If concentration begins 5 seconds after a
    // teleport, the reset due at 10 finds the flag set and leaves the error alone.
    ignoreReset = true;
    distanceError = misledBy;
  } else if (ability == LogicId::teleport) {
    distanceError = misledBy;
    ResetErrorAfter(10);
  }
}

void AlertHeart::ResetErrorAfter(float seconds) {
  if (object->IsActive()) Start(ResetError(seconds));
}

Routine AlertHeart::ResetError(float seconds) {
  co_await Seconds(seconds);
  // The flag is read after the wait, so what began meanwhile counts.
  if (!ignoreReset) distanceError = 0;
}

std::string AlertHeart::Name() { return object->name; }

bool AlertHeart::TriggerAlways() { throw engine::NotImplemented("AlertHeart::TriggerAlways"); }

void AlertHeart::SetTriggerAlways(bool) { throw engine::NotImplemented("AlertHeart::SetTriggerAlways"); }

void AlertHeart::AlertStop() { throw engine::NotImplemented("AlertHeart::AlertStop"); }

void AlertHeart::AlertReceive(bool) { throw engine::NotImplemented("AlertHeart::AlertReceive"); }

void AlertHeart::Describe(engine::Type& type) {
  type.Field("frequency", &AlertHeart::frequency);
  type.Field("delay", &AlertHeart::delay);
  type.Field("distance", &AlertHeart::distance);
  type.Field("onAlert", &AlertHeart::onAlert);
  type.Field("uiPoint", &AlertHeart::uiPoint);
}
ENGINE_TYPE(AlertHeart)

}  // namespace Morvik
