/*
 * Adds three collections to the base container. Their types are only declared ahead, so code that
 * uses their members must include their headers.
 */
#pragma once

#include "data/containers/ReferencesContainerBase.h"

namespace Morvik {
class ReferenceActionsADS;
class ReferenceFarmsResque;
class ReferenceLevels;
}  // namespace Morvik

namespace Morvik::WENDRAKE {

// The catalogue of the game.
class ReferencesContainerWendrake : public ReferencesContainerBase {
 public:
  Ref<ReferenceLevels> levels;
  Ref<ReferenceFarmsResque> farms;
  Ref<ReferenceActionsADS> advertisements;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::WENDRAKE
