/*
 * Does the drawing shared by the gift items. Draw keeps the reward and derives the frame, the
 * amount text and the picture from its resource id and type; the derived items call it from their
 * Initialize. Until then no reward is stored and IsPermanent answers false.
 */
#include "projects/farm/screens/gifts/ItemGift.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/data/warps/DataTimeWarpFarm.h"

namespace Morvik {

bool ItemGift::IsPermanent() const { return reward_ && reward_->ResourceId() == "pBonus.profits.permanent"; }

void ItemGift::Draw(ReferenceRewardUniversal* reward) {
  reward_ = reward;
  const std::string id = reward->ResourceId();
  const auto has = [&](const char* part) { return id.find(part) != std::string::npos; };
  if (has("plant") || has("permanent")) {
    ExtensionMethods::SafeSetSprite(frame, "UI/Icons/Elements/button_square_yellow");
    if (icon) {
      auto* rect = As<engine::Rectangle>(icon->transform);
      rect->SetOffsetMin({10, 20});
      rect->SetOffsetMax({-10, -10});
    }
  }

  std::string amount = engine::ToText(reward->Amount());
  // A multiplier of 3 reads as 3X.
  if (reward->rewardType == RRUType::Multiplication) amount += "X";
  // A time warp shows its length in hours in place of the reward's amount: 14400 seconds come to
  // 4. If the id finds no warp, the text stays empty.
  if (has("timeWarps")) {
    auto* warp = GetRef<ReferenceTimeWarp>(ReferenceType::TimeWarps, id);
    amount = warp ? std::to_string(warp->reward->seconds / 3600) : "";
  }
  ExtensionMethods::SafeSetText(text, amount);
  // The text was filled above in any case; for the permanent reward it is merely hidden.
  ExtensionMethods::SafeSetGOstate(text, !IsPermanent());
  ExtensionMethods::SafeSetSprite(icon, reward->Icon());
}

void ItemGift::Describe(engine::Type& type) {
  type.Field("icon", &ItemGift::icon);
  type.Field("frame", &ItemGift::frame);
  type.Field("text", &ItemGift::text);
}
ENGINE_TYPE(ItemGift)

}  // namespace Morvik
