/*
 * Takes its bonus and picture at the first Initialize; a later call on the same item just starts
 * the countdown anew.
 */
#include "projects/crowd/screens/hud/ItemTimeBonus.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "engine/graphics/SpriteAtlas.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void ItemTimeBonus::Initialize(const Params& parameters) {
  // A call that finds bonus and picture in place skips the setup, so the name isn't lengthened
  // again.
  if (!timeBonus_ || !icon->Sprite()) {
    timeBonus_ = parameters.Get<TimeBonusLogic>();
    if (!timeBonus_) return;
    object->name += timeBonus_->Type();
    icon->SetSprite(timeBonus_->Sprite);
    // What has no picture isn't for the player's eyes.
    if (!icon->Sprite()) return object->SetActive(false);
  }
  // Otherwise the old countdown would run on beside the new one.
  counting_.Stop();
  object->SetActive(true);
  Start(CountDown(), &counting_);
}

Routine ItemTimeBonus::CountDown() {
  // The bonus keeps the time, so a prolonged one simply counts on.
  while (timeBonus_->Timer() > 0) {
    ExtensionMethods::SafeSetText(text, ExtensionMethods::ToTime(double{timeBonus_->Timer()}));
    co_await Seconds(1);
  }
  object->SetActive(false);
}

void ItemTimeBonus::Describe(engine::Type& type) {
  type.Field("icon", &ItemTimeBonus::icon);
  type.Field("text", &ItemTimeBonus::text);
}
ENGINE_TYPE(ItemTimeBonus)

}  // namespace Morvik
