/*
 * Turns a stored car record into a complete car. After reading, Keys hands the colours their
 * texture coordinates, splits old whole grades into one line a stat if no lines are there, and
 * sets the value range of each grade. SetRanges has to come last, since it works on the lines that
 * SplitGrades may just have made. Writing skips these steps and instead adds entries, such as the
 * mesh, that Keys doesn't read.
 */
#include "projects/traffic/data/cars/ReferenceUnitTraffic.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Mesh.h"
#include "engine/objects/Text.h"

namespace Morvik {

void ReferenceUnitTraffic::Keys(RecordKeys& keys) {
  ReferenceSelectableObject::Keys(keys);
  keys("rare", rare);
  if (!keys.IsReading()) keys.Write("enum_page", "Morvik.PageUnlock");
  keys("page", page);
  keys("price", price);
  if (!keys.IsReading()) keys.Write("mesh", Value(static_cast<Object*>(mesh.Get())));
  keys("settings", settings);
  keys("ui_prefab", uiPrefab);
  keys("level", level);
  if (!keys.IsReading()) return;
  if (name.empty()) name = Id() + ".name";
  settings->type = ReferenceType::Grades;
  PaintColors();
  if (settings->items.empty()) SplitGrades();
  SetRanges();
}

void ReferenceUnitTraffic::PaintColors() {
  bool isFirst = true;
  for (ReferenceColorTraffic* color : colors->items) {
    color->isDefault = isFirst;
    // The order of the list matters: its first colour is the default one and takes the first set
    // of coordinates. Without a mesh nothing is set, and UV can still fall back on the colour's
    // painted mesh.
    if (mesh) color->SetUV(isFirst ? mesh->uv : mesh->uv2);
    isFirst = false;
  }
}

// Each stat of the old grades gets a line of its own. One of them, drawn at random, is sold for money alone.
void ReferenceUnitTraffic::SplitGrades() {
  // Drawn once, before the loops, so that all grades of a stat agree on whether an advert buys
  // them. If the old grades lack the drawn stat, each new one is offered for adverts.
  const SettingName sold = ExtensionMethods::RandomElement(
      std::vector{SettingName::Accelerate, SettingName::Speed, SettingName::Reduction});
  std::vector<Ref<ReferenceUnitSettingTraffic>> lines;
  for (ReferenceUnitGradeTraffic* old : grades->items) {
    for (Setting* setting : old->settings->list) {
      const std::string id = "settings." + ::engine::Text::ToLower(::engine::ToText(setting->settingName));
      auto* grade = New<ReferenceUnitGradeTraffic>();
      grade->SetId(id + ".grade." + std::to_string(old->level));
      grade->level = old->level;
      grade->type = ReferenceType::Grades;
      grade->settings->list = {New<Setting>(setting->settingName, setting->value)};
      // The price grows evenly with the level: 225 at level 0, 450 at level 1 and 900 at level 3.
      const double amount = static_cast<double>(old->level + 1) * 0.75 * 300;
      grade->price = New<ReferencePriceResource>(ReferenceType::Resources, "resources.money", amount);
      grade->priceAds = nullptr;
      grade->buyByADS = setting->settingName != sold;

      auto line = std::ranges::find_if(lines, [&](auto& other) { return other->Id() == id; });
      // Lines stand in the order in which their stats first appear, and each collects its grades
      // in the old order. The iterator is taken from insert because growing the vector makes the
      // former one invalid.
      if (line == lines.end()) {
        line = lines.insert(line, New<ReferenceUnitSettingTraffic>());
        (*line)->SetId(id);
        (*line)->type = ReferenceType::Grades;
      }
      (*line)->Grades()->items.push_back(grade);
    }
  }
  settings->SetList(std::move(lines));
}

void ReferenceUnitTraffic::SetRanges() {
  struct Range {
    float min, step, max;
  };
  for (ReferenceUnitSettingTraffic* line : settings->items) {
    for (ReferenceUnitGradeTraffic* grade : line->Grades()->items) {
      if (grade->settings->list.empty()) continue;
      const Setting* setting = grade->settings->list.front();
      const Range range = setting->settingName == SettingName::Speed        ? Range{86, 7, 108}
                          : setting->settingName == SettingName::Accelerate ? Range{12, 3, 24}
                                                                            : Range{45, 4, 76};
      // The best grades may lie beyond the range.
      setting->value->min = range.min;
      // The level alone decides the value, so levels must be numbered by now, and a stored value
      // is overwritten. Speed at level 2 is 86 + 7 * 2 = 100, and at level 4 it is 114, above its
      // maximum of 108.
      setting->value->current = range.min + range.step * static_cast<float>(grade->level);
      setting->value->max = range.max;
    }
  }
}

void ReferenceUnitTraffic::Describe(::engine::Type& type) {
  type.Field("rare", &ReferenceUnitTraffic::rare);
  type.Field("page", &ReferenceUnitTraffic::page);
  type.Field("countAds", &ReferenceUnitTraffic::countAds);
  type.Field("price", &ReferenceUnitTraffic::price);
  type.Field("level", &ReferenceUnitTraffic::level);
  type.Field("colors", &ReferenceUnitTraffic::colors);
  type.Field("settings", &ReferenceUnitTraffic::settings);
  type.Field("grades", &ReferenceUnitTraffic::grades);
  type.Field("engine", &ReferenceUnitTraffic::engine);
  type.Field("mesh", &ReferenceUnitTraffic::mesh);
  type.Field("uiPrefab", &ReferenceUnitTraffic::uiPrefab);
}
ENGINE_TYPE(ReferenceUnitTraffic)

IPrice* ReferenceUnitsTraffic::GetPrice(int64_t rare) const {
  if (prices.empty()) return nullptr;
  // With 3 prices, rarity 5 gets the third, and the -1 of a car without a set rarity gets the
  // first.
  return prices[static_cast<size_t>(std::clamp<int64_t>(rare, 0, std::ssize(prices) - 1))];
}

void ReferenceUnitsTraffic::Describe(::engine::Type& type) {
  type.Field("price", &ReferenceUnitsTraffic::price);
  type.Field("prices", &ReferenceUnitsTraffic::prices);
  type.Field("priceColor", &ReferenceUnitsTraffic::priceColor);
  type.Field("priceAds", &ReferenceUnitsTraffic::priceAds);
}
ENGINE_TYPE(ReferenceUnitsTraffic)

}  // namespace Morvik
