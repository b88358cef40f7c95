#pragma once

#include "combat/interaction/ActionType.h"
#include "combat/interaction/IManagedDependentActionObject.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"

namespace Morvik {

// An escape that shows a chance of success, which mini-games elsewhere raise. It succeeds whatever the
// chance, and serves once. Each client completes it by its own countdown.
class InteractiveSimpleProcessorChance : public InteractiveSimpleProcessorTimer,
                                         public virtual IManagedDependentActionObject {
 public:
  bool chanceEnabled = true;  // listeners hear of changes of the chance
  ActionType type = ActionType::None;
  float chance = 0;  // from 0 to 1

  engine::Transform* Transform() override { return InteractiveSimpleProcessorTimer::Transform(); }
  bool Available() override { return available; }
  void SetAvailable(bool value) override { InteractiveSimpleProcessorTimer::SetAvailable(value); }
  ActionType Type() override { return type; }
  float Chance() override { return chance; }
  void SetChance(float value) override;
  OnInteractiveActorsEvent& OnPreComplete() override { return onPreComplete_; }
  // Tells the listeners how the escape has ended.
  void Result(const std::vector<Ref<IActor>>& escapees, bool win);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void TimerComplete(bool net) override;

 private:
  OnInteractiveActorsEvent onPreComplete_;
};

}  // namespace Morvik
