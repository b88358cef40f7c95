#pragma once

#include "data/containers/ReferencesContainerBase.h"
#include "data/levels/ReferenceScene.h"

namespace Morvik::Samples {

// The common catalogue, and maps.
class ReferencesContainerTour : public ReferencesContainerBase {
 public:
  Ref<ReferenceScenes> scenes;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::Samples
