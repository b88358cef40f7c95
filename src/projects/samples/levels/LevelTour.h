#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace Morvik::Samples {

// The least that a game does round its levels: it begins in the hangar, follows ToBattle and ToHangar, and
// asks for the page of each level that has arrived.
class LevelTour : public BehaviourBase, public Subscriber {
 public:
  // For the scene services that load by name; there the GameOrderLogic asks for battles. Empty: both are
  // asked for by their map type.
  std::string hangarScene;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik::Samples
