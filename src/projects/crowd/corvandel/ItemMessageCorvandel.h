#pragma once

#include "media/sound/SoundGetter.h"
#include "projects/crowd/corvandel/PassingItem.h"

namespace engine {
class TextGraphic;
}

namespace Morvik::UI::CORVANDEL {

// A text that stands over a place of the UI for some seconds. It gets the place, the text, a callback and the
// seconds.
class ItemMessageCorvandel : public PassingItem {
 public:
  Ref<engine::TextGraphic> textMessage;
  float defaultShowTime = 2;
  Ref<SoundGetter> soundOnCreate;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemMessage; }

  static void Describe(engine::Type& type);

 private:
  Routine Show(engine::Event<> placed, float seconds);
};

}  // namespace Morvik::UI::CORVANDEL
