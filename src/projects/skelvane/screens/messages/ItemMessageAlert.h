#pragma once

#include <string>

#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "engine/maths/Vector2.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class Rectangle;
class TextGraphic;
class Transform;
}  // namespace engine

namespace Morvik {

class ReferenceMessage;

// A quick message over its sender, or at the edge of the screen while he is beyond it. It is initialised with
// the record and the sender's transform.
class ItemMessageAlert : public ListItem, public Subscriber {
 public:
  Ref<engine::Image> messageIcon;
  Ref<engine::TextGraphic> captionText;
  Ref<UTView> view;
  float showTime = 2;                       // seconds
  Ref<engine::Rectangle> rotator;           // an arrow, turned while the sender is off the screen
  engine::Vector2 offsetDown = {128, 128};  // the margins of the screen
  engine::Vector2 offsetUp = {128, 128};

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemMessageAlert; }
  void Reaction(Message message, const Params& parameters) override;
  void SetDescription(const std::string&) override {}

  void ShowMessage(ReferenceMessage* message, engine::Transform* from);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void EachFrame() override;

 private:
  Routine CloseLater();

  Link<engine::Transform> from_;
  Routine closing_;
};

}  // namespace Morvik
