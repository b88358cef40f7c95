#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// One characteristic of a unit, such as what it earns.
class ItemCharacterDunmarrows : public ListItem {
 public:
  Ref<engine::TextGraphic> characterName;
  Ref<engine::TextGraphic> characterValueCaption;
  Ref<engine::Slider> characterSlider;
  Ref<engine::Transform> unavailablePlacer;

  ItemCharacterDunmarrows() { SetID(-1); }

  // Takes the key of the name, the value, whether it isn't available yet, and what stands behind the value.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemCharacterView; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
