#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace engine {
class LineRenderer;
}

namespace Morvik {

class WeaponBehavior;

// Shows the arc of a weapon while it is readied, until it fires or the shot is called off.
class LocalLine : public engine::Component, public Subscriber {
 public:
  Ref<WeaponBehavior> weapon;

  std::string Description() override { return "[Weapon]"; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override { Hide(); }

 private:
  void Hide();
  void Show(std::vector<engine::Vector3> points);

  Link<engine::LineRenderer> line_;  // ends ten seconds after it was made
};

}  // namespace Morvik
