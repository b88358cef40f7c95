#pragma once

#include "data/containers/ReferencesContainerBase.h"
#include "data/levels/ReferenceScene.h"
#include "units/bots/ReferenceAIPriority.h"

namespace Morvik::Samples {

// The common catalogue, maps, and the priorities of bots.
class ReferencesContainerTour : public ReferencesContainerBase {
 public:
  Ref<ReferenceScenes> scenes;
  Ref<ReferenceAIPriorities> priorities;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::Samples
