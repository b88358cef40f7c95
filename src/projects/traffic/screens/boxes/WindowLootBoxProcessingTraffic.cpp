/*
 * Runs the opening of a box through three panels: the closed box, the strip of prizes and the
 * prize won. A click on the closed box leads to the strip, where Draw buys the box and pays the
 * prize before Spin moves the strip to it. Then the won panel offers to finish, to select a car or
 * to go round again. Steps that follow an animation are reached through OnViewAnimationComplete,
 * or directly where SafeAnimate returns false. Draw sets the prize that the later methods read, so
 * it has to succeed before them.
 */
#include "projects/traffic/screens/boxes/WindowLootBoxProcessingTraffic.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/ScrollView.h"
#include "media/colors/IColorScheme.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/screens/boxes/ItemResourceTraffic.h"
#include "projects/traffic/screens/boxes/ItemRewardInfoTraffic.h"
#include "projects/traffic/screens/garage/ItemCharacterViewTraffic.h"
#include "ui/lists/DragSnapper.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::SKELVANE {

namespace {

const engine::Color greyPlate{0.5f, 0.5f, 0.5f, 1};
// A car's rarity number follows: 3 gives "label_legendary_3". The result is both a text key and
// the start of colour keys.
constexpr const char* rareKey = "label_legendary_";

void Switch(engine::Component* part, bool isOn) { ExtensionMethods::SafeSetGOstate(part, isOn); }

}  // namespace

void WindowLootBoxProcessingTraffic::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(buttonOpen, this, &WindowLootBoxProcessingTraffic::OnOpenClick);
  UTExtensions::SafeSetPress(buttonOk, this, &WindowLootBoxProcessingTraffic::OnOkClick);
  UTExtensions::SafeSetPress(buttonADS, this, &WindowLootBoxProcessingTraffic::OnADSClick);
  UTExtensions::SafeSetPress(buttonSelect, this, &WindowLootBoxProcessingTraffic::OnSelectClick);
  // The arrow's view is left out, since no step waits for its animation.
  for (UTView* view : {viewOpen.Get(), viewProcessing.Get(), viewGotReady.Get()})
    UTExtensions::SafeSetComplete(view, this, &WindowLootBoxProcessingTraffic::OnViewAnimationComplete);
  ActuateAll();
}

// With a car the page belongs to another window.
void WindowLootBoxProcessingTraffic::Show(bool show, const Params& parameters) {
  if (parameters.Get<DataUnitTraffic>()) show = false;
  // Showing needs a box, so a request without one is ignored, while hiding is always passed on.
  if (!show || parameters.Get<DataLootBoxUniversal>()) Window::Show(show, parameters);
}

void WindowLootBoxProcessingTraffic::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  dataLootBox_ = parameters.Get<DataLootBoxUniversal>();
  additionalADS_ = parameters.Get<bool>();
  priceBase_ = parameters.Get<PriceBase>();
  // The boxes that were found are opened one after the other, so that a later request may find none left.
  if (priceBase_ == PriceBase::Granted && dataLootBox_->Opened() < 1) return Close();
  // This has to follow the reading of additionalADS_, from which it sets the number of extra
  // spins.
  ActuateAll();
  UpdateOpenPanel();
}

// A prize that was on its way is the player's already.
void WindowLootBoxProcessingTraffic::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  // A routine left running would go on to show the won panel after the window has been hidden.
  spin_.Stop();
  ActuateAll();
}

// Puts the window back to the closed box with its button. It runs at the start, before each show
// that goes ahead and after each hide, so that no panel or button is left over from the last box.
void WindowLootBoxProcessingTraffic::ActuateAll() {
  constexpr int32_t spinsForAdverts = 2;
  Switch(panelOpen, true);
  Switch(panelProcessing, false);
  Switch(panelGotten, false);
  Switch(buttonOpen, true);
  Switch(buttonADS, false);
  Switch(buttonOk, false);
  Switch(buttonSelect, false);
  if (additionalADS_) rouletesCount_ = spinsForAdverts;
  for (UTView* view : {viewOpen.Get(), viewArrow.Get(), viewProcessing.Get(), viewGotReady.Get()})
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
}

engine::Color WindowLootBoxProcessingTraffic::SchemeColor(const std::string& key,
                                                          const engine::Color& otherwise) {
  auto* scheme = OptionalServices::ByKey<IColorScheme>(StaticType::ColorSchemeSystem);
  return scheme ? scheme->GetColor(key, otherwise) : otherwise;
}

// The closed box

void WindowLootBoxProcessingTraffic::UpdateOpenPanel() {
  // A failed draw also leads back here, after OnOpenClick has switched off the panel and its
  // button.
  Switch(panelOpen, true);
  Switch(buttonOpen, true);
  UTExtensions::SafeAnimate(viewOpen, UIAnimationEvent::Open);
  UpdateKeys();
  ExtensionMethods::SafeSetSprite(lootboxImage, dataLootBox_->Reference()->GetIcon());
}

void WindowLootBoxProcessingTraffic::UpdateKeys() {
  if (!itemsResourcePlace) return;
  IPrice* price = dataLootBox_->GetPrice(false);
  const double amount = price ? price->GetAmount(Payer(), 1) : 0;
  // The row of keys is shown just for boxes paid in keys; for other price bases no slots are
  // needed.
  const bool isPaidInKeys = amount > 0.5 && priceBase_ == PriceBase::Keys;
  Switch(itemsResourcePlace, isPaidInKeys);
  const auto slots = isPaidInKeys ? static_cast<size_t>(amount) : 0;
  const auto* keys = GetData<DataLong>(price ? price->ResourceType() : ReferenceType::Longs,
                                       price ? price->ResourceId() : "");
  const int64_t held = keys ? keys->Value() : 0;
  // The loop also covers slots from an earlier, higher price, so that they get hidden. At a price
  // of 3 with 2 keys held, slots 0 and 1 are filled and slot 2 is empty.
  for (size_t i = 0; i < std::max(slots, itemsResources_.size()); i++) {
    const bool isHeld = held >= static_cast<int64_t>(i) + 1;
    // This is reached only for i below slots, and slots is above zero only with a price, so price
    // isn't null here.
    if (i == itemsResources_.size()) {
      itemsResources_.push_back(ExtensionMethods::Create<ItemResourceTraffic>(
          UIItemType::ItemResource, itemsResourcePlace,
          {price->GetIcon({}), price->GetIcon({"void"}), isHeld}));
    } else {
      itemsResources_[i]->SetState(isHeld);
    }
    itemsResources_[i]->object->SetActive(i < slots);
  }
}

void WindowLootBoxProcessingTraffic::OnOpenClick() {
  // The first click switches the button off, so a second one during the same press ends here and
  // can't start a second opening.
  if (!buttonOpen->object->IsActiveSelf()) return;
  Switch(buttonOpen, false);
  // True means that the animation runs, and OnViewAnimationComplete then does the two steps below
  // at its end.
  if (UTExtensions::SafeAnimate(viewOpen, UIAnimationEvent::Close)) return;
  Switch(panelOpen, false);
  ShowPanelProcessing();
}

// The strip

void WindowLootBoxProcessingTraffic::ShowPanelProcessing() {
  constexpr float stepsToFastest = 20, slowest = 6, fastest = 10;  // whole strips a second, over its length
  if (timeScaleAnimations && dragSnaper && dataLootBox_) {
    // The speed grows with the number of boxes already got: 0 gives 6, 10 gives 6 + 4 * 10 / 20 =
    // 8, and from 20 on it stays at 10.
    const float more = (fastest - slowest) * static_cast<float>(dataLootBox_->Got()) / stepsToFastest;
    dragSnaper->SetRouleteSpeed(slowest + std::clamp(more, 0.0f, fastest - slowest));
  }
  Switch(panelProcessing, true);
  // With an animation the draw waits for Delay and then Open to end; without one it starts right
  // away.
  if (!UTExtensions::SafeAnimate(viewProcessing, UIAnimationEvent::Delay)) RewardChooseRandomiser();
}

void WindowLootBoxProcessingTraffic::RewardChooseRandomiser() {
  spin_.Stop();
  // A failed draw returns to the closed box with a warning, which names the missing key if the box
  // is paid in keys.
  if (!Draw()) {
    const Params noKey = {std::string("taxi_no_key")};
    ExtensionsBase::Reaction(StaticType::UI, Message::Warning,
                             priceBase_ == PriceBase::Keys ? noKey : Params());
    Switch(panelProcessing, false);
    return UpdateOpenPanel();
  }
  Start(Spin(), &spin_);
}

// The prize is granted at once, so that nobody pays for one that he never sees.
bool WindowLootBoxProcessingTraffic::Draw() {
  DebugTools::Warning(DebugSubject::DEV1, "Open box: {0}", dataLootBox_->ReferenceId());
  const std::vector<Ref<IReference>> rewards = dataLootBox_->GetRewards();
  // The strip is filled from the same list that the winner's index points into, so the entry it
  // stops at is the prize that is paid.
  UpdateRewards(rewards);
  const int32_t winner = dataLootBox_->Buy(Payer(), priceBase_);
  // A negative index means that the purchase failed. A prize of another type becomes null and ends
  // the same way.
  gottenReward_ = winner < 0 ? nullptr : As<ReferenceRewardRandom>(rewards[winner].Get());
  if (!gottenReward_) {
    DebugTools::Error(this, DebugSubject::PROG, "WindowLootboxProcessing gotten null");
    return false;
  }
  winner_ = winner;
  DataUnitTraffic* car = WonCar();
  // Read before the prize is paid, since the car's score may change with the payment.
  isNew_ = car && car->Score() < 1;
  // Its chance has been taken, and its amount is drawn once.
  granted_ = gottenReward_->Settled(Payer(), 1);
  // The settled prize is kept in granted_, so that the won panel shows the amount that was paid
  // and doesn't draw another.
  granted_->Pay(Payer(), {}, 1);
  return true;
}

void WindowLootBoxProcessingTraffic::UpdateRewards(const std::vector<Ref<IReference>>& rewards) {
  if (dragSnaper) dragSnaper->SetItemCount(static_cast<int32_t>(rewards.size()));
  // Entries are reused between boxes: with 10 entries and 8 prizes, entries 8 and 9 are hidden.
  for (size_t i = 0; i < std::max(rewards.size(), itemsRewards_.size()); i++) {
    if (i >= rewards.size()) {
      itemsRewards_[i]->object->SetActive(false);
      continue;
    }
    // This comes before Initialize, because an entry starts to watch the arrow only while it is
    // active.
    if (i < itemsRewards_.size()) itemsRewards_[i]->object->SetActive(true);
    const Params prize = {As<IPrice>(rewards[i].Get()), arrowTransform, static_cast<int32_t>(i)};
    if (i < itemsRewards_.size()) {
      itemsRewards_[i]->Initialize(prize);
    } else {
      itemsRewards_.push_back(ExtensionMethods::Create<TRAFFIC::ItemRewardInfoTraffic>(
          UIItemType::ItemRewardInfo, itemsRewardsPlace, prize));
    }
  }
}

Routine WindowLootBoxProcessingTraffic::Spin() {
  constexpr float spread = 0.4f;  // of an entry, so that it doesn't always stop in the middle
  if (scrollRewards) scrollRewards->SetHorizontalPosition(0);
  co_await Seconds(0.1f);
  // The target is the winner's place plus or minus at most 0.4: place 5 gives a stop between 4.6
  // and 5.4, which still belongs to entry 5.
  if (dragSnaper)
    dragSnaper->Snap(static_cast<float>(winner_) + engine::Client::Current().random.Float(-spread, spread));
  co_await Seconds(0.1f);
  while (dragSnaper && !dragSnaper->EndSnap()) co_await Seconds(0.1f);
  co_await Seconds(1);
  // The box is told of the end only after the strip has stopped and stood for a second.
  dataLootBox_->OnComplete();
  UTExtensions::SafeAnimate(viewArrow, UIAnimationEvent::Close);
  if (!UTExtensions::SafeAnimate(viewProcessing, UIAnimationEvent::Close)) Switch(panelProcessing, false);
  ShowPanelGotten();
  // The strip goes back to its start, ready for another spin.
  if (scrollRewards) scrollRewards->SetHorizontalPosition(0);
}

// The prize

DataUnitTraffic* WindowLootBoxProcessingTraffic::WonCar() {
  // Null means that the prize isn't a car or that its data wasn't found. Callers use this to
  // choose between the car and the money display.
  if (!gottenReward_ || gottenReward_->ResourceType() != ReferenceType::Units) return nullptr;
  auto* cars = GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  return cars ? As<DataUnitTraffic>(cars->Find(gottenReward_->ResourceId())) : nullptr;
}

void WindowLootBoxProcessingTraffic::ShowPanelGotten() {
  // Filled before the panel is switched on, so that the last prize isn't seen on it.
  UpdatePanelGotten();
  Switch(panelGotten, true);
  if (!UTExtensions::SafeAnimate(viewGotReady, UIAnimationEvent::Delay)) ShowButtons();
}

void WindowLootBoxProcessingTraffic::ShowButtons() {
  const bool isLast = dataLootBox_->Opened() < 1;
  Switch(buttonOk, true);
  Switch(buttonSelect, WonCar() && dataLootBox_->Got() > 0);
  // An advert is offered once no found boxes are left. With additionalADS_ set, the count starts
  // at 2: the first advert clears the flag and leaves 1, the second leaves 0 and the button stays
  // off.
  Switch(buttonADS, (additionalADS_ || rouletesCount_ > 0) && isLast);
  PlayGotSound();
}

void WindowLootBoxProcessingTraffic::UpdatePanelGotten() {
  const std::string order = gottenReward_->TextLeft(), rarity = gottenReward_->TextRight();
  DataUnitTraffic* car = WonCar();
  // For a car, the key comes from its own rarity number; for other prizes it is the right text of
  // the prize. The plate and background colours add "_plate" and "_bg" to it.
  const std::string key = car ? rareKey + std::to_string(car->Rare()) : rarity;
  ExtensionMethods::SafeSetSprite(imageRewardIcon, gottenReward_->GetIcon({}));
  if (ReferenceName* resource = gottenReward_->ReferenceResource())
    ExtensionMethods::SafeSetText(textRewardName, ExtensionMethods::Translate(resource->GetString({"name"})));
  ExtensionMethods::SafeSetText(textRewardOrder, order.empty() ? "" : ExtensionMethods::Translate(order));
  Switch(rewardOrderPlace, !order.empty());
  ExtensionMethods::SafeSetColor(rewardOrderPlace, SchemeColor(key + "_plate", greyPlate));
  ExtensionMethods::SafeSetText(textRewardType, key.empty() ? "" : ExtensionMethods::Translate(key));
  const engine::Color white = engine::Color::White();
  ExtensionMethods::SafeSetColor(textRewardType, car ? SchemeColor(key, white) : white);
  ExtensionMethods::SafeSetColor(imageRewardBG, SchemeColor(key + "_bg", greyPlate));
  // Unlike the main background, this one takes the rarity text of the prize even for a car.
  ExtensionMethods::SafeSetColor(imagePreRewardBG, car ? SchemeColor(rarity + "_bg", greyPlate) : greyPlate);
  Switch(charactersPlace, car);
  if (car) UpdateCharacters(car);
  Switch(moneyAmountText, !car);
  if (!car) ExtensionMethods::SafeSetText(moneyAmountText, "+" + granted_->GetAmountString(Payer()));
  // The caption matches OnOkClick: the button opens the next found box while there is one, and
  // closes the window otherwise.
  ExtensionMethods::SafeSetText(
      textButtonOk, ExtensionMethods::Translate(dataLootBox_->Opened() < 1 ? "caption_ok" : "label_again"));
}

void WindowLootBoxProcessingTraffic::UpdateCharacters(DataUnitTraffic* car) {
  if (!charactersPlace) return;
  // The lines belong to the last car and are made anew for this one.
  ListItem::DestroyAll(itemsCharacter_);
  for (DataSettingTraffic* line : car->SettingsGrades->ItemsOf<DataSettingTraffic>()) {
    const ReferenceUnitGradeTraffic* grade = line->CurrentGrade();
    // A setting without a current grade, or with a grade that lists nothing, gets no line. Of a
    // longer list, the first entry is shown.
    if (!grade || grade->settings->list.empty()) continue;
    Setting* stat = grade->settings->list.front();
    itemsCharacter_.push_back(ExtensionMethods::Create<TRAFFIC::ItemCharacterViewTraffic>(
        UIItemType::ItemCharacterView, charactersPlace,
        {stat->Icon(), stat->value->current, line->Reference()->GetString({"name"}), stat->settingName}));
  }
}

void WindowLootBoxProcessingTraffic::PlayGotSound() {
  DataUnitTraffic* car = WonCar();
  // The order decides: a new car with rarity 3 gets the legend sound, not the one for new cars. A
  // missing or empty sound falls back to the default one.
  SoundGetter* sound = !car              ? defaultGotSound
                       : car->Rare() > 2 ? legendRareSounds
                       : isNew_          ? newCarGotSounds
                                         : commonRareSounds;
  ExtensionMethods::SafePlay(sound && !sound->IsEmpty() ? sound : defaultGotSound.Get());
}

// The buttons. Each of them may be clicked again during its press.

void WindowLootBoxProcessingTraffic::OnOkClick() {
  if (!buttonOk->object->IsActiveSelf()) return;
  // With found boxes left, the next round starts as after a watched advert, but without one.
  if (dataLootBox_->Opened() > 0) return OnADSComplete(true);
  Close();
}

void WindowLootBoxProcessingTraffic::OnADSClick() {
  if (!dataLootBox_ || !buttonADS->object->IsActiveSelf()) return;
  // The spin is counted at the click, before the advert has given its result.
  rouletesCount_--;
  anotherReward->Pay(Payer(), {this, &WindowLootBoxProcessingTraffic::OnADSComplete}, 1);
}

void WindowLootBoxProcessingTraffic::OnADSComplete(bool success) {
  // The result of the advert may come after the window has left the screen.
  if (!onScreen) return;
  if (!success) return ExtensionsBase::Reaction(StaticType::UI, Message::Warning);
  additionalADS_ = false;
  // With no found box left, the next draw is bought as ADS; otherwise it is bought as None.
  priceBase_ = dataLootBox_->Opened() < 1 ? PriceBase::ADS : PriceBase::None;
  Switch(buttonADS, false);
  Switch(buttonOk, false);
  Switch(buttonSelect, false);
  // The won panel closes while the strip already starts. It is switched off when its animation
  // ends, or here if there is none.
  if (!UTExtensions::SafeAnimate(viewGotReady, UIAnimationEvent::Close)) Switch(panelGotten, false);
  ShowPanelProcessing();
}

void WindowLootBoxProcessingTraffic::OnSelectClick() {
  ExtensionsBase::Reaction(StaticType::UI, Message::SelectUnit, {WonCar()});
  Switch(buttonSelect, false);
  // The line that named the rarity now confirms the choice.
  ExtensionMethods::SafeSetText(textRewardType, ExtensionMethods::Translate("taxi_selected"));
}

void WindowLootBoxProcessingTraffic::OnViewAnimationComplete(UTView* source, UIAnimationEvent event) {
  // An animation that ends off screen mustn't start the next step, such as a draw that buys a box.
  if (!onScreen) return;
  // From here one end leads to the next: the closed box's Close starts the strip, whose Delay
  // leads to Open and whose Open leads to the draw. The won panel's Delay leads to its Open.
  if (source == viewOpen && event == UIAnimationEvent::Close) {
    Switch(panelOpen, false);
    ShowPanelProcessing();
  } else if (source == viewProcessing && event == UIAnimationEvent::Delay) {
    viewProcessing->PlayAnimation(UIAnimationEvent::Open);
  } else if (source == viewProcessing && event == UIAnimationEvent::Open) {
    UTExtensions::SafeAnimate(viewArrow, UIAnimationEvent::Open);
    ExtensionMethods::SafePlay(soundLootBoxOpen);
    // The box is bought only now, when the strip is fully open.
    RewardChooseRandomiser();
  } else if (source == viewProcessing && event == UIAnimationEvent::Close) {
    Switch(panelProcessing, false);
  } else if (source == viewGotReady && event == UIAnimationEvent::Delay) {
    viewGotReady->PlayAnimation(UIAnimationEvent::Open);
    // The buttons appear as the panel begins to open, not at the end of that animation.
    ShowButtons();
  } else if (source == viewGotReady && event == UIAnimationEvent::Close) {
    Switch(panelGotten, false);
  }
}

void WindowLootBoxProcessingTraffic::Describe(engine::Type& type) {
  using Window = WindowLootBoxProcessingTraffic;
  // In this method Window is the alias above, while elsewhere in the class it names the base.
  type.Field("timeScaleAnimations", &Window::timeScaleAnimations);
  type.Field("panelOpen", &Window::panelOpen);
  type.Field("panelProcessing", &Window::panelProcessing);
  type.Field("panelGotten", &Window::panelGotten);
  type.Field("viewOpen", &Window::viewOpen);
  type.Field("viewProcessing", &Window::viewProcessing);
  type.Field("viewGotReady", &Window::viewGotReady);
  type.Field("lootboxImage", &Window::lootboxImage);
  type.Field("buttonOpen", &Window::buttonOpen);
  type.Field("itemsResourcePlace", &Window::itemsResourcePlace);
  type.Field("itemsRewardsPlace", &Window::itemsRewardsPlace);
  type.Field("scrollRewards", &Window::scrollRewards);
  type.Field("dragSnaper", &Window::dragSnaper);
  type.Field("arrowTransform", &Window::arrowTransform);
  type.Field("viewArrow", &Window::viewArrow);
  type.Field("imageRewardIcon", &Window::imageRewardIcon);
  type.Field("imageRewardBG", &Window::imageRewardBG);
  type.Field("imagePreRewardBG", &Window::imagePreRewardBG);
  type.Field("textRewardName", &Window::textRewardName);
  type.Field("textRewardType", &Window::textRewardType);
  type.Field("textRewardOrder", &Window::textRewardOrder);
  type.Field("rewardOrderPlace", &Window::rewardOrderPlace);
  type.Field("charactersPlace", &Window::charactersPlace);
  type.Field("moneyAmountText", &Window::moneyAmountText);
  type.Field("textButtonOk", &Window::textButtonOk);
  type.Field("buttonOk", &Window::buttonOk);
  type.Field("buttonADS", &Window::buttonADS);
  type.Field("buttonSelect", &Window::buttonSelect);
  type.Field("anotherReward", &Window::anotherReward);
  type.Field("soundLootBoxOpen", &Window::soundLootBoxOpen);
  type.Field("commonRareSounds", &Window::commonRareSounds);
  type.Field("legendRareSounds", &Window::legendRareSounds);
  type.Field("newCarGotSounds", &Window::newCarGotSounds);
  type.Field("defaultGotSound", &Window::defaultGotSound);
}
ENGINE_TYPE(WindowLootBoxProcessingTraffic)

}  // namespace Morvik::UI::SKELVANE
