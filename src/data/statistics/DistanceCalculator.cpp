/*
 * Adds up the squared step of each frame and, at a fixed interval, sends the growth of its root to
 * the statistics as a Distance update. EachFrame feeds the sum, and the Report routine reads it
 * through Distance.
 */
#include "data/statistics/DistanceCalculator.h"

#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/statistics/IStatistics.h"
#include "data/statistics/StatisticChange.h"
#include "data/statistics/StatisticParameter.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

std::string DistanceCalculator::Description() { return "[DistanceCalculator] " + object->name; }

void DistanceCalculator::SetDescription(const std::string& description) { object->name = description; }

void DistanceCalculator::WhenStarted() {
  if (IStatic* statistics = OptionalServices::Statistics()) AddSubscriber(statistics);
  // The first frame's step is measured from here and not from the member's initial value.
  lastPosition_ = transform->Position();
  // The interval is passed by value, so a later change of timer doesn't affect the running
  // routine.
  Start(Report(timer));
}

void DistanceCalculator::EachFrame() {
  const engine::Vector3 position = transform->Position();
  distanceSqr_ += (position - lastPosition_).LengthSquared();
  lastPosition_ = position;
}

Routine DistanceCalculator::Report(float period) {
  while (true) {
    const float last = Distance();
    co_await engine::Seconds(period);
    // If the sum goes from 9 to 25 during the wait, the growth is 5 - 3 = 2.
    const float growth = Distance() - last;
    // Growth of 0.1 or less is dropped, not carried over, since the next round starts from a fresh
    // reading.
    if (growth > 0.1f)
      Event(Message::StatisticUpdate, StatisticChange{StatisticParameter::Distance, growth}.Payload());
  }
}

void DistanceCalculator::Describe(engine::Type& type) { type.Field("timer", &DistanceCalculator::timer); }
ENGINE_TYPE(DistanceCalculator)

}  // namespace Morvik
