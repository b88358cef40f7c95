/*
 * Fills one leaderboard row from the values handed to Initialize. Initialize stores the member and
 * the reward table, recolours the row if it is the player's own, and then calls UpdateInfo, which
 * writes the texts from the stored member. Without a member it stops early and the row keeps its
 * look. UpdateInfo can run again later, as it reads only what Initialize has stored.
 */
#include "online/leaderboards/views/ItemTop.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "online/players/PlayerNames.h"

namespace Morvik {

void ItemTop::Initialize(const Params& parameters) {
  DataMember = parameters.Get<Morvik::DataMember>();
  rewards = parameters.Get<ReferenceRewardsPlace>();
  if (!DataMember) return;
  if (DataMember->IsMe) MarkAsOwn(parameters.Get<int64_t>());
  ExtensionMethods::SafeSetGOstate(rewardPlacer, !parameters.Get<bool>());
  UpdateInfo();
}

// Only Initialize calls this, and only for the player's own row. An empty sprite id keeps the
// image's present sprite, while the colour is applied either way.
void ItemTop::MarkAsOwn(int64_t delta) {
  const auto paint = [](engine::Image* back, const std::string& sprite, const engine::Color& color) {
    if (!sprite.empty()) ExtensionMethods::SafeSetSprite(back, sprite);
    ExtensionMethods::SafeSetColor(back, color);
  };
  paint(back_1, playerBackId_1, playerColor1);
  paint(back_2, playerBackId_2, playerColor2);
  paint(back_3, playerBackId_3, playerColor3);
  ExtensionMethods::SafeSetColor(nick, playerTextColor);
  ExtensionMethods::SafeSetColor(level, playerTextColor);
  // Without a gain the delta stays as the scene has it; 0 and negative values are not written.
  if (!deltaGO || delta <= 0) return;
  deltaGO->SetActive(true);
  ExtensionMethods::SafeSetText(deltaText, engine::ToText(delta));
}

void ItemTop::UpdateInfo() {
  if (!DataMember) return;
  // Place counts from zero, so place 0 is shown as 1. The reward lookup below needs the same
  // shift.
  SetPosition(DataMember->Place + 1);
  PlayerNames::Show(nick, DataMember->Nick.empty() ? "Player_" + DataMember->PlayerId : DataMember->Nick);
  // A negative score is shown as 0.
  ExtensionMethods::SafeSetText(score,
                                ExtensionMethods::ToFormatNumber(std::max(0.0, DataMember->Score()), 6));
  // The zero-based place doubles as the child index, so place 0 comes first under the parent.
  transform->SetSiblingIndex(static_cast<int32_t>(DataMember->Place));
  // With no table, or no reward for this place, the reward text stays as it was.
  if (ReferenceRewardPlace* row = rewards ? rewards->GetByPlace(DataMember->Place + 1) : nullptr)
    ExtensionMethods::SafeSetText(reward, row->GetAmountString(Payer()));
}

void ItemTop::SetPosition(int64_t position) {
  ExtensionMethods::SafeSetText(place, engine::ToText(position));
}

void ItemTop::Describe(engine::Type& type) {
  type.Field("deltaGO", &ItemTop::deltaGO);
  type.Field("deltaText", &ItemTop::deltaText);
  type.Field("place", &ItemTop::place);
  type.Field("level", &ItemTop::level);
  type.Field("nick", &ItemTop::nick);
  type.Field("score", &ItemTop::score);
  type.Field("reward", &ItemTop::reward);
  type.Field("rewardPlacer", &ItemTop::rewardPlacer);
  type.Field("playerTextColor", &ItemTop::playerTextColor);
  type.Field("back_1", &ItemTop::back_1);
  type.Field("back_2", &ItemTop::back_2);
  type.Field("back_3", &ItemTop::back_3);
  type.Field("playerBackId_1", &ItemTop::playerBackId_1);
  type.Field("playerBackId_2", &ItemTop::playerBackId_2);
  type.Field("playerBackId_3", &ItemTop::playerBackId_3);
  type.Field("playerColor1", &ItemTop::playerColor1);
  type.Field("playerColor2", &ItemTop::playerColor2);
  type.Field("playerColor3", &ItemTop::playerColor3);
}
ENGINE_TYPE(ItemTop)

}  // namespace Morvik
