#pragma once

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {
class Button;
}

namespace Morvik::UI::RESQUE {

// A caption with a button to subscribe. Somebody else shows it; a Subscribe with a number of seconds hides it
// after that time.
class PanelSubscribe : public engine::Component, public Subscriber {
 public:
  Ref<engine::Rectangle> selfRect;
  Ref<engine::Button> subscribeButton;
  int32_t length = 5;  // seconds

  void Reaction(Message message, const Params& parameters) override;
  void OnSubscribe();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  Routine HideLater();

  Routine hiding_;
};

}  // namespace Morvik::UI::RESQUE
