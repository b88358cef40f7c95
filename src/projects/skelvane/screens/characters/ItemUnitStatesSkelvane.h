#pragma once

#include <string>

#include "core/messages/Message.h"
#include "engine/maths/Color.h"
#include "projects/skelvane/screens/characters/ItemUnitInRing.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Canvas;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataUnitSkelvane;

// The large portrait of a character. Only the selected one and his two neighbours are shown.
class ItemUnitStatesSkelvane : public ItemUnitInRing {
 public:
  Ref<engine::Image> unitIcon;
  engine::Color normalColor = engine::Color::White();
  engine::Color lockedColor = engine::Color::Gray();
  Ref<engine::Image> lockIcon;
  Ref<engine::TextGraphic> lockText;
  Ref<engine::Canvas> canvas;  // its own, so that the selected portrait is in front
  int32_t baseCanvasOrder = 21;

  // Takes the character.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemUnitStates; }
  void Reaction(Message message, const Params& parameters) override;
  void UpdateItem(DataUnitSkelvane* unit);
  void UpdateState() override;
  // Takes its place on the stage for this selected character.
  void Select(const std::string& id);
  // Does nothing: its view moves it.
  void Move(int32_t) {}

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  void OnViewEnds(UTView* ended, UIAnimationEvent event);
};

}  // namespace Morvik
