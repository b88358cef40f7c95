#pragma once

#include <string>
#include <vector>

#include "projects/traffic/screens/garage/CarOnShow.h"

namespace Morvik {
class Data;
class DataColorTraffic;
class DataSelectableObject;
}  // namespace Morvik

namespace Morvik::TRAFFIC {

// The car that stands behind the windows which talk about it.
class UnitPreview : public CarOnShow {
 public:
  // Each replaces the car that is shown. Without a model there is none.
  void Set(DataSelectableObject* data);
  void Set(const std::string& unitId);
  void Set(DataSelectableObject* data, DataColorTraffic* dataColor);
  void Set(const std::string& unitId, DataColorTraffic* dataColor);
  void SetRandom();
  // Only on show: the car's own colour stays.
  void SetColor(DataColorTraffic* dataColor);
  void SetRandomColor() {}
  void Clear() override;

 private:
  Ref<DataSelectableObject> dataUnit_;
  Ref<DataColorTraffic> dataColor_;
  std::vector<Ref<Data>> unitList_;
};

}  // namespace Morvik::TRAFFIC
