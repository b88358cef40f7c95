#pragma once

#include <cstdint>
#include <vector>

#include "core/messages/Message.h"
#include "ui/displays/DataView.h"
#include "ui/windows/Window.h"

namespace Morvik {

// Lets the player choose between the progress of an account and that of this device. The page's first
// dictionary sums up the account's, its second the device's, and its text is the key of what becomes of the
// other one. With a list of several accounts he can leaf through them, and the choice says which one he saw.
class WindowServerData : public Window {
 public:
  Ref<DataView> serverView = New<DataView>();
  Ref<DataView> localView = New<DataView>();
  Ref<engine::TextGraphic> message;
  // Of each side: what the last of its values counts, such as characters or battles.
  std::vector<Ref<engine::TextGraphic>> measures;
  Ref<engine::Button> nextButton;  // only for several accounts

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;

 private:
  void ShowSide(size_t side, engine::Dictionary* summary);
  void ShowNext();
  void OnServerClick() { Choose(Message::ServerClick); }
  void OnLocalClick() { Choose(Message::LocalClick); }
  void Choose(Message choice);

  std::vector<Ref<engine::Dictionary>> accounts_;
  int32_t shown_ = 0;  // of them
};

}  // namespace Morvik
