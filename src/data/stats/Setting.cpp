/*
 * Derives a stat's id and icon path from its name, formats its current value for players, and
 * reads and writes its record.
 */
#include "data/stats/Setting.h"

#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

// HP gives "settings.hp".
std::string Setting::IdByName() const {
  return "settings." + engine::Text::ToLower(engine::ToText(settingName));
}

std::string Setting::Id() { return id.empty() ? IdByName() : id; }

std::string Setting::Icon() {
  // Built on first use and then kept, from the name even if the stat has an id of its own.
  if (icon.empty()) icon = "UI/Icons/Settings/" + IdByName() + ".icon";
  return icon;
}

std::string Setting::ToDescription() {
  return engine::Text::Format(ExtensionMethods::Translate(GetString({"description"})),
                              DecimalMark::In(engine::ToText(value->current)));
}

std::string Setting::ToPercent() {
  // A share of 0.25 is formatted as 25; no per cent sign is added here.
  return DecimalMark::In(engine::ToText(ExtensionMethods::Round(value->current * 100, 1)));
}

void Setting::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  if (keys.IsReading()) {
    // Replaces whatever id was there before, so a stat that has been read is always known by its
    // name.
    id = IdByName();
    value = Clamper::Zero();  // the old one may be shared with another set
  }
  keys("value", value);
  keys.Write("enum_settingName", "Morvik.SettingName");
}

void Setting::Describe(engine::Type& type) {
  type.Stored("settingName", &Setting::settingName);
  type.Field("value", &Setting::value);
}
ENGINE_TYPE(Setting)

}  // namespace Morvik
