#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A row with a caption and a value.
class ItemParameterViewDunmarrows : public ListItem {
 public:
  Ref<engine::TextGraphic> textCaption;
  Ref<engine::TextGraphic> textValue;
  Ref<engine::TextGraphic> additionalText;  // without it, an additional value stands behind the value
  Ref<engine::Image> icon;
  Ref<engine::Image> alternateImage;
  Ref<engine::Button> button;
  Ref<engine::Transform> descriptor;
  Ref<engine::TextGraphic> descriptorText;
  engine::Color defaultColor = engine::Color::White();
  engine::Color extraValueColor = engine::Color::White();

  ItemParameterViewDunmarrows() { SetID(-1); }

  // Takes the key of the caption, the value, the path of an icon, a number, whether the alternate image is
  // shown, an additional value, whether the value is coloured, and a description.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemParameterView; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void ShowAdditional(const std::string& value);
  void TweenButton();
  void OnClickButton();

  std::string description_;
};

}  // namespace Morvik
