/*
 * Waits for a list of quest objects to be done and then changes the scene, mostly by swapping one
 * object for another. The base subscribes to each quest object when it starts, rechecks the whole
 * list whenever one reports, and calls Completed, in which a subclass makes its change.
 */
#include "combat/quests/QuestSubscribers.h"

#include <algorithm>

#include "combat/interaction/IActor.h"
#include "combat/quests/QuestObject.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void SwapObjects(engine::SceneObject* hidden, engine::SceneObject* shown) {
  if (hidden) hidden->SetActive(false);
  if (shown) shown->SetActive(true);
}

void QuestSubscriber::WhenStarted() {
  for (QuestObject* each : questObject) {
    if (each) each->OnComplete().Add(this, &QuestSubscriber::OnObjectComplete);
  }
}

void QuestSubscriber::WhenDestroyed() {
  for (QuestObject* each : questObject) {
    // A quest object may outlive this subscriber, so its callback has to go before the component
    // does.
    if (each) each->OnComplete().RemoveAll(this);
  }
}

void QuestSubscriber::OnObjectComplete(IActor*) {
  // The order of completion doesn't matter. An empty entry counts as not done, so a list that
  // holds one never gets to Completed.
  if (std::ranges::all_of(questObject, [](QuestObject* each) { return each && each->completed; }))
    Completed();
}

void QuestSubscriber::Describe(engine::Type& type) {
  type.Field("questObject", &QuestSubscriber::questObject);
}
ENGINE_TYPE(QuestSubscriber)

void QuestShowHide::Completed() {
  if (!IsEnabled()) return;
  // With an upper bound of 0, as by default, the swap happens at once and no routine is started.
  if (delay->max > 0) {
    Start(SwapAfter(delay->RandomValue()));
  } else {
    SwapObjects(hide, show);
  }
}

Routine QuestShowHide::SwapAfter(float seconds) {
  co_await Seconds(seconds);
  SwapObjects(hide, show);
}

void QuestShowHide::Describe(engine::Type& type) {
  using Self = QuestShowHide;
  type.Field("delay", &Self::delay);
  type.Field("hide", &Self::hide);
  type.Field("show", &Self::show);
}
ENGINE_TYPE(QuestShowHide)

void QuestSimpleDisappear::Completed() { object->SetActive(false); }
ENGINE_TYPE(QuestSimpleDisappear)

void QuestCar::Completed() { SwapObjects(broken, ready); }

void QuestCar::Describe(engine::Type& type) {
  using Self = QuestCar;
  type.Field("broken", &Self::broken);
  type.Field("ready", &Self::ready);
}
ENGINE_TYPE(QuestCar)

}  // namespace Morvik
