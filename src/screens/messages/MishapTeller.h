#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class Notice;
}

namespace Morvik {

// Shows the player what has been reported to engine::Mishaps, one card after the other. It is one of the
// common services, and its cards lie over every page, so that no game has to place anything.
class MishapTeller : public BehaviourBase {
 public:
  std::string card = "UI/Windows/Mishap";  // a template with an engine::Notice
  float seconds = 15;                      // for which a card stays, unless it is closed

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  Link<engine::Notice> shown_;
};

}  // namespace Morvik
