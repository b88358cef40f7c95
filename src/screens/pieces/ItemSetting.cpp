/*
 * Fills one row of a table with a translated name and a value; both forms of the parameters end in
 * the Init that takes two texts, which also places the row.
 */
#include "screens/pieces/ItemSetting.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void ItemSetting::Initialize(const Params& parameters) {
  const int32_t index = parameters.Get<int32_t>();
  const std::string nameKey = parameters.Get<std::string>();
  // An empty name key marks the form with a stat, whose key is made from its SettingName.
  if (nameKey.empty()) {
    Init(index, parameters.Get<SettingName>(), parameters.Get<Clamper>());
  } else {
    Init(index, nameKey, parameters.Get<std::string>(1));
  }
}

void ItemSetting::Init(int32_t index, SettingName setting, Clamper* amount) {
  // Without an amount the name stands beside an empty value.
  Init(index, "i" + engine::ToText(setting), amount ? amount->ToString(setting) : "");
}

void ItemSetting::Init(int32_t index, const std::string& nameKey, const std::string& text) {
  Move(index);
  ExtensionMethods::SafeSetText(key, ExtensionMethods::Translate(nameKey));
  ExtensionMethods::SafeSetText(value, text);
}

void ItemSetting::Describe(engine::Type& type) {
  type.Field("key", &ItemSetting::key);
  type.Field("value", &ItemSetting::value);
}
ENGINE_TYPE(ItemSetting)

}  // namespace Morvik
