#pragma once

#include <cstdint>

#include "combat/health/IHitPointsSystemHandler.h"
#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"

namespace Morvik {

class INetPlayer;

// Answers for the network player on its object; without one the unit is nobody's.
class HitPointsSystemHandler : public engine::Component,
                               public Subscriber,
                               public virtual IHitPointsSystemHandler {
 public:
  bool IsMine() override;
  int32_t Team() override;
  int32_t OwnerID() override;
  void Reaction(Message, const Params&) override {}

 private:
  INetPlayer* Player();

  Link<INetPlayer> player_;
};

}  // namespace Morvik
