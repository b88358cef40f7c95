/*
 * Sets the text and starts a short tween of its scale between normal size and 1.3 times that.
 */
#include "projects/minor/wendrake/screens/Pulse.h"

#include "engine/scene/Transform.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/tweens/TweenExtensions.h"

namespace Morvik::UI::RESQUE {

void ShowWithPulse(engine::TextGraphic* text, const std::string& value) {
  if (!text) return;
  text->SetText(value);
  constexpr float size = 1.3f, seconds = 0.05f;
  // Given outright and not read from the transform, so a call amid an earlier pulse doesn't take a
  // swollen scale for the normal one.
  const engine::Vector3 rest = engine::Vector3::One();
  TweenExtensions::TweenScale(text->transform, {}, rest, rest * size, seconds, TweenMode::PingPong, 1);
}

}  // namespace Morvik::UI::RESQUE
