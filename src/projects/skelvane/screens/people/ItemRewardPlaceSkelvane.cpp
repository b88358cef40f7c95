/*
 * Fills one row of a reward list from a ReferenceRewardPlace: the place or range as translated
 * text, the icon and the amount. Initialize hands the reward to UpdateData, which can also be
 * called later to show another one.
 */
#include "projects/skelvane/screens/people/ItemRewardPlaceSkelvane.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemRewardPlaceSkelvane::Initialize(const Params& parameters) {
  UpdateData(parameters.Get<ReferenceRewardPlace>());
}

void ItemRewardPlaceSkelvane::UpdateData(ReferenceRewardPlace* prize) {
  if (!prize) return DestroySelf();
  // A maxPlace of 0 or one equal to place means a single place: 4 and 10 give "4-10", while 3 and
  // 0, or 3 and 3, give "3". The result then goes into the {0} of the translated text.
  const bool isRange = prize->maxPlace != 0 && prize->maxPlace != prize->place;
  const std::string places = engine::Text::Format(isRange ? "{0}-{1}" : "{0}", prize->place, prize->maxPlace);
  ExtensionMethods::SafeSetText(place,
                                engine::Text::Format(ExtensionMethods::Translate(stringPlaceKey), places));
  ExtensionMethods::SafeSetColor(place, defaultColor);
  ExtensionMethods::SafeSetSprite(rewardIcon, prize->GetIcon({}));
  ExtensionMethods::SafeSetText(reward, prize->GetAmountString(Payer()));
}

void ItemRewardPlaceSkelvane::WhenEnabled() {
  // Runs whenever the row is enabled, so a row that was switched off plays its opening again.
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void ItemRewardPlaceSkelvane::Describe(engine::Type& type) {
  type.Field("place", &ItemRewardPlaceSkelvane::place);
  type.Field("reward", &ItemRewardPlaceSkelvane::reward);
  type.Field("rewardIcon", &ItemRewardPlaceSkelvane::rewardIcon);
  type.Field("view", &ItemRewardPlaceSkelvane::view);
  type.Field("stringPlaceKey", &ItemRewardPlaceSkelvane::stringPlaceKey);
  type.Field("defaultColor", &ItemRewardPlaceSkelvane::defaultColor);
}
ENGINE_TYPE(ItemRewardPlaceSkelvane)

}  // namespace Morvik
