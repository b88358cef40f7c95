#pragma once

#include "units/looks/CustomizeType.h"
#include "units/models/Model.h"

namespace engine {
class SkinnedRenderer;
}  // namespace engine

namespace Morvik {

// The model of something to wear. Its skin's bones stand for those of the same names in the wearer.
class ModelItem : public Model {
 public:
  Morvik::CustomizeType type = Morvik::CustomizeType::None;
  Ref<engine::SkinnedRenderer> skin;

  ModelType Type() override { return ModelType::Item; }
  // Takes the first skin here or below.
  void Init() override;
  Morvik::CustomizeType CustomizeType() const { return type; }
  // Unless set, the one on its object.
  engine::SkinnedRenderer* Skin();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
