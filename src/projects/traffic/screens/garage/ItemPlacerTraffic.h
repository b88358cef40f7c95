/*
 * Declares a mark whose owner switches it through SetState and Animate, while being enabled or
 * disabled plays Open or Actuate without the owner's help.
 */
#pragma once

#include "ui/lists/ListItem.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
}  // namespace engine

namespace Morvik {

// The mark of one grade.
class ItemPlacerTraffic : public ListItem {
 public:
  std::vector<Ref<engine::Image>> imagesMain;  // seen once the grade is reached
  std::vector<Ref<engine::Image>> imagesBG;
  // While false, SetState leaves imagesBG alone for either state. When true they follow
  // imagesMain.
  bool hideBGOnDisableState = false;
  Ref<UTView> view;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemPlacer; }

  void SetState(bool state);
  void Animate(UIAnimationEvent event);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override { Animate(UIAnimationEvent::Open); }
  void WhenDisabled() override { Animate(UIAnimationEvent::Actuate); }

 private:
  void OnViewComplete(UTView* source, UIAnimationEvent event);
};

}  // namespace Morvik
