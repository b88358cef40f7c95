/*
 * Fills four lists of texts each time the window is shown: the names of the rarities and the
 * weights of two boxes, all tinted with the plant rarity colours. The position in a list is the
 * number of the rarity, so names, weights and colours only match while the lists, the box rows and
 * the colours keep the same order.
 */
#include "projects/farm/screens/menus/WindowLootBoxesInfo.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/boxes/ReferenceLootBox.h"
#include "economy/rewards/ReferenceRewardWeight.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/data/plants/DataPlants.h"
#include "projects/farm/data/plants/PlantRarity.h"
#include "projects/farm/data/season/DataFarm.h"

namespace Morvik {

void WindowLootBoxesInfo::AfterShow(const Params& parameters) {
  WindowFarm::AfterShow(parameters);
  ShowNames(commonTexts);
  ShowNames(goldenTexts);
  ShowOdds(commonValues, lootBoxCommon);
  ShowOdds(goldenValues, lootBoxGolden);
}

// The index is cast to PlantRarity, and its text completes the translation key. A list may not be
// longer than the colours, since at() throws beyond their end.
void WindowLootBoxesInfo::ShowNames(const Texts& texts) {
  const std::vector<engine::Color>& colors = Farm()->Plants()->Reference()->plantRaritiesColors;
  for (int32_t i = 0; i < std::ssize(texts); i++) {
    const std::string rarity = engine::ToText(static_cast<PlantRarity>(i));
    texts[i]->SetText(ExtensionMethods::Translate("plantRarity_" + rarity));
    texts[i]->color = colors.at(i);
  }
}

void WindowLootBoxesInfo::ShowOdds(const Texts& texts, ReferenceGetter& box) {
  const std::vector<engine::Color>& colors = Farm()->Plants()->Reference()->plantRaritiesColors;
  const auto& rows = box.GetRef<ReferenceLootBox>()->Rewards()->items;
  for (int32_t i = 0; i < std::ssize(texts); i++) {
    // The weight is printed as it stands, not divided by the sum of the rows: 12 becomes "12%".
    // The figures are true odds only if the weights of a box add up to 100.
    texts[i]->SetText(engine::Text::Fixed(rows.at(i)->weight, 0) + "%");
    texts[i]->color = colors.at(i);
  }
}

void WindowLootBoxesInfo::Describe(engine::Type& type) {
  type.Field("commonTexts", &WindowLootBoxesInfo::commonTexts);
  type.Field("goldenTexts", &WindowLootBoxesInfo::goldenTexts);
  type.Field("commonValues", &WindowLootBoxesInfo::commonValues);
  type.Field("goldenValues", &WindowLootBoxesInfo::goldenValues);
  type.Field("lootBoxCommon", &WindowLootBoxesInfo::lootBoxCommon);
  type.Field("lootBoxGolden", &WindowLootBoxesInfo::lootBoxGolden);
}
ENGINE_TYPE(WindowLootBoxesInfo)

}  // namespace Morvik
