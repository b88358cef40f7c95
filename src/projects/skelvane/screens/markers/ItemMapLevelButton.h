#pragma once

#include <cstdint>

#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Chooses a floor of the map. It is initialised with its label and its floor.
class ItemMapLevelButton : public ListItem, public Subscriber {
 public:
  Ref<engine::Button> button;
  Ref<engine::TextGraphic> textButton;
  Ref<engine::Image> imageButton;  // faded while its floor is shown
  Ref<UTView> view;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemMapLevelButton; }
  void Reaction(Message message, const Params& parameters) override;

  int32_t MapLevelID() const { return mapLevelId_; }
  void SetSelected(bool selected);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  int32_t mapLevelId_ = 0;
};

}  // namespace Morvik
