#pragma once

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Group;
}  // namespace engine

namespace Morvik {

struct SpawnCoin;

// Makes coins and floating messages on request. The items are the game's own, and move by themselves.
class PanelCoinsAnimator : public UIBase, public Subscriber {
 public:
  Ref<engine::Group> canvasGroup;
  Ref<engine::Rectangle> itemsRoot;
  Ref<engine::Rectangle> targetRect;  // where the coins fly

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void SpawnCoins(const SpawnCoin& coins);
  void SpawnMessage(const Params& parameters);
};

}  // namespace Morvik
