#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

// Coins that fly from its own place to the counter, one for each AddMoney. It credits nothing.
class CoinShower : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::Transform> coin;  // switched off; the flying ones are copies
  Ref<engine::Transform> target;
  float flightTime = 0.6f;  // seconds
  int32_t sound = -1;       // once for each shower
  float spread = 360;       // how far the ways bulge

  // The payload of AddMoney for a single coin. Nothing in the client reads its three flags.
  static Params OneCoin() { return {1, false, true, true}; }

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine Fly(Ref<engine::Transform> flying);
};

}  // namespace Morvik
