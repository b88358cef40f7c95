#pragma once

#include <string>

#include "projects/skelvane/screens/workshop/PanelTimedUpgrade.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataWorkshopSlot;
class ItemPrice;
class MessageBoxParams;
class ReferencePriceResource;

// The panel of a workshop slot, in which the player builds or upgrades it.
class PanelWorkshop : public PanelTimedUpgrade {
 public:
  Ref<ItemPrice> upgradePriceItem;
  Ref<engine::TextGraphic> upgradeButtonLabel;
  Ref<engine::TextGraphic> aboutText;  // what a level is good for, or why the slot would be of no use yet
  std::string upgradeTextKey = "caption_upgrade", openTextKey = "caption_open";

  static void Describe(engine::Type& type);

 protected:
  void UpdatePanelState() override;
  void StartUpgrade() override;
  bool CanShorten() override;
  MessageBoxParams* WarningBox(ReferencePriceResource* price) override;

 private:
  DataWorkshopSlot* Slot() const;
  std::string AboutKey();
};

}  // namespace Morvik
