#pragma once

#include <cstdint>
#include <string>

#include "ui/framework/lists/ListItem.h"
#include "ui/framework/lists/UIItemType.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

class ReferenceAbility;
class Setting;

// One stat of an ability or an item: its name and amount, or a sentence with its value in it.
class ItemSettingView : public ListItem {
 public:
  Ref<engine::TextGraphic> textName;
  Ref<engine::TextGraphic> textAmount;
  bool byDescription = false;  // the sentence

  // [Setting, ReferenceAbility, survivor]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemSetting; }

  // An ability may have sentences of its own for some stats. Both sides read the same.
  void UpdateItem(Setting* setting, ReferenceAbility* ability, bool survivor);

  static void Describe(engine::Type& type);

 private:
  std::string OwnSentence(ReferenceAbility* ability);
  std::string CommonSentence();

  Ref<Setting> setting_;
};

}  // namespace Morvik
