#pragma once

#include "ui/lists/ListItem.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace Morvik {

// A slot that is filled or empty.
class ItemResourceTraffic : public ListItem {
 public:
  Ref<engine::Image> icon;
  Ref<UTView> view;

  // Takes the paths of both sprites, or else the sprites themselves, and the state.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemResource; }

  void UpdateData(const std::string& iconOn, const std::string& iconOff, bool newState,
                  const Params& parameters);
  void SetState(bool newState);

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;

 private:
  bool state_ = false;
  Ref<engine::Sprite> spriteOn_;
  Ref<engine::Sprite> spriteOff_;
};

}  // namespace Morvik
