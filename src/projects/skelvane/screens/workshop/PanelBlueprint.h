#pragma once

#include <string>

#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "projects/skelvane/screens/workshop/PanelTimedUpgrade.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataAbilityBase;
class ItemPrice;
class ItemSettingView;
class MessageBoxParams;
class ReferenceGrade;
class ReferencePriceResource;

// The panel of an item's blueprint. It compares the current grade with the next, and opens or upgrades the
// blueprint for cards and money.
class PanelBlueprint : public PanelTimedUpgrade {
 public:
  Ref<engine::Image> imageBlueprint;
  Ref<engine::Image> imageItem;  // over it, filled by the cards
  Ref<engine::Image> imageDone;  // the whole item, when an upgrade has ended
  Ref<engine::TextGraphic> textName, textDescription;
  Ref<engine::Rectangle> curSettingsPlace, arrowPlace, nextSettingsPlace;
  Ref<engine::TextGraphic> textNextGradeLvl;
  std::string levelKey = "label_lvl";
  Ref<engine::Rectangle> blueprintsAmountPlace;
  Ref<engine::TextGraphic> textBlueprintsAmount;
  Ref<ItemPrice> upgradePriceItem;  // the money that the next grade takes
  Ref<engine::TextGraphic> upgradeLabel;
  std::string upgradeKey = "caption_upgrade", openKey = "caption_open";
  Ref<engine::Button> buttonPreBlueprint, buttonNextBlueprint;
  Ref<engine::Button> buttonRequireBlueprint;  // leads to the shop while cards are missing
  std::string shopLinkReference;               // which the shop gets

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void UpdatePanelState() override;
  void StartUpgrade() override;
  bool CanShorten() override;
  MessageBoxParams* WarningBox(ReferencePriceResource* price) override;

 private:
  DataAbilityBase* Blueprint() const;
  void UpdateSettings(engine::Rectangle* place, ReferenceGrade* grade, ReusedItems<ItemSettingView>& views);
  void UpdateButtonsState();
  void OnPrePlueprintClick();
  void OnNextPlueprintClick();
  void OnRequireClick();

  ReusedItems<ItemSettingView> curSettingsItems_{UIItemType::ItemSetting};
  ReusedItems<ItemSettingView> nextSettingsItems_{UIItemType::ItemSetting};
};

}  // namespace Morvik
