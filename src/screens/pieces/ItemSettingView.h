#pragma once

#include <cstdint>
#include <string>

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

class IStatSentences;
class Setting;

// One stat of an ability or an item: its name and amount, or a sentence with its value in it.
class ItemSettingView : public ListItem {
 public:
  Ref<engine::TextGraphic> textName;
  Ref<engine::TextGraphic> textAmount;
  bool byDescription = false;  // the sentence

  // [Setting, IStatSentences, survivor]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemSetting; }

  // An ability may have sentences of its own for some stats. Both sides read the same.
  void UpdateItem(Setting* setting, IStatSentences* ability, bool survivor);

  static void Describe(engine::Type& type);

 private:
  std::string OwnSentence(IStatSentences* ability);
  std::string CommonSentence();

  Ref<Setting> setting_;
};

}  // namespace Morvik
