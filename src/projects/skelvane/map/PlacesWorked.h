#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"
#include "engine/objects/Map.h"

namespace Morvik {

class InteractiveSimpleProcessor;

// Counts for each player at how many such things he has worked. The shares of the work, which bring him his
// points, would make one repair out of two halves.
class PlacesWorked : public BehaviourBase {
 public:
  Ref<InteractiveSimpleProcessor> processor;
  ReferenceGetter stat;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  void OnWork(const std::string& playerId, float share);

  engine::Map<std::string, float> shares_;
};

}  // namespace Morvik
