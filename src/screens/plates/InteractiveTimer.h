#pragma once

#include <cstdint>
#include <string>

#include "screens/plates/WorldItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// The countdown over a grenade or a turret. It ends before it would show 0, or with its object.
class InteractiveTimer : public WorldItem {
 public:
  Ref<engine::TextGraphic> timerText;
  Ref<engine::Image> captionImage;

  // [seconds, transform of the placed object, path of the icon]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::InteractiveTimer; }

  void StartTime(int32_t seconds, engine::Transform* position, const std::string& image);
  void ShowTime();

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void EachFrame() override;

 private:
  void StartTicks();
  Routine Tick();

  bool isShowTimer_ = false;
  int32_t timer_ = 0;  // seconds left
  Routine ticks_;
};

}  // namespace Morvik
