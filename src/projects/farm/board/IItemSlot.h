#pragma once

#include "ui/lists/IUIItemRect.h"

namespace Morvik {

class DataPlant;
enum class GardenMode : int32_t;
enum class PlantCountMode : int32_t;

// A plot as the garden knows it.
class IItemSlot : public virtual IUIItemRect {
 public:
  // None on an empty plot.
  virtual Morvik::DataPlant* DataPlant() = 0;
  virtual void ChangeMode(GardenMode mode) = 0;
  virtual void ChangePCMMode(PlantCountMode mode) = 0;
};

}  // namespace Morvik
