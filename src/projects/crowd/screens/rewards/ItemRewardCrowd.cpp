/*
 * Draws what the reward cells share: a picture or a price view, the colours behind it, a number
 * and the mark for a taken one. Derived items call ShowReward and ShowNumber from their Initialize
 * and set the marks themselves.
 */
#include "projects/crowd/screens/rewards/ItemRewardCrowd.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/crowd/data/objects/ReferenceObjectCrowd.h"

namespace Morvik {

void ItemRewardCrowd::ShowReward(ReferenceRewardUniversal* reward, bool isPicture, UIItemType priceView) {
  auto* object = isPicture ? As<ReferenceObjectCrowd>(reward->ReferenceResource()) : nullptr;
  Colorize(object ? object->typeUnit : "");
  ExtensionMethods::SafeSetGOstate(image, isPicture);
  if (isPicture) {
    ExtensionMethods::SafeSetSprite(image, reward->Icon());
  } else if (!priceItem_) {
    // Created once and then kept, so that a refresh doesn't stack a second view in the same place.
    // A later call with another reward leaves the first view as it is.
    priceItem_ = ExtensionMethods::Create(priceView, rewardPlace, {reward});
  }
}

void ItemRewardCrowd::Colorize(const std::string& kind) {
  if (!back || !gradient || colors.empty()) return;
  // Of two sets for one kind the later counts.
  const auto found = std::find_if(colors.rbegin(), colors.rend(),
                                  [&kind](const Ref<ColorSet>& set) { return set->type == kind; });
  // A kind without a set of its own gets the first set; the check for an empty list above makes
  // front() valid here.
  const ColorSet* set = found == colors.rend() ? colors.front() : *found;
  back->color = set->back;
  gradient->color = set->gradient;
}

// Expects a number that counts from 1; the callers add 1 to their order or level.
void ItemRewardCrowd::ShowNumber(int64_t number) {
  ExtensionMethods::SafeSetText(day, engine::Text::Format(ExtensionMethods::Translate("label_day"), number));
}

// Changes only the look. The payment is up to the caller.
void ItemRewardCrowd::Get() {
  ExtensionMethods::SafeSetGOstate(effect, true);
  ExtensionMethods::SafeSetGOstate(imageApply, true);
}

void ItemRewardCrowd::Describe(engine::Type& type) {
  type.Field("image", &ItemRewardCrowd::image);
  type.Field("day", &ItemRewardCrowd::day);
  type.Field("rewardPlace", &ItemRewardCrowd::rewardPlace);
  type.Field("back", &ItemRewardCrowd::back);
  type.Field("gradient", &ItemRewardCrowd::gradient);
  type.Field("colors", &ItemRewardCrowd::colors);
  type.Field("imageApply", &ItemRewardCrowd::imageApply);
  type.Field("imageDark", &ItemRewardCrowd::imageDark);
  type.Field("effect", &ItemRewardCrowd::effect);
}
ENGINE_TYPE(ItemRewardCrowd)

}  // namespace Morvik
