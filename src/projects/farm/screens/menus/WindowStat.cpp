/*
 * Fills a list of statistics whenever the window is shown. Each row looks up its key in a fixed
 * table, which gives the icon and a function that turns a current value into text. The window's
 * own keys decide which rows appear and in what order; the table only describes them. The play
 * time is an exception: its row is written after the lookup, because the unit in its label depends
 * on the value.
 */
#include "projects/farm/screens/menus/WindowStat.h"

#include <array>

#include "core/helpers/ExtensionMethods.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/season/DataFarm.h"
#include "projects/farm/screens/FarmTexts.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

namespace {

// What a key stands for. The value is a plain function pointer, so the lambdas in the table can't
// capture anything and get the farm as an argument.
struct Statistic {
  const char* key;
  const char* icon;
  std::string (*value)(DataFarm* farm);
};

// The resource has to exist under this id, as its value is read without a check.
double Amount(const char* id) {
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id)->Value();
}

// Nobody counts these.
std::string None(DataFarm*) { return "0"; }

// The size is written out and must match the entries: with one too few, the last key would be
// null, and the comparison in ShowRow would read through it.
const std::array<Statistic, 12> statistics{{
    {"stat_hours", "UI/Icons/Elements/icon_clock", None},  // written by ShowPlayTime
    {"stat_plants", "UI/Icons/Elements/icon_card_unlocked",
     [](DataFarm* farm) { return std::to_string(farm->OpenedPlants()); }},
    {"stat_level", "UI/Icons/Elements/icon_level",
     [](DataFarm* farm) { return std::to_string(farm->Rank()->Current()->Level()); }},
    {"stat_quests", "UI/Icons/Elements/icon_check", None},
    {"stat_gifts_opened", "UI/Icons/Elements/Gift", None},
    {"stat_harvested", "UI/Icons/Elements/icon_sickle",
     [](DataFarm* farm) { return std::to_string(farm->MarketCount()); }},
    {"stat_swipes", "UI/Icons/Elements/image_hand_point",
     [](DataFarm* farm) { return std::to_string(farm->TotalSwipes()); }},
    {"stat_totalSeeds", "UI/Icons/Elements/icon_seeds",
     [](DataFarm*) { return ExtensionMethods::ToFormatNumberFarm(Amount("resources.seeds.total"), 4); }},
    {"stat_exp", "UI/Icons/Elements/icon_level",
     [](DataFarm*) { return engine::ToText(Amount("resources.experience")); }},
    {"stat_gifts_sent", "UI/Icons/Elements/Gift", None},
    {"stat_lootBoxes", "UI/Icons/Shop/image_box_1",
     [](DataFarm*) { return engine::ToText(Amount("resources.boxes")); }},
    {"stat_totalGold", "UI/Icons/Elements/icon_gold",
     [](DataFarm*) { return ExtensionMethods::ToFormatNumberFarm(Amount("resources.gold.total"), 4); }},
}};

constexpr int64_t tenHours = 36000;

}  // namespace

void WindowStat::WhenStarted() {
  Window::WhenStarted();
  FarmPages::Open(btnClose, Page::Base);
}

void WindowStat::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  auto* farm = GetDatas<DataFarm>(ReferenceType::Farm);
  subtitle->SetText(FarmTexts::Level(farm->Rank()->Current()->Level()));
  // Labels beyond the last key are switched off. The same row number is used for values and icons,
  // so both need an entry for each used row.
  for (int32_t row = 0; row < std::ssize(labels); row++) {
    const bool isUsed = row < std::ssize(keys);
    labels[row]->object->SetActive(isUsed);
    if (isUsed) ShowRow(farm, row);
  }
}

void WindowStat::ShowRow(DataFarm* farm, int32_t row) {
  labels[row]->SetText(ExtensionMethods::Translate(keys[row]));
  // A key that the table doesn't have keeps its old value and icon; only its label is set.
  for (const Statistic& statistic : statistics) {
    if (keys[row] != statistic.key) continue;
    values[row]->SetText(statistic.value(farm));
    icons[row]->SetOverrideSprite(ResourcesLoader()->Load<engine::Sprite>(statistic.icon));
  }
  // Has to follow the loop, which has just written the "0" of None into this row.
  if (keys[row] == "stat_hours") ShowPlayTime(row);
}

// Counts in minutes below ten hours and in whole hours from there on; the division drops the rest.
// So 35999 seconds give 599 minutes, and 36000 give 10 hours.
void WindowStat::ShowPlayTime(int32_t row) {
  const auto seconds = static_cast<int64_t>(Amount("resources.time"));
  const bool inHours = seconds >= tenHours;
  values[row]->SetText(std::to_string(seconds / (inHours ? 3600 : 60)));
  // ShowRow has already set the label for hours, so only minutes need another one.
  if (!inHours) labels[row]->SetText(ExtensionMethods::Translate("stat_minutes"));
}

void WindowStat::Describe(engine::Type& type) {
  type.Field("btnClose", &WindowStat::btnClose);
  type.Field("subtitle", &WindowStat::subtitle);
  type.Field("labels", &WindowStat::labels);
  type.Field("values", &WindowStat::values);
  type.Field("icons", &WindowStat::icons);
  type.Field("keys", &WindowStat::keys);
}
ENGINE_TYPE(WindowStat)

}  // namespace Morvik
