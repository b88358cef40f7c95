#pragma once

#include <string>

#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class RequirementUnitLevel;

// The unit that the player has to reach first.
class ItemRequirementViewDunmarrows : public ListItem {
 public:
  Ref<engine::TextGraphic> levelText;
  Ref<engine::Image> unitIcon;

  // Takes the requirement.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemRequirement; }
  void UpdateItem(RequirementUnitLevel* newRequirement);
  void SetValue(const std::string& value);

  static void Describe(engine::Type& type);

 private:
  Ref<RequirementUnitLevel> requirement_;
};

}  // namespace Morvik
