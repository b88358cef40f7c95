#pragma once

#include "engine/scene/Routine.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// One line of the HUD's log. It is initialised with the payload of InformerShow, whose time it ignores; a
// third text in that is the path of its background.
class ItemMessage : public ListItem {
 public:
  Ref<engine::TextGraphic> textMessage;
  Ref<engine::Image> imageBG;
  float defaultShowTime = 3;  // seconds
  Ref<UTView> view;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemMessage; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  Routine CloseLater();
};

}  // namespace Morvik
