/*
 * Opens a chest of gold after its cooldown and pays the coins one by one during the show. The
 * payload sets the cooldown and the amount, each frame matches the button to the time left, and a
 * press starts a routine that in turn starts those for the sprites and the coins. coinsLeft_ is
 * the debt they all work on: the coin routine takes from it bit by bit, while hiding, pausing or
 * quitting pays the remainder at once.
 */
#include "projects/hero/screens/prizes/WindowOpenChest.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/hero/player/StepClock.h"
#include "projects/hero/screens/HeroScreens.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowOpenChest::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(openChestButton, this, &WindowOpenChest::OnOpenChestClick);
  UTExtensions::SafeSetPress(closeButton, this, &WindowOpenChest::OnCloseChestButton);
}

void WindowOpenChest::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  requirementChest_ = parameters.Get<RequirementTimeResource>();
  // If the payload yields 0, goldAmount keeps its former value.
  if (const auto amount = parameters.Get<int32_t>(); amount != 0) goldAmount = amount;
  if (!chestOpenSprites.empty()) ExtensionMethods::SafeSetSprite(chestImage, chestOpenSprites.front());
  // The last opening has hidden the button.
  ExtensionMethods::SafeSetGOstate(openChestButton, true);
}

void WindowOpenChest::EachFrame() {
  Window::EachFrame();
  const double wait = requirementChest_ ? requirementChest_->Left() : 0;
  UTExtensions::SafeSetInteractable(openChestButton, wait <= 0);
  const std::string caption = ExtensionMethods::Translate(wait > 0 ? "chest_wait" : "chest_open");
  ExtensionMethods::SafeSetText(openChestCaption,
                                engine::Text::Format(caption, ExtensionMethods::ToTimeFull(wait)));
}

void WindowOpenChest::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  GiveRest();  // a slow device may not have paid all of them yet
  Event(Message::CheckAddMoney, {true});
}

void WindowOpenChest::OnOpenChestClick() {
  DebugTools::Log(this, DebugSubject::PROG, "OnTweenOpenChestButton");
  // Coins still owed mean that an earlier press is being carried out.
  const bool isOpening = coinsLeft_ > 0;
  if (!onScreen || isOpening || !requirementChest_ || requirementChest_->Left() > 0) return;
  ExtensionMethods::SafeSetGOstate(openChestButton, false);
  Start(GiftGiverCotroller());
}

void WindowOpenChest::OnCloseChestButton() {
  if (onScreen) Event(Message::RequestPage, {Page::Result});
}

void WindowOpenChest::SpawnCoins() {
  if (Coins) Coins->Play();
}

Routine WindowOpenChest::GiftGiverCotroller() {
  constexpr int32_t achievement = 8, sound = 15;
  // Set before the first wait, so leaving in the 0.4 seconds before the first coin still pays the
  // whole amount. CoinsGiver then finds nothing left to give.
  coinsLeft_ = goldAmount;
  requirementChest_->Update(Payer());
  Event(Message::AchieveIncrement, {achievement});
  co_await Seconds(0.3f);
  Event(Message::SoundRequest, {sound});
  Start(ChestOpener());
  co_await Seconds(0.1f);
  SpawnCoins();
  Start(CoinsGiver(goldAmount));
  // Leaves time for the coins: 75 of them, a hundredth of a second apart, take about 0.75 seconds.
  co_await Seconds(3);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {pageOnClose});
}

Routine WindowOpenChest::ChestOpener() {
  HeroScreens::Vibrate(400);
  // Starts at 1, as AfterShow has already set the first sprite. Five sprites take 0.16 seconds.
  for (size_t i = 1; i < chestOpenSprites.size(); i++) {
    co_await Seconds(0.04f);
    ExtensionMethods::SafeSetSprite(chestImage, chestOpenSprites[i]);
  }
}

Routine WindowOpenChest::CoinsGiver(double amount) {
  Event(Message::CheckAddMoney, {amount});
  constexpr float pause = 0.01f;
  StepClock clock(pause);
  // The first coin is paid at once, later ones as steps fall due, so a slow frame pays several.
  for (int32_t due = 1; coinsLeft_ > 0; due = clock.Due()) {
    // Both limits count: with 5 due and 2 left, it pays 2 and the debt stops at zero.
    for (; due > 0 && coinsLeft_ > 0; due--) Give(1);
    if (coinsLeft_ > 0) co_await NextFrame();
  }
}

void WindowOpenChest::Give(int32_t coins) {
  // The debt shrinks before the event goes out, so a GiveRest that runs in answer to it can't pay
  // these coins again.
  coinsLeft_ -= coins;
  Event(Message::AddMoney, {coins, false, true, true});
}

// May be called repeatedly: a pause followed by quitting pays the remainder once, since the first
// call brings the debt to zero.
void WindowOpenChest::GiveRest() {
  if (coinsLeft_ > 0) Give(coinsLeft_);
}

void WindowOpenChest::Describe(engine::Type& type) {
  type.Field("openChestButton", &WindowOpenChest::openChestButton);
  type.Field("openChestCaption", &WindowOpenChest::openChestCaption);
  type.Field("closeButton", &WindowOpenChest::closeButton);
  type.Field("Coins", &WindowOpenChest::Coins);
  type.Field("chestImage", &WindowOpenChest::chestImage);
  type.Field("chestOpenSprites", &WindowOpenChest::chestOpenSprites);
  type.Field("goldAmount", &WindowOpenChest::goldAmount);
}
ENGINE_TYPE(WindowOpenChest)

}  // namespace Morvik
