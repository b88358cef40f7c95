/*
 * Shows how much energy a character has and sells the rest for hard currency or an advert.
 * AfterShow takes the character from the parameters and starts a routine that redraws the energy
 * each second and leaves once there is nothing to refill. The purchases report to their own
 * callbacks, which close the window or show it anew. CanRefill guards the routine and both
 * purchases.
 */
#include "projects/skelvane/screens/growth/WindowGetEnergySkelvane.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/profile/IProfileCommon.h"
#include "economy/boxes/PriceBase.h"
#include "economy/prices/ReferencePriceTime.h"
#include "economy/quests/ITaskDispatcher.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Color.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/screens/characters/EnergyCells.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

void WindowGetEnergySkelvane::WhenStarted() {
  WindowSkelvane::WhenStarted();
  UTExtensions::SafeSetPress(buttonBuyADS, this, &WindowGetEnergySkelvane::OnADSBuy);
  UTExtensions::SafeSetPress(buttonBuyHard, this, &WindowGetEnergySkelvane::OnHardBuy);
  UTExtensions::SafeSetComplete(viewEnergy, this, &WindowGetEnergySkelvane::OnViewEnds);
}

void WindowGetEnergySkelvane::WhenDisabled() {
  WindowSkelvane::WhenDisabled();
  UTExtensions::SafeAnimate(viewEnergy, UIAnimationEvent::Actuate);
}

void WindowGetEnergySkelvane::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  curUnit_ = parameters.Get<DataUnitSkelvane>();
  UpdateData();
  UTExtensions::SafeAnimate(viewEnergy, UIAnimationEvent::Open);
  // OnAfterADSBuy calls AfterShow again while the window is open. Without the stop, two routines
  // would redraw and close it.
  timeUpdatePlay_.Stop();
  Start(UpdateEnergy(), &timeUpdatePlay_);
}

void WindowGetEnergySkelvane::AfterHide(const Params& parameters) {
  WindowSkelvane::AfterHide(parameters);
  timeUpdatePlay_.Stop();
}

// A share where 1 is full. No character counts as full, so a window shown without one closes by
// itself.
float WindowGetEnergySkelvane::Energy() { return curUnit_ ? curUnit_->Rest()->Percent() : 1; }

// True only with a character set, since Energy gives 1 without one; this is why the callers may
// use curUnit_ untested.
bool WindowGetEnergySkelvane::CanRefill() { return onScreen && Energy() < 1; }

void WindowGetEnergySkelvane::Leave() {
  // The routine and the purchase callbacks can come here when the window is already hidden, and it
  // must not be closed twice.
  if (onScreen) Close();
}

void WindowGetEnergySkelvane::UpdateData() {
  if (!curUnit_) return;
  ExtensionMethods::SafeSetSprite(imageUnit, curUnit_->Reference()->GetIcon({"full"}));
  ReferencePriceTime* price = curUnit_->Reference()->restPrice;
  ExtensionMethods::SafeSetSprite(imageHardPriceIcon, price->GetIcon());
  UpdateEnergyData();
}

void WindowGetEnergySkelvane::UpdateEnergyData() {
  const float energy = Energy();
  // The number of cells is the number of images, so a layout with more images shows finer steps.
  const EnergyCells cells(energy, imagesEnergyItems.size());
  const engine::Color color = cells.Color(energyColorPrefix, energyVoidColor);
  for (size_t i = 0; i < imagesEnergyItems.size(); i++) {
    ExtensionMethods::SafeSetSprite(imagesEnergyItems[i],
                                    cells.IsFull(i) ? spriteEnergyFilled : spriteEnergyVoid);
    ExtensionMethods::SafeSetColor(imagesEnergyItems[i], color);
  }
  // The glow images have a list of their own, which needn't be as long as the first.
  for (size_t i = 0; i < imagesEnergyGlowItems.size(); i++) {
    imagesEnergyGlowItems[i]->color = color;
    imagesEnergyGlowItems[i]->SetEnabled(cells.IsFull(i));
  }

  ReferencePriceTime* price = curUnit_->Reference()->restPrice;
  ExtensionMethods::SafeSetText(textEnergyFillLeft, ExtensionMethods::ToTime(std::max(price->Left(), 0.0)));
  ExtensionMethods::SafeSetText(
      textHardPriceAmount,
      price->GetAmountString(Payer()) + " " + ExtensionMethods::Translate(price->GetString({"name"})));
  // Counted in quarters whatever the number of cells, and rounded up: at 0.6 the missing 0.4 gives
  // 1.6 and so +2, at 0.75 it is +1.
  ExtensionMethods::SafeSetText(textHardFillAmount, "+" + engine::ToText(std::ceil((1 - energy) * 4)));
  ExtensionMethods::SafeSetGOstate(buttonBuyHard, energy < 1);
  ExtensionMethods::SafeSetGOstate(buttonBuyADS, energy < 1);
  // Too little money locks the button but leaves it visible; full energy hides both buttons.
  UTExtensions::SafeSetInteractable(buttonBuyHard, price->Check(Payer(), 1));
}

Routine WindowGetEnergySkelvane::UpdateEnergy() {
  // Not within the page change that has opened this window: the windows that hear of it later would hide the
  // next page again.
  co_await FrameEnd();
  while (CanRefill()) {
    UpdateEnergyData();
    co_await Seconds(1);
  }
  // The loop also ends when the window is off screen, and then this does nothing.
  Leave();
}

void WindowGetEnergySkelvane::OnHardBuy() {
  // The energy may have filled up since the last redraw, up to a second ago, so it is tested again
  // at the press.
  if (!CanRefill()) return;
  curUnit_->BuyRest(Payer(), {this, &WindowGetEnergySkelvane::OnAfterHardBuy}, PriceBase::HardValute);
  UpdateEnergyData();
}

void WindowGetEnergySkelvane::OnAfterHardBuy(bool paid) {
  // Closes on success. A refusal is only logged, and the window stays open for another try.
  if (paid) return Leave();
  engine::Log::Error("WindowGetEnergy OnAfterHardBuy -> false - callback returned!", this);
}

void WindowGetEnergySkelvane::OnADSBuy() {
  if (CanRefill())
    curUnit_->BuyRest(Payer(), {this, &WindowGetEnergySkelvane::OnAfterADSBuy}, PriceBase::ADS);
}

void WindowGetEnergySkelvane::OnAfterADSBuy(bool watched) {
  if (watched) {
    // A watched advert counts for two tasks, the one for characters and the one for adverts of any
    // kind.
    TaskDispatcher()->Increment("tasks.adsCharacter", 1);
    TaskDispatcher()->Increment("tasks.adsAny", 1);
  } else {
    ExtensionsBase::Reaction(StaticType::UI, Message::Warning, {FirstPage()});
  }
  // Less strict than CanRefill: at 0.995 the window leaves, though a refill would still be
  // allowed.
  if (Energy() > 0.99f) return Leave();
  // Starts afresh with the same character, which redraws everything and replays Open. If the
  // window was hidden during the advert, it stays hidden.
  if (onScreen) AfterShow({curUnit_.Get()});
}

void WindowGetEnergySkelvane::OnViewEnds(UTView* ended, UIAnimationEvent event) {
  // Hold follows Open; the end of Hold starts nothing more here.
  if (event == UIAnimationEvent::Open) ended->PlayAnimation(UIAnimationEvent::Hold);
}

// Enters the public fields; the character and the routine belong to one showing and are left out.
void WindowGetEnergySkelvane::Describe(engine::Type& type) {
  type.Field("imageUnit", &WindowGetEnergySkelvane::imageUnit);
  type.Field("imagesEnergyItems", &WindowGetEnergySkelvane::imagesEnergyItems);
  type.Field("imagesEnergyGlowItems", &WindowGetEnergySkelvane::imagesEnergyGlowItems);
  type.Field("spriteEnergyFilled", &WindowGetEnergySkelvane::spriteEnergyFilled);
  type.Field("spriteEnergyVoid", &WindowGetEnergySkelvane::spriteEnergyVoid);
  type.Field("energyVoidColor", &WindowGetEnergySkelvane::energyVoidColor);
  type.Field("energyColorPrefix", &WindowGetEnergySkelvane::energyColorPrefix);
  type.Field("textEnergyFillLeft", &WindowGetEnergySkelvane::textEnergyFillLeft);
  type.Field("imageHardPriceIcon", &WindowGetEnergySkelvane::imageHardPriceIcon);
  type.Field("textHardPriceAmount", &WindowGetEnergySkelvane::textHardPriceAmount);
  type.Field("textHardFillAmount", &WindowGetEnergySkelvane::textHardFillAmount);
  type.Field("buttonBuyHard", &WindowGetEnergySkelvane::buttonBuyHard);
  type.Field("buttonBuyADS", &WindowGetEnergySkelvane::buttonBuyADS);
  type.Field("viewEnergy", &WindowGetEnergySkelvane::viewEnergy);
}
ENGINE_TYPE(WindowGetEnergySkelvane)

}  // namespace Morvik
