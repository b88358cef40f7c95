#pragma once

#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "engine/maths/Color.h"
#include "projects/skelvane/screens/characters/DescriptionRequest.h"
#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "projects/skelvane/screens/frame/TopmostEscape.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"
#include "ui/windows/TabNavigator.h"
#include "world/input/IDroppableObject.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class DataUnitSkelvane;
class DataUnitsSkelvane;
class IDraggableObject;
class IPlayer;
class ItemAbilityMenuSkelvane;
class ItemBiography;
class ItemInventory;
class ItemInventorySlot;
class ItemParameterViewSkelvane;
class ItemUnitInfoSkelvane;
class ItemUnitStatesSkelvane;
class ItemUnitUgrade;
class SoundGetter;

// The character screen. The player browses the characters of one side, picks the one who goes into the match,
// upgrades and equips him, and starts the match.
class WindowUnitInfoSkelvane : public WindowSkelvane, public virtual IDroppableObject {
 public:
  // The frame

  Ref<TabNavigator> tabNavigator = New<TabNavigator>();
  std::string charactersTabId = "characters", inventoryTabId = "inventory";
  std::string abilitiesTabId = "abilities", biographyTabId = "biography";
  Ref<engine::Rectangle> unitsPlacer, unitStatePlaces;  // the parents of the cards and of the portraits
  Ref<engine::Button> toMainMenuButton, toWorkshopButton, nextUnitButton;
  Ref<ColorGetter> survivorLightColor, maniacLightColor;  // of the level badge
  Ref<ColorGetter> activeButtonColor;                     // the same at the last grade
  Ref<UTView> viewMainPanel, viewButtonCraft, viewPlayBtn;
  Ref<SoundGetter> firstSelectSound;  // played on every selection
  Ref<ItemUnitUgrade> btnUpgradeItem;

  // The start button

  Ref<engine::Button> toBattleButton;
  Ref<engine::TextGraphic> textStartButton;
  std::string noReadyTextKey = "label_no_ready", readyTextKey = "label_ready";
  std::string playTextKey = "label_start_play", maxCountTextKey = "label_max_players";
  Ref<engine::Image> imageToBatleBackBG, imageToBattleFrontBG, imagePlayersCountBG;
  Ref<ColorGetter> colorReadyBack, colorReadyFront, colorReadyCount;
  Ref<ColorGetter> colorNoReadyBack, colorNoReadyFront, colorNoReadyCount;
  Ref<ColorGetter> colorDisabledBack, colorDisbledFront, colorDisabledCount;
  Ref<engine::Rectangle> playersGroupPlace;  // shown while the squad leaves no place on this side
  Ref<engine::TextGraphic> textPlayersInGroupAmount;
  Ref<engine::TextGraphic> textSquad;  // who of the squad is ready
  std::string waitingTextKey = "label_squad_waiting", waitingForYouKey = "label_squad_ready";

  // The details

  Ref<engine::TextGraphic> charactersHeader, charactersProfession, characterLevel;
  Ref<engine::Image> characterLevelBgr;
  Ref<engine::Rectangle> charactersPlacer, abilitiesPlacer,
      biographyRoot;                               // the parents of stats, abilities and chapters
  Ref<engine::Rectangle> energyPlace, levelPlace;  // shown for an unlocked character
  std::vector<Ref<engine::Image>> energyItems, energyItemsBorders,
      energyItemsGlows;  // one of each for a cell
  std::vector<Ref<UTView>> energyItemsViews;
  Ref<engine::Sprite> energyFill, energyVoid;
  Ref<ColorGetter> energyVoidColor;  // where the scheme has no energy colour
  std::string energyColorPrefix = "energy_";
  Ref<engine::TextGraphic> newEnergyTimer;  // shown while energy is missing, like its icon and the button
  Ref<engine::Image> newEnergyIcon;
  Ref<engine::Button> getEnergyButton;
  Ref<engine::TextGraphic> textUnitEnergyState;  // what his energy adds to his stats
  std::string hiEnergyKey = "label_hi_energy", lowEnergyKey = "label_low_energy";

  // The pop-ups for an ability, a locked ability and a stat

  Ref<engine::Rectangle> abilityDescriptor, abilityArrow;
  Ref<engine::TextGraphic> abilityNameText, abilityDescriptorText, notAvailableText;
  Ref<UTView> viewDescriptor;
  Ref<engine::Button> hideDescription;
  Ref<engine::Rectangle> notAvailableDescription;
  Ref<engine::TextGraphic> notAvailableAbilityText;
  Ref<engine::Rectangle> charDescriptor;
  Ref<engine::TextGraphic> charDescriptorText;
  Ref<engine::Rectangle> missKlickPlacer;  // covers the screen behind them

  // The inventory tab

  Ref<engine::Rectangle> inventorySlotsPlace, storagePlace;
  Ref<engine::Rectangle> emptyStorageHintPlace;
  Ref<UTView> viewEmptyStorage;
  Ref<engine::Rectangle> dropPlace;  // takes an item off; its drop event calls OnInventoryDrop
  Ref<UTView> viewInformer;          // flashes when a locked slot is used
  Ref<SoundGetter> dropSound;

  void Reaction(Message message, const Params& parameters) override;
  DataUnitsSkelvane* Units();
  DataUnitSkelvane* ShowedUnit() const;
  // His neighbours in the ring; null for a character of the other side.
  DataUnitSkelvane* GetNextUnit(DataUnitSkelvane* unit);
  DataUnitSkelvane* GetPreUnit(DataUnitSkelvane* unit);
  // Refreshes everything that depends on the shown character.
  void UpdateUnitInfo();
  void StopAllDescriptors();

  void OnInventoryDrop();
  void OnDropObject(IDraggableObject* draggableObject) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void EachFrame() override;
  void ProcessOpen(const Params& parameters) override;
  void ProcessClose(const Params& parameters) override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  // WindowUnitInfoSkelvane.cpp
  void OnOwnPage(const Params& parameters);
  void AnnounceTeam();
  void OnColorSchemeChange(int64_t team);
  void UpdateUnitsList();
  void UpdateUnitsStates();
  DataUnitSkelvane* FindUnit(const std::string& id);
  ItemUnitInfoSkelvane* CardOf(DataUnitSkelvane* unit);
  void SelectUnit(const std::string& id);
  void ShowUnit(DataUnitSkelvane* unit);
  void UpdateStartButtonState();
  std::string SquadState(IPlayer* player);
  void TintStartButton(ColorGetter* back, ColorGetter* front, ColorGetter* count);
  void UpdateGroupStates(float) { UpdateStartButtonState(); }
  void OnBattleClick();
  void OnNextClick();
  void OnWorkshopClick();
  void OnMainMenuClick();
  void OnBackClick();
  void ViewsAnimation(bool open);
  void OnViewEventEnd(UTView* ended, UIAnimationEvent event);
  void OnClose(const Params& parameters);
  void Check(engine::Faults& faults);

  // WindowUnitInfoSkelvane.Details.cpp
  void UpdateCharacters();
  void UpdateLevelBadge();
  void UpdateCharacterItems();
  void UpdateAbilities();
  void UpdateUnitBiography();
  engine::Color EnergyColor();
  void UpdateEnergyData();
  void UpdateEnergyCells();
  void UpdateEnergyBonus();
  Routine UpdateEnergy();
  Routine WatchUpgrade();
  void OnGetEnergyClick();
  void OnShowDescription(const DescriptionRequest& request);
  Routine ShowAbilityDescription(DescriptionRequest request);
  Routine ShowNoAvailableDescription(DescriptionRequest request);
  Routine ShowCharDescription(DescriptionRequest request);
  void UpdateAbilityDescription(const DescriptionRequest& request);
  void ShowAbilityDescriptor(bool show);
  void ShowPopUp(engine::Rectangle* popUp, bool show);
  void OnHideDescriptor();

  // WindowUnitInfoSkelvane.Inventory.cpp
  void UpdateSlots();
  void UpdateStorageItems();
  void OnSlotClick(bool wasLocked);

  int64_t team_ = -1;  // whose characters the cards show
  Link<DataUnitSkelvane> showedUnit_;
  bool isLocked_ = false;  // the shown one, so that it can't be played yet
  Link<DataUnitsSkelvane> units_;
  ReusedItems<ItemUnitInfoSkelvane> unitsList_{UIItemType::ItemUnitInfo};
  ReusedItems<ItemUnitStatesSkelvane> unitsStatesList_{UIItemType::ItemUnitStates};
  int32_t firstSelection_ = 0;
  engine::Color currentLightTeamColor_ = engine::Color::White();
  Params savedParameters_;  // of the last close
  TopmostEscape escape_;

  ReusedItems<ItemParameterViewSkelvane> charactersList_{UIItemType::ItemParameterView};
  ReusedItems<ItemAbilityMenuSkelvane> abilities_{UIItemType::ItemAbilityMenu};
  ReusedItems<ItemBiography> biographies_{UIItemType::ItemBiography};
  // A pop-up is pending while its handle is set, even if its coroutine has been stopped.
  Routine abilityDescription_, charDescription_;
  Routine energyRefresh_, upgradeWatch_;

  ReusedItems<ItemInventorySlot> slots_{UIItemType::ItemInventorySlot};
  ReusedItems<ItemInventory> storageItems_{UIItemType::ItemInventory};
};

}  // namespace Morvik
