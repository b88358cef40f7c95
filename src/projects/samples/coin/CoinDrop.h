#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

// Runs the scene Coin: shows the player's gold, and lets the ball fall once there is a profile to pay.
class CoinDrop : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::SceneObject> ball;
  Ref<engine::TextGraphic> amount;
  ReferenceGetter gold{ReferenceType::Resources, "resources.gold"};

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void ShowGold();
};

}  // namespace Morvik
