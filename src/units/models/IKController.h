#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"
#include "units/models/IIKController.h"
#include "units/models/IIKElement.h"
#include "units/models/IKType.h"

namespace Morvik {

class IModel;

// Keeps a character's hands on the model that it holds. The left one lets go for a reload.
class IKController : public engine::Component, public Subscriber, public virtual IIKController {
 public:
  Ref<engine::Animator> animator;  // that of its object unless set
  bool ikActive = false;
  IKType type = IKType::ThirdPerson;  // which of a model's goals it takes

  const std::vector<Ref<IIKElement>>& Elements() const { return elements_; }
  void SetIKElements(const std::vector<Ref<IIKElement>>& elements) override { elements_ = elements; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void TakeGoalsOf(IModel* model);
  Routine Reload(engine::Limb goal);
  void SetGoalActive(engine::Limb goal, bool active);
  void OnAnimatorIK();

  std::vector<Ref<IIKElement>> elements_;
};

}  // namespace Morvik
