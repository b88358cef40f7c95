#pragma once

#include <string>

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A picture that is on or off, and can fly from somewhere into its place.
class ItemImage : public ListItem {
 public:
  Ref<engine::Image> image;  // none: its own, or the first below it
  Ref<engine::TextGraphic> label;
  bool imageSwitchMode = false;  // the state chooses one of the two sprites, else the alpha
  Ref<engine::Sprite> enableSprite;
  Ref<engine::Sprite> disableSprite;
  engine::Vector3 offset;  // added to both ends of a flight
  Ref<UTView> view;        // plays Click before a flight and Custom1 after it; none: its own, or one below it
  engine::Event<> OnEndMoveAction;

  // [path of the sprite]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemImage; }

  engine::Image* Image();
  bool Enabled() const { return stateEnabled_; }
  void SetMode(bool switchMode) { imageSwitchMode = switchMode; }
  void SetSprites(engine::Sprite* onSprite, engine::Sprite* offSprite);
  void SetState(bool state, const std::string& newLabel);
  void SetPosition(const engine::Vector2& anchoredPosition);
  // Turns on and flies home from a place in the world. Hiding it ends the flight.
  void AnimateMovingFrom(const engine::Vector3& from, const std::string& newLabel,
                         const engine::Event<>& onEnd);
  void EndFlight();  // at once

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void OnViewComplete(UTView* completed, UIAnimationEvent event);
  Routine Move();
  void Land();
  void ReportEnd();

  bool init_ = false;
  bool stateEnabled_ = true;
  bool isFlying_ = false;
  engine::Vector3 initialPosition_;
  engine::Vector3 fromPosition_;
  Routine move_;
};

}  // namespace Morvik
