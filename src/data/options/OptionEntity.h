#pragma once

#include <string>
#include <vector>

#include "core/values/Clamper.h"
#include "data/options/IOptionEntity.h"
#include "data/options/OptionType.h"
#include "data/options/OptionsGroupType.h"
#include "engine/content/Asset.h"

namespace Morvik {

class SaveParameter;

// One option of the device: an asset that also holds the player's value.
class OptionEntity : public engine::Asset, public virtual IOptionEntity {
 public:
  // Part of its key in the preferences, so no two have the same.
  int32_t id = -1;
  std::string title;
  std::string icon;
  std::string description;
  OptionType type = OptionType::None;
  UIItemType itemType;
  Ref<Clamper> defaultValue;
  OptionsGroupType groupType = OptionsGroupType::Empty;
  Ref<Clamper> value;

  OptionEntity();

  void NewOption(int32_t id, OptionType type, OptionsGroupType groupType,
                 const std::vector<engine::Value>& values, Clamper* value) override;
  void FillValues() override;
  // At the first start on a device it takes its default, bounds and all.
  void Load() override;
  void Save() override;
  engine::Value GetValue() override;

  int32_t ID() override { return id; }
  void SetID(int32_t number) { id = number; }
  std::string Name() override { return name; }
  std::string Description() override { return description; }
  std::string Icon() override { return icon; }
  void SetIcon(const std::string& path) { icon = path; }
  UIItemType ItemType() override { return itemType; }
  bool IsChanged() override { return isChanged_; }
  void SetIsChanged(bool changed) override { isChanged_ = changed; }
  OptionsGroupType GroupType() override { return groupType; }
  std::string Title() override { return title; }
  void SetTitle(const std::string& text) override { title = text; }
  OptionType Type() override { return type; }
  void SetType(OptionType optionType) override { type = optionType; }
  std::vector<engine::Value>& Values() override { return values_; }
  void SetValues(const std::vector<engine::Value>& values) override { values_ = values; }
  Clamper* Value() override { return value; }
  void SetValue(Clamper* bounded) override;

  static void Describe(engine::Type& type);

 private:
  SaveParameter* ParameterWith(float number) const;

  std::vector<engine::Value> values_;
  bool isChanged_ = true;
};

}  // namespace Morvik
