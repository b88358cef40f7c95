#pragma once

#include "core/messages/Subscriber.h"
#include "projects/traffic/screens/boxes/PageShowController.h"
#include "ui/pages/UIBase.h"
#include "ui/views/UTView.h"

namespace Morvik {

class ItemResourceTraffic;

// The keys to the boxes that the player holds, as a row of slots. What else stands in it depends on the page.
class PanelResourcesTraffic : public BehaviourBase, public Subscriber {
 public:
  Ref<PageShowController> pageChecker = New<PageShowController>();
  ReferenceGetter longsKeys;
  Ref<engine::Rectangle> keysPlace;
  std::string onKeySprite;
  std::string offKeySprite;
  int32_t maxKeyShowCount = 3;
  Ref<UTView> view;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void UpdateLootboxState();
  void OnViewComplete(UTView* source, UIAnimationEvent event);

  std::vector<Ref<ItemResourceTraffic>> itemsResources_;
};

}  // namespace Morvik
