/*
 * Runs a wheel whose prizes are skins that the player lacks. Showing the page fills the rows of
 * the loot box, and then UpdateInfo shows icons and price and decides whether a spin is on offer.
 * A spin draws its reward first and then steers the light to that row, so the animation doesn't
 * decide the result. Price and reward change hands after the light has stopped. A waiting routine
 * blinks the same lights and gives way to a spin.
 */
#include "projects/hero/screens/prizes/WindowFortuneHero.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/boxes/DataLootBox.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Toggle.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowFortuneHero::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(startFortune, this, &WindowFortuneHero::OnStartRotation);
  UTExtensions::SafeSetPress(closeButton, this, &WindowFortuneHero::OnCloseClick);
  dataRoulette_ = GetData<DataLootBox>(ReferenceType::LootBoxes, rouletteId);
  dataGold_ = GetData<DataResource>(ReferenceType::Resources, resourceGoldId);
  if (dataRoulette_) dataRoulette_->OnChangedItem.Add(this, &WindowFortuneHero::UpdateInfo);
  if (dataGold_) dataGold_->OnChangedItem.Add(this, &WindowFortuneHero::UpdateInfo);
}

// The buttons are unlocked first because a spin that was cut off by hiding has left them locked.
// The rows must be filled before UpdateInfo, which reads their icons and hasPrizes_.
void WindowFortuneHero::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  SetButtons(true);
  FillRoulettePage();
  UpdateInfo();
}

void WindowFortuneHero::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  // Who leaves a turning wheel pays nothing and wins nothing.
  spin_.Stop();
}

void WindowFortuneHero::OnCloseClick() {
  if (onScreen) ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {pageOnClose});
}

// Fewer skins than rows are repeated in turn: three skins on eight rows give 0, 1, 2, 0, 1, 2, 0,
// 1. Without skins the rows keep what they had and hasPrizes_ turns off the spin.
void WindowFortuneHero::FillRoulettePage() {
  DataUnitsHero* units = HeroScreens::Units();
  if (!units || !dataRoulette_) return;
  const auto& rows = dataRoulette_->Reference()->rewards->items;
  const std::vector<Ref<DataUnitHero>> skins = units->DrawUnowned(rows.size());
  hasPrizes_ = !skins.empty();
  for (size_t i = 0; i < rows.size() && hasPrizes_; i++)
    rows[i]->SetResourceId(skins[i % skins.size()]->ReferenceId());
}

void WindowFortuneHero::UpdateInfo() {
  // What the next spin costs is no news while he waits for the prize of this one.
  if (!onScreen || !dataRoulette_ || IsSpinning()) return;
  ReferenceLootBox* wheel = dataRoulette_->Reference();
  const std::vector<Ref<IPrice>> rewards = wheel->rewards->Rewards();
  for (size_t i = 0; i < rewards.size(); i++) {
    if (i < sectorIcons.size() && hasPrizes_)
      ExtensionMethods::SafeSetSprite(sectorIcons[i], rewards[i]->Icon());
    if (i < sectorToggles.size()) sectorToggles[i]->interactable = false;
  }
  RestartWaiter();

  const double price = wheel->price->GetAmount(Payer(), 1);
  const bool canPay = wheel->price->Check(Payer(), 1);
  ExtensionMethods::SafeSetText(rollCostText, engine::ToText(price));
  // The gold still missing: a price of 100 with 30 gold in hand gives 70.
  if (dataGold_) ExtensionMethods::SafeSetText(rollInAmountText, engine::ToText(price - dataGold_->Value()));
  // Just one of these three is shown: the spin button, the missing gold, or the note that all is
  // owned.
  ExtensionMethods::SafeSetGOstate(startFortune, hasPrizes_ && canPay);
  ExtensionMethods::SafeSetGOstate(rollInInfoPlace, hasPrizes_ && !canPay);
  ExtensionMethods::SafeSetGOstate(allOwnedPlace, !hasPrizes_);
}

// While nobody spins, every other light is on, and they take turns.

void WindowFortuneHero::RestartWaiter() {
  wait_.Stop();
  if (IsSpinning() || sectorToggles.empty()) return;
  const bool wasFirstOn = sectorToggles.front()->Value();
  // Turns the pattern round, judging by the first light. If it was on, lights 1 and 3 of four are
  // lit next; if it was off, lights 0 and 2.
  for (size_t i = 0; i < sectorToggles.size(); i++) sectorToggles[i]->SetValue((i % 2 == 1) == wasFirstOn);
  Start(SpinWait(), &wait_);
}

// Lasts for one blink, since RestartWaiter replaces it with a new one. If a spin has begun
// meanwhile, it ends without touching a light.
Routine WindowFortuneHero::SpinWait() {
  co_await Seconds(1);
  RestartWaiter();
}

// The spin

void WindowFortuneHero::OnStartRotation() {
  if (IsSpinning() || !onScreen || !hasPrizes_) return;
  SetButtons(false);
  Start(Spin(), &spin_);
}

// Speeds up, cruises for at least three seconds, then slows down onto the prize. It needs a light
// for each row, because the row number of the reward is compared with the number of the lit
// sector; without a matching light the loops would not end.
Routine WindowFortuneHero::Spin() {
  constexpr double cruiseTime = 3;
  constexpr float crawl = 0.7f;
  const auto& rows = dataRoulette_->Reference()->rewards->items;
  Ref<ReferenceRewardWeight> reward = dataRoulette_->Reference()->rewards->GetOne();
  const auto count = static_cast<int32_t>(sectorToggles.size());
  const auto prize = static_cast<int32_t>(std::find(rows.begin(), rows.end(), reward) - rows.begin());
  Light light;

  while (light.speed < maxRotationSpeed) {
    co_await FrameEnd();
    // Speed changes with each sector, not with each frame. By default it climbs from 4 to 20 in
    // steps of 2, which takes eight sectors.
    if (Step(light)) light.speed += 2 * acceleration;
  }
  // The sector just before the prize, where cruising may end. Adding count keeps it from going
  // negative: with eight lights, prize 0 gives 7.
  const int32_t before = (prize + count - 1) % count;
  for (double time = 0; time < cruiseTime || curentSector_ != before;) {
    co_await FrameEnd();
    Step(light);
    time += engine::Client::Current().clock.Delta();
  }
  // Passing the prize at speed isn't enough; the light must also be slow. With eight lights and
  // the default values the speed is down to 1 after 19 sectors, and the light goes on for six more
  // to rest on the prize at the 25th.
  while (light.speed > 1 || curentSector_ != prize) {
    co_await FrameEnd();
    if (Step(light)) light.speed -= acceleration;
    // Holds the light at a crawl. At zero speed the wait for the next sector would be endless.
    if (light.speed < 1) light.speed = crawl;
  }

  // Comes before the pause, so hiding the page in that second stops the routine but takes nothing
  // back.
  Grant(reward);
  co_await Seconds(1);
  SetButtons(true);
  ExtensionsBase::Reaction(StaticType::UI, Message::SetPage, {Page::Congratulation, Page::Roulette, reward});
}

// Tells whether the light moved in this frame. At speed 4 a sector lasts a quarter of a second.
// Surplus time is dropped, so a long frame moves the light by one sector at most.
bool WindowFortuneHero::Step(Light& light) {
  if (light.gathered < 1 / light.speed) {
    light.gathered += engine::Client::Current().clock.Delta();
    return false;
  }
  SelectNextSector();
  light.gathered = 0;
  return true;
}

void WindowFortuneHero::SelectNextSector() {
  // Also clears what the blink left lit: after one full turn no light but the current one is on.
  sectorToggles[curentSector_]->SetValue(false);
  curentSector_ = (curentSector_ + 1) % static_cast<int32_t>(sectorToggles.size());
  sectorToggles[curentSector_]->SetValue(true);
}

void WindowFortuneHero::Grant(ReferenceRewardWeight* reward) {
  dataRoulette_->Reference()->price->Pay(Payer(), {}, 1);
  reward->Pay(Payer(), {}, 1);
}

// While the wheel turns there is no way out: nobody shall see where it stops before he pays.
void WindowFortuneHero::SetButtons(bool state) {
  enableEsc = state;
  for (engine::Button* button : {startFortune.Get(), closeButton.Get(), adsButton.Get()})
    UTExtensions::SafeSetInteractable(button, state);
}

void WindowFortuneHero::Describe(engine::Type& type) {
  type.Field("closeButton", &WindowFortuneHero::closeButton);
  type.Field("startFortune", &WindowFortuneHero::startFortune);
  type.Field("adsButton", &WindowFortuneHero::adsButton);
  type.Field("rollCostText", &WindowFortuneHero::rollCostText);
  type.Field("sectorToggles", &WindowFortuneHero::sectorToggles);
  type.Field("sectorIcons", &WindowFortuneHero::sectorIcons);
  type.Field("rollInInfoPlace", &WindowFortuneHero::rollInInfoPlace);
  type.Field("rollInAmountText", &WindowFortuneHero::rollInAmountText);
  type.Field("allOwnedPlace", &WindowFortuneHero::allOwnedPlace);
  type.Field("rouletteId", &WindowFortuneHero::rouletteId);
  type.Field("resourceGoldId", &WindowFortuneHero::resourceGoldId);
  type.Field("maxRotationSpeed", &WindowFortuneHero::maxRotationSpeed);
  type.Field("acceleration", &WindowFortuneHero::acceleration);
}
ENGINE_TYPE(WindowFortuneHero)

}  // namespace Morvik
