#pragma once

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace Morvik {
class IWeaponBehaviour;
}

namespace Morvik::Samples {

// Shows the name and the rounds of the weapon that the player has drawn.
class WeaponPanel : public engine::Component, public Subscriber {
 public:
  Ref<engine::Label> title;   // gets the text "weapon_" and the weapon's name
  Ref<engine::Label> rounds;  // "7 / 42"

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Show();

  Link<IWeaponBehaviour> weapon_;
};

}  // namespace Morvik::Samples
