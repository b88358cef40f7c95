/*
 * Turns a weapon's messages into one red line: WeaponPrepared with points shows or redraws the
 * arc, WeaponUsed or an empty arc hides it. The weapon must be set before the start, because the
 * first subscriptions are made there.
 */
#include "combat/aiming/LocalLine.h"

#include <utility>

#include "combat/aiming/Lines.h"
#include "combat/weapons/firing/WeaponBehavior.h"
#include "core/messages/Message.h"
#include "engine/graphics/renderers/LineRenderer.h"
#include "engine/maths/Color.h"
#include "engine/objects/Type.h"

namespace Morvik {

void LocalLine::WhenStarted() {
  if (!weapon) return;
  weapon->AddSubscriber(this);
  weapon->AddSubscriberToWeapon(this);
}

void LocalLine::Reaction(Message message, const Params& parameters) {
  using Points = std::vector<engine::Vector3>;
  if (message == Message::WeaponUsed) {
    Hide();
  } else if (message == Message::WeaponPrepared) {
    if (parameters.Count<Points>() > 0) return Show(parameters.Get<Points>());
    // The arc comes from the weapon's logic, and that is another one each time the weapon is drawn.
    if (weapon) weapon->AddSubscriberToWeapon(this);
  }
}

void LocalLine::Hide() {
  if (line_) line_->SetEnabled(false);
}

void LocalLine::Show(std::vector<engine::Vector3> points) {
  if (points.empty()) return Hide();
  // The line is reused while it lives and made anew once its timer has ended it. The two points
  // that Create gives it are replaced below.
  if (!line_) line_ = Lines::Create(transform, 1, engine::Color::Red(), engine::Color::Red(), 10);
  line_->SetEnabled(true);
  line_->points = std::move(points);
}

void LocalLine::Describe(engine::Type& type) { type.Field("weapon", &LocalLine::weapon); }
ENGINE_TYPE(LocalLine)

}  // namespace Morvik
