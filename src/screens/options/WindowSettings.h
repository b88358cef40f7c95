#pragma once

#include <string>
#include <vector>

#include "data/options/OptionsGroupType.h"
#include "engine/objects/Map.h"
#include "screens/options/ISettingGroup.h"
#include "ui/windows/Window.h"

namespace Morvik::UI {

// The settings page of a shooter: of the SettingGroups below it one is seen at a time. It is opened by
// ToSettings, and its buttons send OptionOk and OptionCancel.
class WindowSettings : public Window {
 public:
  void Reaction(Message message, const Params& parameters) override;
  void Show(bool show, const Params& parameters = {}) override;
  std::string Description() override { return "[WindowSettings] " + object->name; }

  void ShowSettingsGroup(OptionsGroupType group);
  void CloseAllTabs();

 protected:
  void WhenStarted() override;

 private:
  void FillSettingGroupsDictionary();

  std::vector<Ref<ISettingGroup>> groups_;
  engine::Map<OptionsGroupType, Ref<ISettingGroup>> groupByType_;  // the first of each type
};

}  // namespace Morvik::UI
