/*
 * Runs one plot of the garden: it turns taps, swipes and held presses into planting, buying seeds,
 * collecting income or harvesting, and shows the state of its record. Initialize subscribes to the
 * record, the gold and the bonus sun, and their events lead back into the methods that redraw the
 * plot. OnClick is the one way in for taps and decides by harvest mode, plant and garden mode, in
 * that order. EachFrame advances the income, its bar and the repeated press. The amount in
 * pcmValue_ ties the rest together: it sets the price shown, whether the plot counts as
 * affordable, and how many seeds a tap buys.
 */
#include "projects/farm/board/ItemSlot.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/board/PlantPair.h"
#include "projects/farm/board/SlotAnimations.h"
#include "projects/farm/data/PopupType.h"
#include "projects/farm/data/plants/DataPlants.h"
#include "projects/farm/data/plots/DataSlotFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

namespace {

// Seconds that have to pass between two taps; SetHarvesting switches to the longer gap for the
// harvest.
constexpr double tapGap = 0.1;
constexpr double harvestTapGap = 0.24;

std::string Short(double number) { return ExtensionMethods::ToFormatNumberFarm(number, 3); }

}  // namespace

void ItemSlot::Init() {
  ListItem::Init();
  // Remembers where the coin rests before a hop has moved it; LaunchIconAnimation puts it back to
  // this height.
  if (coin) coinYPosition_ = static_cast<int32_t>(coin->rectangle->AnchoredPosition().y);
}

void ItemSlot::Initialize(const Params& parameters) {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  // Comes before the rest because DataPlant() and the other calls below read the record.
  dataSlot_ = parameters.Get<DataSlotFarm>();
  dataSlot_->OnStateChange.Add(this, &ItemSlot::ToggleVisualState);
  dataSlot_->OnPlantAdded.Add(this, &ItemSlot::OnPlantAdded);
  dataSlot_->OnSeedsAdded.Add(this, &ItemSlot::OnSeedsAdded);
  dataSlot_->OnIncomeIncreased.Add(this, &ItemSlot::OnIncomeIncreased);
  dataSlot_->OnLocalIntervalModChanged.Add(this, &ItemSlot::Shake);
  dataSlot_->OnLocalProfitsModChanged.Add(this, &ItemSlot::Shake);
  dataSlot_->OnClear.Add(this, &ItemSlot::OnClear);
  // New gold changes what can be afforded, and with it the amount for PCM_Max.
  Gold()->OnChangedItem.Add(this, &ItemSlot::UpdatePCMValue);
  // Called after the listeners are added, so that a change of state already reaches
  // ToggleVisualState.
  ToggleProperState();
  Farm()->BonusSun()->OnChangedItem.Add(this, &ItemSlot::ToggleProperState);
  // An empty plot is done here; OnPlantAdded does the rest once something is planted.
  if (!DataPlant()) return;

  ShowIncomeBar();
  ListenToPlant();
  if (dataSlot_->IncomeReady() > 0) LaunchIconAnimation();
  UpdateUI();
  // Called directly, since no event reports the seeds that were there before.
  OnSeedsAdded();
  PlantImages();
}

DataFarm* ItemSlot::Farm() {
  if (!farm_) farm_ = GetDatas<DataFarm>(ReferenceType::Farm);
  return farm_;
}

DataResource* ItemSlot::Gold() {
  if (!gold_) gold_ = GetData<DataResource>(ReferenceType::Resources, "resources.gold");
  return gold_;
}

// Null on an empty plot and also before Initialize has set the record, so callers can ask at any
// time.
DataPlant* ItemSlot::DataPlant() { return dataSlot_ ? dataSlot_->DataPlant() : nullptr; }

void ItemSlot::WhenEnabled() {
  if (!DataPlant()) return;
  // Catches up on the income before showing it, as EachFrame does in each frame.
  dataSlot_->UpdateIncome();
  UpdateUI();
}

void ItemSlot::EachFrame() {
  const float seconds = engine::Client::Current().clock.Delta();
  // Counts on empty plots too, because OnClick measures its gap with it there as well.
  currentIntervalBetweenClicks_ += seconds;
  if (!DataPlant()) return;
  // A cycle of four seconds: the label shows the number of seeds for three and the amount of the
  // next purchase for one.
  if (pcmMode_ == PlantCountMode::PCM_Max) {
    pcmMaxTime_ += seconds;
    if (pcmMaxTime_ > 3) UpdateUI();
    if (pcmMaxTime_ > 4) {
      // Reset before the redraw, because UpdateUI decides by this time which of the two it shows.
      pcmMaxTime_ = 0;
      UpdateUI();
    }
  }
  dataSlot_->UpdateIncome();
  // Of a shorter interval, a bar would only flicker.
  if (dataSlot_->IncomeInterval() > 0.3) {
    ShowIncomeBar();
  } else {
    incomeProgressBarBgr->object->SetActive(false);
  }
  RepeatHeldPress(seconds);
}

// While a press is held, counts down to the next tap and makes each wait shorter than the last.
// With a wait of 0.5, a minimum of 0.1 and a speed of 0.25, the next ones are 0.4 and 0.325; they
// come closer to the minimum but don't go below it.
void ItemSlot::RepeatHeldPress(float seconds) {
  if (!holdMode_) return;
  holdModeValue->Increment(-seconds);
  if (holdModeValue->current > 0) return;
  OnClick();
  const float max = holdModeValue->max;
  const float next = std::max(holdModeMin, max - (max - holdModeMin) * holdModeSpeed);
  // Both numbers are set, since the next step is worked out from the maximum.
  holdModeValue->Set(next, next);
}

void ItemSlot::ResetHoldMode() {
  holdMode_ = false;
  // Without this, the next hold would begin at the fast pace that the last one had reached.
  holdModeValue->Set(holdModeMax, holdModeMax);
}

// Taps

void ItemSlot::OnPointerDown() {
  // The tap comes before hold mode starts, so it still has to keep the gap between clicks that
  // OnClick waives for held presses.
  OnClick();
  if (mode_ == GardenMode::AddPlants) holdMode_ = true;
}

void ItemSlot::OnPointerEnter() {
  const auto& input = engine::Client::Current().Of<engine::Input>();
  // Lets a pressed pointer swipe across the garden and act on each plot it enters. Empty plots are
  // passed over, so a swipe doesn't open the page for picking a plant.
  if (!input.IsHeld(engine::Key::Primary) || !DataPlant()) return;
  // Set before the tap, unlike in OnPointerDown: a swipe that buys seeds isn't held up by the gap.
  if (mode_ == GardenMode::AddPlants) holdMode_ = true;
  // A finger comes over the plot in the frame in which it presses it.
  if (!input.HasTouchScreen() || !input.WasPressed(engine::Key::Primary)) OnClick();
}

void ItemSlot::OnClick() {
  // A tap that comes too early is dropped and doesn't start the gap over.
  if (!holdMode_ && currentIntervalBetweenClicks_ < intervalBetweenClicks) return;
  currentIntervalBetweenClicks_ = 0;
  // Counts each accepted tap, whether or not it does something below.
  Farm()->AddSwipe();
  // Harvest mode goes first, so a planted plot neither sells seeds nor pays income meanwhile.
  if (harvestMode_) return HarvestOne();
  if (DataPlant()) return TapPlanted();
  if (mode_ != GardenMode::Income) return;
  // The record travels along, because the card that is tapped on that page sets the plant on it.
  if (dataSlot_->State() == SlotState::Enabled) return FarmPages::Request({Page::PickPlant, dataSlot_.Get()});
  // Only the sun keeps it closed.
  if (Farm()->IsBonusSunActive() && Gold()->Value() >= dataSlot_->AddSeedsPrice(Payer(), 1))
    ExtensionsBase::Reaction(StaticType::UI, Message::NewPopup, {PopupType::Sunny});
}

void ItemSlot::TapPlanted() {
  if (mode_ == GardenMode::AddPlants) BuySeeds();
  if (mode_ == GardenMode::Income) CollectIncome();
  // Redraws even when the purchase or the collection came to nothing.
  UpdateUI();
}

void ItemSlot::BuySeeds() {
  // All or nothing: if the whole amount can't be paid, no seeds are bought.
  if (!dataSlot_->Reference()->price->Check(Payer(), pcmValue_)) return;
  dataSlot_->AddSeeds(pcmValue_, Payer(), false);
  // The new count of seeds changes the amount for the next purchase, as with PCM_10 or PCM_Max.
  UpdatePCMValue();
  // If the purchase reached a milestone, Shake has already played its sound during AddSeeds, and
  // the usual one is left out. The flag is then cleared for the next purchase.
  if (!milestoneSound_) PlaySound(soundAddPlants);
  milestoneSound_ = false;
}

void ItemSlot::CollectIncome() {
  // Collects only if something is ready, and goes on only if something was really collected;
  // otherwise there is no sound and no coin.
  if (dataSlot_->IncomeReady() <= 0 || dataSlot_->CollectReadyIncome() <= 0) return;
  PlaySound(DataPlant()->Reference()->soundHarvest);
  CollectAnimation();
  ExtensionsBase::Reaction(StaticType::UI, Message::IncomeCollected, {coin.Get(), this});
}

void ItemSlot::HarvestOne() {
  if (animations->Items().empty()) return;
  PlaySound(soundCartHarvest);
  const Ref<PlantPair> pair = ExtensionMethods::GetAtRandom(animations->Items(), 0, INT32_MAX, true);
  ExtensionsBase::Reaction(StaticType::UI, Message::HarvestAnimation, {pair.Get()});
  // Asked after the pick, so that the message tells whether this plot still has something to
  // harvest.
  const bool isEmpty = animations->Items().empty();
  ExtensionsBase::Reaction(StaticType::UI, Message::SlotHarvested,
                           {dataSlot_->Reference()->group, this, isEmpty});
}

// Modes and seasons

void ItemSlot::ChangeMode(GardenMode mode) {
  // Set first, because the redraw started below picks the ground by this mode.
  mode_ = mode;
  if (pcmMode_ == PlantCountMode::PCM_Max) UpdatePCMValue();
  dataSlot_->ChangeMode(mode);
  ToggleProperState();
}

void ItemSlot::ChangePCMMode(PlantCountMode mode) {
  pcmMode_ = mode;
  // An empty plot only remembers the mode.
  if (!DataPlant()) return;
  // Starts the cycle of the label over, with the number of seeds.
  pcmMaxTime_ = 0;
  UpdatePCMValue();
}

void ItemSlot::Reaction(Message message, const Params&) {
  if (message == Message::ToHarvest) {
    SetHarvesting(true);
    emptyGO->SetActive(false);
  }
  if (message == Message::NextSeason) {
    // Harvest mode has to end before the state is worked out again: while it lasts,
    // ToggleVisualState keeps the empty face hidden.
    SetHarvesting(false);
    ToggleProperState();  // the record may have been cleared before
  }
  if (message == Message::TranslateAll) UpdatePCMValue();  // with the numbers of the new language
}

void ItemSlot::SetHarvesting(bool harvesting) {
  harvestMode_ = harvesting;
  intervalBetweenClicks = harvesting ? harvestTapGap : tapGap;
  // These signs are hidden by their scale, not by being switched off. Whether they are active
  // keeps changing, as ShowIncomeBar and LaunchIconAnimation set it, and would bring them back in
  // the middle of the harvest.
  const engine::Vector3 scale = engine::Vector3::One() * (harvesting ? 0.f : 1.f);
  for (engine::Transform* sign : {coin->transform, incomeLabel->transform, incomeProgressBarBgr->transform})
    sign->SetLocalScale(scale);
}

// Changes of the record

void ItemSlot::ToggleProperState() { dataSlot_->ToggleProperState(Payer(), pcmValue_); }

// Shows at most one of the three faces: the empty plot with its starting price, the one that takes
// seeds, or the normal one. The ground comes last, as it depends on the state too.
void ItemSlot::ToggleVisualState() {
  const SlotState state = dataSlot_->State();
  const bool isEmpty = state == SlotState::Disabled || state == SlotState::Enabled;
  const bool takesSeeds = state == SlotState::PlantOn || state == SlotState::PlantOff;
  emptyGO->SetActive(isEmpty && !harvestMode_);
  plantGO->SetActive(takesSeeds);
  normalGO->SetActive(state == SlotState::Normal);
  if (isEmpty) startPriceLabel->SetText(Short(dataSlot_->AddSeedsPrice(Payer(), 1)));
  if (takesSeeds) ShowSeedsFace(state == SlotState::PlantOn);
  ToggleGroundSprite();
}

// A purchase that can't be paid is greyed and its labels are faded. UpdateUI changes the colour of
// the count later but keeps this alpha.
void ItemSlot::ShowSeedsFace(bool isAffordable) {
  const engine::Color tint = isAffordable ? engine::Color::White() : engine::Color{0.6f, 0.6f, 0.6f, 1};
  for (engine::Image* image : {plantGOPriceBgr.Get(), plantGOIcon.Get(), plantGOBgr.Get()})
    image->color = tint;
  countLabel->color.a = priceLabel->color.a = isAffordable ? 1 : 0.3f;
  priceLabel->SetText(Short(dataSlot_->AddSeedsPrice(Payer(), pcmValue_)));
}

void ItemSlot::ToggleGroundSprite() {
  const Morvik::DataPlant* plant = DataPlant();
  const bool addsPlants = mode_ == GardenMode::AddPlants;
  const bool isWater = plant && DataPlant()->Reference()->water;
  std::string name;
  // Water goes before the level, so a plant in water has the same ground at each level.
  if (isWater) {
    name = "pound";
  } else if (plant) {
    // There are five beds: a plant at level 6 still stands on bed_4.
    name = "bed_" + std::to_string(std::clamp(plant->Level(), 0, 4));
  } else {
    // While plants are being added, an enabled empty plot looks locked as well, in line with
    // OnClick, which ignores it in that mode.
    name = !addsPlants && dataSlot_->State() == SlotState::Enabled ? "slot_unlocked" : "slot_locked";
  }
  // A planted plot shows no ground while seeds are being bought.
  ground->object->SetActive(!plant || !addsPlants);
  ground->SetOverrideSprite(ResourcesLoader()->Load<engine::Sprite>("UI/Icons/Bg/image_" + name));
  ground->rectangle->SetAnchoredPosition({-4, isWater ? 15.f : -6.f});
}

// Keeps one listener on one plant: the same plant isn't added twice, and a former one is left
// before the new one is joined. Both callers run when a plant is on the plot.
void ItemSlot::ListenToPlant() {
  if (listenedPlant_ == DataPlant()) return;
  if (listenedPlant_) listenedPlant_->OnLevelUp.Remove(this, &ItemSlot::ToggleGroundSprite);
  listenedPlant_ = DataPlant();
  listenedPlant_->OnLevelUp.Add(this, &ItemSlot::ToggleGroundSprite);
}

void ItemSlot::OnPlantAdded() {
  ToggleGroundSprite();
  PlaySound(soundFirstPlant);
  ListenToPlant();
  PlantImages();
  UpdateUI();
}

void ItemSlot::OnSeedsAdded() {
  // Fills the bar between the two nearest thresholds: with 30 seeds between 25 and 50 it stands at
  // 0.2. When there is no higher threshold, it is full.
  const auto [lower, upper] = dataSlot_->GetClosestModCount();
  const auto seeds = static_cast<double>(dataSlot_->SeedsCount());
  bar->SetFillAmount(upper > lower ? static_cast<float>((seeds - lower) / (upper - lower)) : 1);
}

void ItemSlot::OnIncomeIncreased() {
  LaunchIconAnimation();
  UpdateUI();
}

void ItemSlot::OnClear() {
  coin->object->SetActive(false);
  incomeLabel->SetText("");
  // Works out the state of the emptied record, which brings the plot's face up to date.
  ToggleProperState();
  animations->Clear();
  // The pairs are gone from the plot, so none may still count as jumping.
  animatingPairs_.clear();
}

void ItemSlot::Shake() {
  // Tells BuySeeds, which may be the one that set this off, to leave out its own sound.
  milestoneSound_ = true;
  PlaySound(soundMilestone);
}

// What it shows

void ItemSlot::UpdatePCMValue() {
  const int64_t seeds = dataSlot_->SeedsCount();
  if (pcmMode_ == PlantCountMode::PCM_1) pcmValue_ = 1;
  // Fills up to the next full ten: 13 seeds ask for 7 more, and 20 ask for 10.
  if (pcmMode_ == PlantCountMode::PCM_10) pcmValue_ = 10 - seeds % 10;
  if (pcmMode_ == PlantCountMode::PCM_Max) {
    // The lists follow each other and aren't sorted together.
    const ReferencePlants* plants = Farm()->Plants()->Reference();
    std::vector<int32_t> thresholds = plants->plantCountIntervalsMods;
    thresholds.insert(thresholds.end(), plants->plantCountProfitMods.begin(),
                      plants->plantCountProfitMods.end());
    const auto next = std::ranges::find_if(thresholds, [&](int32_t count) { return count > seeds; });
    // With 20 seeds and 25 as the threshold found, the amount is 5. When each threshold is passed,
    // the amount from before stays as the starting point.
    if (next != thresholds.end()) pcmValue_ = *next - seeds;
    IPrice* price = dataSlot_->Reference()->price;
    // If the way to the threshold is too dear, takes as many as can be paid for.
    if (!price->Check(Payer(), pcmValue_)) pcmValue_ = price->GetMaximumCount(Payer());
    // That may be none at all, but the label and the price need at least one seed to show.
    pcmValue_ = std::max<int64_t>(pcmValue_, 1);
  }
  // Whether the plot counts as affordable depends on the amount, so the state is worked out again
  // after it.
  ToggleProperState();
  UpdateUI();
}

void ItemSlot::UpdateUI() {
  // True only in the last second of the cycle that EachFrame runs for PCM_Max.
  const bool showsPurchase = pcmMaxTime_ > 3 && pcmMaxTime_ < 4;
  countLabel->SetText(showsPurchase ? "+" + std::to_string(pcmValue_)
                                    : std::to_string(dataSlot_->SeedsCount()));
  // The new colour would overwrite the fading that ShowSeedsFace gave the label, so its alpha is
  // put back.
  const float alpha = countLabel->color.a;
  countLabel->color = showsPurchase ? colorAdded : colorSeeds;
  countLabel->color.a = alpha;
  priceLabel->SetText(Short(dataSlot_->AddSeedsPrice(Payer(), pcmValue_)));
  const double income = dataSlot_->IncomeReady();
  incomeLabel->SetText(income == 0 ? "" : Short(income));
}

void ItemSlot::ShowIncomeBar() {
  // From the start on, a little of it is seen.
  const auto progress = static_cast<float>(dataSlot_->IncomeProgressPercent());
  // A progress of 0.01 already fills about 0.11 of the bar, half fills 0.55, and 1 fills it all.
  // Exactly 0 stays 0 and hides the bar.
  const float fill = progress == 0 ? 0 : progress * 0.9f + 0.1f;
  incomeProgressBar->SetFillAmount(fill);
  incomeProgressBarBgr->object->SetActive(fill > 0);
}

void ItemSlot::PlantImages() {
  const ReferencePlant* plant = DataPlant()->Reference();
  const std::string icon = DataPlant()->Reference()->Icon();
  std::string shadow = icon;
  // The path of the shadow is that of the icon with each "icon" replaced: "icon_x" becomes
  // "shadow_x". The search goes on from the replaced spot and ends, since "shadow" doesn't contain
  // the word again.
  for (size_t at = shadow.find("icon"); at != std::string::npos; at = shadow.find("icon", at))
    shadow.replace(at, 4, "shadow");
  auto* sprite = ResourcesLoader()->Load<engine::Sprite>(icon);
  plantIcon->SetOverrideSprite(sprite);
  // CloneAnimation copies this template, so it has to follow the plant that is on the plot.
  plantImageTemplate->SetSprite(sprite);
  shadowImageTemplate->SetSprite(ResourcesLoader()->Load<engine::Sprite>(shadow));
  // On water the shadow is fainter.
  shadowImageTemplate->color.a = plant->water ? 0.2f : 0.6f;
  animations->PlantImages(DataPlant());
  animations->PlantFences(DataPlant());
}

// Registers by name the fields that are set from outside and the pointer handlers, which the
// plot's own code doesn't call.
void ItemSlot::Describe(engine::Type& type) {
  type.Field("incomeLabel", &ItemSlot::incomeLabel);
  type.Field("countLabel", &ItemSlot::countLabel);
  type.Field("colorSeeds", &ItemSlot::colorSeeds);
  type.Field("colorAdded", &ItemSlot::colorAdded);
  type.Field("priceLabel", &ItemSlot::priceLabel);
  type.Field("startPriceLabel", &ItemSlot::startPriceLabel);
  type.Field("incomeProgressBar", &ItemSlot::incomeProgressBar);
  type.Field("incomeProgressBarBgr", &ItemSlot::incomeProgressBarBgr);
  type.Field("bar", &ItemSlot::bar);
  type.Field("ground", &ItemSlot::ground);
  type.Field("box", &ItemSlot::box);
  type.Field("coin", &ItemSlot::coin);
  type.Field("expIcon", &ItemSlot::expIcon);
  type.Field("plantIcon", &ItemSlot::plantIcon);
  type.Field("plantGOBgr", &ItemSlot::plantGOBgr);
  type.Field("plantGOPriceBgr", &ItemSlot::plantGOPriceBgr);
  type.Field("plantGOIcon", &ItemSlot::plantGOIcon);
  type.Field("normalGO", &ItemSlot::normalGO);
  type.Field("plantGO", &ItemSlot::plantGO);
  type.Field("emptyGO", &ItemSlot::emptyGO);
  type.Field("plantImageTemplate", &ItemSlot::plantImageTemplate);
  type.Field("shadowImageTemplate", &ItemSlot::shadowImageTemplate);
  type.Field("harvestParent", &ItemSlot::harvestParent);
  type.Field("soundCartHarvest", &ItemSlot::soundCartHarvest);
  type.Field("soundMilestone", &ItemSlot::soundMilestone);
  type.Field("soundAddPlants", &ItemSlot::soundAddPlants);
  type.Field("soundFirstPlant", &ItemSlot::soundFirstPlant);
  type.Field("animations", &ItemSlot::animations);
  type.Field("holdModeMax", &ItemSlot::holdModeMax);
  type.Field("holdModeMin", &ItemSlot::holdModeMin);
  type.Field("holdModeSpeed", &ItemSlot::holdModeSpeed);
  type.Field("holdModeValue", &ItemSlot::holdModeValue);
  type.Field("intervalBetweenClicks", &ItemSlot::intervalBetweenClicks);
  type.Method("OnPointerDown", &ItemSlot::OnPointerDown);
  type.Method("OnPointerUp", &ItemSlot::OnPointerUp);
  type.Method("OnPointerEnter", &ItemSlot::OnPointerEnter);
  type.Method("OnPointerExit", &ItemSlot::OnPointerExit);
}
ENGINE_TYPE(ItemSlot)

}  // namespace Morvik
