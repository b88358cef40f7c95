#pragma once

#include <cstdint>
#include <vector>

#include "core/messages/Subscriber.h"
#include "data/options/IOptionEntity.h"
#include "data/options/IOptions.h"
#include "data/options/OptionType.h"
#include "data/options/OptionsGroupType.h"
#include "screens/options/IItemOption.h"
#include "screens/options/ISettingGroup.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

// A tab of the settings page, with a row for each option of its group. It has to be active in its template:
// it asks for the options when it starts, and hides then unless it is the Game tab.
class SettingGroup : public UIBase, public SenderAndSubscriber, public virtual ISettingGroup {
 public:
  OptionsGroupType type = OptionsGroupType::Empty;
  Ref<engine::SceneObject> itemContainer;  // of the rows

  void Show(bool flag) override { object->SetActive(flag); }
  OptionsGroupType Type() override { return type; }
  void SetType(OptionsGroupType group) override { type = group; }
  void Reaction(Message message, const Params& parameters) override;
  // For its tab's button.
  void Click();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Collect(const std::vector<Ref<IOptionEntity>>& options);
  void Rebuild();
  void BuildRows();
  IItemOption* CreateRow(IOptionEntity* option, int32_t index);
  void ShowValues(const OptionMap& options);

  OptionMap entries_;
  engine::Map<OptionType, Ref<IItemOption>> rows_;
  bool itemsInited_ = false;
};

}  // namespace Morvik
