#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "world/flow/IUnitPreview.h"

namespace engine {
class MeshRenderer;
}  // namespace engine

namespace Morvik {
class Data;
class DataColorTraffic;
class DataSelectableObject;
}  // namespace Morvik

namespace Morvik::TRAFFIC {

// The car that stands behind the windows which talk about it.
class UnitPreview : public BehaviourBase, public virtual IUnitPreview {
 public:
  Ref<engine::Transform> root;  // the model stands below it, turned as its template is
  std::string layer = "VehiclePlayer";

  // Each replaces the car that is shown. Without a model there is none.
  void Set(DataSelectableObject* data);
  void Set(const std::string& unitId);
  void Set(DataSelectableObject* data, DataColorTraffic* dataColor);
  void Set(const std::string& unitId, DataColorTraffic* dataColor);
  void SetRandom();
  // Only on show: the car's own colour stays.
  void SetColor(DataColorTraffic* dataColor);
  void SetRandomColor() {}
  void Clear();

  engine::SceneObject* Unit() const { return unit_; }

  static void Describe(engine::Type& type);

 private:
  void SetWheels();

  Ref<engine::MeshRenderer> mainRenderer_;
  Ref<engine::SceneObject> unit_;
  Ref<DataSelectableObject> dataUnit_;
  Ref<DataColorTraffic> dataColor_;
  std::vector<Ref<Data>> unitList_;
};

}  // namespace Morvik::TRAFFIC
