#pragma once

#include <cstdint>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace engine {
class Button;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A caption over the page, for a while or until it is closed: ShowSimplePanel [caption, hide, seconds].
class PanelSimpleShow : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::Rectangle> selfRect;  // what is shown and hidden
  Ref<engine::Button> buttonClose;
  bool withTween = false;  // the button's press plays first
  Ref<engine::TextGraphic> caption;
  bool useHideRoutine = false;  // else the seconds don't count
  int32_t soundShow = 12;

  void Reaction(Message message, const Params& parameters) override;
  // The player closes it, which also leads to the page Base.
  void HidePanel();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  void Hide();
  Routine HideLater(int32_t length);

  Routine timer_;
};

}  // namespace Morvik
