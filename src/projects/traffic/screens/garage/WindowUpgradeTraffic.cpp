/*
 * Shows the upgradable lines of one car and, on request, tries to raise one of them at random.
 * Showing the window takes the car from the parameters, writes its name and rarity and fills a row
 * for each DataSettingTraffic in its grades. The rows are kept in a list that is reused from one
 * car to the next, and a "choose_random" button message draws from the same list.
 */
#include "projects/traffic/screens/garage/WindowUpgradeTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/screens/garage/ItemUnitUpgradeTraffic.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::TRAFFIC {

void WindowUpgradeTraffic::WhenStarted() {
  WindowCarTraffic::WhenStarted();
  UTExtensions::SafeSetPress(buttonBack, this, &WindowUpgradeTraffic::OnBackClick);
}

void WindowUpgradeTraffic::AfterShow(const Params& parameters) {
  WindowCarTraffic::AfterShow(parameters);
  // Read before UpdateData, because UpdateCharacters passes this flag on to each row.
  noUpdateCharacters_ = parameters.Get<Page>(2) == Page::ADSOffer;
  // UpdateCharacters reads the grades through carData, so a call that brings no car has to leave
  // before that.
  if (!TakeCar(parameters)) return Close();
  UpdateData();
  OpenViews();
}

void WindowUpgradeTraffic::UpdateData() {
  ShowCar(titleCarName);
  const engine::Color color = RareColor();
  ExtensionMethods::SafeSetText(title, ExtensionMethods::Translate(RareKey()));
  ExtensionMethods::SafeSetColor(title, color);
  TintEffects(color);
  UpdateCharacters();
}

void WindowUpgradeTraffic::UpdateCharacters() {
  const auto lines = carData->SettingsGrades->ItemsOf<DataSettingTraffic>();
  // The list grows but doesn't shrink. After a car with 4 lines, one with 3 refills rows 0 to 2,
  // and row 3 stays in the list, hidden by the last call of the loop.
  if (itemsCharacter_.size() < lines.size()) itemsCharacter_.resize(lines.size());
  for (size_t i = 0; i < itemsCharacter_.size(); i++) {
    Ref<ItemUnitUpgradeTraffic>& item = itemsCharacter_[i];
    if (i < lines.size()) {
      const Params payload = {lines[i], carData, static_cast<int32_t>(i), noUpdateCharacters_};
      if (item) {
        item->Initialize(payload);
      } else {
        item = ExtensionMethods::Create<ItemUnitUpgradeTraffic>(UIItemType::ItemUnitUpgrade, charactersPlacer,
                                                                payload);
      }
    }
    ExtensionMethods::SafeSetGOstate(item, i < lines.size());
  }
}

void WindowUpgradeTraffic::Reaction(Message message, const Params& parameters) {
  WindowCarTraffic::Reaction(message, parameters);
  if (message == Message::ButtonClicked && OnScreen() && parameters.Get<std::string>() == "choose_random")
    ChooseRandom();
}

// Raises one of the lines, or leaves.
void WindowUpgradeTraffic::ChooseRandom() {
  // A copy, so that the filter below leaves the window's own rows in place.
  std::vector<Ref<ItemUnitUpgradeTraffic>> open = itemsCharacter_;
  std::erase_if(open,
                [](const auto& item) { return !item || !item->object->IsActive() || item->Upgraded(); });
  // The empty test comes first because RandomElement needs something to draw from. A roll of 0.4
  // closes without raising anything; a roll of 0.7 calls Upgrade on a random row, and the window
  // then stays open if that returns false.
  if (open.empty() || ExtensionMethods::GetRandomF(1) <= 0.5f ||
      ExtensionMethods::RandomElement(open)->Upgrade())
    Close();
}

void WindowUpgradeTraffic::Describe(engine::Type& type) {
  type.Field("buttonBack", &WindowUpgradeTraffic::buttonBack);
  type.Field("title", &WindowUpgradeTraffic::title);
  type.Field("titleCarName", &WindowUpgradeTraffic::titleCarName);
  type.Field("charactersPlacer", &WindowUpgradeTraffic::charactersPlacer);
}
ENGINE_TYPE(WindowUpgradeTraffic)

}  // namespace Morvik::UI::TRAFFIC
