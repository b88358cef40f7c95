#pragma once

#include <string>

#include "projects/traffic/screens/garage/CarOnShow.h"

namespace Morvik {
class DataSelectableObject;
}

namespace Morvik::TRAFFIC {

// The launch car that stands in the garage, as it is or with something tried on.
class UnitPreviewVelkarro : public CarOnShow {
 public:
  // Whose parts come next.
  void Set(const std::string& unitId);
  void Set(DataSelectableObject* data);
  // With all that it wears.
  void SetCompletely(const std::string& unitId);
  // The kit is the model, the colour its material. A jet engine is shown or not.
  void SetKit(DataSelectableObject* dataKit);
  void SetJet(DataSelectableObject* dataJet);
  void SetColor(DataSelectableObject* dataColor);

 private:
  Ref<DataSelectableObject> dataUnit_;
  Ref<DataSelectableObject> dataKit_;
  Ref<DataSelectableObject> dataColor_;
};

}  // namespace Morvik::TRAFFIC
