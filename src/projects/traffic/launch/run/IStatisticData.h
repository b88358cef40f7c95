#pragma once

#include <string>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"
#include "ui/controls/ObjectState.h"

namespace Morvik {

class Clamper;

// The numbers of a launch, for those who show them.
class IStatisticData : public virtual engine::Interface {
 public:
  virtual std::vector<ObjectState>& AttemptsStates() = 0;
  // Text keys: the unit of the score, and what it is.
  virtual std::string Metric() = 0;
  virtual void SetMetric(const std::string& key) = 0;
  virtual std::string Caption() = 0;
  virtual void SetCaption(const std::string& key) = 0;
  // The score is a distance or a height. Otherwise it counts what the driver hits.
  virtual bool IsMeasured() = 0;
  // What could help after a lost flight.
  virtual const std::vector<std::string>& Advices() = 0;
  // When to let go on this stage: a text key.
  virtual const std::string& Aim() = 0;
  // On which side the driver has missed what counts, after a flight without a score; may be empty.
  virtual const std::string& MissAdvice() = 0;
  // What is said about such a flight: a text key.
  virtual const std::string& Missed() = 0;
  // On which side he has flown past a burning ring: "over", "under", "left", "right", or empty.
  virtual const std::string& MissedRing() = 0;
  // The score of this attempt.
  virtual float ResultCurrent() = 0;
  virtual void SetResultCurrent(float value) = 0;
  // With its multiplier, as players read it: a reached target never reads as missed by the little that may
  // be lacking.
  virtual float ResultShown() = 0;
  // That of all attempts, up to the target.
  virtual Clamper* Result() = 0;
  virtual void SetResult(Clamper* value) = 0;
  // The target is reached; and that of the extra task.
  virtual bool ResultComplete() = 0;
  virtual void SetResultComplete(bool value) = 0;
  virtual engine::Event<float>& OnChangeResultComplete() = 0;
  virtual bool SubResultComplete() = 0;
  virtual void SetSubResultComplete(bool value) = 0;
  virtual engine::Event<float>& OnChangeSubResultComplete() = 0;
  // "2/3" while things are picked for the extra task, else empty.
  virtual std::string SubResultCount() = 0;
  virtual Clamper* Bonus() = 0;
  // Those made, and those allowed.
  virtual Clamper* Attempts() = 0;
  // By which the score is multiplied at the end.
  virtual float FinalBonusMultiplier() = 0;
  // The score counts. Before, it only tells where the driver flies.
  virtual bool IsBanked() = 0;
  // The driver has touched something since the launch, and can't be steered any more.
  virtual bool IsLanded() = 0;
  // He lies still, and the result follows in some seconds.
  virtual bool IsResting() = 0;
};

}  // namespace Morvik
