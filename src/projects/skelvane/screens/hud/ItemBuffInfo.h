#pragma once

#include <string>

#include "projects/skelvane/screens/hud/ItemWithDescriptor.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IBuffInfo;

// The icon of a timed effect on the player's unit. It goes with its buff, and then sends BuffEnded.
class ItemBuffInfo : public ItemWithDescriptor {
 public:
  Ref<engine::Image> icon;
  Ref<engine::Image> imageBG;  // the border
  Ref<engine::Image> fillBG;   // empties as the time runs out
  Ref<engine::TextGraphic> captionText;
  Ref<engine::Button> button;
  Ref<UTView> view;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemBuffInfo; }
  // Raises NotImplemented.
  void SetDescription(const std::string& description) override;

  // Follows another buff; none hides the item.
  void UpdateItem(IBuffInfo* buff);
  void OnActivate(bool state, bool negative);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenDestroyed() override;

 private:
  void Redraw();
  void ShowTimeLeft(float fraction);
  void Unsubscribe();

  Ref<IBuffInfo> buffInfo_;
  bool active_ = false;
};

}  // namespace Morvik
