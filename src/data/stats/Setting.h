#pragma once

#include "core/values/Clamper.h"
#include "data/references/Reference.h"
#include "data/stats/SettingName.h"

namespace Morvik {

// One stat of a set. In content: {"settingName": "HP", "value": [0, 100, 100]}.
class Setting : public Reference {
 public:
  Morvik::SettingName settingName = Morvik::SettingName::None;
  Ref<Clamper> value;

  Setting() = default;
  // Holds that very value.
  Setting(Morvik::SettingName name, Clamper* value) : settingName(name), value(value) {}

  Morvik::SettingName SettingName() const { return settingName; }
  Clamper* Value() const { return value; }
  // Unless it is given one, "settings.hp" and so on.
  std::string Id() override;
  ReferenceType Type() override { return ReferenceType::Settings; }
  std::string Icon() override;
  // For players: its description with the current value in it, and that value in per cent.
  std::string ToDescription();
  std::string ToPercent();

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  std::string IdByName() const;
};

}  // namespace Morvik
