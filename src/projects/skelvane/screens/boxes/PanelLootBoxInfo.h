#pragma once

#include <string>

#include "projects/skelvane/screens/boxes/LootBoxControls.h"
#include "ui/windows/PanelBase.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

class MessageBoxParams;

// Shows the box that is unlocking, when the player tries to unlock a second one. When its time is over, the
// panel gives way to the box's page.
class PanelLootBoxInfo : public LootBoxControls<PanelBase> {
 public:
  Ref<engine::TextGraphic> messageText;
  std::string unlokingKey = "message_unloking";
  std::string unlockedKey = "message_unlocked";

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
  void UpdateButtons() override;
  void OnOpenClick() override;
  void OnTimeOut() override;
  void OnMissingMoney(MessageBoxParams* warning) override;
};

}  // namespace Morvik
