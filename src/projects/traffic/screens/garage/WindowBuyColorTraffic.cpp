/*
 * Sells one colour of a car. AfterShow settles the car first and the colour second, puts the two
 * on show together and fills in the price. A successful purchase makes the colour current for the
 * car and the car current for the player, then closes the window.
 */
#include "projects/traffic/screens/garage/WindowBuyColorTraffic.h"

#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/screens/garage/UnitPreview.h"
#include "screens/rewards/ItemPrice.h"
#include "screens/wallet/PayableButton.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::TRAFFIC {

void WindowBuyColorTraffic::WhenStarted() {
  WindowCarTraffic::WhenStarted();
  UTExtensions::SafeSetPress(buttonBuy, this, &WindowBuyColorTraffic::OnBuyClick);
  UTExtensions::SafeSetPress(buttonSkip, this, &WindowBuyColorTraffic::OnSkipClick);
}

void WindowBuyColorTraffic::AfterShow(const Params& parameters) {
  WindowCarTraffic::AfterShow(parameters);
  colorData_ = parameters.Get<DataColorTraffic>();
  if (!TakeCar(parameters)) return Close();
  if (!colorData_) {
    const auto colors = carData->Colors->AvailableToBuy();
    if (colors.empty()) {
      Complain("Car Color Data");
      return Close();
    }
    colorData_ = colors.front();
  }
  // TakeCar has just shown the car in its current colour, so the offered one must be set after it.
  if (auto* preview = Preview()) preview->SetColor(colorData_);
  UpdateData();
  OpenViews();
}

// Reads colorData_ and carData unchecked, so both must be set before the call.
void WindowBuyColorTraffic::UpdateData() {
  IPrice* price = colorData_->Reference()->Price();
  if (itemPrice) itemPrice->Initialize({price});
  PayableButton::SetPrice(buttonBuy, price);
  TintEffects(colorData_->Reference()->Color());
  ShowCar(textCarName);
}

void WindowBuyColorTraffic::OnBuyClick() {
  // A colour that is already owned is not paid for again, and a failed purchase leaves the window
  // open with nothing selected.
  if (!colorData_ || colorData_->Bought || !colorData_->Buy(Payer())) return;
  carData->Colors->SetCurrent(colorData_);
  if (auto* cars = GetDatas<DataUnitsTraffic>(ReferenceType::Units)) cars->SetCurrent(carData);
  Close();
}

void WindowBuyColorTraffic::Describe(engine::Type& type) {
  type.Field("textCarName", &WindowBuyColorTraffic::textCarName);
  type.Field("buttonBuy", &WindowBuyColorTraffic::buttonBuy);
  type.Field("buttonSkip", &WindowBuyColorTraffic::buttonSkip);
  type.Field("itemPrice", &WindowBuyColorTraffic::itemPrice);
}
ENGINE_TYPE(WindowBuyColorTraffic)

}  // namespace Morvik::UI::TRAFFIC
