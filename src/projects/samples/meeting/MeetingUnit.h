#pragma once

#include <vector>

#include "engine/maths/Color.h"
#include "units/controllers/UnitControllerBase.h"

namespace engine {
class RichLabel;
}

namespace Morvik::Samples {

// A figure with its player's name above it. On its owner's client the keys walk it about the round place.
class MeetingUnit : public UnitControllerBase {
 public:
  Ref<engine::SceneObject> model;  // a template with a "Shirt"
  Ref<engine::RichLabel> label;
  Ref<engine::SceneObject> ownMark;
  std::vector<engine::Color> shirts;  // in the order of coming
  float placeRadius = 6;              // metres
  float walkingSpeed = 3.5f;          // metres a second

  void Init(bool isMine, int32_t team, DataSelectableObject* dataUnit) override;
  void UpdateNet() override;
  void SetState(PlayerState state) override;
  AnimatorSystemBase* AnimatorSystem() override;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  void Walk(float seconds);
};

}  // namespace Morvik::Samples
