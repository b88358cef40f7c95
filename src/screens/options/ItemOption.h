#pragma once

#include <cstdint>
#include <string>

#include "core/messages/Sender.h"
#include "data/options/OptionType.h"
#include "data/options/OptionsGroupType.h"
#include "screens/options/IItemOption.h"
#include "screens/options/IItemOptionElement.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IOptionEntity;
class OptionEntity;

// A row of the settings page: the name and the picture of an option, and its control.
class ItemOption : public ListItem, public Sender, public virtual IItemOption {
 public:
  Ref<engine::TextGraphic> title;
  Ref<engine::Image> icon;
  Ref<engine::Image> border;
  Ref<IItemOptionElement> element;      // none: its group makes one,
  Ref<engine::Rectangle> elementPlace;  // below this
  OptionsGroupType groupType = OptionsGroupType::Empty;
  OptionType optionType = OptionType::None;

  // [place, ID, name, picture, title, IOptionEntity]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemOption; }
  using ListItem::Init;
  // The picture stands in "Textures/OptionItems/"; the title is shown as it is.
  void Init(int32_t index, int32_t optionId, const std::string& sprite, const std::string& text,
            IOptionEntity* option);
  // To the right of so many others, unless a layout places it.
  void Move(int32_t index) { PlaceInRow(index); }

  void Active(bool enable) override;
  float GetOptionValue() override { return element ? element->GetValue() : 0; }
  void SetOptionValue(float value) override;
  // Only if it is this row's option.
  void SetOptionValue(OptionEntity* entry);
  OptionsGroupType GroupType() override { return groupType; }
  OptionType OptionItemType() override { return optionType; }
  std::string Name() override { return object->name; }
  void SetName(const std::string& name) override { object->name = name; }
  std::string Description() override { return "[ItemOption] " + object->name; }
  void SetDescription(const std::string& description) override { SetName(description); }

  void OnClick() { ChangeParameter(); }
  // Sends OptionSave [this row].
  void ChangeParameter();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
