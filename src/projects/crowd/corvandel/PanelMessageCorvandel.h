#pragma once

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"
#include "ui/views/UTView.h"

namespace engine {
class Group;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik::UI::CORVANDEL {

// One line in the middle of the screen, for the text, the picture and the seconds of a BattleMessageRequest.
class PanelMessageCorvandel : public UIBase, public Subscriber {
 public:
  Ref<engine::Group> canvasGroup;
  Ref<engine::TextGraphic> textMessage;
  Ref<engine::Image> icon;
  Ref<UTView> view;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;

 private:
  Routine Show(float seconds);
  void OnViewComplete(UTView* completed, UIAnimationEvent event);
};

}  // namespace Morvik::UI::CORVANDEL
