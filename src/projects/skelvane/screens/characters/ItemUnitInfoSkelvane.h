#pragma once

#include <string>

#include "core/messages/Message.h"
#include "engine/maths/Color.h"
#include "projects/skelvane/screens/characters/ItemUnitInRing.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataUnitSkelvane;
class ImageColorSwitcher;

// The card by which the player selects a character.
class ItemUnitInfoSkelvane : public ItemUnitInRing {
 public:
  Ref<engine::TextGraphic> title;
  Ref<engine::Image> icon;
  Ref<engine::Image> stateImage, stateGlow;  // a light in the colour of his energy
  Ref<engine::Rectangle> stateRoot;          // holds both, while he is unlocked
  Ref<engine::Rectangle> lockedRect;
  Ref<engine::Rectangle> warningPlace;  // shown while his next grade is affordable
  Ref<UTView> viewUpgradeWarning, viewState;
  Ref<ImageColorSwitcher> chainColorSwitcher;  // the frame
  Ref<engine::Button> button;
  // The first two items of the view's sets Select and Deselect end at these.
  engine::Color selectedColor = engine::Color::White();
  engine::Color unselectedColor = engine::Color::Gray();
  std::string energyColorPrefix = "energy_";

  // Takes the character, and whether he is selected.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemUnitInfo; }
  void Reaction(Message message, const Params& parameters) override;
  void UpdateItem(DataUnitSkelvane* unit);
  void UpdateState() override;
  void Select(bool state);
  // For a row without a layout.
  void Move(int32_t index) { PlaceInRow(index); }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void SetText();
  void SetTargetColor(UIAnimationEvent event, const engine::Color& color);
  void UpdateWarning();
  void OnClickItem();
  void OnViewEnds(UTView* ended, UIAnimationEvent event);
};

}  // namespace Morvik
