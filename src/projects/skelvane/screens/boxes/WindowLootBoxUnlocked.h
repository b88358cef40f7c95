#pragma once

#include <string>

#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataLootBoxUniversal;

// A short notice that a box has been unlocked, with a button to its info window. The request of its page
// brings the box, and may bring the seconds for which it is shown.
class WindowLootBoxUnlocked : public Window {
 public:
  Ref<engine::Button> toLootBoxButton;
  Ref<engine::TextGraphic> messageText;
  Ref<engine::Image> lootBoxIcon;
  std::string unlockedLootKey = "message_loot_unlocked";  // its text has the name of the box as {0}
  Ref<UTView> viewPanel;
  float showTime = 5;  // seconds

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void UpdateData();

  Link<DataLootBoxUniversal> lootbox_;
};

}  // namespace Morvik
