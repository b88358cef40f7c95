#pragma once

#include "screens/hud/ItemWeaponBattle.h"

namespace Morvik::Samples {

// The card of a weapon that also shows whether this is the one in the player's hands.
class ItemWeaponArena : public ItemWeaponBattle {
 public:
  Ref<engine::SceneObject> drawnMark;

  void Initialize(const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  Link<engine::Component> weapon_;
};

}  // namespace Morvik::Samples
