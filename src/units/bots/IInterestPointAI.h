#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"

namespace engine {
class Transform;
}

namespace Morvik {

class Clamper;
class IActor;
class IAI;

// Something to which a bot may go and act there.
class IInterestPointAI : public virtual engine::Interface {
 public:
  // The id of its settings of priority.
  virtual std::string TypePoint() = 0;
  virtual std::string Name() = 0;
  // Whose bots may use it; -1: all.
  virtual int32_t Team() = 0;
  virtual engine::Transform* TransformInterest() = 0;
  // From which the pause afterwards is drawn, in seconds.
  virtual Clamper* WaitAfterExecute() = 0;
  virtual void SetWaitAfterExecute(Clamper* wait) = 0;
  virtual engine::Vector3 PointInterest() = 0;
  // Makes bots prefer it.
  virtual float WeightFactor() = 0;
  virtual void SetWeightFactor(float factor) = 0;
  virtual bool IsBeingUsed(IActor* actor) = 0;
  // For this actor; for this team; and at all.
  virtual bool GetAvailable(IActor* actor) = 0;
  virtual bool GetAvailable(int64_t team) = 0;
  virtual bool GetAvailable() = 0;
  // It has nothing more to offer.
  virtual bool GetCompleted() = 0;
  // Gives the bot the actions of a visit; false when it refuses the bot.
  virtual bool Execute(IAI* ai) = 0;
};

}  // namespace Morvik
