/*
 * Runs the character page: it opens and closes it, keeps the ring of characters, and decides what
 * the start button offers. Messages enter through Reaction, and choosing a character leads through
 * SelectUnit and ShowUnit to UpdateUnitInfo, which repaints the whole page. The shown character
 * and the current one in the collection may differ, since a locked character can be looked at but
 * is not made current by a click. showedUnit_, team_ and isLocked_ carry that state between the
 * methods. ShowUnit must come before UpdateUnitInfo, because it moves the subscription and resets
 * the lock flag without painting anything.
 */
#include "projects/skelvane/screens/characters/WindowUnitInfoSkelvane.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceType.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Color.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "media/sound/SoundGetter.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "online/players/PlayerNames.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/PlayersGroupSkelvane.h"
#include "projects/skelvane/match/SquadSides.h"
#include "projects/skelvane/screens/characters/DescriptionRequest.h"
#include "projects/skelvane/screens/characters/ItemAbilityMenuSkelvane.h"
#include "projects/skelvane/screens/characters/ItemBiography.h"
#include "projects/skelvane/screens/characters/ItemParameterViewSkelvane.h"
#include "projects/skelvane/screens/characters/ItemUnitInRing.h"
#include "projects/skelvane/screens/characters/ItemUnitInfoSkelvane.h"
#include "projects/skelvane/screens/characters/ItemUnitStatesSkelvane.h"
#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "projects/skelvane/screens/frame/TopmostEscape.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "projects/skelvane/screens/growth/ItemUnitUgrade.h"
#include "projects/skelvane/screens/workshop/ItemInventory.h"
#include "projects/skelvane/screens/workshop/ItemInventorySlot.h"
#include "screens/start/UserSteps.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"
#include "ui/windows/TabNavigator.h"
#include "world/flow/IGameManager.h"
#include "world/input/IDraggableObject.h"
#include "world/input/IDroppableObject.h"

namespace Morvik {

void WindowUnitInfoSkelvane::WhenStarted() {
  WindowSkelvane::WhenStarted();
  ExtensionsBase::AddSubscriber(StaticType::DragAndDropController, this);
  UTExtensions::SafeSetPress(toMainMenuButton, this, &WindowUnitInfoSkelvane::OnBackClick);
  UTExtensions::SafeSetPress(toBattleButton, this, &WindowUnitInfoSkelvane::OnBattleClick);
  UTExtensions::SafeSetPress(toWorkshopButton, this, &WindowUnitInfoSkelvane::OnWorkshopClick);
  UTExtensions::SafeSetPress(getEnergyButton, this, &WindowUnitInfoSkelvane::OnGetEnergyClick);
  UTExtensions::SafeSetPress(nextUnitButton, this, &WindowUnitInfoSkelvane::OnNextClick);
  UTExtensions::SafeSetPress(hideDescription, this, &WindowUnitInfoSkelvane::OnHideDescriptor);
  UTExtensions::SafeSetComplete(viewMainPanel, this, &WindowUnitInfoSkelvane::OnViewEventEnd);
  UTExtensions::SafeSetComplete(viewDescriptor, this, &WindowUnitInfoSkelvane::OnViewEventEnd);
  // When the click animation of a cell ends, OnViewEventEnd moves that cell on to its Enable
  // animation.
  for (UTView* cell : energyItemsViews)
    UTExtensions::SafeSetComplete(cell, this, &WindowUnitInfoSkelvane::OnViewEventEnd);
  UTExtensions::SafeAnimate(viewButtonCraft, UIAnimationEvent::Custom1);

  if (IPlayer* player = GameManager()->MyPlayer())
    player->OnUpdateUI().Add(this, &WindowUnitInfoSkelvane::UpdateGroupStates);
  // OnBackClick reads the tab that is recorded here to decide between changing the tab and leaving
  // the page.
  tabNavigator->OnSelect.Add(this, [this](const std::string& id) { tabNavigator->SetLastTab(id); });
  tabNavigator->Init(UI());
  // The upgrade block gets the full repaint as its callback, because a new level also touches the
  // badge, the parameters and the start button.
  if (btnUpgradeItem) btnUpgradeItem->SetUpdateAction({this, &WindowUnitInfoSkelvane::UpdateUnitInfo});
}

void WindowUnitInfoSkelvane::EachFrame() {
  WindowSkelvane::EachFrame();
  // Escape is handled here and not by the base, so that a running tutorial can block it. With no
  // tutorial at all it works like the back button.
  if (!escape_.IsReleased(FirstPage())) return;
  if (Morvik::DataTutorial* tutorial = DataTutorial(); !tutorial || tutorial->IsCompleted()) OnBackClick();
}

void WindowUnitInfoSkelvane::Reaction(Message message, const Params& parameters) {
  // The base sees each message first, also those that this page does not handle.
  WindowSkelvane::Reaction(message, parameters);
  switch (message) {
    case Message::SetPage:
      if (parameters.Get<Page>() == FirstPage()) OnOwnPage(parameters);
      return;
    case Message::Back:
      if (parameters.Get<Page>() == FirstPage()) OnBackClick();
      return;
    case Message::ItemClick:
      // Clicks and descriptions count only while this page is on screen. The drag, readiness and
      // colour messages below are taken at any time, so the page is up to date when it opens.
      if (onScreen) SelectUnit(parameters.Get<std::string>());
      return;
    case Message::SlotClick:
      if (onScreen) OnSlotClick(parameters.Get<bool>());
      return;
    case Message::ShowDescription:
      if (onScreen) OnShowDescription(DescriptionRequest::Read(parameters));
      return;
    case Message::DragUnitStart:
      // The parameter says whether the drop place appears. Both messages that end a drag hide it
      // in any case.
      return ExtensionMethods::SafeSetGOstate(dropPlace, parameters.Get<bool>());
    case Message::DragUnitEnd:
    case Message::DragItemDroped:
      return ExtensionMethods::SafeSetGOstate(dropPlace, false);
    case Message::PlayerReady:
      if (parameters.Get<bool>()) UpdateStartButtonState();
      return;
    case Message::ColorSchemeChange:
      return OnColorSchemeChange(parameters.Get<int64_t>());
    default:
      return;
  }
}

DataUnitsSkelvane* WindowUnitInfoSkelvane::Units() {
  // The lookup is repeated until it succeeds, so the result can still be null early on. AfterShow,
  // FindUnit and AnnounceTeam test for that.
  if (!units_) units_ = GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
  return units_;
}

DataUnitSkelvane* WindowUnitInfoSkelvane::ShowedUnit() const { return showedUnit_; }

// Opening and closing

void WindowUnitInfoSkelvane::OnOwnPage(const Params& parameters) {
  // Covers a request for a certain character while the page is already open: he becomes current if
  // he is available, and the page is opened anew. In other cases only the start button is
  // refreshed.
  if (auto* unit = parameters.Get<DataUnitSkelvane>(); unit && onScreen) {
    if (unit->Available(Payer())) Units()->SetCurrent(unit);
    ProcessOpen(parameters);
  }
  UpdateStartButtonState();
}

void WindowUnitInfoSkelvane::ProcessOpen(const Params& parameters) {
  // The team goes out before the base begins to open the page, so that the badge already has the
  // right colour when it is painted.
  AnnounceTeam();
  WindowSkelvane::ProcessOpen(parameters);
}

void WindowUnitInfoSkelvane::AfterShow(const Params& parameters) {
  ShowPopUp(charDescriptor, false);
  WindowSkelvane::AfterShow(parameters);
  if (!Units()) return;
  // The ring is built on the first opening and again when the team has changed. Otherwise the
  // existing cards are kept.
  if (Units()->Team() != team_ || unitsList_.All().empty()) {
    team_ = Units()->Team();
    // ShowUnit has to come first, since the lines below and UpdateUnitInfo work with showedUnit_.
    ShowUnit(Units()->GetCurrent(team_));
    Units()->SetCurrent(showedUnit_);
    UpdateUnitsList();
  }
  UTExtensions::SafeAnimate(viewEmptyStorage, UIAnimationEvent::Actuate);
  UpdateUnitInfo();
  ViewsAnimation(true);
  UpdateStorageItems();
  // OnOwnPage can open the page again without hiding it, and without this stop two watchers would
  // then run side by side.
  upgradeWatch_.Stop();
  Start(WatchUpgrade(), &upgradeWatch_);
  // Someone who returns from the workshop finds the tab he left. From any other page he starts at
  // the characters tab.
  if (UI()->LastPage() != Page::Workshop) tabNavigator->OnSelect(charactersTabId);
  // This also tells the other UI subscribers who is selected. On this page it leads to SelectUnit,
  // which goes back to the current character if a locked one was being looked at when the page was
  // last closed.
  if (DataUnitSkelvane* current = Units()->GetCurrent(team_))
    ExtensionsBase::Reaction(StaticType::UI, Message::ItemClick, {current->ReferenceId()});
  // The counter lets the sound play here only on the first opening. A missing or empty sound does
  // not use up that chance.
  if (firstSelection_ == 0 && firstSelectSound && !firstSelectSound->IsEmpty()) {
    firstSelectSound->Play();
    firstSelection_++;
  }
}

void WindowUnitInfoSkelvane::ProcessClose(const Params& parameters) {
  if (viewMainPanel) ViewsAnimation(false);
  OnClose(parameters);
  // This must follow OnClose, which clears the field. The saved parameters are used if a click
  // animation of the main panel ends later.
  if (viewMainPanel) savedParameters_ = parameters;
}

void WindowUnitInfoSkelvane::OnClose(const Params& parameters) {
  WindowSkelvane::ProcessClose(parameters);
  savedParameters_ = {};
}

void WindowUnitInfoSkelvane::AfterHide(const Params& parameters) {
  WindowSkelvane::AfterHide(parameters);
  StopAllDescriptors();
  // StopAllDescriptors leaves an ability description open when its time is over, so it is closed
  // separately.
  ShowAbilityDescriptor(false);
  AnnounceTeam();
  // Neither routine has an end of its own, so both must be stopped when the page is hidden.
  energyRefresh_.Stop();
  upgradeWatch_.Stop();
}

void WindowUnitInfoSkelvane::ViewsAnimation(bool open) {
  if (!viewPlayBtn) return;
  // Cyclic animations would otherwise run on beside the closing one.
  if (!open) viewPlayBtn->StopCyclicAnimations();
  viewPlayBtn->PlayAnimation(open ? UIAnimationEvent::Open : UIAnimationEvent::Close);
  if (open) viewPlayBtn->PlayAnimation(UIAnimationEvent::Custom1);
}

void WindowUnitInfoSkelvane::OnViewEventEnd(UTView* ended, UIAnimationEvent event) {
  // Only the end of a click matters. On the main panel it completes the closing, and any other
  // view goes on to Enable.
  if (event != UIAnimationEvent::Click) return;
  // OnClose takes a reference and clears savedParameters_, so it is given a copy that outlives the
  // clearing.
  if (ended == viewMainPanel) return OnClose(Params(savedParameters_));
  ended->PlayAnimation(UIAnimationEvent::Enable);
}

void WindowUnitInfoSkelvane::AnnounceTeam() {
  if (Units()) ExtensionsBase::Reaction(StaticType::UI, Message::ColorSchemeChange, {Units()->Team()});
}

void WindowUnitInfoSkelvane::OnColorSchemeChange(int64_t team) {
  // Every team other than survivors takes the maniac colour. If the colour is not assigned, the
  // previous one stays.
  if (ColorGetter* light = team == HuntTeams::survivors ? survivorLightColor : maniacLightColor)
    currentLightTeamColor_ = light->Color();
  UpdateLevelBadge();
}

// The ring of characters

void WindowUnitInfoSkelvane::UpdateUnitsList() {
  const DataUnitsSkelvane::Characters side = Units()->GetByTeam(team_);
  // The card and the portrait of a character share one index, and both lists are cut to this count
  // at the end, so a smaller team leaves no views of the larger one.
  const size_t count = side.size();
  for (size_t i = 0; i < count; i++) {
    const bool isCurrent = side[i] == Units()->GetCurrent(team_);
    ItemUnitInRing* card = unitsList_.Show(i, unitsPlacer, {side[i], static_cast<int32_t>(i), isCurrent});
    ItemUnitInRing* portrait = unitsStatesList_.Show(i, unitStatePlaces, {side[i]});
    for (ItemUnitInRing* item : {card, portrait}) {
      if (!item) continue;
      // The ring closes at both ends. With three characters, index 0 has 2 before it and index 2
      // has 0 after it. Adding count before the subtraction keeps the unsigned index from going
      // below zero. A single character is his own neighbour on both sides.
      item->PreUnitID = side[(i + count - 1) % count]->ReferenceId();
      item->NextUnitID = side[(i + 1) % count]->ReferenceId();
    }
  }
  unitsList_.DestroyFrom(count);
  unitsStatesList_.DestroyFrom(count);
}

void WindowUnitInfoSkelvane::UpdateUnitsStates() {
  for (ItemUnitInfoSkelvane* card : unitsList_.All()) {
    // Only the cards are refreshed here, not the portraits.
    if (card) card->UpdateState();
  }
}

DataUnitSkelvane* WindowUnitInfoSkelvane::FindUnit(const std::string& id) {
  if (!Units()) return nullptr;
  // The search covers what GetByTeam returns for -1 and not the cards of the ring. An unknown id
  // gives null, which the callers have to expect.
  for (DataUnitSkelvane* unit : Units()->GetByTeam(-1)) {
    if (unit->ReferenceId() == id) return unit;
  }
  return nullptr;
}

ItemUnitInfoSkelvane* WindowUnitInfoSkelvane::CardOf(DataUnitSkelvane* unit) {
  for (ItemUnitInfoSkelvane* card : unitsList_.All()) {
    if (card && card->Data() == unit) return card;
  }
  return nullptr;
}

DataUnitSkelvane* WindowUnitInfoSkelvane::GetNextUnit(DataUnitSkelvane* unit) {
  // The neighbour comes from the id that UpdateUnitsList stored on the card. A character who has
  // no card in the ring, or null, therefore has no next one.
  ItemUnitInfoSkelvane* card = CardOf(unit);
  return card ? FindUnit(card->NextUnitID) : nullptr;
}

DataUnitSkelvane* WindowUnitInfoSkelvane::GetPreUnit(DataUnitSkelvane* unit) {
  ItemUnitInfoSkelvane* card = CardOf(unit);
  return card ? FindUnit(card->PreUnitID) : nullptr;
}

void WindowUnitInfoSkelvane::SelectUnit(const std::string& id) {
  DataUnitSkelvane* unit = FindUnit(id);
  if (!unit) return;
  // A click on the character already shown skips the repaint and only plays the sound.
  if (unit != showedUnit_) {
    ShowUnit(unit);
    // A locked character is shown all the same, but the current one stays as it was.
    if (unit->Available(Payer())) Units()->SetCurrent(unit);
    UpdateUnitInfo();
    // The description belongs to the character before. UpdateUnitInfo closes it only while its
    // time is running, so this call catches the one that has stayed open.
    ShowAbilityDescriptor(false);
  }
  ExtensionMethods::SafePlay(firstSelectSound);
}

void WindowUnitInfoSkelvane::ShowUnit(DataUnitSkelvane* unit) {
  // The subscription moves with the character, so that changes to one who is no longer shown do
  // not repaint the page. Both the old and the new one may be null.
  if (showedUnit_) showedUnit_->OnChangedItem.Remove(this, &WindowUnitInfoSkelvane::UpdateUnitInfo);
  showedUnit_ = unit;
  // Set anew for each character, so that going from a locked to an available one is not taken for
  // an unlocking in UpdateUnitInfo.
  isLocked_ = unit && !unit->Available(Payer());
  if (unit) unit->OnChangedItem.Add(this, &WindowUnitInfoSkelvane::UpdateUnitInfo);
}

void WindowUnitInfoSkelvane::UpdateUnitInfo() {
  // Whoever unlocks a character wants to play with it.
  const bool isLocked = showedUnit_ && !showedUnit_->Available(Payer());
  // Only a change from locked to available of the same character gets here. The flag is replaced
  // before SetCurrent runs, so if that call leads back into this method, the unlocking is not
  // handled twice.
  if (std::exchange(isLocked_, isLocked) && showedUnit_ && !isLocked) Units()->SetCurrent(showedUnit_);
  UpdateCharacters();
  UpdateStartButtonState();
  // Any repaint closes the running descriptions, as their content may no longer fit the character.
  StopAllDescriptors();
  UpdateUnitsStates();
  UpdateEnergyData();
  UpdateSlots();
  UpdateUnitBiography();
}

// The start button

void WindowUnitInfoSkelvane::UpdateStartButtonState() {
  const bool canPlay = showedUnit_ && showedUnit_->Available(Payer());
  // For a locked or missing character the button disappears, and the rest, which only dresses the
  // button, is skipped.
  ExtensionMethods::SafeSetGOstate(toBattleButton, canPlay);
  if (!canPlay) return;

  IPlayer* player = GameManager()->MyPlayer();
  const bool isReady = player && player->Ready();
  // A group without players counts as no group. Then the counter and the squad line are cleared,
  // and hasSpace stays true.
  const bool inGroup = player && player->Group() && !player->Group()->Players().empty();
  bool hasSpace = true;
  std::string places;
  if (inGroup) {
    const auto team = static_cast<int32_t>(Units()->Team());
    const int64_t total = player->GetSpaceCount(team), others = total - player->GetFreeSpaceCount(team);
    // Counts the places taken by others plus one for this player. With 4 places and 2 free it
    // shows "3/4". With none free it would be 5, so the limit keeps it at "4/4".
    places = engine::Text::Format("{0}/{1}", std::min(others + 1, total), total);
    hasSpace = SquadSides::HasPlace(player, team);
  }
  ExtensionMethods::SafeSetText(textPlayersInGroupAmount, places);
  const std::string squad = inGroup ? SquadState(player) : "";
  ExtensionMethods::SafeSetText(textSquad, squad);
  ExtensionMethods::SafeSetGOstate(textSquad, !squad.empty());
  UTExtensions::SafeSetInteractable(toBattleButton, hasSpace);
  ExtensionMethods::SafeSetGOstate(playersGroupPlace, !hasSpace);

  // A lack of places outranks readiness, so a ready player without a place still sees the disabled
  // colours.
  if (!hasSpace) {
    TintStartButton(colorDisabledBack, colorDisbledFront, colorDisabledCount);
  } else if (isReady) {
    TintStartButton(colorReadyBack, colorReadyFront, colorReadyCount);
  } else {
    TintStartButton(colorNoReadyBack, colorNoReadyFront, colorNoReadyCount);
  }
  // Outside a group the button has the play text whatever the ready flag says. Inside, a lack of
  // places comes first, then a ready player gets noReadyTextKey and one who is not ready gets
  // readyTextKey.
  ExtensionMethods::SafeSetText(textStartButton, ExtensionMethods::Translate(!inGroup    ? playTextKey
                                                                             : !hasSpace ? maxCountTextKey
                                                                             : isReady   ? noReadyTextKey
                                                                                         : readyTextKey));
}

// For whom he waits, or who waits for him.
std::string WindowUnitInfoSkelvane::SquadState(IPlayer* player) {
  std::string names;
  for (auto [id, member] : player->Group()->Players()) {
    // Leaves the members whose readiness differs from the player's. If he is ready, they are those
    // he waits for, and if he is not, those who wait for him. He himself and members who are away
    // are skipped. The caller must make sure that there is a group.
    if (id == player->Id() || PlayersGroupSkelvane::IsAway(member) || member->Ready() == player->Ready())
      continue;
    names += (names.empty() ? "" : ", ") + PlayerNames::Shown(member->Name());
  }
  // With nobody left the result is empty, and the caller hides the line.
  if (names.empty()) return "";
  return engine::Text::Format(
      ExtensionMethods::Translate(player->Ready() ? waitingTextKey : waitingForYouKey), names);
}

void WindowUnitInfoSkelvane::TintStartButton(ColorGetter* back, ColorGetter* front, ColorGetter* count) {
  ExtensionMethods::SafeSetColor(imageToBatleBackBG, back);
  ExtensionMethods::SafeSetColor(imageToBattleFrontBG, front);
  ExtensionMethods::SafeSetColor(imagePlayersCountBG, count);
}

void WindowUnitInfoSkelvane::OnBattleClick() {
  if (!onScreen) return;
  UpdateStartButtonState();
  // The team of this page is stored first, because the message below reads it back from the
  // collection.
  Units()->SetTeam(team_);
  UserSteps::Send(4, "click_on_battle");
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle, {Units()->Team()});
}

// Navigation

void WindowUnitInfoSkelvane::OnNextClick() {
  // Goes out as a message and not as a direct call of SelectUnit, so that the other subscribers
  // hear of the new selection too.
  if (DataUnitSkelvane* next = GetNextUnit(showedUnit_))
    ExtensionsBase::Reaction(StaticType::UI, Message::ItemClick, {next->ReferenceId()});
}

void WindowUnitInfoSkelvane::OnWorkshopClick() {
  if (onScreen)
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Workshop, Page::UnitInfo});
}

void WindowUnitInfoSkelvane::OnMainMenuClick() {
  if (onScreen) ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
}

void WindowUnitInfoSkelvane::OnBackClick() {
  // Back works in steps: it first closes a description whose time is running, then returns to the
  // characters tab, and leaves for the base page only from there.
  if (abilityDescription_ || charDescription_) return StopAllDescriptors();
  if (tabNavigator->LastTab() == charactersTabId) return OnMainMenuClick();
  // The selection is recorded as the last tab, so the next step back leaves the page.
  tabNavigator->OnSelect(charactersTabId);
}

void WindowUnitInfoSkelvane::Check(engine::Faults& faults) {
  // With the switch on, the base and EachFrame would both answer the same key.
  if (enableEsc) faults.push_back("The character screen handles Escape itself: switch enableEsc off");
  // UpdateEnergyCells reads all three lists with one index, so their lengths must agree.
  if (energyItemsBorders.size() != energyItems.size() || energyItemsGlows.size() != energyItems.size())
    faults.push_back("Each energy cell needs a border and a glow");
}

void WindowUnitInfoSkelvane::Describe(engine::Type& type) {
  // Fields are registered under the spelling of their members, odd ones such as colorDisbledFront
  // included. A new field that is to be registered needs its own line here.
  type.Field("tabNavigator", &WindowUnitInfoSkelvane::tabNavigator);
  type.Field("charactersTabId", &WindowUnitInfoSkelvane::charactersTabId);
  type.Field("inventoryTabId", &WindowUnitInfoSkelvane::inventoryTabId);
  type.Field("abilitiesTabId", &WindowUnitInfoSkelvane::abilitiesTabId);
  type.Field("biographyTabId", &WindowUnitInfoSkelvane::biographyTabId);
  type.Field("unitsPlacer", &WindowUnitInfoSkelvane::unitsPlacer);
  type.Field("unitStatePlaces", &WindowUnitInfoSkelvane::unitStatePlaces);
  type.Field("toMainMenuButton", &WindowUnitInfoSkelvane::toMainMenuButton);
  type.Field("toWorkshopButton", &WindowUnitInfoSkelvane::toWorkshopButton);
  type.Field("nextUnitButton", &WindowUnitInfoSkelvane::nextUnitButton);
  type.Field("survivorLightColor", &WindowUnitInfoSkelvane::survivorLightColor);
  type.Field("maniacLightColor", &WindowUnitInfoSkelvane::maniacLightColor);
  type.Field("activeButtonColor", &WindowUnitInfoSkelvane::activeButtonColor);
  type.Field("viewMainPanel", &WindowUnitInfoSkelvane::viewMainPanel);
  type.Field("viewButtonCraft", &WindowUnitInfoSkelvane::viewButtonCraft);
  type.Field("viewPlayBtn", &WindowUnitInfoSkelvane::viewPlayBtn);
  type.Field("firstSelectSound", &WindowUnitInfoSkelvane::firstSelectSound);
  type.Field("btnUpgradeItem", &WindowUnitInfoSkelvane::btnUpgradeItem);
  type.Field("toBattleButton", &WindowUnitInfoSkelvane::toBattleButton);
  type.Field("textStartButton", &WindowUnitInfoSkelvane::textStartButton);
  type.Field("noReadyTextKey", &WindowUnitInfoSkelvane::noReadyTextKey);
  type.Field("readyTextKey", &WindowUnitInfoSkelvane::readyTextKey);
  type.Field("playTextKey", &WindowUnitInfoSkelvane::playTextKey);
  type.Field("maxCountTextKey", &WindowUnitInfoSkelvane::maxCountTextKey);
  type.Field("imageToBatleBackBG", &WindowUnitInfoSkelvane::imageToBatleBackBG);
  type.Field("imageToBattleFrontBG", &WindowUnitInfoSkelvane::imageToBattleFrontBG);
  type.Field("imagePlayersCountBG", &WindowUnitInfoSkelvane::imagePlayersCountBG);
  type.Field("colorReadyBack", &WindowUnitInfoSkelvane::colorReadyBack);
  type.Field("colorReadyFront", &WindowUnitInfoSkelvane::colorReadyFront);
  type.Field("colorReadyCount", &WindowUnitInfoSkelvane::colorReadyCount);
  type.Field("colorNoReadyBack", &WindowUnitInfoSkelvane::colorNoReadyBack);
  type.Field("colorNoReadyFront", &WindowUnitInfoSkelvane::colorNoReadyFront);
  type.Field("colorNoReadyCount", &WindowUnitInfoSkelvane::colorNoReadyCount);
  type.Field("colorDisabledBack", &WindowUnitInfoSkelvane::colorDisabledBack);
  type.Field("colorDisbledFront", &WindowUnitInfoSkelvane::colorDisbledFront);
  type.Field("colorDisabledCount", &WindowUnitInfoSkelvane::colorDisabledCount);
  type.Field("textSquad", &WindowUnitInfoSkelvane::textSquad);
  type.Field("waitingTextKey", &WindowUnitInfoSkelvane::waitingTextKey);
  type.Field("waitingForYouKey", &WindowUnitInfoSkelvane::waitingForYouKey);
  type.Field("playersGroupPlace", &WindowUnitInfoSkelvane::playersGroupPlace);
  type.Field("textPlayersInGroupAmount", &WindowUnitInfoSkelvane::textPlayersInGroupAmount);
  type.Field("charactersHeader", &WindowUnitInfoSkelvane::charactersHeader);
  type.Field("charactersProfession", &WindowUnitInfoSkelvane::charactersProfession);
  type.Field("characterLevel", &WindowUnitInfoSkelvane::characterLevel);
  type.Field("characterLevelBgr", &WindowUnitInfoSkelvane::characterLevelBgr);
  type.Field("charactersPlacer", &WindowUnitInfoSkelvane::charactersPlacer);
  type.Field("abilitiesPlacer", &WindowUnitInfoSkelvane::abilitiesPlacer);
  type.Field("biographyRoot", &WindowUnitInfoSkelvane::biographyRoot);
  type.Field("energyPlace", &WindowUnitInfoSkelvane::energyPlace);
  type.Field("levelPlace", &WindowUnitInfoSkelvane::levelPlace);
  type.Field("energyItems", &WindowUnitInfoSkelvane::energyItems);
  type.Field("energyItemsBorders", &WindowUnitInfoSkelvane::energyItemsBorders);
  type.Field("energyItemsGlows", &WindowUnitInfoSkelvane::energyItemsGlows);
  type.Field("energyItemsViews", &WindowUnitInfoSkelvane::energyItemsViews);
  type.Field("energyFill", &WindowUnitInfoSkelvane::energyFill);
  type.Field("energyVoid", &WindowUnitInfoSkelvane::energyVoid);
  type.Field("energyVoidColor", &WindowUnitInfoSkelvane::energyVoidColor);
  type.Field("energyColorPrefix", &WindowUnitInfoSkelvane::energyColorPrefix);
  type.Field("newEnergyTimer", &WindowUnitInfoSkelvane::newEnergyTimer);
  type.Field("newEnergyIcon", &WindowUnitInfoSkelvane::newEnergyIcon);
  type.Field("getEnergyButton", &WindowUnitInfoSkelvane::getEnergyButton);
  type.Field("textUnitEnergyState", &WindowUnitInfoSkelvane::textUnitEnergyState);
  type.Field("hiEnergyKey", &WindowUnitInfoSkelvane::hiEnergyKey);
  type.Field("lowEnergyKey", &WindowUnitInfoSkelvane::lowEnergyKey);
  type.Field("abilityDescriptor", &WindowUnitInfoSkelvane::abilityDescriptor);
  type.Field("abilityArrow", &WindowUnitInfoSkelvane::abilityArrow);
  type.Field("abilityNameText", &WindowUnitInfoSkelvane::abilityNameText);
  type.Field("abilityDescriptorText", &WindowUnitInfoSkelvane::abilityDescriptorText);
  type.Field("notAvailableText", &WindowUnitInfoSkelvane::notAvailableText);
  type.Field("viewDescriptor", &WindowUnitInfoSkelvane::viewDescriptor);
  type.Field("hideDescription", &WindowUnitInfoSkelvane::hideDescription);
  type.Field("notAvailableDescription", &WindowUnitInfoSkelvane::notAvailableDescription);
  type.Field("notAvailableAbilityText", &WindowUnitInfoSkelvane::notAvailableAbilityText);
  type.Field("charDescriptor", &WindowUnitInfoSkelvane::charDescriptor);
  type.Field("charDescriptorText", &WindowUnitInfoSkelvane::charDescriptorText);
  type.Field("missKlickPlacer", &WindowUnitInfoSkelvane::missKlickPlacer);
  type.Field("inventorySlotsPlace", &WindowUnitInfoSkelvane::inventorySlotsPlace);
  type.Field("storagePlace", &WindowUnitInfoSkelvane::storagePlace);
  type.Field("emptyStorageHintPlace", &WindowUnitInfoSkelvane::emptyStorageHintPlace);
  type.Field("viewEmptyStorage", &WindowUnitInfoSkelvane::viewEmptyStorage);
  type.Field("dropPlace", &WindowUnitInfoSkelvane::dropPlace);
  type.Field("viewInformer", &WindowUnitInfoSkelvane::viewInformer);
  type.Field("dropSound", &WindowUnitInfoSkelvane::dropSound);
  // These two are registered by name as well, so a renamed method needs a look at its string here.
  type.Method("OnInventoryDrop", &WindowUnitInfoSkelvane::OnInventoryDrop);
  type.Method("StopAllDescriptors", &WindowUnitInfoSkelvane::StopAllDescriptors);
  type.Rule<&WindowUnitInfoSkelvane::Check>();
}
ENGINE_TYPE(WindowUnitInfoSkelvane)

}  // namespace Morvik
