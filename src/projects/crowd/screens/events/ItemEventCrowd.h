#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataGameEvent;

// The button of the timed event in the menu, which counts down and goes when the event is over. It gets the
// event.
class ItemEventCrowd : public ListItem {
 public:
  Ref<engine::Image> icon;
  Ref<engine::TextGraphic> timeLeftText;
  Ref<engine::TextGraphic> eventName;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemEvent; }
  int32_t ID() override { return InstanceId(); }

  void Init(DataGameEvent* event);
  void StopUpdate();
  void OpenEventWindow();

  static void Describe(engine::Type& type);

 private:
  Routine CountDown();

  Link<DataGameEvent> dataEvent_;
  Routine timeUpdate_;
};

}  // namespace Morvik
