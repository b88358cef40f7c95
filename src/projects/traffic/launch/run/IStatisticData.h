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
  // The score of this attempt.
  virtual float ResultCurrent() = 0;
  virtual void SetResultCurrent(float value) = 0;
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
  virtual Clamper* Bonus() = 0;
  // Those made, and those allowed.
  virtual Clamper* Attempts() = 0;
};

}  // namespace Morvik
