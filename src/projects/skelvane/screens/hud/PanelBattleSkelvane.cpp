/*
 * Runs the HUD of a match: messages come in through Reaction, which creates rows, icons and log
 * lines for them or passes them on to the effects. AfterShow starts a wait for the local unit and
 * its actor, whose events then drive the penalty and the use button, and AfterHide takes these
 * subscriptions back. ResetUI closes the views at the end of a match, and the lists are emptied
 * once a closing animation has finished. Items can destroy themselves, so the lists hold
 * references that may have become null and are tested before use.
 */
#include "projects/skelvane/screens/hud/PanelBattleSkelvane.h"

#include <algorithm>
#include <cmath>

#include "combat/alerts/IAlertPoint.h"
#include "combat/impacts/IBuffInfo.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IContextObject.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/IQuest.h"
#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataBool.h"
#include "economy/bonuses/IBonusActor.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/device/Input.h"
#include "engine/device/Key.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "media/colors/IColorScheme.h"
#include "media/tweens/TweenExtensions.h"
#include "media/tweens/TweenMode.h"
#include "projects/skelvane/data/abilities/DataAbilityBindingBase.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/screens/hud/ItemAbilityPassiveSkelvane.h"
#include "projects/skelvane/screens/hud/ItemAbilitySkelvane.h"
#include "projects/skelvane/screens/hud/ItemBuffInfo.h"
#include "projects/skelvane/screens/hud/ItemPlayerInfoSkelvane.h"
#include "projects/skelvane/screens/hud/ItemQuestView.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "projects/skelvane/screens/messages/PanelMessages.h"
#include "projects/skelvane/units/UseKeyLock.h"
#include "ui/lists/IUIItem.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/EscapeKey.h"
#include "ui/windows/PanelType.h"
#include "units/controllers/IPlayerContext.h"
#include "units/controllers/IUnitController.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

namespace {

constexpr const char* nothingNear = "UI/Icons/Actions/icon_action_pick";  // on the button to use things

// Keeps an item in a list from which those that have destroyed themselves are dropped.
void AddLivingItem(std::vector<Ref<IUIItem>>& items, IUIItem* item) {
  std::erase_if(items, [](IUIItem* known) { return !known; });
  items.push_back(item);
}

// There may be fewer names than slots; the rest get an empty one.
std::string KeyNameAt(const std::vector<std::string>& names, size_t position) {
  return position < names.size() ? names[position] : "";
}

// A destroyed child can still be among the children, but mustn't keep the row of buffs open.
bool HoldsBuff(engine::Transform* child) {
  return !child->IsDestroyed() && child->object->Get<ItemBuffInfo>();
}

}  // namespace

void PanelBattleSkelvane::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(toHangarButton, this, [] {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::ExitMenu});
  });
  UTExtensions::SafeSetPress(buttonMap, this, [] {
    ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {PanelType::Map});
  });
  UTExtensions::SafeSetComplete(buttonUse, this, [this] {
    TweenExtensions::TweenScale(buttonUse->transform, {});
    // The button on the screen sends the Use key as a message, just as the game's keys are
    // reported.
    ExtensionsBase::Reaction(StaticType::UI, Message::Button, {ButtonKey::Use});
  });
  UTExtensions::SafeSetComplete(characteristicsButton, this, &PanelBattleSkelvane::ShowPenaltyDescription);
  UTExtensions::SafeSetComplete(viewQuests, this, &PanelBattleSkelvane::OnViewAnimationComplete);
  // Both views report to the same handler, which tells them apart by the source.
  UTExtensions::SafeSetComplete(view, this, &PanelBattleSkelvane::OnViewAnimationComplete);
}

void PanelBattleSkelvane::WhenEnabled() {
  // A description that was open when the panel was switched off would otherwise come back with it.
  ExtensionMethods::SafeSetGOstate(characteristicsDescription, false);
}

// Shows the hint for the use key, then decides whether Escape is meant for this panel. Each check
// that fails leaves the key alone.
void PanelBattleSkelvane::EachFrame() {
  ExtensionMethods::SafeSetGOstate(useKey, !UseKeyLock::IsHeld());
  if (!engine::Client::Current().Of<engine::Input>().WasReleased(engine::Key::Escape)) return;
  // The type needs its namespace here because the function of the same name hides it. Until the
  // tutorial is completed, Escape doesn't lead out of the match.
  if (Morvik::DataTutorial* tutorial = DataTutorial(); tutorial && !tutorial->IsCompleted()) return;
  const Page page = UI()->CurrentPage();
  if (!CheckPage(page) || page == Page::Result || page == Page::StartBattle || page == Page::ExitMenu) return;
  if (GameManager()->EndCoroutineStarted()) return;  // whoever left now would lose his pay
  // Take is asked after all the checks that could turn the key down, so the panel doesn't ask for
  // a key it wouldn't use.
  if (UI()->CurrentPanel() != PanelType::None || !EscapeKey::Take(FirstPage())) return;
  auto* calls = object->GetBelow<PanelMessages>();
  // Unfolded messages are folded first; it takes another Escape to reach the exit menu.
  if (calls && calls->IsUnfolded()) return calls->Show(false);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::ExitMenu});
}

// The payload is read by type, so each case must ask for the types that the sender has put in.
// Whatever has no case here goes on to ReactWithEffect.
void PanelBattleSkelvane::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  switch (message) {
    case Message::Button:
      // Only the press counts, or the release of the same key would tap the ability again.
      if (parameters.Get<ButtonMode>() == ButtonMode::Down) OnKey(parameters.Get<ButtonKey>());
      return;
    case Message::ToBattle:
      return OnToBattle();
    case Message::EndGame:
      // The map can't be opened any more after the end; AfterShow enables the button for the next
      // match.
      UTExtensions::SafeSetInteractable(buttonMap, false);
      return ResetUI();
    case Message::ToHangar:
      return ResetUI();
    case Message::PlayerInstantiated:
      return OnPlayerInstantiated(parameters.Get<PlayerSkelvane>());
    case Message::UnitInstantiated:
      ExtensionMethods::Create(UIItemType::ItemContextPlayer, rootContext,
                               {parameters.Get<IPlayerContext>()});
      return;
    case Message::AlertCreated:
      ExtensionMethods::Create(UIItemType::ItemAlert, rootContext, parameters);
      return;
    case Message::RequestItemContext:
      // These items are kept in a list because ResetUI has to destroy them.
      return AddLivingItem(itemContexts_, ExtensionMethods::Create(UIItemType::ItemContext, rootContext,
                                                                   {parameters.Get<IContextObject>()}));
    case Message::InformerShow:
      return AddToLog(parameters);
    case Message::QuestStarted:
      return UpdateQuest(parameters.Get<IQuest>());
    case Message::GetItem:
      return OnGetItem(parameters);
    case Message::LoseItem:
      return OnLoseItem(parameters.Get<ReferenceAbility>());
    case Message::BuffActivate:
      return AddBuff(parameters.Get<IBuffInfo>());
    case Message::BuffEnded:
      // Several buffs may end in the same frame, and one check at its end covers them all.
      if (object->IsActive() && !buffCheck_.IsRunning()) Start(CheckBuffs(), &buffCheck_);
      return;
    case Message::HideDescriptor:
      return ExtensionMethods::SafeSetGOstate(characteristicsDescription, false);
    default:
      return ReactWithEffect(message, parameters);
  }
}

void PanelBattleSkelvane::AddToLog(const Params& line) {
  if (!onScreen) return;  // a line would wait for ever in a hidden HUD
  AddLivingItem(itemsLog_, ExtensionMethods::Create(UIItemType::ItemMessage, messagePlace, line));
}

// From match to match

void PanelBattleSkelvane::OnToBattle() {
  // The remaining views stay closed until the local player appears in OnPlayerInstantiated.
  UTExtensions::SafeAnimate({viewFaces, viewQuests, viewBottom}, UIAnimationEvent::Open);
  ExtensionMethods::SafeSetColor(Darken, engine::Color{0, 0, 0, 0});
  // Leftovers of the last match's darkness are made transparent before anything is shown.
  ExtensionMethods::SafeSetColor(DarkenSolid, engine::Color{0, 0, 0, 0});
  UTExtensions::SafeSetInteractable(toHangarButton, true);
  ExtensionMethods::SafeSetGOstate(allertObject, false);
  ExtensionMethods::SafeSetGOstate(penaltyParent, false);  // until there is something to tell
}

void PanelBattleSkelvane::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // Rows that have destroyed themselves are dropped, so that the size of the list, which becomes
  // the next row's index, counts only living ones.
  std::erase_if(playerInfos_, [](ItemPlayerInfoSkelvane* row) { return !row; });
  MatchScreens::TintBySide(situateColoredImages, MatchScreens::LocalTeam(), survivorColor, maniacColor);
  ExtensionMethods::SafeSetAlpha(endShoreImage, 0);
  // The unit may not exist yet when the panel is shown, so subscribing to it is left to a routine.
  Start(WaitForUnit());
  UTExtensions::SafeSetInteractable(buttonMap, true);
  auto* wantsUseButton = GetData<DataBool>(ReferenceType::Bools, "bools.settings.button");
  // If the setting can't be found, the button stays hidden.
  ExtensionMethods::SafeSetGOstate(buttonUse, wantsUseButton && wantsUseButton->Value());
}

Routine PanelBattleSkelvane::WaitForUnit() {
  while (!LocalUnit::Current()) co_await FrameEnd();
  // The unit is remembered because AfterHide must unsubscribe from this one, whoever is the local
  // unit by then.
  unit_ = LocalUnit::Current();
  unit_->OnPenaltyChanged().Add(this, &PanelBattleSkelvane::UpdatePenalty);
  // The event reports only changes, so the present value has to be shown by hand once.
  UpdatePenalty(unit_->GradeSettingsPenaltyPercent());
  // The actor comes with the unit's model.
  while (unit_ && !unit_->Actor()) co_await FrameEnd();
  // The unit can vanish during the wait, which also ends the loop above.
  if (unit_) unit_->Actor()->OnNearObjectChanged().Add(this, &PanelBattleSkelvane::OnNearObjectChanged);
}

// Undoes what AfterShow and WaitForUnit have set up. The contents are cleared even if no unit ever
// came; only the subscriptions need one.
void PanelBattleSkelvane::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  // This only forgets the rows; unlike the lists in Clear, it doesn't destroy them.
  playerInfos_.clear();
  Clear();
  LeaveLastNear();
  if (!unit_) return;
  unit_->OnPenaltyChanged().RemoveAll(this);
  // The panel may be hidden before the actor has come.
  if (unit_->Actor()) unit_->Actor()->OnNearObjectChanged().RemoveAll(this);
}

// Ends the match for the HUD. Context items and log lines go at once, while objectives, abilities
// and buffs stay visible until the closing animation calls Clear.
void PanelBattleSkelvane::ResetUI() {
  UTExtensions::SafeSetInteractable(toHangarButton, false);
  ListItem::DestroyAll(itemContexts_);
  ListItem::DestroyAll(itemsLog_);
  // Rows of the next match must wait again until the local player is there.
  mineFaceInstantiated_ = false;
  addedPassives_.clear();
  UTExtensions::SafeAnimate(
      {viewExit, viewFaces, viewQuests, viewPenalty, viewBottom, viewBuffs, viewSeparator},
      UIAnimationEvent::Close);
  // Without show, neither of these two methods reads the payload, so an empty one will do.
  DarkAroundEffect(false, {});
  ColoredBorderEffect(false, {});
  DrugEffect(false);
}

void PanelBattleSkelvane::OnViewAnimationComplete(UTView* source, UIAnimationEvent event) {
  // Clearing waits for the end of the animation, or the contents would vanish from a view that is
  // still closing.
  if (event == UIAnimationEvent::Close) Clear();
  // Only the panel's own view resets the darkness; the same event from viewQuests is ignored.
  if (event != UIAnimationEvent::Deselect || source != view) return;
  // Undoes the scale and the place among the siblings that an effect has set, now that the
  // darkness can no longer be seen.
  Darken->transform->SetLocalScale({7, 7, 1});
  Darken->transform->SetSiblingIndex(0);
}

// This runs after a closing animation and again when the panel is hidden, so each step has to cope
// with lists that are already empty.
void PanelBattleSkelvane::Clear() {
  ClearQuests();
  ClearAbils();
  ClearBufs();
  ListItem::DestroyAll(equipments_);
}

void PanelBattleSkelvane::ClearQuests() {
  for (auto [id, row] : quests_) {
    // A row may have destroyed itself while its entry remained.
    if (row) row->DestroySelf();
  }
  quests_.clear();
}

void PanelBattleSkelvane::ClearAbils() {
  // These steps bring the use button into the same state as OnNearObjectChanged does when nothing
  // usable is near.
  UTExtensions::SafeSetInteractable(buttonUse, false);
  ExtensionMethods::SafeSetSprite(nearObjectIcon, nothingNear);
  OnInteractiveProgress(1);
  UTExtensions::SafeAnimate(viewButtonUse, UIAnimationEvent::Disable);
  ListItem::DestroyAll(abilities_);
  ListItem::DestroyAll(passiveAbilities_);
  // The map refers to icons that are destroyed with passiveAbilities_, so both are emptied
  // together.
  addedPassives_.clear();
}

void PanelBattleSkelvane::ClearBufs() {
  // The loop walks a copy, because destroying items could change the list of children under it.
  for (engine::Transform* child : std::vector<engine::Transform*>(buffsPlace->Children())) {
    if (auto* buff = child->object->Get<ItemBuffInfo>()) buff->DestroySelf();
  }
  ShowBuffRow(false);
}

// Players and objectives

void PanelBattleSkelvane::OnPlayerInstantiated(PlayerSkelvane* player) {
  if (!player) return;
  DebugTools::Log(this, DebugSubject::DEV1, "Player: {0}=>{1} ", player->Name(), player->IsMine());
  // The side decides the list, and the number of rows so far becomes the index of the new one.
  auto* row = ExtensionMethods::Create<ItemPlayerInfoSkelvane>(
      UIItemType::ItemPlayerInfo,
      player->Team() == HuntTeams::survivors ? characterSurvivalsViewsPlace : characterManiakViewsPlace,
      {player, static_cast<int32_t>(playerInfos_.size()), MatchScreens::IsInMyGroup(player)});
  playerInfos_.push_back(row);
  // Rows stay closed until the local player is known and then open together. If he comes fourth,
  // the three before him open with his own, and a fifth opens at once.
  if (mineFaceInstantiated_) row->Open();
  if (!player->IsMine()) return;
  // This must be set before later players arrive, since it is what opens their rows.
  mineFaceInstantiated_ = true;
  // The abilities belong to the local player's character, so they are built just when he appears
  // and not for the others.
  UpdateAbilities();
  UTExtensions::SafeAnimate({viewExit, viewPenalty, viewBuffs, viewSeparator}, UIAnimationEvent::Open);
  for (ItemPlayerInfoSkelvane* each : playerInfos_) {
    if (each) each->Open();
  }
}

void PanelBattleSkelvane::UpdateQuest(IQuest* quest) {
  if (!quest) return;
  // The hunter follows the survivors' progress, but his own goal is none of theirs.
  if (quest->Team() == HuntTeams::hunter && MatchScreens::LocalTeam() != HuntTeams::hunter) return;
  // An objective that is reported again refreshes its row. If that row has destroyed itself, a new
  // one takes over the entry under the same ID.
  if (const Ref<ItemQuestView>* row = quests_.find(quest->ID()); row && *row)
    return (*row)->UpdateItem(quest, -1);
  // The index is taken before the new entry is added: the first objective gets 0.
  const auto index = static_cast<int32_t>(quests_.size());
  quests_.set(quest->ID(), ExtensionMethods::Create<ItemQuestView>(UIItemType::ItemQuestView,
                                                                   questsViewPlacer, {quest, index}));
}

// Abilities and items

void PanelBattleSkelvane::UpdateAbilities() {
  auto* characters = GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
  DataUnitSkelvane* character = characters->GetCurrent(characters->Team());
  if (!character) return;
  // All slots are switched off first, and only those that get an ability come back on.
  for (engine::Rectangle* slot : abilityPlacers) slot->object->SetActive(false);
  for (DataAbilityBindingBase* binding : character->Abilities->Bindings()) {
    ReferenceAbility* ability = binding->Ability();
    // An ability that is missing or not yet available at this level takes no slot, so there are no
    // gaps: if the first one is locked, the second gets slot 0 and the first key name.
    if (!ability || !binding->GetAvailable(character->Level)) continue;
    if (ability->IsPassive()) {
      AddPassive(ability, character, false);
    } else if (const size_t slot = abilities_.size(); slot < abilityPlacers.size()) {
      abilityPlacers[slot]->object->SetActive(true);
      // The size of the list is the next slot, which counts on ClearAbils having emptied it
      // before. The entry is added even if no item was created, so that slots, keys and entries
      // keep the same positions.
      abilities_.push_back(ExtensionMethods::Create<ItemAbilitySkelvane>(
          UIItemType::ItemAbility, abilityPlacers[slot], {character, binding, ability}));
      if (abilities_[slot]) abilities_[slot]->SetKeyName(KeyNameAt(abilitiesKeyNames, slot));
    }
  }
}

// Creates the icon of a passive ability and hands it to the list through which ClearAbils destroys
// it. Without a local unit there are no settings to show, and the result is null.
ItemAbilityPassiveSkelvane* PanelBattleSkelvane::AddPassive(ReferenceAbility* ability,
                                                            DataUnitSkelvane* character, bool atOnce) {
  IUnitController* unit = LocalUnit::Current();
  if (!unit) return nullptr;
  auto* item = ExtensionMethods::Create<ItemAbilityPassiveSkelvane>(
      UIItemType::ItemAbilityPassive, passiveAbilityPlace,
      {ability, unit->GetAbilitySettings(ability->Id()), character, atOnce});
  passiveAbilities_.push_back(item);
  // The new icon has missed the counter so far.
  TimeBonusLogic* logic = unit->BonusApplier()->GetLogic(ability->logic, true);
  // An ability without a counting logic, or one whose actor isn't there, has nothing to catch up
  // on.
  if (IBonusActor* actor = logic ? logic->BonusActor.Get() : nullptr)
    actor->SendAbilityCounter(logic->AbilityID, logic->Counter());
  return item;
}

void PanelBattleSkelvane::OnGetItem(const Params& parameters) {
  auto* item = parameters.Get<ReferenceAbility>();
  auto* character = parameters.Get<DataUnitSkelvane>();
  if (!item) return;
  // Passive items get an icon and no key, whereas the others get a button with a key of their own.
  if (item->IsPassive()) {
    ItemAbilityPassiveSkelvane* icon = AddPassive(item, character, parameters.Get<bool>());
    if (addedPassives_.contains(item->Id()))
      return DebugTools::Error(this, DebugSubject::DEV1, "Passives already contains {0}, but shouldn't",
                               item->Id());
    // OnLoseItem finds the icon again by this ID.
    addedPassives_.set(item->Id(), icon);
    return;
  }
  // It takes the first key that a used-up item has left.
  const size_t position =
      std::ranges::find_if(equipments_, [](ItemAbilitySkelvane* known) { return !known; }) -
      equipments_.begin();
  // Without a gap, the position equals the size and the list grows by one. If the second of three
  // items has been used up, the new one goes to position 1, and the others keep their keys.
  if (position == equipments_.size()) equipments_.emplace_back();
  equipments_[position] = ExtensionMethods::Create<ItemAbilitySkelvane>(
      UIItemType::ItemAbility, equipmentPlacer, {item, character, parameters.Get<bool>()});
  if (equipments_[position]) equipments_[position]->SetKeyName(KeyNameAt(itemsKeyNames, position));
}

// Only passive items are in this map; for any other item, or none, nothing happens.
void PanelBattleSkelvane::OnLoseItem(ReferenceAbility* item) {
  const Ref<ItemAbilityPassiveSkelvane>* icon = item ? addedPassives_.find(item->Id()) : nullptr;
  if (!icon) return;
  // The icon is destroyed before the entry is erased, because the pointer leads into the map. The
  // entry goes even if the icon has already destroyed itself.
  if (*icon) (*icon)->DestroySelf();
  addedPassives_.erase(item->Id());
}

void PanelBattleSkelvane::OnKey(ButtonKey key) {
  // Tells whether the key belongs to an entry of the list. A used-up item still counts as one, but
  // there is nothing to tap.
  const auto tap = [key](const std::vector<ButtonKey>& keys,
                         const std::vector<Ref<ItemAbilitySkelvane>>& buttons) {
    const size_t position = std::ranges::find(keys, key) - keys.begin();
    // The smaller size covers two cases: an unknown key, whose position is keys.size(), and a key
    // whose slot has no button yet. With four keys and two buttons, the third key does nothing.
    if (position >= std::min(keys.size(), buttons.size())) return false;
    if (buttons[position]) buttons[position]->Tap();
    return true;
  };
  // Abilities come first, so a key that stands in both lists reaches an item only when no ability
  // has its slot.
  if (!tap(abilitiesButtons, abilities_)) tap(itemsButtons, equipments_);
}

// Buffs

void PanelBattleSkelvane::AddBuff(IBuffInfo* buff) {
  if (!buff) return;
  // The row may have been hidden when the last buff ended. The newest buff then takes the first
  // place.
  ShowBuffRow(true);
  ExtensionMethods::Create<ItemBuffInfo>(UIItemType::ItemBuffInfo, buffsPlace, {buff})
      ->transform->SetSiblingIndex(0);
}

Routine PanelBattleSkelvane::CheckBuffs() {
  // Items that go in this frame are gone, or marked as destroyed, by its end; an earlier look
  // could still count them.
  co_await FrameEnd();
  if (std::ranges::none_of(buffsPlace->Children(), HoldsBuff)) ShowBuffRow(false);
}

// The separator belongs to the row and would otherwise stand alone.
void PanelBattleSkelvane::ShowBuffRow(bool show) {
  ExtensionMethods::SafeSetGOstate(buffsPlace, show);
  ExtensionMethods::SafeSetGOstate(bottomSeparator, show);
}

// The object in reach

void PanelBattleSkelvane::OnNearObjectChanged(IInteractive* near) {
  // The old object must be left first, or its progress would go on moving the ring of the new one.
  LeaveLastNear();
  auto* context = As<IContextObject>(near);
  // An object that isn't an IContextObject has no icon to offer and is treated like none at all.
  UTExtensions::SafeSetInteractable(buttonUse, context != nullptr);
  UTExtensions::SafeAnimate(viewButtonUse, context ? UIAnimationEvent::Enable : UIAnimationEvent::Disable);
  OnInteractiveProgress(1);  // the ring still shows the last object's
  // With the last object's icon, the button would promise what it can't do from here.
  if (!context) return ExtensionMethods::SafeSetSprite(nearObjectIcon, nothingNear);
  near->OnUpdate().Add(this, &PanelBattleSkelvane::OnInteractiveProgress);
  context->OnInteractable().Add(this, &PanelBattleSkelvane::ShowNearIcon);
  // This must precede ShowNearIcon, which takes the object from here. Only objects that are an
  // IContextObject get this far.
  lastNear_ = near;
  ShowNearIcon();
}

void PanelBattleSkelvane::LeaveLastNear() {
  if (!lastNear_) return;
  lastNear_->OnUpdate().RemoveAll(this);
  // The cast needs no check, since OnNearObjectChanged stores nothing that isn't an
  // IContextObject.
  As<IContextObject>(lastNear_.Get())->OnInteractable().RemoveAll(this);
}

// A lever that has been pulled gets another icon while the player is still beside it.
void PanelBattleSkelvane::ShowNearIcon(bool) {
  // The flag from the event is ignored; the icon is read afresh from the object each time.
  if (auto* context = As<IContextObject>(lastNear_.Get()))
    ExtensionMethods::SafeSetSprite(nearObjectIcon, context->Icon());
}

void PanelBattleSkelvane::OnInteractiveProgress(float progress) {
  // A full ring, 1, is also the state of rest to which the button returns when the object changes.
  ExtensionMethods::SafeSetFill(nearObjectBorder, progress);
}

// Fatigue

void PanelBattleSkelvane::UpdatePenalty(float value) {
  constexpr float bonusWhenRested = 0.3f;
  // A value of 0 gives 0.3 and shows "-30%" in the negative colour; -0.5 gives -0.2 and shows
  // "+20%" in white. At exactly -0.3 it is "+0%".
  const float penalty = value + bonusWhenRested;
  const bool harms = penalty > 0;
  // Rounding rather than cutting keeps a product such as 28.999 at 29.
  const long percent = std::lround(std::abs(penalty * 100));
  // The first value that isn't zero brings up the display, which then stays even at 0 until
  // OnToBattle hides it.
  if (percent != 0) ExtensionMethods::SafeSetGOstate(penaltyParent, true);
  ExtensionMethods::SafeSetText(penaltyText, (harms ? "-" : "+") + std::to_string(percent) + "%");
  ExtensionMethods::SafeSetColor(penaltyText, harms ? ColorScheme()->Negative() : engine::Color::White());
  UTExtensions::SafeAnimate(viewPenalty, UIAnimationEvent::Custom1);
  ExtensionMethods::SafeSetText(penaltyTipText,
                                ExtensionMethods::Translate(harms ? "penalty_tip_neg" : "penalty_tip_pos"));
}

void PanelBattleSkelvane::ShowPenaltyDescription() {
  // The running countdown is stopped, so that another click keeps the description open for a full
  // second more.
  penaltyDescription_.Stop();
  if (characteristicsDescription) Start(KeepPenaltyDescriptionOpen(), &penaltyDescription_);
}

Routine PanelBattleSkelvane::KeepPenaltyDescriptionOpen() {
  // This has to come before the description is shown: the panel reacts to the message too and
  // would hide its own text again.
  ExtensionsBase::Reaction(StaticType::UI, Message::HideDescriptor, {"penalty"});
  ExtensionMethods::SafeSetGOstate(characteristicsDescription, true);
  co_await Seconds(1);
  ExtensionMethods::SafeSetGOstate(characteristicsDescription, false);
}

void PanelBattleSkelvane::UpdateHP(float value) { ExtensionMethods::SafeSetFill(fillHPAmount, value); }

void PanelBattleSkelvane::OnPanelAlert() {
  if (!allertObject || !allertTweenObject) return;
  TweenExtensions::StopAllTweens(allertObject);
  // A pulse that was cut short would leave an odd size, from which the next one would start.
  allertTweenObject->SetLocalScale(engine::Vector3::One());
  TweenExtensions::TweenScale(allertTweenObject, {}, 1.1f, 0.125f, TweenMode::PingPong, 1, false);
}

// The registered names are strings of their own, so renaming a member alone doesn't change the
// name under which the engine knows it. A new field must be added here to be known at all.
void PanelBattleSkelvane::Describe(engine::Type& type) {
  type.Field("maniacColor", &PanelBattleSkelvane::maniacColor);
  type.Field("survivorColor", &PanelBattleSkelvane::survivorColor);
  type.Field("situateColoredImages", &PanelBattleSkelvane::situateColoredImages);
  type.Field("toHangarButton", &PanelBattleSkelvane::toHangarButton);
  type.Field("buttonMap", &PanelBattleSkelvane::buttonMap);
  type.Field("buttonUse", &PanelBattleSkelvane::buttonUse);
  type.Field("characteristicsButton", &PanelBattleSkelvane::characteristicsButton);
  type.Field("characterManiakViewsPlace", &PanelBattleSkelvane::characterManiakViewsPlace);
  type.Field("characterSurvivalsViewsPlace", &PanelBattleSkelvane::characterSurvivalsViewsPlace);
  type.Field("rootContext", &PanelBattleSkelvane::rootContext);
  type.Field("questsViewPlacer", &PanelBattleSkelvane::questsViewPlacer);
  type.Field("buffsPlace", &PanelBattleSkelvane::buffsPlace);
  type.Field("messagePlace", &PanelBattleSkelvane::messagePlace);
  type.Field("abilityPlacers", &PanelBattleSkelvane::abilityPlacers);
  type.Field("equipmentPlacer", &PanelBattleSkelvane::equipmentPlacer);
  type.Field("passiveAbilityPlace", &PanelBattleSkelvane::passiveAbilityPlace);
  type.Field("abilitiesButtons", &PanelBattleSkelvane::abilitiesButtons);
  type.Field("itemsButtons", &PanelBattleSkelvane::itemsButtons);
  type.Field("abilitiesKeyNames", &PanelBattleSkelvane::abilitiesKeyNames);
  type.Field("itemsKeyNames", &PanelBattleSkelvane::itemsKeyNames);
  type.Field("view", &PanelBattleSkelvane::view);
  type.Field("viewExit", &PanelBattleSkelvane::viewExit);
  type.Field("viewFaces", &PanelBattleSkelvane::viewFaces);
  type.Field("viewQuests", &PanelBattleSkelvane::viewQuests);
  type.Field("viewBuffs", &PanelBattleSkelvane::viewBuffs);
  type.Field("viewEffect", &PanelBattleSkelvane::viewEffect);
  type.Field("viewPenalty", &PanelBattleSkelvane::viewPenalty);
  type.Field("viewBottom", &PanelBattleSkelvane::viewBottom);
  type.Field("viewSeparator", &PanelBattleSkelvane::viewSeparator);
  type.Field("viewButtonUse", &PanelBattleSkelvane::viewButtonUse);
  type.Field("fillHPAmount", &PanelBattleSkelvane::fillHPAmount);
  type.Field("allertObject", &PanelBattleSkelvane::allertObject);
  type.Field("allertTweenObject", &PanelBattleSkelvane::allertTweenObject);
  type.Field("bottomSeparator", &PanelBattleSkelvane::bottomSeparator);
  type.Field("nearObjectIcon", &PanelBattleSkelvane::nearObjectIcon);
  type.Field("nearObjectBorder", &PanelBattleSkelvane::nearObjectBorder);
  type.Field("useKey", &PanelBattleSkelvane::useKey);
  type.Field("penaltyParent", &PanelBattleSkelvane::penaltyParent);
  type.Field("characteristicsDescription", &PanelBattleSkelvane::characteristicsDescription);
  type.Field("penaltyText", &PanelBattleSkelvane::penaltyText);
  type.Field("penaltyTipText", &PanelBattleSkelvane::penaltyTipText);
  type.Field("Darken", &PanelBattleSkelvane::Darken);
  type.Field("DarkenSolid", &PanelBattleSkelvane::DarkenSolid);
  type.Field("effectParts", &PanelBattleSkelvane::effectParts);
  type.Field("drugEffect", &PanelBattleSkelvane::drugEffect);
  type.Field("spiderTemplate", &PanelBattleSkelvane::spiderTemplate);
  type.Field("spidersParent", &PanelBattleSkelvane::spidersParent);
  type.Field("endShoreImage", &PanelBattleSkelvane::endShoreImage);
  // These two are registered as methods, so that they can also be reached by name.
  type.Method("UpdateHP", &PanelBattleSkelvane::UpdateHP);
  type.Method("OnPanelAlert", &PanelBattleSkelvane::OnPanelAlert);
}
ENGINE_TYPE(PanelBattleSkelvane)

}  // namespace Morvik
