#include "projects/traffic/screens/garage/WindowBuyTraffic.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/colors/IColorScheme.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/screens/garage/ItemUnitUpgradeTraffic.h"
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
  ExtensionMethods::SafeSetText(textCaption,
                                engine::Text::Format(ExtensionMethods::Translate(captionKey), rarity));
  ExtensionMethods::SafeSetColor(textCaption, color);
  ShowCar(textCarName);
  TintEffects(color);
  const auto lines = carData->SettingsGrades->ItemsOf<DataSettingTraffic>();
  for (size_t i = 0; i < std::min(lines.size(), itemsCharacter.size()); i++)
    itemsCharacter[i]->Initialize({lines[i], carData});
  decorController->ProcessOption(carData->Rare());
  UpdateChanges();
  UpdateButtons();
}

void WindowBuyTraffic::UpdateChanges() {
  auto* cars = GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  auto* driven = cars ? As<DataUnitTraffic>(cars->Driven()) : nullptr;
  auto* scheme = OptionalServices::ByKey<IColorScheme>(StaticType::ColorSchemeSystem);
  if (!driven || !scheme) return;
  const auto& stats = carData->Settings()->list;
  const auto& known = driven->Settings()->list;
  for (size_t i = 0; i < std::min({stats.size(), known.size(), changes.size()}); i++) {
    const float change = stats[i]->value->current - known[i]->value->current;
    const std::string amount = engine::Text::Fixed(std::abs(change), 0);
    ExtensionMethods::SafeSetText(changes[i], change == 0 ? "=" : (change > 0 ? "+" : "−") + amount);
    ExtensionMethods::SafeSetColor(changes[i], scheme->GetColor(change < 0   ? "stat_worse"
                                                                : change > 0 ? "stat_better"
                                                                             : "stat_same",
                                                                engine::Color::White()));
  }
}

void WindowBuyTraffic::UpdateButtons() {
  ExtensionMethods::SafeSetText(
      textPrice, ExtensionMethods::Translate(carData->Bought ? "taxi_new_car_yours" : "taxi_new_car_hint"));
  ExtensionMethods::SafeSetGOstate(buttonBuy, !carData->Bought);
  ExtensionMethods::SafeSetGOstate(buttonSelect, carData->Bought);
}

// The window may show another car, or none, when the advert has ended.
void WindowBuyTraffic::Buy(bool select) {
  if (!carData || carData->Bought) return;
  const auto pay = [this, car = carData, select](bool watched) {
    if (watched) {
      car->BuyByADS();
      auto* cars = GetDatas<DataUnitsTraffic>(ReferenceType::Units);
      if (select && cars) cars->SetCurrent(car);
    } else {
      ExtensionsBase::Reaction(StaticType::UI, Message::Warning);
    }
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
  Close();
}

void WindowBuyTraffic::Describe(engine::Type& type) {
  type.Field("decorController", &WindowBuyTraffic::decorController);
  type.Field("textCaption", &WindowBuyTraffic::textCaption);
  type.Field("captionKey", &WindowBuyTraffic::captionKey);
  type.Field("textCarName", &WindowBuyTraffic::textCarName);
  type.Field("textPrice", &WindowBuyTraffic::textPrice);
  type.Field("itemsCharacter", &WindowBuyTraffic::itemsCharacter);
  type.Field("changes", &WindowBuyTraffic::changes);
  type.Field("buttonBuy", &WindowBuyTraffic::buttonBuy);
  type.Field("buttonSkip", &WindowBuyTraffic::buttonSkip);
  type.Field("buttonSelect", &WindowBuyTraffic::buttonSelect);
  type.Field("buyADSPrice", &WindowBuyTraffic::buyADSPrice);
}
ENGINE_TYPE(WindowBuyTraffic)

}  // namespace Morvik::UI::TRAFFIC
