#pragma once

#include "core/services/PlainService.h"
#include "units/controllers/IUnitsContainer.h"

namespace Morvik {

// Hears from the units loader that the player's unit is there; lets cameras chase it and opens the battle
// page.
class UnitsContainer : public PlainService, public virtual IUnitsContainer {
 public:
  Morvik::StaticType StaticType() override { return StaticType::UnitsContainer; }
  void AddSubscriber(ISubscriber* subscriber) override;
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
};

}  // namespace Morvik
