#pragma once

#include "screens/wallet/ItemSkelvane.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Rectangle;
}  // namespace engine

namespace Morvik {

class DataAction;
class SoundGetter;

// What the shop's offers and its gift share: they appear one after the other, each with a sound.
class ItemShopBase : public ItemSkelvane {
 public:
  Ref<engine::Button> button;
  Ref<engine::Image> buttonBG;
  Ref<engine::Rectangle> warningPlace;
  Ref<SoundGetter> soundOpen;

  // Nothing while the item is inactive.
  void SetAnimationState(UIAnimationEvent event);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override { SetAnimationState(UIAnimationEvent::Delay); }
  void WhenDisabled() override { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

  // After the press of its button.
  virtual void OnClick() = 0;

  Link<DataAction> offer;

 private:
  void OnViewAnimationComplete(UTView* completed, UIAnimationEvent event);
};

}  // namespace Morvik
