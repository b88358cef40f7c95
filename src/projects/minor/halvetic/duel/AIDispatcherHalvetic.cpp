/*
 * Answers CreateRoom by asking the connector for up to maxBotsCount bots, one after another, and
 * equips each with a ColliderInfo and a brain. The first request that yields no bot ends the
 * filling. Weapons are drawn at random from the player's records, which are looked up when a room
 * first needs them.
 */
#include "projects/minor/halvetic/duel/AIDispatcherHalvetic.h"

#include <utility>

#include "combat/weapons/DataWeapon.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Log.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"
#include "online/connector/IConnector.h"
#include "online/sync/NetObjectsDisabler.h"
#include "projects/crowd/crowds/ColliderInfo.h"
#include "projects/minor/halvetic/duel/AIHalvetic.h"
#include "units/bots/AIBehaviourName.h"
#include "units/bots/IActionsFactory.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void AIDispatcherHalvetic::Reaction(Message message, const Params& parameters) {
  AIDispatcherBase::Reaction(message, parameters);
  // Null stands for both another message and an absent connector, so either way no room is filled.
  IConnector* connector = message == Message::CreateRoom ? OptionalServices::Connector() : nullptr;
  if (connector) FillRoom(connector);
}

void AIDispatcherHalvetic::FillRoom(IConnector* connector) {
  if (!weapons_) weapons_ = ExtensionsBase::GetDatas<DataWeapons>(ReferenceType::Weapons);
  for (int32_t i = 0; i < maxBotsCount; i++) {
    engine::SceneObject* bot = Spawn(connector);
    // What stops one bot, such as a connector without templates or places, would stop the next as
    // well.
    if (!bot) return;
    ExtensionMethods::GetOrAdd<ColliderInfo>(bot)->Init();
    GiveBrain(bot);
  }
}

engine::SceneObject* AIDispatcherHalvetic::Spawn(IConnector* connector) {
  DataWeapon* weapon = weapons_ ? weapons_->Random() : nullptr;
  try {
    return connector->SpawnWithTeam(true, weapon ? weapon->Id() : "");
  } catch (const engine::NotImplemented& refusal) {
    // The exchange sets the flag and returns its old value: false at the first refusal, which is
    // logged, and true later. Otherwise each new room would log the same error again.
    if (!std::exchange(hasRefused_, true)) engine::Log::Error(refusal.what(), this);
    return nullptr;
  }
}

void AIDispatcherHalvetic::GiveBrain(engine::SceneObject* bot) {
  auto* brain = AI::Create<BOTS::AIHalvetic>(bot);
  // A bot without a unit controller still gets its brain and action; only this link is left out.
  if (auto* unit = bot->Get<IUnitController>()) unit->SetAI(brain);
  brain->AddAction(AIBehaviourName::Calmness, ActionsFactory()->CreateSearch(true, 0.01f, brain), false);
  engine::Log::Info("Create Search", bot);
  if (auto* parts = bot->Get<NetObjectsDisabler>()) parts->Init();
  brain->SetMain(true);
}

void AIDispatcherHalvetic::Describe(engine::Type& type) {
  type.Field("maxBotsCount", &AIDispatcherHalvetic::maxBotsCount);
}
ENGINE_TYPE(AIDispatcherHalvetic)

}  // namespace Morvik
