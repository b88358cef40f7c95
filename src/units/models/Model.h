/*
 * Gives a template its authored data: how it sits in each view, which limb goals it offers and
 * which animator controller suits it. Holders work through IModel, while code that knows this
 * class can also use its number, its kind and its switch. Subclasses change the answers by
 * overriding, as ModelUnit does.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/Component.h"
#include "units/models/IModel.h"
#include "units/models/ModelPointSettings.h"
#include "units/models/ModelType.h"

namespace Morvik {

class IKElement;

// Stands on the root of a model's template.
class Model : public engine::Component, public virtual IModel {
 public:
  int32_t id = -1;
  std::vector<ModelPointSettings> settings;  // of two for one view the later counts
  engine::Vector3 parentPosition = {-0.13f, 0, 0};
  engine::Vector3 parentEulerAngles;
  // Entries may be empty; IKElements skips them, so its result can be shorter than this list.
  std::vector<Ref<IKElement>> ikElements;
  Ref<engine::AnimatorController> controller;

  engine::Vector3 ParentPosition() override { return parentPosition; }
  engine::Vector3 ParentEulerAngles() override { return parentEulerAngles; }
  engine::Transform* Transform() override { return transform; }
  std::vector<Ref<IIKElement>> IKElements() override;
  engine::AnimatorController* Controller() override;
  std::vector<Ref<IIKElement>> GetIKByType(IKType type) override;
  void SetParent(engine::Transform* parent, ModelPointType type) override;
  void DestroySelf() override;

  virtual void Init() {}
  virtual ModelType Type() { return ModelType::None; }
  virtual int32_t ID() { return id; }
  virtual void SetID(int32_t value) { id = value; }
  virtual void SetActive(bool active);

  static void Describe(engine::Type& type);
};

// Adds no state and differs from Model only in the kind that it answers.
class ModelUnit : public Model {
 public:
  ModelType Type() override { return ModelType::Unit; }
};

}  // namespace Morvik
