#pragma once

#include <cstdint>
#include <string>

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Button;
class Font;
class Image;
class Slider;
class Sprite;
class TextGraphic;
class Toggle;
}  // namespace engine

namespace Morvik {

class DataBool;

// Shows one of the player's bools and lets him change it, with any of a toggle, a button and a slider. The
// record is the state: all widgets follow it.
class UIToggle : public UIBase, public Subscriber {
 public:
  Ref<engine::Toggle> toggle;
  Ref<engine::Button> button;
  Ref<engine::Slider> slider;  // on above a half
  std::string dataBoolId = "bools.settings.sound";
  Message message = Message::None;  // sent to everybody with the state that the player has chosen
  int32_t soundOnButtonClick = 12;

  Ref<engine::Image> targetImage;
  bool setActive =
      false;  // the image is there while it is on; else it takes the sprite and colour of the state
  Ref<engine::Sprite> onOptionSprite;
  Ref<engine::Sprite> offOptionSprite;
  engine::Color onSpriteColor = engine::Color::White();
  engine::Color offSpriteColor = engine::Color::White();

  Ref<engine::TextGraphic> targetTextContainer;
  std::string onTextKey = "On";
  std::string offTextKey = "Off";
  Ref<engine::Font> onFont;
  Ref<engine::Font> offFont;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenEnabled() override { UpdateState(); }
  void WhenDestroyed() override;

 private:
  void OnButtonClick();
  void OnToggleChange(bool state);
  void OnSliderChange(float value);
  void Choose(bool state);
  void ProcessData(bool state);
  void UpdateState();
  void UpdateData(bool state);
  void UpdateSprite();
  void UpdateText();

  Link<DataBool> data_;
  bool shown_ = false;
  bool isWriting_ = false;  // widgets report what code writes to them like a choice of the player
};

}  // namespace Morvik
