#pragma once

#include "core/services/StaticBehaviour.h"
#include "world/input/ICursorController.h"

namespace Morvik {

// Shows or locks the mouse; in a battle it shows while its key is held. On phones it does nothing.
class CursorController : public StaticBehaviour, public virtual ICursorController {
 public:
  Morvik::StaticType StaticType() override { return StaticType::CursorController; }
  void AddSubscriber(ISubscriber* subscriber) override;
  void Reaction(Message message, const Params& parameters) override;
  void EnableCursor(bool enable) override;

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
};

}  // namespace Morvik
