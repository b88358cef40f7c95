/*
 * Pays out loot boxes and keeps account of the stage's reward while it is owed. OnReward unpacks a
 * box from the parameters and sends its rewards one by one through GetReward, which raises a
 * weapon's grade or works out an amount for AddResource. That one splits the amount into coins
 * that fly and a rest that is credited directly.
 */
#include "projects/hero/player/PlayerHero.h"

#include "core/services/ExtensionsBase.h"
#include "economy/boxes/ReferenceLootBox.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/OwedReward.h"
#include "engine/maths/Maths.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/screens/run/ItemCoin.h"
#include "projects/hero/world/IGameController.h"
#include "projects/hero/world/ILevelController.h"

namespace Morvik::HERO {

using engine::Vector3;

void PlayerHero::OnReward(const Params& parameters) {
  auto* box = parameters.Get<ReferenceLootBox>();
  if (!box || !box->rewards) return;
  // Takes back, with the sign turned, the debt that OnBossDie entered for the same box.
  if (box == Stages()->SavedReward()) OweStageReward(-1);
  for (ReferenceRewardWeight* reward : box->rewards->items) {
    GetReward(reward, parameters.Get<Vector3>(), parameters.Get<int64_t>(), parameters.Get<bool>(0),
              parameters.Get<bool>(1));
  }
}

void PlayerHero::OweStageReward(int32_t times) {
  ReferenceLootBox* box = Stages()->SavedReward();
  if (!box || !box->rewards) return;
  for (ReferenceRewardWeight* reward : box->rewards->items) {
    // Only resources are entered as a debt; a weapon in the box is not.
    if (reward->ResourceType() == ReferenceType::Resources)
      OwedReward::Add(reward->ResourceId(), reward->Amount() * times);
  }
}

void PlayerHero::GetReward(ReferenceRewardUniversal* reward, const Vector3& position, int64_t times,
                           bool withAnimation, bool withLevelCoins) {
  const std::string id = reward->ResourceId();
  if (reward->ResourceType() == ReferenceType::Weapons && DataWeapons()) {
    DataWeapons()->IncrementGrade(id, 1);
  } else if (reward->ResourceType() == ReferenceType::Resources) {
    // For gold of the level the reward's own amount is ignored: with 40 coins in the session, 5 in
    // flight and times 2, it comes to 90.
    const double amount =
        withLevelCoins && id == goldRefId
            ? static_cast<double>(GameController()->SessionSpawnedCoins() + ItemCoin::GoldInFlight())
            : reward->Amount();
    AddResource(reward->ReferenceResource(), position,
                engine::Maths::ToInt32(amount * static_cast<double>(times)), withAnimation);
  }
}

void PlayerHero::AddResource(ReferenceName* resource, const Vector3& position, int32_t amount,
                             bool withAnimation) {
  constexpr int32_t mostCoins = 100;  // that fly; what is beyond them is paid at once
  auto* owned =
      resource ? ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, resource->Id()) : nullptr;
  if (!owned || amount <= 0) return;
  // Of 250 with animation, 100 fly and 150 are credited below; without animation none fly.
  const int32_t flying = withAnimation ? std::min(amount, mostCoins) : 0;
  if (flying > 0) LevelController()->SpawnCollectedCoins(resource->Id(), position, flying);
  if (amount == flying) return;
  owned->Increment(amount - flying);
  // Only gold counts towards the coins of the session.
  if (resource->Id() != goldRefId) return;
  GameController()->SetSessionSpawnedCoins(GameController()->SessionSpawnedCoins() + amount - flying);
}

}  // namespace Morvik::HERO
