/*
 * Draws one kind of loot box as a list item and keeps it in step with its DataLootBoxUniversal
 * record. Follow subscribes UpdateData to the record, so a change there redraws the item, and
 * enabling the item redraws it too. LootBoxStates::Of decides both the face of the status button
 * and what a press on it does. Animations hand over to the next step through OnViewEnds; where
 * SafeAnimate returns false, that step is called directly. The countdown and the new-box mark are
 * routines that are stopped before they start again, so only one of each runs at a time.
 */
#include "projects/skelvane/screens/boxes/ItemLootBox.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "engine/maths/Color.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "media/colors/IColorScheme.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/screens/boxes/LootBoxStates.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// The icon is opaque for a held box, 0.7 for a record with no box held, and 0.3 while the item has
// no record at all.
constexpr float alphaOfMissingBox = 0.7f, alphaWithoutRecord = 0.3f;

}  // namespace

// Both views report to OnViewEnds, which tells them apart by the pointer that it receives.
void ItemLootBox::WhenCreated() {
  ItemSkelvane::WhenCreated();
  UTExtensions::SafeSetPress(buttonBox, this, &ItemLootBox::OnOpenClick);
  UTExtensions::SafeSetPress(buttonStatus, this, &ItemLootBox::OnStatusClick);
  UTExtensions::SafeSetComplete(buttonStateAnimator, this, &ItemLootBox::OnViewEnds);
  UTExtensions::SafeSetComplete(viewNewBoxes, this, &ItemLootBox::OnViewEnds);
}

// Follow has to come before UpdateData and ShowNewMark, because both read dataLootBox_. If the
// parameters hold no record, the item keeps the one it had, or is drawn dimmed if it had none.
void ItemLootBox::Initialize(const Params& parameters) {
  SetIndex(parameters.Get<int32_t>());
  if (buttonStateAnimator) buttonStateAnimator->index = ID();
  if (auto* box = parameters.Get<DataLootBoxUniversal>()) Follow(box);
  UpdateData();
  ShowNewMark();
}

// The old subscription goes first, so that an item reused for another box is no longer redrawn by
// changes of the former one. The box must not be null; Initialize checks that.
void ItemLootBox::Follow(DataLootBoxUniversal* box) {
  if (dataLootBox_) dataLootBox_->OnChangedItem.Remove(this, &ItemLootBox::UpdateData);
  dataLootBox_ = box;
  box->OnChangedItem.Add(this, &ItemLootBox::UpdateData);
  ExtensionMethods::SafeSetSprite(icon, box->Reference()->GetIcon());
  if (!iconBG) return;
  // For a box with the id "wood" the keys are "lootboxState.wood_bgBack" and
  // "lootboxState.wood_bgFront". The back colour is set first, so the lookup of the front one is
  // handed the new back colour as its second argument.
  const std::string colors = "lootboxState." + box->ReferenceId();
  iconBG->color = ColorScheme()->GetColor(colors + "_bgBack", iconBG->color);
  ExtensionMethods::SafeSetColor(iconBGFront, ColorScheme()->GetColor(colors + "_bgFront", iconBG->color));
}

// The countdown and the mark start only on an active object, so both are set up again each time
// the item is enabled.
void ItemLootBox::WhenEnabled() {
  UpdateData();
  ExtensionMethods::SafePlay(soundOpen);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  ShowNewMark();
}

void ItemLootBox::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Close); }

void ItemLootBox::TestReward(int32_t boxes) {
  if (dataLootBox_) dataLootBox_->TestReward(boxes);
}

// Drawing

void ItemLootBox::UpdateData() {
  DataLootBoxUniversal* box = dataLootBox_;
  // Without a record only the icon and the counter are redrawn; the rest of this method reads the
  // box.
  if (!box) return UpdateButtonState();
  // Pairs with Open further down: the button closes in its old state and opens in the new one.
  ChangeButtonState(UIAnimationEvent::Close);
  const bool isHeld = LootBoxStates::IsHeld(box);
  // Has to precede ShowFace and AnnounceUnlocked, since both ask whether the object is active.
  object->SetActive(LootBoxStates::Of(box) != LootBoxState::Missing);
  ExtensionMethods::SafeSetText(title, ExtensionMethods::Translate(box->Reference()->GetString({"name"})));
  ExtensionMethods::SafeSetAlpha(icon, isHeld ? 1 : alphaOfMissingBox);
  ExtensionMethods::SafeSetGOstate(counterPlace, isHeld);
  // Opened boxes are counted apart from Amount, so 2 in Amount and 1 in Opened show 3.
  ExtensionMethods::SafeSetText(count, engine::ToText(box->Amount() + box->Opened()));
  ExtensionMethods::SafeSetGOstate(buttonPlace, isHeld || LootBoxStates::IsBuyOnly(box));
  ExtensionMethods::SafeSetGOstate(timerPlace, box->InProcess());
  ShowFace();
  // When Open does play, OnViewEnds calls UpdateButtonState at its end; calling it here as well
  // would cut the animation short.
  if (!UTExtensions::SafeAnimate(buttonStateAnimator, UIAnimationEvent::Open)) UpdateButtonState();
  AnnounceUnlocked();
}

// Needs a record, which UpdateData has checked. TakeTimeOutNews is asked last, so the news is not
// taken while the item is hidden or has no opened box.
void ItemLootBox::AnnounceUnlocked() {
  if (!object->IsActive() || dataLootBox_->Opened() == 0 || !dataLootBox_->TakeTimeOutNews()) return;
  EventsQueue()->AddToQueue(StaticType::UI, Message::RequestPage, UI()->CurrentPage() == Page::Base,
                            {Page::LootBoxUnlocked, Page::Base, dataLootBox_.Get()});
}

void ItemLootBox::ShowFace() {
  const auto show = [&](ColorGetter* color, const std::string& text) {
    ExtensionMethods::SafeSetColor(buttonBG, color);
    ExtensionMethods::SafeSetText(buttonText, text);
  };
  // The old countdown would go on writing into buttonText after the state has changed. The caption
  // is emptied too, because only Locked and Unlocking fill it again.
  timerRoutine_.Stop();
  ExtensionMethods::SafeSetText(textTimeLeft, "");
  switch (LootBoxStates::Of(dataLootBox_)) {
    case LootBoxState::Ready:
      return show(buttonOpenColor, ExtensionMethods::Translate(openKey));
    case LootBoxState::BuyOnly:
      return show(buttonBuyColor, ExtensionMethods::Translate(buyKey));
    case LootBoxState::Locked:
      // Only one is unlocked at a time, so he has to choose.
      ExtensionMethods::SafeSetText(
          textTimeLeft, ExtensionMethods::GetTimeString(
                            dataLootBox_->Reference()->Timer()->seconds,
                            {.periodsCount = 1, .alwaysTwoDigits = false, .spaceAfterNumber = true}));
      return show(buttonNewColor, ExtensionMethods::Translate(unlockKey));
    case LootBoxState::Unlocking:
      show(buttonProcessingColor, "");
      ExtensionMethods::SafeSetText(textTimeLeft, dataLootBox_->Reference()->priceTime->TextLeft());
      // The button text was just cleared and the routine fills it with the clock. A hidden item
      // starts nothing here; WhenEnabled leads back to this point.
      if (object->IsActive()) Start(CountDown(), &timerRoutine_);
      return;
    case LootBoxState::Missing:
      return;
  }
}

// The time-out changes the record, which redraws the item.
Routine ItemLootBox::CountDown() {
  // The time-out is tested before each redraw, so a box whose time has already run out never shows
  // a clock here.
  while (!dataLootBox_->TimeOutCheck()) {
    ExtensionMethods::SafeSetText(buttonText,
                                  LootBoxStates::Clock(dataLootBox_->Reference()->Timer()->Left()));
    co_await Seconds(1);
  }
}

// Settles the button in its resting state. Opened is tested before InProcess: with 1 box opened
// and another still in process, the button takes Custom2, not Custom3.
void ItemLootBox::UpdateButtonState() {
  DataLootBoxUniversal* box = dataLootBox_;
  const bool isHeld = box && LootBoxStates::IsHeld(box);
  if (box)
    ChangeButtonState(box->Opened() > 0  ? UIAnimationEvent::Custom2
                      : box->InProcess() ? UIAnimationEvent::Custom3
                                         : UIAnimationEvent::Custom1);
  ExtensionMethods::SafeSetColor(icon, engine::Color::White().WithAlpha(!box     ? alphaWithoutRecord
                                                                        : isHeld ? 1
                                                                                 : alphaOfMissingBox));
  ExtensionMethods::SafeSetGOstate(counterPlace, isHeld);
}

void ItemLootBox::ChangeButtonState(UIAnimationEvent event) {
  UTExtensions::SafeAnimate(buttonStateAnimator, event);
}

// Only the end of Open settles the status button; its Close needs no answer. For the mark, the end
// of Enable leads to Hold, and the end of Disable clears the flag in the record.
void ItemLootBox::OnViewEnds(UTView* completed, UIAnimationEvent event) {
  if (completed == buttonStateAnimator && event == UIAnimationEvent::Open) UpdateButtonState();
  if (completed != viewNewBoxes) return;
  if (event == UIAnimationEvent::Disable) OnViewWarning();
  if (event == UIAnimationEvent::Enable) completed->PlayAnimation(UIAnimationEvent::Hold);
}

// The mark of a new box

void ItemLootBox::ShowNewMark() {
  const bool isNew = dataLootBox_ && dataLootBox_->HasNew();
  ExtensionMethods::SafeSetGOstate(newBoxesWarningPlace, isNew);
  // Initialize and WhenEnabled both come here, so the earlier wait is dropped and the full
  // warningShowTime starts anew.
  warningPlay_.Stop();
  if (isNew && object->IsActive()) Start(UnselectWarning(), &warningPlay_);
}

Routine ItemLootBox::UnselectWarning() {
  UTExtensions::SafeAnimate(viewNewBoxes, UIAnimationEvent::Enable);
  co_await Seconds(warningShowTime);
  DismissNewMark();
}

// Fades the mark out. OnViewWarning, which clears it in the record, runs when the Disable
// animation ends, or at once if there is no animation to wait for.
void ItemLootBox::DismissNewMark() {
  if (!UTExtensions::SafeAnimate(viewNewBoxes, UIAnimationEvent::Disable)) OnViewWarning();
}

// May be reached from an animation's end before a record is set, hence the check.
void ItemLootBox::OnViewWarning() {
  if (!dataLootBox_) return;
  dataLootBox_->SetHasNew(false);
  ExtensionMethods::SafeSetGOstate(newBoxesWarningPlace, false);
}

// Taps

void ItemLootBox::OnOpenClick() {
  if (!dataLootBox_) return;
  DismissNewMark();
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::LootBoxInfo, dataLootBox_.Get()});
}

// Acts on the state at the moment of the press, read once. Nothing is redrawn here: UpdateData is
// subscribed to the record and follows its changes.
void ItemLootBox::OnStatusClick() {
  DataLootBoxUniversal* box = dataLootBox_;
  if (!box) return;
  const LootBoxState state = LootBoxStates::Of(box);
  const bool needsTimer = state == LootBoxState::Unlocking || state == LootBoxState::Locked;
  // For a locked or unlocking box, a true answer from ShowUnlockingBox ends the press: the mark
  // stays, no page is requested and no unlocking starts.
  if (needsTimer && LootBoxStates::ShowUnlockingBox()) return;
  DismissNewMark();
  switch (state) {
    case LootBoxState::Ready:
      return ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                                      {Page::LootBoxProcessing, Page::Base, box});
    case LootBoxState::Unlocking:
      return ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                                      {Page::LootBoxInfo, Page::Base, box});
    case LootBoxState::BuyOnly:
      return ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Shop, buyLootboxResId});
    case LootBoxState::Locked:
      box->TryStartAction(Payer());
      return;
    case LootBoxState::Missing:
      return;
  }
}

// Registers each public field under its own name; the record link and the routines are runtime
// state and stay out. A new public field needs a line here to be registered as well.
void ItemLootBox::Describe(engine::Type& type) {
  type.Field("icon", &ItemLootBox::icon);
  type.Field("iconBG", &ItemLootBox::iconBG);
  type.Field("iconBGFront", &ItemLootBox::iconBGFront);
  type.Field("title", &ItemLootBox::title);
  type.Field("count", &ItemLootBox::count);
  type.Field("counterPlace", &ItemLootBox::counterPlace);
  type.Field("buttonBox", &ItemLootBox::buttonBox);
  type.Field("soundOpen", &ItemLootBox::soundOpen);
  type.Field("buttonStatus", &ItemLootBox::buttonStatus);
  type.Field("buttonPlace", &ItemLootBox::buttonPlace);
  type.Field("timerPlace", &ItemLootBox::timerPlace);
  type.Field("buttonBG", &ItemLootBox::buttonBG);
  type.Field("buttonText", &ItemLootBox::buttonText);
  type.Field("textTimeLeft", &ItemLootBox::textTimeLeft);
  type.Field("openKey", &ItemLootBox::openKey);
  type.Field("unlockKey", &ItemLootBox::unlockKey);
  type.Field("buyKey", &ItemLootBox::buyKey);
  type.Field("buttonNewColor", &ItemLootBox::buttonNewColor);
  type.Field("buttonProcessingColor", &ItemLootBox::buttonProcessingColor);
  type.Field("buttonOpenColor", &ItemLootBox::buttonOpenColor);
  type.Field("buttonBuyColor", &ItemLootBox::buttonBuyColor);
  type.Field("buttonStateAnimator", &ItemLootBox::buttonStateAnimator);
  type.Field("buyLootboxResId", &ItemLootBox::buyLootboxResId);
  type.Field("newBoxesWarningPlace", &ItemLootBox::newBoxesWarningPlace);
  type.Field("warningShowTime", &ItemLootBox::warningShowTime);
  type.Field("viewNewBoxes", &ItemLootBox::viewNewBoxes);
  type.Method("TestReward", &ItemLootBox::TestReward);
}
ENGINE_TYPE(ItemLootBox)

}  // namespace Morvik
