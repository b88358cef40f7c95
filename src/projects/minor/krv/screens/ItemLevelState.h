#pragma once

#include "ui/lists/ListItem.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
}

namespace Morvik {
class GeneratedBlock;
}

namespace Morvik::UI::KRV {

// One block in the strip of the run. A boss has a mark of its own and no others.
class ItemLevelState : public ListItem {
 public:
  Ref<engine::Rectangle> completedPlace;
  Ref<engine::Rectangle> currentPlace;
  Ref<engine::Rectangle> bonusesPlace;
  Ref<engine::Rectangle> bossPlace;
  Ref<engine::Image> itemBG;
  Ref<UTView> view;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemLevelState; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void UpdateData();
  void OnDestroyBlock();
  void OnViewComplete(UTView* source, UIAnimationEvent event);

  Ref<GeneratedBlock> levelInfo_;
};

}  // namespace Morvik::UI::KRV
