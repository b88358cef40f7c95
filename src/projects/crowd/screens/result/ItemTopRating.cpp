/*
 * Fills one row of the rating with a player's name, rewards, strength and place. Initialize stores
 * the player and then runs ShowRewards and ShowPlace, which both read him from that field. Flags
 * and colours set on the item decide what a dead player's row still shows and how its numbers are
 * tinted.
 */
#include "projects/crowd/screens/result/ItemTopRating.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/INamedObject.h"
#include "data/profile/IProfileCommon.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "economy/rewards/ReferenceRewardStats.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "online/players/IPlayerBase.h"

namespace Morvik {

void ItemTopRating::Initialize(const Params& parameters) {
  player_ = parameters.Get<IPlayerBase>();
  // ShowRewards and ShowPlace use the player without checking, so this return is what protects
  // them from a null one.
  if (!player_) return;
  ShowRewards();
  ShowPlace();
}

void ItemTopRating::ShowRewards() {
  auto* named = As<INamedObject>(player_.Get());
  const std::string name = named ? named->Name() : "";
  ReferenceRewardStats* money = player_->Reward();
  ReferenceRewardPlace* place = player_->RewardPlace();
  // A missing money reward is reported and leaves an empty text, while a missing place reward is
  // accepted and hides its whole block.
  if (!money) DebugTools::Error(DebugSubject::DEV1, "EMPTY Reward for {0}", name);
  ExtensionMethods::SafeSetText(nicknameText, name);
  ExtensionMethods::SafeSetText(moneyAmountText, money ? money->GetAmountString(Payer()) : "");
  ExtensionMethods::SafeSetGOstate(rewardPlacer, place != nullptr);
  if (place) ExtensionMethods::SafeSetText(rewardAmountText, place->GetAmountString(Payer()));
}

void ItemTopRating::ShowPlace() {
  // Dividing by 255 brings the byte values into the range 0 to 1: 0x1e is 30 and gives about 0.12,
  // 0xeb is 235 and gives about 0.92. With full blue this makes a light blue.
  constexpr engine::Color ofOthers{0x1e / 255.0f, 0xeb / 255.0f, 1, 1};
  const bool isDead = player_->IsDead();
  const int32_t place = player_->Position();
  const engine::Color white = engine::Color::White();

  // The player's own row stays white, and so do all rows when skinsCountColorize is off; otherwise
  // the others get the light blue. Number and icon share the colour.
  const engine::Color amount = player_->IsMine() || !skinsCountColorize ? white : ofOthers;
  ExtensionMethods::SafeSetText(skinsAmountText, engine::ToText(player_->Power()));
  ExtensionMethods::SafeSetColor(skinsAmountText, amount);
  ExtensionMethods::SafeSetColor(skinsIcon, amount);
  // Hidden only when the player is dead and the flag asks for it; a living player's amount stays
  // visible.
  ExtensionMethods::SafeSetGOstate(skinsAmountPlace, !hideSkinAmountOnDeath || !isDead);

  ExtensionMethods::SafeSetText(positionTopText, engine::ToText(place));
  // From the fourth place on the number is white.
  ExtensionMethods::SafeSetColor(positionTopText, place == 1   ? firstPlaceColor
                                                  : place == 2 ? secondPlaceColor
                                                  : place == 3 ? thirdPlaceColor
                                                               : white);
  // First place is exempt from hiding. With the flag on, a dead player in place 2 loses the
  // number, but one in place 1 keeps it, as does a living player in any place.
  ExtensionMethods::SafeSetGOstate(positionTopPlacer, !hidePositionOnDeath || !isDead || place == 1);
  ExtensionMethods::SafeSetGOstate(deathIconPlacer, isDead);
  // The winner's icon depends on the place alone, so it can appear together with the death icon.
  ExtensionMethods::SafeSetGOstate(iconWinner, place == 1);
  ExtensionMethods::SafeSetGOstate(ownSelectionBG, player_->IsMine());
  ExtensionMethods::SafeSetColor(teamColoredImage, player_->Color());
}

void ItemTopRating::Describe(engine::Type& type) {
  type.Field("rewardPlacer", &ItemTopRating::rewardPlacer);
  type.Field("rewardAmountText", &ItemTopRating::rewardAmountText);
  type.Field("moneyAmountText", &ItemTopRating::moneyAmountText);
  type.Field("skinsIcon", &ItemTopRating::skinsIcon);
  type.Field("skinsAmountPlace", &ItemTopRating::skinsAmountPlace);
  type.Field("skinsAmountText", &ItemTopRating::skinsAmountText);
  type.Field("nicknameText", &ItemTopRating::nicknameText);
  type.Field("positionTopText", &ItemTopRating::positionTopText);
  type.Field("positionTopPlacer", &ItemTopRating::positionTopPlacer);
  type.Field("deathIconPlacer", &ItemTopRating::deathIconPlacer);
  type.Field("ownSelectionBG", &ItemTopRating::ownSelectionBG);
  type.Field("teamColoredImage", &ItemTopRating::teamColoredImage);
  type.Field("iconWinner", &ItemTopRating::iconWinner);
  type.Field("firstPlaceColor", &ItemTopRating::firstPlaceColor);
  type.Field("secondPlaceColor", &ItemTopRating::secondPlaceColor);
  type.Field("thirdPlaceColor", &ItemTopRating::thirdPlaceColor);
  type.Field("skinsCountColorize", &ItemTopRating::skinsCountColorize);
  type.Field("hidePositionOnDeath", &ItemTopRating::hidePositionOnDeath);
  type.Field("hideSkinAmountOnDeath", &ItemTopRating::hideSkinAmountOnDeath);
}
ENGINE_TYPE(ItemTopRating)

}  // namespace Morvik
