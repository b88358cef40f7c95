#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace engine {
class Animator;
}  // namespace engine

namespace Morvik::Duel {

// Hides the opponents until the duel begins. With an animator it only sets the "State" of that: 1 open, 0
// closed. Without one it drops out of sight.
class Curtain : public engine::Component, public Subscriber {
 public:
  Ref<engine::Animator> animator;
  float preDelay = 3;   // it opens when so many seconds are left before the duel
  float speed = 5;      // metres a second
  float distance = 10;  // metres

  std::string Description() override;
  void SetDescription(const std::string& description) override;
  // From the master of the match: GamePhase [number] and Timer [seconds left, number of the phase].
  void Reaction(Message message, const Params& parameters) override;
  void Fall();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Play();
  void Restore();
  Routine Falling();

  engine::Vector3 startPosition_;
  Routine falling_;
};

}  // namespace Morvik::Duel
