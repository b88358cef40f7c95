#pragma once

#include "core/messages/Message.h"
#include "ui/displays/DataView.h"
#include "ui/windows/Window.h"

namespace Morvik {

// Lets the player choose between the progress that his account has and that of this device. The page's first
// dictionary sums up the server's, its second the device's.
class WindowServerData : public Window {
 public:
  Ref<DataView> serverView = New<DataView>();
  Ref<DataView> localView = New<DataView>();
  // They say what the summaries count: battles or, where there are none, money.
  std::vector<Ref<engine::TextGraphic>> measures;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;

 private:
  void OnServerClick() { Choose(Message::ServerClick); }
  void OnLocalClick() { Choose(Message::LocalClick); }
  void Choose(Message choice);
};

}  // namespace Morvik
