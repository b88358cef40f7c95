#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "world/flow/IUnitPreview.h"

namespace engine {
class MeshRenderer;
}

namespace Morvik {
class DataSelectableObject;
}

namespace Morvik::TRAFFIC {

// The launch car that stands in the garage, as it is or with something tried on.
class UnitPreviewVelkarro : public BehaviourBase, public virtual IUnitPreview {
 public:
  Ref<engine::Transform> root;
  std::string layer = "VehiclePlayer";

  // Whose parts come next.
  void Set(const std::string& unitId);
  void Set(DataSelectableObject* data);
  // With all that it wears.
  void SetCompletely(const std::string& unitId);
  // The kit is the model, the colour its material. A jet engine is shown or not.
  void SetKit(DataSelectableObject* dataKit);
  void SetJet(DataSelectableObject* dataJet);
  void SetColor(DataSelectableObject* dataColor);
  void SetWheels();
  void Clear();

  engine::SceneObject* Unit() const { return unit_; }

  static void Describe(engine::Type& type);

 private:
  Ref<engine::MeshRenderer> mainRenderer_;
  Ref<engine::SceneObject> unit_;
  Ref<DataSelectableObject> dataUnit_;
  Ref<DataSelectableObject> dataKit_;
  Ref<DataSelectableObject> dataColor_;
};

}  // namespace Morvik::TRAFFIC
