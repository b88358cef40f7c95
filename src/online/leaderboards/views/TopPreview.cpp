/*
 * Makes an icon swell and return on a click: Grow scales it up and hands Shrink to the tween as
 * its follow-up, which brings it back to 1.
 */
#include "online/leaderboards/views/TopPreview.h"

#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"
#include "media/tweens/TweenMode.h"

namespace Morvik {

namespace {

constexpr float largest = 1.2f;
// Used once by Grow and once by Shrink, so a whole jump takes 0.2 seconds.
constexpr float secondsEachWay = 0.1f;

}  // namespace

void TopPreview::WhenEnabled() {
  if (!button) return;
  // Enabling can happen many times; without this each one would add another handler to the same
  // click.
  button->clicked.RemoveAll(this);
  button->clicked.Add(this, &TopPreview::Grow);
}

void TopPreview::Grow() {
  if (levelIcon)
    TweenExtensions::TweenScale(levelIcon, {this, &TopPreview::Shrink}, largest, secondsEachWay,
                                TweenMode::OneWay, 1, true);
}

void TopPreview::Shrink() {
  if (levelIcon) TweenExtensions::TweenScale(levelIcon, {}, 1.0f, secondsEachWay, TweenMode::OneWay, 1, true);
}

void TopPreview::Describe(engine::Type& type) {
  type.Field("levelIcon", &TopPreview::levelIcon);
  type.Field("button", &TopPreview::button);
}
ENGINE_TYPE(TopPreview)

}  // namespace Morvik
