#pragma once

#include <optional>
#include <string>

#include "core/services/BehaviourBase.h"
#include "ui/texts/DeviceLanguage.h"

namespace engine {
class Button;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A help button: a press shows a pop-up with a description for a few seconds.
class Descriptor : public BehaviourBase {
 public:
  Ref<engine::Rectangle> descriptorRect;  // the pop-up
  Ref<engine::TextGraphic> textDescriptor;
  std::string descriptionKey;
  Ref<engine::Button> buttonShowDescriptor;
  float timeToShow = 2;  // seconds from the last press

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  // Nobody would end a show that is cut short.
  void WhenDisabled() override { SetShown(false); }

 private:
  void Show();
  Routine ShowForAWhile();
  void SetShown(bool shown);

  std::optional<DeviceLanguage> lastLang_;  // in which the text was written
  Routine showPlay_;
};

}  // namespace Morvik
