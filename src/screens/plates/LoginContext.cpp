/*
 * Shows the name of a unit over it in the colour of its team. Initialize binds the unit, hands its
 * damage handler to the health bar and subscribes to the UI. After that, messages show or hide the
 * plate, rewrite the name or start a white flash. While a flash runs, ownColor_ holds the colour
 * to restore.
 */
#include "screens/plates/LoginContext.h"

#include "combat/health/IDamageHandler.h"
#include "core/routines/ICoroutines.h"
#include "core/services/OptionalServices.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "online/players/PlayerNames.h"
#include "screens/plates/HitPointsContext.h"
#include "screens/plates/IHighlightable.h"
#include "screens/plates/TeamColors.h"

namespace Morvik {

void LoginContext::Initialize(const Params& parameters) {
  SetTarget(parameters.Get<IHighlightable>());
  if (auto* bar = object->Get<HitPointsContext>()) bar->Init(parameters.Get<IDamageHandler>());
  alwaysShow_ = parameters.Get<bool>();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  if (!alwaysShow_) object->SetActive(false);
}

void LoginContext::SetTarget(IHighlightable* unit) {
  // Comes first, since a flash still running would later write the old unit's colour over the new
  // one.
  EndFlash();
  highlightable_ = unit;
  SetTarget(unit ? unit->Pivot() : nullptr);
  if (!unit) return;
  JumpToTarget();
  PlayerNames::Show(label, unit->Label());
  if (label) label->color = TeamColors::Of(unit->Team());
  // Not by itself: most plates are hidden when their unit goes.
  if (auto* coroutines = OptionalServices::Coroutines())
    coroutines->StartStaticCoroutine(this, EndWithUnit());
}

Routine LoginContext::EndWithUnit() {
  while (highlightable_) co_await NextFrame();
  // A reference that is set but no longer valid means that the unit is gone. One cleared by
  // SetTarget with no unit leaves the plate alive.
  if (highlightable_.IsSet()) DestroySelf();
}

void LoginContext::Reaction(Message message, const Params& parameters) {
  if (message == Message::Highlighted && !alwaysShow_) {
    IHighlightable* unit = parameters.Get<IHighlightable>();
    // Without the test of unit, a message that names none would match a plate that has none.
    object->SetActive(unit && highlightable_ == unit);
  } else if (message == Message::TranslateAll && highlightable_) {
    PlayerNames::Show(label, highlightable_->Label());
  } else if (message == Message::Hit && label && !ownColor_ && object->IsActive()) {
    engine::Log::Info(Description() + " Hit", this);
    Start(Flash(0.1f), &animationHit_);
  }
}

Routine LoginContext::Flash(float duration) {
  // Also marks the flash as running: Reaction ignores hits until it is reset, or a half-white
  // shade would be saved as the label's own.
  ownColor_ = label->color;
  float elapsed = 0;
  while (elapsed < duration) {
    const float delta = engine::Client::Current().clock.Delta();
    elapsed += delta;
    // Each step covers a share of what is left: at 0.02 of 0.1 seconds that is 20%, then 36% in
    // all, and about 67% after five frames. So the exact colour is set after the loop.
    label->color = engine::Maths::Lerp(label->color, engine::Color::White(), delta / duration);
    co_await FrameEnd();
  }
  label->color = engine::Color::White();
  while (elapsed > 0) {
    const float delta = engine::Client::Current().clock.Delta();
    elapsed -= delta;
    label->color = engine::Maths::Lerp(label->color, *ownColor_, delta / duration);
    co_await FrameEnd();
  }
  label->color = *ownColor_;
  ownColor_.reset();
}

void LoginContext::EndFlash() {
  animationHit_.Stop();
  // A stopped flash leaves the label at a shade in between.
  if (label && ownColor_) label->color = *ownColor_;
  ownColor_.reset();
}

void LoginContext::Describe(engine::Type& type) {
  type.Field("label", &LoginContext::label);
  type.Field("level", &LoginContext::level);
  type.Field("invisibleGroup", &LoginContext::invisibleGroup);
}
ENGINE_TYPE(LoginContext)

}  // namespace Morvik
