#pragma once

#include "core/services/PlainService.h"
#include "world/rules/GamePhase.h"

namespace Morvik {

// Begins a duel with the page GameMode, in a room of its own, and ends it with any other page. Tells
// GamePhase [number].
class MasterHalvetic : public PlainService {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Master; }
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenStarted() override;

 private:
  GamePhase phase_ = GamePhase::WaitingForStart;
};

}  // namespace Morvik
