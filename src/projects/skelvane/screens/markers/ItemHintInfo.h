#pragma once

#include <string>

#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class Rectangle;
class TextGraphic;
class Transform;
}  // namespace engine

namespace Morvik {

// The bubble of a hint, beside the point that it is about and clear of all that its HintPanel closes to it.
// It is initialised with that point and its text.
class ItemHintInfo : public ListItem {
 public:
  Ref<engine::TextGraphic> caption, captionSize;  // the second gives the bubble its size
  Ref<engine::Rectangle> arrow;                   // optional; on the edge of the bubble, towards the point
  Ref<UTView> view;                               // optional

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemHintInfo; }

  // Without a point it stays in the middle of its parent.
  void Show(engine::Transform* point, const std::string& text);
  void Hide();
  // Of the bubble with its margins, from the lower left corner of the parent.
  engine::Rect Area() const;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { Start(Search()); }
  void EachFrame() override;

 private:
  // Its place is looked for a few times a second, and it glides there. It doesn't glide over the player's own
  // figure, but jumps past it.
  Routine Search();
  void Glide();
  void TurnArrow();
  bool IsPlayerBetween(const engine::Vector2& tip, const engine::Vector2& thing) const;
  bool IsThingOnScreen() const;
  // How much of the player's own figure a bubble there would cover, in square pixels.
  float HidesOfPlayer(const engine::Rect& bubble) const;
  // The nearest place at which the whole bubble is seen.
  engine::Vector2 MovedOntoScreen(const engine::Vector2& middle) const;
  engine::Vector2 FindPlace(bool anew) const;

  Link<engine::Transform> point_;
  bool follows_ = false;   // it is shown at a point
  engine::Vector2 place_;  // for the bubble, from the anchored position
};

}  // namespace Morvik
