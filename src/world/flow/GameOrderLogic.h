#pragma once

#include "core/services/PlainService.h"
#include "world/flow/IGameOrderLogic.h"

namespace Morvik {

// Turns a ToBattle that names no scene into the request for a random battle map.
class GameOrderLogic : public PlainService, public virtual IGameOrderLogic {
 public:
  Morvik::StaticType StaticType() override { return StaticType::GameOrderLogic; }
  void Reaction(Message message, const Params& parameters) override;

 protected:
  // It doesn't register itself.
  void WhenCreated() override {}
  void WhenDestroyed() override {}
  void WhenStarted() override;
};

}  // namespace Morvik
