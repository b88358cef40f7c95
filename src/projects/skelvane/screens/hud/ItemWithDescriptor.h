#pragma once

#include <string>

#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Base of the HUD's icons that can show their name in a pop-up. Only one pop-up is open at a time.
class ItemWithDescriptor : public ListItem, public Subscriber {
 public:
  Ref<engine::Rectangle> descriptor;                         // the pop-up; optional
  Ref<engine::TextGraphic> descriptorText, explanationText;  // the name, and what it means; optional
  float showTime = 2;                                        // seconds

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;

  // Opens the pop-up, and tells the others to close theirs.
  void ShowDescriptor();
  // What tells its own HideDescriptor from that of another item.
  void SetDescriptorId(const std::string& id) { descriptorId_ = id; }

 private:
  Routine KeepDescriptorOpen();

  std::string descriptorId_;
  Routine showing_;
};

}  // namespace Morvik
