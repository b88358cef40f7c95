/*
 * Puts pictures or copies of them under another parent and tweens their anchored position, handing
 * back the tween's number for later use.
 */
#include "projects/farm/board/Flight.h"

#include "core/services/BehaviourBase.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/tweens/ITweenAnimation.h"

namespace Morvik {

void Flight::Board(engine::Rectangle* picture, engine::Rectangle* parent) {
  picture->SetParent(parent);
  // The first sibling is drawn first, so the others cover it.
  picture->SetSiblingIndex(0);
}

engine::Rectangle* Flight::Copy(engine::Rectangle* original, engine::Rectangle* parent) {
  // Made beside the original, the copy has the right place on the screen before Board moves it.
  engine::Rectangle* copy = engine::Instantiate(original, original->Parent());
  Board(copy, parent);
  copy->object->SetActive(true);
  return copy;
}

int32_t Flight::To(engine::Rectangle* picture, const engine::Vector2& place, float seconds, Ease ease,
                   float delay) {
  ITweenAnimation* tweens = BehaviourBase::TweenEngine();
  const int32_t flight = tweens->To(
      picture, [picture] { return picture->AnchoredPosition(); },
      [picture](const engine::Vector2& now) { picture->SetAnchoredPosition(now); }, place, seconds);
  tweens->SetEase(flight, ease);
  tweens->SetDelay(flight, delay);
  return flight;
}

}  // namespace Morvik
