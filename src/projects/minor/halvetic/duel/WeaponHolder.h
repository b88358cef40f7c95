#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {
class DataWeapon;
class DataWeapons;
}  // namespace Morvik

namespace Morvik::Duel {

// The place of a weapon's model: in the hands of an opponent, or on the table before the player.
class WeaponHolder : public BehaviourBase, public Subscriber {
 public:
  bool followsChoice = false;  // shows the weapon that the player has chosen

  // In place of the one before.
  void Show(DataWeapon* weapon);
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void ShowChosen();

  Link<DataWeapons> weapons_;
  Link<DataWeapon> shown_;
  Ref<engine::SceneObject> model_;
};

}  // namespace Morvik::Duel
