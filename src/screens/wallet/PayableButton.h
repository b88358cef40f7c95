#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class Button;
}

namespace Morvik {

class IPrice;

// Lets its button be pressed exactly while the player can pay a price, also when the money comes in later:
// what he has just earned may still be on its way to the counter.
class PayableButton : public BehaviourBase {
 public:
  // Takes the place of the last price of this button. Without a price it can't be pressed.
  static void SetPrice(engine::Button* button, IPrice* price);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void Update();

  Ref<IPrice> price_;
};

}  // namespace Morvik
