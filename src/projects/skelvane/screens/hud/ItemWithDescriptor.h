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

// Base of the HUD's icons that can explain themselves in a pop-up. Only one pop-up is open at a time. Whoever
// doesn't tap them reads at least their names, which show for a moment when they appear.
class ItemWithDescriptor : public ListItem, public Subscriber {
 public:
  Ref<engine::Rectangle> descriptor;                         // the pop-up; optional
  Ref<engine::TextGraphic> descriptorText, explanationText;  // its name, and what it does
  float showTime = 2;                                        // seconds
  Ref<engine::TextGraphic> nameTag, nameTagSize;  // the second holds the first, and is the one that is hidden
  float nameTime = 2.5f;                          // seconds

  void Reaction(Message message, const Params& parameters) override;
  // Its pop-up is open.
  bool IsExplained() const;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;

  void SetName(const std::string& name);
  // As soon as no other icon shows its own, unless something else is explained before.
  void ShowName();
  // Its name is about to show.
  virtual void MakeRoomForName() {}
  // Opens the pop-up, and tells the others to close theirs.
  void ShowDescriptor();
  // What tells its own HideDescriptor from that of another item.
  void SetDescriptorId(const std::string& id) { descriptorId_ = id; }

 private:
  Routine KeepDescriptorOpen();
  Routine ShowNameTag();
  bool IsOtherNamed() const;
  void HideNameTag();

  std::string descriptorId_;
  Routine showing_, naming_;
};

}  // namespace Morvik
