#pragma once

#include <string>
#include <vector>

#include "core/services/PlainService.h"
#include "data/options/IOptionEntity.h"
#include "data/options/IOptions.h"
#include "data/options/OptionType.h"
#include "data/options/OptionsGroupType.h"
#include "engine/objects/Type.h"

namespace Morvik {

// The options of the settings page. It talks through the UI service, and so hears its own messages: that is
// how video options take effect, and how all are written when the page is confirmed or cancelled.
class Options : public PlainService, public virtual IOptions {
 public:
  // The folder of the OptionEntity assets.
  std::string optionEntitiesPath = "Entities/Options";

  Morvik::StaticType StaticType() override { return StaticType::Options; }
  void Reaction(Message message, const Params& parameters) override;
  void RequestOptions(OptionsGroupType group) override;
  float GetValue(OptionType type) override;
  // Send OptionSet, and OptionApply, with the options of a group.
  void RefreshOptionUIElements(OptionsGroupType group);
  void ApplySettings(OptionsGroupType group);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  void Init();
  void FillContainerDictionary();
  void RefreshOptions();
  void RefreshAll();
  void ApplyAll();
  // None when there is no option of the type.
  IOptionEntity* SetOptionEntityValue(OptionType type, float value);
  void ApplyOne(IOptionEntity* option, OptionsGroupType group);
  void SetVideoOptions(const OptionMap& map);
  void ReadScreen();
  // Whether the option has another value than the screen has last taken from it, as it now does.
  bool IsNewToScreen(IOptionEntity* option);
  void ReserveParameters();
  void RevertOptionValues();
  void SaveOptions();
  OptionMap GetOptionsGroup(OptionsGroupType group);
  void Check(engine::Faults& faults);

  std::vector<Ref<IOptionEntity>> options_;
  OptionMap optionDictionary_;                     // the first of each type
  engine::Map<OptionType, float> reserveOptions_;  // their values when the page was opened
  engine::Map<OptionType, float> screenOptions_;   // those that the screen has taken
};

}  // namespace Morvik
