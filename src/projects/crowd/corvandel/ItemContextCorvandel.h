#pragma once

#include <string>

#include "combat/interaction/IContextObjectBase.h"
#include "ui/lists/ListItem.h"
#include "ui/views/UTView.h"

namespace engine {
class Group;
class Image;
}  // namespace engine

namespace Morvik::UI::CORVANDEL {

// The marker over a barracks: who owns it, how far it is captured, and when it sends its next unit. The
// player gets a coin for each one that he takes. It gets the barracks.
class ItemContextCorvandel : public ListItem {
 public:
  Ref<engine::Image> ownerBGImage;
  Ref<engine::Image> fillingImage;  // until the next unit
  Ref<engine::Image> bgImage;       // the capture
  Ref<engine::Group> alpha;
  std::string triggerCatchedId = "catch";
  std::string softResId = "resources.soft";
  Ref<UTView> view;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemContext; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void EachFrame() override;
  void WhenDestroyed() override { Detach(); }

 private:
  void Detach();
  void OnSetVisible(bool state);
  void UpdateState(float value);
  void SetProgressLabel(float progress);
  void OnTrigger(int32_t team, const std::string& id);
  void ShowColors();
  void OnViewComplete(UTView* completed, UIAnimationEvent event);

  Ref<IContextObjectBase> context_;
  bool visible_ = false;
};

}  // namespace Morvik::UI::CORVANDEL
