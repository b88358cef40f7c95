#pragma once

#include <optional>
#include <string>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "engine/device/Mishaps.h"

namespace engine {
class Notice;
}

namespace Morvik {

// Shows the player what has been reported to engine::Mishaps, one card after the other. It is one of the
// common services, and its cards lie over every page, so that no game has to place anything.
class MishapTeller : public BehaviourBase, public Subscriber {
 public:
  std::string card = "UI/Windows/Mishap";  // a template with an engine::Notice
  float seconds = 15;                      // for which a card stays, unless it is closed

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[MishapTeller]"; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void Write();

  Link<engine::Notice> shown_;
  std::optional<engine::Mishap> mishap_;  // on the card
  bool isOutdated_ = false;               // the card is in another language than the player's
};

}  // namespace Morvik
