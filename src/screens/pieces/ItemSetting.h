#pragma once

#include <cstdint>
#include <string>

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

class Clamper;
enum class SettingName : int32_t;

// A line of a table: a name and its value.
class ItemSetting : public ListItem {
 public:
  Ref<engine::TextGraphic> key;
  Ref<engine::TextGraphic> value;

  // [place, SettingName, Clamper] for a stat, or [place, key of the name, value]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemSetting; }

  using ListItem::Init;
  // The name of the stat Speed has the key "iSpeed".
  void Init(int32_t index, SettingName setting, Clamper* amount);
  void Init(int32_t index, const std::string& nameKey, const std::string& text);
  // Below so many others.
  void Move(int32_t index) { PlaceInColumn(index); }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
