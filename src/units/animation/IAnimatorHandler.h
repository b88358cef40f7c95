#pragma once

#include "core/messages/ISender.h"
#include "core/messages/ISubscriber.h"

namespace Morvik {

class INetPlayer;

// Turns the input and the events of a unit into Movement, Aiming and AnimationRequest for its subscribers.
class IAnimatorHandler : public virtual ISender, public virtual ISubscriber {
 public:
  // The two bases share them.
  std::string Description() override = 0;
  void SetDescription(const std::string& description) override = 0;

  // Subscribes to it.
  virtual void SetSender(ISender* sender) = 0;
  virtual void SetPlayer(INetPlayer* player) = 0;
};

}  // namespace Morvik
