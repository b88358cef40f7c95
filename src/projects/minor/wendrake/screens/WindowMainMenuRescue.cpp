/*
 * Fills the menu from its records and turns its buttons into actions: a start sends ToBattle, an
 * upgrade pays the price and raises the farm's level by one. Init ties the Update methods to the
 * records, so a payment or a new level redraws the menu without a direct call from the click.
 * WhenStarted and AfterShow draw as well, for what has changed before. Price() and NextBuilding()
 * are asked anew each time, and either may be null.
 */
#include "projects/minor/wendrake/screens/WindowMainMenuRescue.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "data/values/DataString.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "online/players/PlayerNames.h"
#include "projects/minor/wendrake/farm/DataFarmResque.h"
#include "projects/minor/wendrake/farm/LevelBuilder.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::RESQUE {

using WENDRAKE::DataFarmResque;

void WindowMainMenuRescue::Init() {
  Window::Init();
  // When not playing, neither the buttons nor the records get a handler.
  if (!IsPlaying()) return;
  UTExtensions::SafeSetPress(gameStart, this, &WindowMainMenuRescue::OnStartGameClick);
  UTExtensions::SafeSetPress(gameNext, this, &WindowMainMenuRescue::OnStartGameClick);
  UTExtensions::SafeSetPress(upgradeFarmButton, this, &WindowMainMenuRescue::OnUpgradeFarmClick);
  // The upgrade depends on more than one record: money decides whether the price can be met, and
  // farm leads to the price itself.
  for (ReferenceGetter* record : {&points, &money, &farm})
    ExtensionMethods::SafeSubscribe(*record, this, &WindowMainMenuRescue::UpdateData);
  ExtensionMethods::SafeSubscribe(name, this, &WindowMainMenuRescue::UpdateFarmName);
  ExtensionMethods::SafeSubscribe(herd, this, &WindowMainMenuRescue::UpdateHerd);
}

void WindowMainMenuRescue::WhenStarted() {
  Window::WhenStarted();
  if (!BehaviourBase::UI()) return;
  // No win lies behind the first showing, so it begins with gameStart; AfterShow later chooses
  // between the two by its parameter.
  ExtensionMethods::SafeSetGOstate(gameStart, true);
  ExtensionMethods::SafeSetGOstate(gameNext, false);
  UpdateFarmUpgrade();
  UpdateHerd();
  Show(true);
}

void WindowMainMenuRescue::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  const bool hasWon = parameters.Get<bool>();
  // The two buttons exclude each other and share one handler, so the choice changes what the
  // player sees, not what a click does.
  ExtensionMethods::SafeSetGOstate(gameStart, !hasWon);
  ExtensionMethods::SafeSetGOstate(gameNext, hasWon);
  UpdateFarmUpgrade();
  UpdateFarmName();
  UpdateHerd();
}

void WindowMainMenuRescue::OnStartGameClick() { BehaviourBase::UI()->Reaction(Message::ToBattle, {}); }

// Null if farm gives no reference; UpdateFarmUpgrade then leaves its part of the menu as it was.
ReferencePriceGeometryProgression* WindowMainMenuRescue::Price() {
  auto* reference = farm.GetRef<ReferenceFarmResque>();
  return reference ? reference->Price() : nullptr;
}

// Looks for the yard at each call and keeps no pointer to it. A scene without a yard gives null
// too, the same answer as a yard with nothing left to build.
const WENDRAKE::LevelBuilding* WindowMainMenuRescue::NextBuilding() {
  auto* yard = engine::Client::Current().scenes.First<WENDRAKE::LevelBuilder>();
  return yard ? yard->Next() : nullptr;
}

void WindowMainMenuRescue::OnUpgradeFarmClick() {
  auto* record = farm.GetData<DataFarmResque>();
  // Pay has to come last in the condition: nothing may be paid without a record to raise and a
  // building to get. The level rises only if Pay succeeds.
  if (record && NextBuilding() && Price()->Pay(Payer(), {}, 1)) record->SetLevel(record->Level() + 1);
}

// With a next building and 50 in the purse, an amount of 40 gives an active button at full alpha,
// and 60 an inactive one at half alpha. With no next building the button gives way to
// farmComplete, whatever the purse holds.
void WindowMainMenuRescue::UpdateFarmUpgrade() {
  auto* purse = money.GetData<DataResource>();
  if (!Price() || !purse) return;
  // Asks for one step, just as OnUpgradeFarmClick pays for one, so that the price shown matches
  // the click.
  const double amount = Price()->GetAmount(Payer(), 1);
  const WENDRAKE::LevelBuilding* next = NextBuilding();
  const bool isAffordable = next && amount <= purse->Value();
  ExtensionMethods::SafeSetGOstate(upgradeFarmButton, next);
  ExtensionMethods::SafeSetGOstate(farmComplete, !next);
  UTExtensions::SafeSetInteractable(upgradeFarmButton, isAffordable);
  ExtensionMethods::SafeSetAlpha(upgradeButtonCG, isAffordable ? 1 : 0.5f);
  // The building's name is part of the translation key: one named "barn" needs
  // "wendrake_build_barn". After the last building the old title stays.
  if (next)
    ExtensionMethods::SafeSetText(farmTitle, ExtensionMethods::Translate("wendrake_build_" + next->name));
  ExtensionMethods::SafeSetText(farmPrice, ExtensionMethods::ToFormatNumber(amount, 6));
}

void WindowMainMenuRescue::UpdateFarmName() {
  if (auto* record = name.GetData<DataString>())
    ExtensionMethods::SafeSetText(
        farmName, ExtensionMethods::Translate("text_farm") + " " + PlayerNames::Shown(record->Value()));
}

// The number goes into the translated sentence itself, so each language can place it where it
// fits.
void WindowMainMenuRescue::UpdateHerd() {
  if (auto* record = herd.GetData<DataLong>())
    ExtensionMethods::SafeSetText(
        herdText, engine::Text::Format(ExtensionMethods::Translate("wendrake_aim"), record->Value()));
}

void WindowMainMenuRescue::Describe(engine::Type& type) {
  type.Field("gameStart", &WindowMainMenuRescue::gameStart);
  type.Field("gameNext", &WindowMainMenuRescue::gameNext);
  type.Field("upgradeFarmButton", &WindowMainMenuRescue::upgradeFarmButton);
  type.Field("farmTitle", &WindowMainMenuRescue::farmTitle);
  type.Field("farmPrice", &WindowMainMenuRescue::farmPrice);
  type.Field("upgradeButtonCG", &WindowMainMenuRescue::upgradeButtonCG);
  type.Field("farmName", &WindowMainMenuRescue::farmName);
  type.Field("farmComplete", &WindowMainMenuRescue::farmComplete);
  type.Field("herdText", &WindowMainMenuRescue::herdText);
  type.Field("points", &WindowMainMenuRescue::points);
  type.Field("money", &WindowMainMenuRescue::money);
  type.Field("farm", &WindowMainMenuRescue::farm);
  type.Field("name", &WindowMainMenuRescue::name);
  type.Field("herd", &WindowMainMenuRescue::herd);
}
ENGINE_TYPE(WindowMainMenuRescue)

}  // namespace Morvik::UI::RESQUE
