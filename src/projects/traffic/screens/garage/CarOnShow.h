#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "world/flow/IUnitPreview.h"

namespace engine {
class MeshRenderer;
}  // namespace engine

namespace Morvik::TRAFFIC {

// Base of the cars that stand behind a window.
class CarOnShow : public BehaviourBase, public virtual IUnitPreview {
 public:
  Ref<engine::Transform> root;  // the model stands below it, turned as its template is
  std::string layer = "VehiclePlayer";

  engine::SceneObject* Unit() const { return unit_; }
  virtual void Clear();

  static void Describe(engine::Type& type);

 protected:
  void Put(engine::SceneObject* model);
  void SetWheels();

  Ref<engine::MeshRenderer> mainRenderer_;
  Ref<engine::SceneObject> unit_;
};

}  // namespace Morvik::TRAFFIC
