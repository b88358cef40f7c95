#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"
#include "engine/objects/Map.h"

namespace Morvik {

class IActor;
class InteractiveSimpleProcessor;

// Counts for each player how many such things are done to which he has contributed. The shares of the work,
// which bring him his points, would make one repair out of two halves.
class PlacesWorked : public BehaviourBase {
 public:
  Ref<InteractiveSimpleProcessor> processor;
  ReferenceGetter stat;

  // The hunter has wrecked it. Whoever comes back to it would wonder where his work is.
  void Forget();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  void OnComplete(const std::vector<Ref<IActor>>& actors);

  engine::Map<std::string, float> shares_;  // of the work, by player
};

}  // namespace Morvik
