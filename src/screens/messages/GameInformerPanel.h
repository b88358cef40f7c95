#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Image;
class TextGraphic;
class Transform;
}  // namespace engine

namespace Morvik {

// The banner of the informer's notices: each slides in, pulses and slides out, and after a pause the next
// comes.
class GameInformerPanel : public UIBase, public Subscriber {
 public:
  std::string notificationsType = "base";
  Ref<engine::Transform> root;  // the banner
  Ref<engine::Image> image;
  Ref<engine::TextGraphic> text;
  float showTime = 4;  // seconds, for notices without a time of their own
  // Siblings of the banner that mark its hidden and its shown place.
  Ref<engine::Transform> startPosition;
  Ref<engine::Transform> endPosition;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override { Reset(); }
  void WhenDestroyed() override;

 private:
  void Reset();
  void ShowNext();
  void Slide(engine::Transform* place, const engine::Event<>& afterwards);
  void Pulse();
  void SlideOut();
  Routine Pause();

  bool isStarted_ = false;
  bool notificationProcess_ = false;  // from a notice's arrival to the end of the pause behind it
  float settingTime_ = 0;
};

}  // namespace Morvik
