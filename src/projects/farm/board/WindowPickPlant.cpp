/*
 * Fills the window with a card for each plant of the plot's group and names the group's rarity in
 * the title. The cards are made anew at each showing, since the plot passed in decides the plants.
 * One of the plants is made sure to be unlocked before the cards are created, so that no card is
 * built from a state that changes right after.
 */
#include "projects/farm/board/WindowPickPlant.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Grid.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/plants/DataPlants.h"
#include "projects/farm/data/plants/PlantRarity.h"
#include "projects/farm/data/plots/DataSlotFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "ui/lists/IUIItemRect.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

namespace {

constexpr int32_t leastCards = 6;

// Each limit is the last group of its rarity: group 5 is still uncommon, 6 is rare and 8 is
// legendary.
PlantRarity RarityOf(int32_t group) {
  if (group <= 2) return PlantRarity::common;
  if (group <= 5) return PlantRarity::uncommon;
  return group <= 7 ? PlantRarity::rare : PlantRarity::legendary;
}

}  // namespace

void WindowPickPlant::WhenStarted() {
  WindowFarm::WhenStarted();
  FarmPages::Open(btnClose, Page::Base);
}

void WindowPickPlant::AfterShow(const Params& parameters) {
  WindowFarm::AfterShow(parameters);
  Clear();
  auto* plot = parameters.Get<DataSlotFarm>();
  const int32_t group = plot->Reference()->group;
  const std::vector<DataPlant*> plants = PlantsOf(group);
  const auto unlocked = std::ranges::find_if(plants, [](DataPlant* plant) { return plant->Unlocked(); });
  if (unlocked == plants.end()) {
    // With all of them locked there would be nothing to pick, so the first in the collection's
    // order is opened. The group needs at least one plant, since at throws on an empty list.
    plants.at(0)->ForceUnlock();
  } else {
    engine::Log::Info(engine::Text::Format("unlocked {0}", unlocked - plants.begin()), this);
  }

  const engine::Vector2 size = itemsParent->FindElement<engine::Grid>()->CellSize();
  // Places without a plant get a card with null: 4 plants make 4 cards and 2 empty ones, 8 plants
  // make 8.
  for (int32_t i = 0; i < std::max(leastCards, static_cast<int32_t>(plants.size())); i++) {
    DataPlant* plant = i < std::ssize(plants) ? plants[i] : nullptr;
    slots_.push_back(ExtensionMethods::Create<IUIItemRect>(UIItemType::ItemPickPlant, itemsParent,
                                                           {plant, plot, Page::PickPlant, size}));
  }
  ShowTitle(group);
}

std::vector<DataPlant*> WindowPickPlant::PlantsOf(int32_t group) {
  std::vector<DataPlant*> plants;
  for (DataPlant* plant : Farm()->Plants()->ItemsOf<DataPlant>()) {
    if (plant->Reference()->group == group) plants.push_back(plant);
  }
  return plants;
}

void WindowPickPlant::ShowTitle(int32_t group) {
  const PlantRarity rarity = RarityOf(group);
  const engine::Color& color =
      Farm()->Plants()->Reference()->plantRaritiesColors.at(static_cast<int32_t>(rarity));
  const std::string name =
      ExtensionMethods::FormatString(ExtensionMethods::Translate("plantRarity_" + engine::ToText(rarity)),
                                     "color:" + ExtensionMethods::ToHex(color));
  title->SetText(
      engine::Text::Format(ExtensionMethods::Translate("pickPlant_title"), engine::Text::ToLower(name)));
}

void WindowPickPlant::Clear() {
  slots_.clear();
  // The list is copied, so the loop does not depend on the parent's own list while the cards are
  // destroyed.
  const std::vector<engine::Transform*> cards = itemsParent->Children();
  for (engine::Transform* card : cards) engine::Scenes::Destroy(card->object);
}

void WindowPickPlant::Describe(engine::Type& type) {
  type.Field("itemsParent", &WindowPickPlant::itemsParent);
  type.Field("btnClose", &WindowPickPlant::btnClose);
  type.Field("title", &WindowPickPlant::title);
}
ENGINE_TYPE(WindowPickPlant)

}  // namespace Morvik
