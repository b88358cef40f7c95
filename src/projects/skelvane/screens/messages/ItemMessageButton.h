#pragma once

#include <string>

#include "core/messages/Message.h"
#include "engine/objects/Event.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ReferenceMessage;

// Sends a quick message, with its id and the player's unit. It is initialised with the record and its place.
class ItemMessageButton : public ListItem {
 public:
  Ref<engine::Image> messageIcon, messageBG;
  Ref<engine::Button> button;
  Ref<engine::TextGraphic> captionText;
  Ref<engine::TextGraphic> nameText;           // says what the icon means
  std::string sendedStringOnClick = "Hello!";  // these two are replaced by those of a record
  Message messageOnClick = Message::BattleMessage;
  Ref<UTView> view;
  engine::Event<bool> OnClose;  // raised with false after a tap

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemMessageButton; }

  void UpdateData(ReferenceMessage* message);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnButtonClick();
};

}  // namespace Morvik
