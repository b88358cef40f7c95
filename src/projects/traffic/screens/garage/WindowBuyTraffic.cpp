/*
 * Presents one car and lets the player get it for an advert, or drive it if he owns it. AfterShow
 * fills the window from the request, and the car's Bought flag then decides which button is
 * offered. Buy starts the payment and finishes in a callback, which may run after the window has
 * closed or moved on to another car.
 */
#include "projects/traffic/screens/garage/WindowBuyTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::TRAFFIC {

void WindowBuyTraffic::WhenStarted() {
  WindowCarTraffic::WhenStarted();
  UTExtensions::SafeSetPress(buttonBuy, this, &WindowBuyTraffic::OnBuyClick);
  UTExtensions::SafeSetPress(buttonSkip, this, &WindowBuyTraffic::OnSkipClick);
  UTExtensions::SafeSetPress(buttonSelect, this, &WindowBuyTraffic::OnSelectClick);
}

void WindowBuyTraffic::AfterShow(const Params& parameters) {
  WindowCarTraffic::AfterShow(parameters);
  if (!TakeCar(parameters)) return Close();
  UpdateData();
  OpenViews();
}

void WindowBuyTraffic::UpdateData() {
  const engine::Color color = RareColor();
  const std::string rarity = ExtensionMethods::Translate(RareKey());
  // The translated caption is a pattern and the translated rarity is its argument, so both are
  // looked up before they are joined.
  ExtensionMethods::SafeSetText(textCaption,
                                engine::Text::Format(ExtensionMethods::Translate(captionKey), rarity));
  ExtensionMethods::SafeSetColor(textCaption, color);
  ShowCar(textCarName);
  TintEffects(color);
  decorController->ProcessOption(carData->Rare());
  UpdateButtons();
}

// Both follow Bought, so one of the two is offered and the other is hidden.
void WindowBuyTraffic::UpdateButtons() {
  ExtensionMethods::SafeSetGOstate(buttonBuy, !carData->Bought);
  ExtensionMethods::SafeSetGOstate(buttonSelect, carData->Bought);
}

// The window may show another car, or none, when the advert has ended.
void WindowBuyTraffic::Buy(bool select) {
  if (!carData || carData->Bought) return;
  // The flag travels with the callback: the buy button passes false and leaves the current car
  // alone, while the "free" click passes true and switches to the new one.
  const auto pay = [this, car = carData, select](bool watched) {
    if (watched) {
      car->BuyByADS();
      auto* cars = GetDatas<DataUnitsTraffic>(ReferenceType::Units);
      if (select && cars) cars->SetCurrent(car);
    } else {
      ExtensionsBase::Reaction(StaticType::UI, Message::Warning);
    }
    // Reads carData afresh, so the buttons match the car in the window now and not the one just
    // paid for.
    if (carData) UpdateButtons();
  };
  buyADSPrice->Pay(Payer(), {this, pay}, 1);
}

void WindowBuyTraffic::OnSelectClick() {
  if (auto* cars = GetDatas<DataUnitsTraffic>(ReferenceType::Units)) cars->SetCurrent(carData);
  Close();
}

void WindowBuyTraffic::Reaction(Message message, const Params& parameters) {
  WindowCarTraffic::Reaction(message, parameters);
  if (message != Message::ButtonClicked || !OnScreen() || parameters.Get<std::string>() != "free") return;
  Buy(true);
  // Doesn't wait for the payment; the callback holds its own reference to the car and can still
  // hand it over.
  Close();
}

void WindowBuyTraffic::Describe(engine::Type& type) {
  type.Field("decorController", &WindowBuyTraffic::decorController);
  type.Field("textCaption", &WindowBuyTraffic::textCaption);
  type.Field("captionKey", &WindowBuyTraffic::captionKey);
  type.Field("textCarName", &WindowBuyTraffic::textCarName);
  type.Field("buttonBuy", &WindowBuyTraffic::buttonBuy);
  type.Field("buttonSkip", &WindowBuyTraffic::buttonSkip);
  type.Field("buttonSelect", &WindowBuyTraffic::buttonSelect);
  type.Field("buyADSPrice", &WindowBuyTraffic::buyADSPrice);
}
ENGINE_TYPE(WindowBuyTraffic)

}  // namespace Morvik::UI::TRAFFIC
