#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Steps through the hero's skins, and names the one that he wears.
class SkinSelector : public UIBase, public Subscriber {
 public:
  Ref<engine::TextGraphic> title;
  Ref<engine::Button> nextButton;
  Ref<engine::Button> previousButton;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[UnitsLoader] " + object->name; }

  void OnNextButtonClick();
  void OnPreviousButtonClick();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override { ExtensionsBase::AddSubscriber(StaticType::UI, this); }
};

}  // namespace Morvik
