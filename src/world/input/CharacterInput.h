#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {

// A subscriber that acts on nothing.
class CharacterInput : public BehaviourBase, public Subscriber {
 public:
  std::string Description() override;
  void Reaction(Message, const Params&) override {}
};

}  // namespace Morvik
