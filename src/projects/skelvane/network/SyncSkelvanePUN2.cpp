/*
 * Builds a unit from the payload that came with its network view. WhenCreated reads the payload
 * into a player, asks whether the view's owner may spawn that player, and only then places the
 * object and hands the player to its controller. A refused unit is destroyed and never gets a
 * controller, and the other methods take a set unitController as the sign of an accepted unit.
 */
#include "projects/skelvane/network/SyncSkelvanePUN2.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/network/ConnectorSkelvanePUN2.h"
#include "projects/skelvane/network/SpawnPayload.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void SyncSkelvanePUN2::WhenCreated() {
  SyncPUN2::WhenCreated();
  PlayerSkelvane* player = ReadPlayer();
  // This must run before unitController is set. MayOwnerSpawn looks through the units of the
  // scene, and this one would otherwise count as its own duplicate.
  if (!player || !MayOwnerSpawn(player)) {
    DebugTools::Warning(this, DebugSubject::DEV1, "The unit of view {0} is refused", ViewID());
    return engine::Scenes::Destroy(object);
  }
  // A copy would otherwise stand at the origin until its first sample comes.
  transform->SetPosition(Position());
  unitController = object->Get<IUnitController>();
  unitController->SetPlayer(player);
  unitController->Init(IsMe(), player->Team(), player->DataUnit());
  object->name = engine::Text::Format("Player_{0} => {1}", ViewID(), player->Team());
}

PlayerSkelvane* SyncSkelvanePUN2::ReadPlayer() {
  constexpr float farthest = 10'000;  // metres from the origin
  const std::optional<SpawnPayload> payload = SpawnPayload::Read(InstantiationData());
  // Written as a negated "less than" so that a length that is not a number is refused too: every
  // comparison with NaN is false.
  if (!payload || !(payload->position.Length() < farthest)) return nullptr;
  auto* player = New<PlayerSkelvane>();
  player->SetName(payload->name);
  player->SetRefId(payload->characterId);
  player->SetLevel(payload->level);
  player->SetId(payload->playerId);
  player->SetIsMine(IsMe());
  player->SetSkinActive(payload->skin);
  return player->IsValid() ? player : nullptr;
}

// The master spawns any bot. Everybody else spawns only himself, once, as the character that he has
// announced.
bool SyncSkelvanePUN2::MayOwnerSpawn(PlayerSkelvane* player) {
  const auto* view = object->Get<engine::NetworkView>();
  if (IsLocal() || view->IsRoomObject() || !view->Owner()) return true;
  auto* connector = OptionalServices::Connector<ConnectorSkelvanePUN2>();
  // The id must match before the announced character is looked up by it below.
  if (connector->PlayerIdOf(view->Owner()) != player->Id()) return false;
  // Units without a controller are skipped, as they have no player to compare yet.
  const auto isHis = [&](SyncSkelvanePUN2* other) {
    return other->unitController && other->unitController->Player()->Id() == player->Id();
  };
  return connector->Players()[player->Id()]->RefId() == player->RefId() &&
         std::ranges::none_of(engine::Client::Current().scenes.All<SyncSkelvanePUN2>(true), isHis);
}

void SyncSkelvanePUN2::CheckIsMe() {
  SyncPUN2::CheckIsMe();
  // There is no controller until WhenCreated has accepted the unit.
  if (unitController) unitController->UpdateNet();
}

ENGINE_TYPE(SyncSkelvanePUN2)

}  // namespace Morvik
