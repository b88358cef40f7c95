#pragma once

#include <string>

#include "data/stats/SettingName.h"
#include "engine/maths/Color.h"
#include "screens/wallet/ItemSkelvane.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// One stat of a character, with a bar for its value and a glow for what is added to it.
class ItemParameterViewSkelvane : public ItemSkelvane {
 public:
  Ref<engine::TextGraphic> textCaption, textValue;
  Ref<engine::TextGraphic> textAddValue;  // only tinted, like `nextValueImg`
  Ref<engine::Image> currentValueImg, nextValueImg, glowValueImg;
  Ref<engine::Image> alternateImage;  // the background of every other row
  Ref<engine::Image> statIcon;        // shows the icon path, if there is one
  Ref<engine::Button> button;         // asks for the description
  Ref<UTView> viewPanel;

  // The parameters of the row at this place of a list. Both values are fractions; a transparent tint changes
  // no colour.
  static Params ParametersFor(SettingName stat, float value, float nextValue, int32_t index,
                              const engine::Color& tint = {1, 1, 1, 0});

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemParameterView; }
  void UpdateItem(const std::string& caption, float currentValue, float nextValue,
                  const std::string& iconPath, int32_t id, const engine::Color& nextValColor, bool alternate,
                  const std::string& description, bool withGlow);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void OnClickButton();
  void OnViewEnds(UTView* ended, UIAnimationEvent event);

  float curValue_ = 0, nextValue_ = 0;
  std::string description_;
};

}  // namespace Morvik
