/*
 * Reads and writes a launch car and completes what a record lacks. On reading, settings come first
 * and get random values if their list is empty; then colours, kits and jets are either passed to
 * the keys or replaced by a generated set. On writing, the same members go to the record together
 * with a fixed page entry. A content rule checks separately that a kit's model has a place for the
 * driver.
 */
#include "projects/traffic/data/launch/ReferenceUnitVelkarro.h"

#include <algorithm>

#include "engine/content/ContentRule.h"
#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace Morvik {

namespace {

constexpr const char* money = "resources.soft";

// The parts of a stored car without any: the first one is free, and each further one costs more.
ReferenceItemsVelkarro* UsualItems(const std::string& id, int32_t count, ReferenceType type) {
  auto* items = New<ReferenceItemsVelkarro>();
  for (int32_t i = 0; i < count; i++) {
    auto* item = New<ReferenceItemVelkarro>();
    item->SetId(id + "." + std::to_string(i));
    item->type = type;
    item->isDefault = i == 0;
    // Squares of the index in thousands: four parts cost 0, 1000, 4000 and 9000.
    item->price = New<ReferencePriceResource>(ReferenceType::Resources, money, i * i * 1000);
    items->items.push_back(item);
  }
  return items;
}

const engine::ContentRule<ReferenceUnitVelkarro> seatRule([](ReferenceUnitVelkarro& car,
                                                             engine::Faults& faults) {
  auto& content = engine::Client::Current().Of<engine::Resources>();
  for (ReferenceItemVelkarro* kit : car.kits->items) {
    const auto* model = As<engine::SceneObject>(content.Find(kit->Prefab(), typeid(engine::SceneObject)));
    // A prefab that isn't found as a scene object is passed over here, not reported.
    if (!model) continue;
    if (std::ranges::none_of(model->transform->Children(), [](const engine::Transform* child) {
          return engine::Text::Contains(child->object->name, "ragdoll");
        }))
      faults.push_back(engine::Text::Format(
          "{0} needs a child with \"ragdoll\" in its name, where the driver sits", kit->Prefab()));
  }
});

}  // namespace

void ReferenceUnitVelkarro::Keys(RecordKeys& keys) {
  ReferenceSelectableObject::Keys(keys);
  if (keys.IsReading()) {
    if (name.empty()) name = Id() + ".name";
    // A new, empty object gives FillSettings its test: a list that is still empty after the keys
    // got nothing from the record.
    settings = New<Morvik::Settings>();
  } else {
    keys.Write("enum_page", "Morvik.PageUnlock");
  }
  keys("settings", settings);
  if (keys.IsReading()) {
    FillSettings();
    ReadItems(keys);
  } else {
    keys("colors", colors);
    keys("kits", kits);
    keys("jets", jets);
  }
}

void ReferenceUnitVelkarro::FillSettings() {
  settings->type = ReferenceType::Settings;
  if (!settings->list.empty()) return;
  const auto add = [&](SettingName name, float least, float most, float end) {
    // Drawn anew for each car that lacks settings: Accelerate, for instance, starts between 1 and
    // 4 in a range of 0 to 5.
    const float current = engine::Client::Current().random.Float(least, most);
    settings->list.push_back(New<Setting>(name, New<Clamper>(0.0f, current, end)));
  };
  add(SettingName::Accelerate, 1, 4, 5);
  add(SettingName::Speed, 200, 300, 300);
  add(SettingName::Reduction, 0, 1, 1);
}

void ReferenceUnitVelkarro::ReadItems(RecordKeys& keys) {
  const auto read = [&](const char* key, Ref<ReferenceItemsVelkarro>& items, int32_t count,
                        ReferenceType type) {
    if (items && !items->items.empty()) {
      keys(key, items);
    } else {
      items = UsualItems(Id() + "." + key, count, type);
    }
  };
  // Has to be asked before read runs, since that puts four generated kits into an empty list. Only
  // generated kits get a path made from the car's id.
  const bool hasKits = kits && !kits->items.empty();
  read("colors", colors, 6, ReferenceType::Colors);
  read("kits", kits, 4, ReferenceType::Colors);
  read("jets", jets, 2, ReferenceType::Items);
  if (hasKits) return;
  // For a car with the id taxi, the kits point to Prefabs/Vehicles/taxi.00.pfb up to taxi.03.pfb.
  for (size_t i = 0; i < kits->items.size(); i++)
    kits->items[i]->prefab = "Prefabs/Vehicles/" + Id() + ".0" + std::to_string(i) + ".pfb";
}

void ReferenceUnitVelkarro::Describe(engine::Type& type) {
  type.Field("settings", &ReferenceUnitVelkarro::settings);
  type.Stored("price", &ReferenceUnitVelkarro::price);
  type.Field("colors", &ReferenceUnitVelkarro::colors);
  type.Field("kits", &ReferenceUnitVelkarro::kits);
  type.Field("jets", &ReferenceUnitVelkarro::jets);
}
ENGINE_TYPE(ReferenceUnitVelkarro)
ENGINE_TYPE(ReferenceUnitsVelkarro)

}  // namespace Morvik
