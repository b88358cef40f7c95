#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {

class IWaterObject;

// Moves all that floats: WaterObj [in the water, the thing] adds it to the list or takes it off.
class WaterObjectsManager : public BehaviourBase, public Subscriber {
 public:
  const std::vector<Ref<IWaterObject>>& Objects() const { return objects_; }
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  Routine Lift();
  Routine Brake();

  std::vector<Ref<IWaterObject>> objects_;
  Routine lift_;
  Routine brake_;
};

}  // namespace Morvik
