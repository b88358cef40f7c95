#pragma once

#include "combat/highlights/InteractiveReactor.h"

namespace Morvik {

class IPickUpItem;

// Lets the current unit pick up the item on its object, once.
class InteractiveReactorWeapon : public InteractiveReactor {
 public:
  IPickUpItem* PickUpItem();
  void Use(int32_t playerId) override;

 private:
  Link<IPickUpItem> pickUpItem_;
};

}  // namespace Morvik
