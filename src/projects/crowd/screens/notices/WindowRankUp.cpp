/*
 * Fills the window with the picture and level of the rank it is given, and with the amount of that
 * rank's first reward. Missing parts are skipped, so their labels keep what they held.
 */
#include "projects/crowd/screens/notices/WindowRankUp.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/ranks/IRank.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik::CROWD {

void WindowRankUp::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  auto* rank = parameters.Get<IRank>();
  if (!rank) return;
  ExtensionMethods::SafeSetSprite(rankIcon, rank->Icon());
  // The translation under levelTextKey serves as a format into which the level is put.
  ExtensionMethods::SafeSetText(
      levelText, engine::Text::Format(ExtensionMethods::Translate(levelTextKey), rank->Level()));
  // The reward icon acts as a switch: a layout without it gets no amount either. The list is
  // checked for entries because front() needs at least one.
  if (!rewardIcon || !rank->Rewards() || rank->Rewards()->items.empty()) return;
  ExtensionMethods::SafeSetText(rewardAmountText,
                                "+" + rank->Rewards()->items.front()->GetAmountString(Payer()));
}

void WindowRankUp::Describe(engine::Type& type) {
  type.Field("rankIcon", &WindowRankUp::rankIcon);
  type.Field("rewardIcon", &WindowRankUp::rewardIcon);
  type.Field("rewardAmountText", &WindowRankUp::rewardAmountText);
  type.Field("levelText", &WindowRankUp::levelText);
  type.Field("levelTextKey", &WindowRankUp::levelTextKey);
}
ENGINE_TYPE(WindowRankUp)

}  // namespace Morvik::CROWD
