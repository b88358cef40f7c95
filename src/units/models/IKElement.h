/*
 * Holds the goal for one limb as authored data and serves it through IIKElement, so a model can
 * pick goals by view and a caller can apply them without knowing this class.
 */
#pragma once

#include <string>

#include "engine/animation/Limbs.h"
#include "units/models/IIKElement.h"
#include "units/models/IKType.h"

namespace Morvik {

class IKElement : public engine::Object, public virtual IIKElement {
 public:
  std::string name;  // for authors only
  engine::Limb goal = engine::Limb::RightHand;
  Ref<engine::Transform> targetPosition;
  // Counts at the next Enable; SetActive alone does not touch the animator.
  bool active = true;
  IKType type = IKType::ThirdPerson;

  bool Active() override { return active; }
  void SetActive(bool value) override { active = value; }
  engine::Limb Goal() override { return goal; }
  IKType Type() override { return type; }
  void Enable(engine::Animator* animator, bool value) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
