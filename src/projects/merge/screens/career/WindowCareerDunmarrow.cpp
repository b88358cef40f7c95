/*
 * Runs the player's window with its tabs for stats, awards and settings, and keeps it in step with
 * the records behind it. WhenStarted fetches the records; AfterShow subscribes through Follow and
 * redraws, and AfterHide unsubscribes, so changes made while hidden are picked up at the next
 * opening. UpdateTab reads the toggles, shows one container and fills it. The items for bonuses
 * and awards are built once and kept, whereas the views for gold and earnings are replaced at each
 * update. A typed name goes through StoreName before StopEditing refills the field.
 */
#include "projects/merge/screens/career/WindowCareerDunmarrow.h"

#include <utility>

#include "core/debug/IDevelopmentInfo.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/values/DataBool.h"
#include "data/values/DataString.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "economy/quests/DataQuest.h"
#include "economy/quests/ReferenceQuest.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Device.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/TextInput.h"
#include "engine/ui/widgets/Toggle.h"
#include "media/tweens/TweenExtensions.h"
#include "online/leaderboards/DataTop.h"
#include "online/players/PlayerNames.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/screens/career/PlayerName.h"
#include "ui/lists/ListItem.h"

namespace Morvik {

// The player's records are there by now.
void WindowCareerDunmarrow::WhenStarted() {
  Window::WhenStarted();
  // A record may be missing, so the methods below test each one before they use it.
  dataPermanentBonuses_ = GetDatas<DataPermanentBonuses>(ReferenceType::PermatentBonuses);
  dataQuestRewards_ = GetData<DataQuest>(ReferenceType::Quests, dataQuestRewardsId);
  dataStringUserId_ = GetData<DataString>(ReferenceType::Strings, dataUserIdRefId);
  dataString_ = GetData<DataString>(ReferenceType::Strings, dataUserNameStringId);
  dataBoolRateUs_ = GetData<DataBool>(ReferenceType::Bools, dataBoolRateUsId);
  dataGold_ = GetData<DataResource>(ReferenceType::Resources, "resources.gold");
  dataSlots_ = GetDatas<DataSlots>(ReferenceType::Slots);
  dataTop_ = GetData<DataTop>(ReferenceType::Tops, dataTopId);
  if (userIdCopyButton) userIdCopyButton->clicked.Add(this, &WindowCareerDunmarrow::TweenCopyIdButton);
  if (buttonEditLogin) buttonEditLogin->clicked.Add(this, &WindowCareerDunmarrow::TweenEditLogin);
  // Brings the name field into its locked state, with the stored name in it, before the first
  // showing.
  StopEditing();
}

void WindowCareerDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // The subscription reports only later changes, so the updates that follow are needed to catch up
  // with what changed while the window was hidden.
  Follow(true);
  UpdateGold();
  UpdateSlots();
  UpdateQuests();
  StopEditing();
  UpdateTab();
  // ShowStats waits for the end of the frame. Until then UpdateTab has shown the tab that the
  // toggles still held.
  Start(ShowStats());
}

void WindowCareerDunmarrow::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::TranslateAll) ListItem::DestroyAll(permanentBonuses_);  // made anew when next shown
}

void WindowCareerDunmarrow::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  Follow(false);
  // Keeps a name that was typed but not confirmed before the window was hidden. StoreName drops it
  // if it is empty or unchanged.
  if (inputFieldLogin) StoreName(inputFieldLogin->Text());
}

void WindowCareerDunmarrow::WhenDestroyed() {
  Window::WhenDestroyed();
  // Covers a window that is destroyed while shown, when AfterHide has not ended the subscriptions.
  Follow(false);
}

void WindowCareerDunmarrow::Follow(bool isOn) {
  const auto follow = [&](engine::Event<>& changes, void (WindowCareerDunmarrow::*update)()) {
    // Removing first leaves one subscription for each record, even if Follow(true) runs twice with
    // no Follow(false) between.
    changes.Remove(this, update);
    if (isOn) changes.Add(this, update);
  };
  if (dataPermanentBonuses_)
    follow(dataPermanentBonuses_->OnChangedCollection, &WindowCareerDunmarrow::UpdatePermanentBonuses);
  if (dataGold_) follow(dataGold_->OnChangedItem, &WindowCareerDunmarrow::UpdateGold);
  if (dataSlots_) follow(dataSlots_->OnChangedCollection, &WindowCareerDunmarrow::UpdateSlots);
  if (dataQuestRewards_) follow(dataQuestRewards_->OnChangedItem, &WindowCareerDunmarrow::UpdateQuests);
}

// Each opening ends on the first tab.
Routine WindowCareerDunmarrow::ShowStats() {
  co_await FrameEnd();
  // There is no call of UpdateTab here: it is registered in Describe for the toggles to call.
  if (statsToggle) statsToggle->SetValue(true);
}

void WindowCareerDunmarrow::UpdateTab() {
  // Glory wins if both toggles are on, and stats is the fallback if neither is on or they are
  // missing. So one tab is chosen in each case, without reading statsToggle.
  const bool isGlory = gloryToggle && gloryToggle->Value();
  const bool isSettings = !isGlory && settingsToggle && settingsToggle->Value();
  ExtensionMethods::SafeSetGOstate(ctrStatsElements, !isGlory && !isSettings);
  ExtensionMethods::SafeSetGOstate(ctrGloryElements, isGlory);
  ExtensionMethods::SafeSetGOstate(ctrSettingsElements, isSettings);
  if (isGlory) return UpdateGloryTab();
  if (isSettings) return UpdateSettingsTab();
  UpdateStatusTab();
}

// What he has

void WindowCareerDunmarrow::UpdateStatusTab() {
  UpdateGold();
  UpdateSlots();
  UpdatePermanentBonuses();
  // The place counts from zero, so 0 is shown as 1. Without a leaderboard record, -1 gives the
  // text 0, but the informer is hidden then.
  const int64_t place = dataTop_ ? dataTop_->Place() : -1;
  ExtensionMethods::SafeSetText(txtUserRankLevel,
                                ExtensionMethods::ToFormatNumber(static_cast<double>(place + 1)));
  ExtensionMethods::SafeSetGOstate(rankInformer, dataTop_ && dataTop_->Entered() && place >= 0);
  IRankSystem* ranks = RankSystem();
  if (IRank* rank = ranks ? ranks->Current() : nullptr) {
    ExtensionMethods::SafeSetText(
        txtUserLevel, engine::Text::Format(ExtensionMethods::Translate("label_level"), rank->Level()));
  }
  if (dataString_) PlayerNames::Show(txtUserName, dataString_->Value());
}

void WindowCareerDunmarrow::UpdateGold() {
  // The member is emptied before the old view is destroyed. If dataGold_ is missing and no new
  // view is made, it stays null and doesn't point to a destroyed one.
  if (IUIItem* old = std::exchange(goldCountItemView_, nullptr)) old->DestroySelf();
  if (dataGold_)
    goldCountItemView_ = CreateParameterView(ctrParamGoldCountView, "c_gold_count", dataGold_->Value());
}

void WindowCareerDunmarrow::UpdateSlots() {
  // Replaces the view in the same way as UpdateGold, with the earnings as the value.
  if (IUIItem* old = std::exchange(goldDeltaItemView_, nullptr)) old->DestroySelf();
  if (dataSlots_)
    goldDeltaItemView_ =
        CreateParameterView(ctrParamGoldEarningView, "c_earnng_pc", dataSlots_->EarningInSecond());
}

IUIItem* WindowCareerDunmarrow::CreateParameterView(engine::Transform* container, const std::string& caption,
                                                    double value) {
  // Both views carry the icon of gold, the earnings too. Without the gold record the path is
  // empty.
  const std::string icon = dataGold_ ? dataGold_->Reference()->Icon() : "";
  return ExtensionMethods::Create(UIItemType::ItemParamView, container,
                                  {caption, ExtensionMethods::ToFormatNumber(value), icon});
}

void WindowCareerDunmarrow::UpdatePermanentBonuses() {
  // Builds the items only while the list is empty. Each item follows its own bonus, so later
  // changes need no rebuilding; after TranslateAll the next call makes them again with fresh
  // texts.
  if (!dataPermanentBonuses_ || !permanentBonuses_.empty()) return;
  for (const std::string& id : permanentBonusesIds) {
    auto* bonus = dataPermanentBonuses_->GetItem<DataPermanentBonus>(id);
    permanentBonuses_.push_back(
        ExtensionMethods::Create(UIItemType::ItemEquipmentIcon, ctrEquipmentsIcons, {bonus}));
  }
}

// His awards

void WindowCareerDunmarrow::UpdateQuests() {
  if (!txtCollectedAmounts || !dataQuestRewards_) return;
  const auto count = std::ssize(dataQuestRewards_->Reference()->grades->items);
  // The current grade is the one that he hasn't reached yet.
  const bool isComplete = dataQuestRewards_->State() != QuestState::Started;
  // With 10 grades and a current grade of level 3 the text ends in 3/10. In any state but Started,
  // or without a current grade, it ends in 10/10.
  const ReferenceQuestGrade* grade = isComplete ? nullptr : dataQuestRewards_->CurrentGrade();
  txtCollectedAmounts->SetText(engine::Text::Format("{0} {1}/{2}", ExtensionMethods::Translate("c_collected"),
                                                    grade ? grade->level : count, count));
}

void WindowCareerDunmarrow::UpdateGloryTab() {
  constexpr int32_t inRow = 3;
  // Built once, like the bonuses: each award gets the quest itself and follows its changes.
  if (!dataQuestRewards_ || !questRewardsItems_.empty()) return;
  engine::Transform* const rows[] = {ctrFirstLevelAwards, ctrSecondLevelAwards, ctrThirdLevelAwards,
                                     ctrMainAward};
  int32_t place = 0;
  for (IReference* grade : dataQuestRewards_->Reference()->grades->ItemsSorted()) {
    // Sorted grades 0 to 2 go to the first row, 3 to 5 to the second, 6 to 8 to the third, and
    // from 9 on to ctrMainAward. inRow serves as the index of that last container as well, which
    // works because there are also three rows before it; a new row size needs its own limit here.
    engine::Transform* row = rows[std::min(place++ / inRow, inRow)];
    questRewardsItems_.push_back(
        ExtensionMethods::Create(UIItemType::ItemAwardIcon, row, {dataQuestRewards_.Get(), grade}));
  }
}

// His name

void WindowCareerDunmarrow::UpdateSettingsTab() {
  if (auto* info = DevelopmentInfo()) ExtensionMethods::SafeSetText(txtAppVersion, " " + info->Version());
  // The space in front is for the label alone; OnCopyIdButtonClick copies the bare id.
  if (dataStringUserId_) ExtensionMethods::SafeSetText(txtContactsUserName, " " + dataStringUserId_->Value());
  if (!dataBoolRateUs_) return;
  // Both are shown while the flag is false. Without the record they keep the state they have.
  ExtensionMethods::SafeSetGOstate(buttonRateUs, !dataBoolRateUs_->Value());
  ExtensionMethods::SafeSetGOstate(ctrFeedbackButtons, !dataBoolRateUs_->Value());
}

void WindowCareerDunmarrow::TweenCopyIdButton() {
  // The copying runs as the callback of the tween. The button needs no check, since this handler
  // is attached only where one exists.
  TweenExtensions::TweenScale(userIdCopyButton->transform,
                              {this, &WindowCareerDunmarrow::OnCopyIdButtonClick});
}

void WindowCareerDunmarrow::OnCopyIdButtonClick() {
  if (dataStringUserId_)
    engine::Client::Current().Of<engine::Device>().SetClipboard(dataStringUserId_->Value());
}

void WindowCareerDunmarrow::TweenEditLogin() {
  TweenExtensions::TweenScale(buttonEditLogin->transform, {this, &WindowCareerDunmarrow::OnEditLogin});
}

void WindowCareerDunmarrow::OnEditLogin() {
  if (!inputFieldLogin) return;
  // StopEditing leaves the field locked, so it is opened before it gets the focus.
  inputFieldLogin->interactable = true;
  inputFieldLogin->SetFocused(true);
  // Hidden until StopEditing shows it again. It exists, because this method is reached only
  // through its click.
  buttonEditLogin->object->SetActive(false);
}

void WindowCareerDunmarrow::OnFinishEdit() {
  if (!inputFieldLogin) return;
  // Must come before StopEditing, which refills the field from the record and would overwrite what
  // was typed. If the new name is not accepted, the former one reappears.
  StoreName(inputFieldLogin->Text());
  StopEditing();
}

void WindowCareerDunmarrow::StopEditing() {
  // Also runs at the start and at each opening, with no editing before it, so it sets the whole
  // state anew and drops any text left in the field.
  ExtensionMethods::SafeSetGOstate(buttonEditLogin, true);
  if (!inputFieldLogin) return;
  if (dataString_) inputFieldLogin->SetText(PlayerNames::Shown(dataString_->Value()));
  inputFieldLogin->interactable = false;
}

// Without a letter he keeps the one that he has.
void WindowCareerDunmarrow::StoreName(const std::string& typed) {
  // "Ann Lee" becomes "AnnLee"; a text of nothing but spaces becomes empty and is not stored.
  const std::string name = PlayerName::Clean(typed);
  // Compares with the shown form, because that is what StopEditing puts into the field. Against
  // the raw value, an untouched field could count as a change and store the shown form over it.
  if (dataString_ && !name.empty() && PlayerNames::Shown(dataString_->Value()) != name)
    dataString_->Set(name);
}

void WindowCareerDunmarrow::OnSoundByClick() { PlaySound(soundOnButtonClick); }

void WindowCareerDunmarrow::Describe(engine::Type& type) {
  using W = WindowCareerDunmarrow;
  type.Field("statsToggle", &W::statsToggle);
  type.Field("gloryToggle", &W::gloryToggle);
  type.Field("settingsToggle", &W::settingsToggle);
  type.Field("ctrStatsElements", &W::ctrStatsElements);
  type.Field("ctrGloryElements", &W::ctrGloryElements);
  type.Field("ctrSettingsElements", &W::ctrSettingsElements);
  type.Field("txtUserLevel", &W::txtUserLevel);
  type.Field("txtUserName", &W::txtUserName);
  type.Field("txtUserRankLevel", &W::txtUserRankLevel);
  type.Field("rankInformer", &W::rankInformer);
  type.Field("ctrEquipmentsIcons", &W::ctrEquipmentsIcons);
  type.Field("ctrParamGoldCountView", &W::ctrParamGoldCountView);
  type.Field("ctrParamGoldEarningView", &W::ctrParamGoldEarningView);
  type.Field("txtCollectedAmounts", &W::txtCollectedAmounts);
  type.Field("ctrFirstLevelAwards", &W::ctrFirstLevelAwards);
  type.Field("ctrSecondLevelAwards", &W::ctrSecondLevelAwards);
  type.Field("ctrThirdLevelAwards", &W::ctrThirdLevelAwards);
  type.Field("ctrMainAward", &W::ctrMainAward);
  type.Field("txtContactsUserName", &W::txtContactsUserName);
  type.Field("userIdCopyButton", &W::userIdCopyButton);
  type.Field("ctrFeedbackButtons", &W::ctrFeedbackButtons);
  type.Field("buttonRateUs", &W::buttonRateUs);
  type.Field("buttonEditLogin", &W::buttonEditLogin);
  type.Field("inputFieldLogin", &W::inputFieldLogin);
  type.Field("txtAppVersion", &W::txtAppVersion);
  type.Field("permanentBonusesIds", &W::permanentBonusesIds);
  type.Field("dataTopId", &W::dataTopId);
  type.Field("dataUserNameStringId", &W::dataUserNameStringId);
  type.Field("dataUserIdRefId", &W::dataUserIdRefId);
  type.Field("dataQuestRewardsId", &W::dataQuestRewardsId);
  type.Field("dataBoolRateUsId", &W::dataBoolRateUsId);
  type.Field("soundOnButtonClick", &W::soundOnButtonClick);
  // These three are registered by name for the template, as WhenStarted attaches only the copy and
  // edit buttons.
  type.Method("UpdateTab", &W::UpdateTab);
  type.Method("OnFinishEdit", &W::OnFinishEdit);
  type.Method("OnSoundByClick", &W::OnSoundByClick);
}
ENGINE_TYPE(WindowCareerDunmarrow)

}  // namespace Morvik
