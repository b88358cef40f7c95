/*
 * Runs the page where keys open boxes and the parts found in them add up to a car. AfterShow takes
 * the car, builds its board and the rows of boxes, then sets keys and buttons. An opened or
 * refused box reaches Reaction as Message::OpenBox, which may send a part flying to the board and
 * restarts the timer that frees the exits. Keys held, boxes left and partAnimating_ decide which
 * buttons show, so a change to one of them needs UpdateButtons afterwards. More keys come through
 * OnBuyClick and OnAfterPay, and leaving goes through Close, which first tries to buy the car.
 */
#include "projects/traffic/screens/boxes/WindowLootboxesTraffic.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/prices/AdvertRefusal.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/screens/boxes/ItemLootboxTraffic.h"
#include "projects/traffic/screens/boxes/ItemResourceTraffic.h"
#include "projects/traffic/screens/boxes/UnitPartsTraffic.h"
#include "screens/pieces/AdvertWait.h"
#include "ui/displays/SliderAnimator.h"
#include "ui/pages/WindowRequestType.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::TRAFFIC {

void WindowLootboxesTraffic::WhenStarted() {
  WindowCarTraffic::WhenStarted();
  UTExtensions::SafeSetPress(buttonFreeKeys, this, &WindowLootboxesTraffic::OnBuyClick);
  UTExtensions::SafeSetPress(buttonBack, this, &WindowLootboxesTraffic::OnBackClick);
  UTExtensions::SafeSetPress(buttonExit, this, &WindowLootboxesTraffic::OnBackClick);
  UTExtensions::SafeSetComplete(viewADSButton, this, &WindowLootboxesTraffic::OnViewComplete);
  UTExtensions::SafeSetComplete(viewWarning, this, &WindowLootboxesTraffic::OnViewComplete);
  // The row of keys follows the stored number through this subscription, so OnAfterPay only has to
  // add to it. The buttons aren't bound to the number and need their own call of UpdateButtons.
  ExtensionMethods::SafeSubscribe(keyLongs, this, &WindowLootboxesTraffic::UpdateKeys);
}

void WindowLootboxesTraffic::WhenDisabled() {
  WindowCarTraffic::WhenDisabled();
  UTExtensions::SafeAnimate(viewADSButton, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(viewWarning, UIAnimationEvent::Actuate);
}

// With a box the page belongs to another window.
void WindowLootboxesTraffic::Show(bool show, const Params& parameters) {
  // A request to show that brings a box is turned into a hide. A hide is passed on whatever it
  // brings, while a request to show with neither box nor car does nothing.
  if (parameters.Get<DataLootBoxUniversal>()) show = false;
  if (!show || parameters.Get<DataUnitTraffic>()) WindowCarTraffic::Show(show, parameters);
}

void WindowLootboxesTraffic::AfterShow(const Params& parameters) {
  WindowCarTraffic::AfterShow(parameters);
  // A part may still have been in flight when the page was last left. With the flag kept, both
  // ways out would start hidden.
  partAnimating_ = false;
  ExtensionMethods::SafeSetGOstate(warningPlace, false);
  // Has to come before the rest, which reads carData for the price, the rarity and the board.
  if (!TakeCar(parameters)) return Close();
  if (waitForKeys) waitForKeys->Follow(priceKeysADS);
  if (sliderProgress) sliderProgress->InitValue(PartsShare());
  UpdateImages();
  // Goes before UpdateButtons, which compares the opened boxes with the ones laid out here to tell
  // whether some are left.
  UpdateLootboxes();
  UpdateKeys();
  UpdateButtons();
  OpenViews();
}

// The refusal runs as a chain of finished animations: the warning opens, closes, then the advert
// button plays its click and goes into its hold. The place of the warning is switched off only
// after the closing, or that animation would be cut off. Other views go to the base class.
void WindowLootboxesTraffic::OnViewComplete(UTView* source, UIAnimationEvent event) {
  if (source == viewWarning && event == UIAnimationEvent::Open) {
    source->PlayAnimation(UIAnimationEvent::Close);
  } else if (source == viewWarning && event == UIAnimationEvent::Close) {
    UTExtensions::SafeAnimate(viewADSButton, UIAnimationEvent::Click);
    ExtensionMethods::SafeSetGOstate(warningPlace, false);
  } else if (source == viewADSButton && event == UIAnimationEvent::Click) {
    source->PlayAnimation(UIAnimationEvent::Hold);
  } else {
    WindowCarTraffic::OnViewComplete(source, event);
  }
}

// What the player has

float WindowLootboxesTraffic::PartsOwned() {
  Data* parts = carData->Reference()->price->GetData(Payer());
  return parts ? static_cast<float>(parts->AmountValue()) : 0;
}

// Not capped: 30 parts of 40 give 0.75, and 45 of 40 give 1.125. UpdateButtons takes 1 or more as
// complete.
float WindowLootboxesTraffic::PartsShare() {
  return PartsOwned() / static_cast<float>(carData->Reference()->price->Amount());
}

// Needs carParts_. Both callers have made sure of it: UpdateImages has just built the board, and
// OnOpenBox tests for it.
float WindowLootboxesTraffic::PartsOnBoard() {
  return carParts_->IsSinglePart() ? PartsShare() : PartsOwned();
}

// Exactly the needed number isn't enough, there must be at least one part over. The second
// legendary car is asked for because the first may be this one.
bool WindowLootboxesTraffic::HasSparePart() {
  auto* cars = GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  return PartsOwned() > carData->Reference()->price->Amount() && cars &&
         cars->UnitsByRare()[DataUnitTraffic::legendary].size() > 1;
}

int64_t WindowLootboxesTraffic::KeysHeld() {
  const auto* keys = keyLongs.GetData<DataLong>();
  return keys ? keys->Value() : 0;
}

// What is shown

void WindowLootboxesTraffic::UpdateImages() {
  // The board is made from the car's own prefab, so the one of the car shown before has to go. If
  // none can be loaded, carParts_ stays null and OnOpenBox lets no part fly.
  if (carParts_) carParts_->DestroySelf();
  carParts_ = nullptr;
  auto* board =
      engine::Resources::Load<Morvik::TRAFFIC::UI::UnitPartsTraffic>(carData->Reference()->UIPrefab());
  if (!board) return;
  carParts_ = engine::Instantiate(board, carPartsPlace);
  carParts_->InitState(PartsOnBoard());
  // The same split as in UpdateLootboxes: rarity 2 still gets the common look, 3 the advanced one.
  // Change both together, or garage and boxes won't match.
  ExtensionMethods::SafeSetSprite(garageBG, carData->Rare() < 3 ? commonGarage.Get() : advancedGarage.Get());
}

// What is left over when the rewards don't fill all rows alike isn't laid out.
void WindowLootboxesTraffic::UpdateLootboxes() {
  auto* boxes = lootboxData.GetData<DataLootBoxUniversal>();
  if (!boxes) return;
  ListItem::DestroyAll(itemsBoxes_);
  openedBoxesCount_ = 0;
  const std::vector<Ref<IPrice>> rewards = boxes->Generate();
  // With 8 rewards and 3 rows this is 2, so 6 boxes are made, in rows 0, 0, 1, 1, 2, 2. With no
  // rows, or fewer rewards than rows, it is 0 and the loop doesn't run, which also keeps the
  // division by perRow from meeting a zero.
  const size_t perRow = rowsLootboxes.empty() ? 0 : rewards.size() / rowsLootboxes.size();
  for (size_t i = 0; i < perRow * rowsLootboxes.size(); i++) {
    const size_t row = i / perRow;
    auto* item = ExtensionMethods::Create<ItemLootboxTraffic>(UIItemType::ItemLootBox, rowsLootboxes[row],
                                                              {rewards[i], boxes, static_cast<int32_t>(row)});
    item->SetLootboxAdvanced(carData->Rare() > 2);
    itemsBoxes_.push_back(item);
  }
}

void WindowLootboxesTraffic::UpdateKeys() {
  if (!keysPlace || !lootboxData.Data()) return;
  // A negative number would become a huge one as size_t, and the loop below would go on making
  // items.
  const auto count = static_cast<size_t>(std::max<int64_t>(KeysHeld(), 0));
  while (itemsKeysRes_.size() < count) {
    itemsKeysRes_.push_back(ExtensionMethods::Create<ItemResourceTraffic>(UIItemType::ItemResource, keysPlace,
                                                                          {onKeySprite, offKeySprite, true}));
  }
  // Items are reused and not destroyed: going from 3 keys to 1 leaves three items, of which the
  // last two are inactive until more keys come.
  for (size_t i = 0; i < itemsKeysRes_.size(); i++) {
    if (i < count) itemsKeysRes_[i]->SetState(true);
    itemsKeysRes_[i]->object->SetActive(i < count);
  }
}

void WindowLootboxesTraffic::UpdateButtons() {
  // One key is enough to open a box, so the offer of free keys and the way back appear only at
  // zero, and only while there are boxes to open.
  const bool hasKeys = KeysHeld() >= 1;
  const bool needsKeys = !hasKeys && HasBoxesLeft();
  // While there is no way out, a clock alone would tell the player to wait for it.
  const bool showsClock = waitForKeys && waitForKeys->IsOn();
  ExtensionMethods::SafeSetGOstate(buttonFreeKeys, needsKeys && !(partAnimating_ && showsClock));
  ExtensionMethods::SafeSetGOstate(keysPlace, hasKeys);
  // The two ways out exclude each other: this one needs all boxes open, buttonBack needs one left.
  // With a key in hand and a box left neither is shown, and during a flight both are hidden.
  ExtensionMethods::SafeSetGOstate(buttonExit, !HasBoxesLeft() && !partAnimating_);
  ExtensionMethods::SafeSetGOstate(buttonBack, needsKeys && !partAnimating_);
  if (needsKeys) UTExtensions::SafeAnimate(viewADSButton, UIAnimationEvent::Open);

  if (sliderProgress) sliderProgress->StartCounter(PartsShare());
  const double needed = carData->Reference()->price->Amount();
  // Here the number owned is capped, so 45 parts of 40 read as 40/40.
  ExtensionMethods::SafeSetText(
      textProgress,
      engine::Text::Format("{0}/{1}", static_cast<int32_t>(std::min<double>(PartsOwned(), needed)),
                           static_cast<int32_t>(needed)));
  // The order matters, as several conditions can hold at once. A spare part implies a share above
  // 1 and would be hidden by the second caption if that were tested first. Missing keys in turn
  // imply that boxes are left.
  const char* caption = HasSparePart()      ? "label_spare_part"
                        : PartsShare() >= 1 ? "label_all_parts"
                        : needsKeys         ? "label_free_keys"
                        : HasBoxesLeft()    ? "label_chose_box"
                                            : "label_all_done";
  ExtensionMethods::SafeSetText(textProgressCaption, ExtensionMethods::Translate(caption));
}

// An opened box

void WindowLootboxesTraffic::Reaction(Message message, const Params& parameters) {
  if (message == Message::OpenBox && OnScreen() && carData) {
    // The bool tells whether the box was opened. Only then are the reward and the place from which
    // a part starts read.
    if (parameters.Get<bool>()) {
      OnOpenBox(parameters.Get<IPrice>(), parameters.Get<engine::Vector3>());
    } else {
      ShowWarning();
    }
    // Comes after OnOpenBox, which has changed the count and perhaps partAnimating_.
    UpdateButtons();
    // The timer of the box before is dropped, or it would clear partAnimating_ while the newer
    // part is still in flight.
    buttons_.Stop();
    Start(ShowButtons(), &buttons_);
    return;
  }
  // For other messages the name stays empty, matches neither command below and the message goes on
  // to the base class.
  const std::string button = message == Message::ButtonClicked ? parameters.Get<std::string>() : "";
  if (button == "LootBoxProcessing.choose_random_button") return ChooseRandomButton();
  if (button == "LootBoxProcessing.choose_random_lootbox") {
    OpenRandom();
    return OpenRandom();
  }
  WindowCarTraffic::Reaction(message, parameters);
}

void WindowLootboxesTraffic::OnOpenBox(IPrice* reward, const engine::Vector3& position) {
  // Whatever isn't the resource in which the car is priced counts as money, and brings no flight.
  isMoney_ = reward->ResourceId() != carData->Reference()->price->ResourceId();
  if (!isMoney_ && carParts_) {
    // Set before the flight starts, since OnPartLanded clears it at the end.
    partAnimating_ = true;
    carParts_->SetNewDetail(PartsOnBoard(), position, "+" + reward->GetAmountString(Payer()),
                            {this, &WindowLootboxesTraffic::OnPartLanded});
  } else if (!isMoney_) {
    DebugTools::Error(this, DebugSubject::DEV1, "Car parts is NULL! Require setup UIPrephab for car {0}",
                      carData->ReferenceId());
  }
  openedBoxesCount_++;
  DelayedAction(1.5f, {this, &WindowLootboxesTraffic::PlayPrize});
  DebugTools::Log(DebugSubject::DEV1, "openedBoxesCount: {0} {0}", openedBoxesCount_);
  // Sent after boxes 2, 4, 6 and so on, in step with the two keys that OnAfterPay adds for an
  // advert.
  if (openedBoxesCount_ % 2 != 0) return;
  DebugTools::Log(DebugSubject::DEV1, "KEYS SPENT!");
  ExtensionsBase::Reaction(StaticType::UI, Message::KeysSpent);
}

void WindowLootboxesTraffic::OnTap() {
  // partAnimating_ is left alone here. The buttons come back through OnPartLanded or, failing
  // that, through the timer in ShowButtons.
  if (carParts_) carParts_->EndFlights();
}

void WindowLootboxesTraffic::OnPartLanded() {
  partAnimating_ = false;
  // The part may land after the page was left, and then there are no buttons to refresh.
  if (OnScreen()) UpdateButtons();
}

void WindowLootboxesTraffic::PlayPrize() {
  if (!soundGetMoney || soundGetMoney->IsEmpty()) return;
  ExtensionMethods::SafePlay(isMoney_ ? soundGetMoney : soundGetDetail);
}

// Whatever becomes of a part in flight, the player can leave.
Routine WindowLootboxesTraffic::ShowButtons() {
  co_await Seconds(5);
  partAnimating_ = false;
  UpdateButtons();
}

void WindowLootboxesTraffic::ShowWarning() {
  if (openedBoxesCount_ > std::ssize(itemsBoxes_)) return;
  if (viewWarning) {
    ExtensionMethods::SafeSetGOstate(warningPlace, true);
    viewWarning->PlayAnimation(UIAnimationEvent::Open);
  } else {
    // A second refusal starts the two seconds anew, so the earlier routine can't hide the warning
    // too soon.
    warning_.Stop();
    Start(WarnShortly(), &warning_);
  }
}

Routine WindowLootboxesTraffic::WarnShortly() {
  ExtensionMethods::SafeSetGOstate(warningPlace, true);
  co_await Seconds(2);
  ExtensionMethods::SafeSetGOstate(warningPlace, false);
}

// The buttons

void WindowLootboxesTraffic::OnBuyClick() {
  if (KeysHeld() >= 1) return;  // the first of two clicks has brought them
  priceKeysADS->Pay(Payer(), {this, &WindowLootboxesTraffic::OnAfterPay}, 1);
  if (viewWarning && viewWarning->IsAnimating()) viewWarning->PlayAnimation(UIAnimationEvent::Close);
}

void WindowLootboxesTraffic::OnAfterPay(bool result) {
  constexpr int64_t keysForAdvert = 2;
  auto* keys = keyLongs.GetData<DataLong>();
  if (result && keys) {
    keys->Increment(keysForAdvert);
  } else {
    ExtensionsBase::Reaction(StaticType::UI, Message::Warning, {AdvertRefusal(priceKeysADS)});
  }
  // The answer to the advert comes by callback, possibly without a car on the page, and
  // UpdateButtons reads its price.
  if (carData) UpdateButtons();
}

void WindowLootboxesTraffic::Close(float timeout, const Params& parameters) {
  // Read from left to right: Buy is tried only for a car that isn't the player's yet, and its
  // result decides. If it fails, the page closes as usual. If it succeeds, the page for the car's
  // free upgrade is requested instead.
  if (!carData || carData->Bought || !carData->Buy(carData->Reference()->Price(), Payer()))
    return WindowCarTraffic::Close(timeout, parameters);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::UnitFreeUpgrade, WindowRequestType::OnlyShow, carData});
}

void WindowLootboxesTraffic::ChooseRandomButton() {
  // Goes back unless free keys are on offer and the random draw is above 0.5 as well.
  if (!buttonFreeKeys || !buttonFreeKeys->object->IsActive() || ExtensionMethods::GetRandomF(1) <= 0.5f)
    return OnBackClick();
  TweenExtensions::TweenScale(buttonFreeKeys->transform, {this, &WindowLootboxesTraffic::OnBuyClick});
  ExtensionsBase::Reaction(StaticType::UI, Message::KeysSpent);
}

void WindowLootboxesTraffic::OpenRandom() {
  // A copy, because the opened boxes are taken out of it, while itemsBoxes_ must keep them for
  // HasBoxesLeft.
  std::vector<Ref<ItemLootboxTraffic>> closed = itemsBoxes_;
  std::erase_if(closed, [](const auto& box) { return box->Opened(); });
  if (closed.empty() || (buttonExit && buttonExit->object->IsActive())) return OnBackClick();
  ExtensionMethods::RandomElement(closed)->TweenOpenBtn();
}

void WindowLootboxesTraffic::Describe(engine::Type& type) {
  type.Field("garageBG", &WindowLootboxesTraffic::garageBG);
  type.Field("commonGarage", &WindowLootboxesTraffic::commonGarage);
  type.Field("advancedGarage", &WindowLootboxesTraffic::advancedGarage);
  type.Field("carPartsPlace", &WindowLootboxesTraffic::carPartsPlace);
  type.Field("textProgress", &WindowLootboxesTraffic::textProgress);
  type.Field("textProgressCaption", &WindowLootboxesTraffic::textProgressCaption);
  type.Field("sliderProgress", &WindowLootboxesTraffic::sliderProgress);
  type.Field("buttonBack", &WindowLootboxesTraffic::buttonBack);
  type.Field("buttonFreeKeys", &WindowLootboxesTraffic::buttonFreeKeys);
  type.Field("buttonExit", &WindowLootboxesTraffic::buttonExit);
  type.Field("priceKeysADS", &WindowLootboxesTraffic::priceKeysADS);
  type.Field("waitForKeys", &WindowLootboxesTraffic::waitForKeys);
  type.Field("keysPlace", &WindowLootboxesTraffic::keysPlace);
  type.Field("onKeySprite", &WindowLootboxesTraffic::onKeySprite);
  type.Field("offKeySprite", &WindowLootboxesTraffic::offKeySprite);
  type.Field("rowsLootboxes", &WindowLootboxesTraffic::rowsLootboxes);
  type.Field("keyLongs", &WindowLootboxesTraffic::keyLongs);
  type.Field("lootboxData", &WindowLootboxesTraffic::lootboxData);
  type.Field("soundGetMoney", &WindowLootboxesTraffic::soundGetMoney);
  type.Field("soundGetDetail", &WindowLootboxesTraffic::soundGetDetail);
  type.Field("warningPlace", &WindowLootboxesTraffic::warningPlace);
  type.Field("viewWarning", &WindowLootboxesTraffic::viewWarning);
  type.Field("viewADSButton", &WindowLootboxesTraffic::viewADSButton);
  type.Method("OnTap", &WindowLootboxesTraffic::OnTap);
}
ENGINE_TYPE(WindowLootboxesTraffic)

}  // namespace Morvik::UI::TRAFFIC
