/*
 * Fills the window from a reward, letting each text or picture of the request take precedence over
 * the reward's own. The choices are made first, and the title and name are translated only at the
 * end, so both sources may supply translation keys.
 */
#include "projects/crowd/screens/notices/WindowRewardCrowd.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik::CROWD {

void WindowRewardCrowd::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  auto* reward = parameters.Get<ReferenceRewardUniversal>();
  if (!reward) return;
  std::string title = parameters.Get<std::string>(0);
  std::string name = parameters.Get<std::string>(1);
  std::string icon = parameters.Get<std::string>(2);
  const float factor = parameters.Get<float>();
  if (title.empty()) title = reward->TextLeft();
  if (name.empty()) name = reward->TextRight();  // where an amount would say nothing
  // The amount is the last resort, and the factor matters only here. An amount of 10 with a factor
  // of 2 counts as 20; a factor of zero or less is taken as 1 and leaves 10.
  if (name.empty()) name = "+" + engine::ToText(reward->GetAmount(Payer(), 1) * (factor > 0 ? factor : 1));
  if (icon.empty()) icon = reward->Icon();
  ExtensionMethods::SafeSetText(rewardTitle, ExtensionMethods::Translate(title));
  ExtensionMethods::SafeSetText(rewardName, ExtensionMethods::Translate(name));
  ExtensionMethods::SafeSetSprite(rewardIcon, icon);
}

void WindowRewardCrowd::Describe(engine::Type& type) {
  type.Field("rewardIcon", &WindowRewardCrowd::rewardIcon);
  type.Field("rewardName", &WindowRewardCrowd::rewardName);
  type.Field("rewardTitle", &WindowRewardCrowd::rewardTitle);
}
ENGINE_TYPE(WindowRewardCrowd)

}  // namespace Morvik::CROWD
