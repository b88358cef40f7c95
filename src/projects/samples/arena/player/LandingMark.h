#pragma once

#include "combat/aiming/LocalLine.h"

namespace Morvik::Samples {

// Shows where the arc of a weapon comes down, and only that half of it: what rises right before the eye hides
// the view.
class LandingMark : public LocalLine {
 public:
  Ref<engine::SceneObject> mark;  // a template

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenDisabled() override;
  void WhenDestroyed() override;

 private:
  void Show(const std::vector<engine::Vector3>& fall);

  Link<engine::SceneObject> shown_;
};

}  // namespace Morvik::Samples
