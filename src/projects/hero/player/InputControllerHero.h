#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace engine {
class PointerEvents;
}

namespace Morvik {

// Turns a touch on the play area into a dash of the hero.
class InputControllerHero : public BehaviourBase, public Subscriber {
 public:
  bool inputBlocked = false;
  Ref<engine::PointerEvents> trigger;  // over the play area

  static constexpr const char* APPLICATION_HOLDER_PREFS = "applicationStart";

  std::string Description() override;
  void SetDescription(const std::string&) override {}
  // The page Base blocks it, GameMode lets it through again.
  void Reaction(Message message, const Params& parameters) override;
  void CheckTouch();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenQuitting() override;
};

}  // namespace Morvik
