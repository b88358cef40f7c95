#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"
#include "screens/hud/TeamScore.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// The clock of a match and the scores of its teams. Its own subscribers get BattleTime [text, GamePhase] with
// each Timer.
class BattleInfo : public engine::Component, public SenderAndSubscriber {
 public:
  Ref<engine::TextGraphic> timer;
  std::vector<TeamScore> teamScores;  // of two for one team the later counts

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "BattleInfo"; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
