// The events of a match. All of them are outside input: an event about a unit or its objects counts only when
// it comes from the client that hosts the unit, and only with values that make sense.

#include "projects/skelvane/network/ConnectorSkelvanePUN2.h"

#include "combat/alerts/IAlertsDispatcher.h"
#include "combat/health/IDamageActor.h"
#include "combat/health/IDamageProcessor.h"
#include "combat/health/IHPSystemDispatcher.h"
#include "combat/interaction/ActionType.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/IInteractiveDispatcher.h"
#include "combat/interaction/InteractionEvent.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "engine/outside/rooms/NetworkView.h"
#include "media/effects/ObjectControllerType.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/MiniGameType.h"
#include "projects/skelvane/abilities/effects/IObjectsContainer.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/cages/ICagesDispatcher.h"
#include "projects/skelvane/map/escapes/SwitcherManager.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"
#include "projects/skelvane/map/spawners/ISpawnObjectsContainer.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/network/MatchEvents.h"
#include "ui/pages/IUI.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// Far beyond anything that the game sends.
constexpr float maxDamage = 10'000, maxDelay = 3600, maxDistance = 10'000;

// Not for what is no number.
bool IsWithin(float value, float min, float max) { return value >= min && value <= max; }

// Not GetItem, which would log an unknown id a second time.
Data* KnownRecord(ReferenceType type, const std::string& id) {
  for (Data* record : ExtensionsBase::GetDatas<DataCollection>(type)->Items()) {
    if (record->ReferenceId() == id) return record;
  }
  return nullptr;
}

ICage* CageIn(const Params& data) {
  return BehaviourBase::ICagesDispatcher()->GetByID(data.Get<std::string>());
}

bool PlaysManagedAction(IUnitController* unit) {
  IInteractive* used = unit->Actor() ? unit->Actor()->CurrentInteractive() : nullptr;
  return used && used->ManagedByWindow();
}

}  // namespace

void ConnectorSkelvanePUN2::ProcessOnEvent(NetEvent netEvent, const Params& parameters) {
  ConnectorPUN2::ProcessOnEvent(netEvent, parameters);
  // Only a warning: an event for a unit that has just left is nobody's fault.
  if (!Dispatch(netEvent, parameters))
    DebugTools::Warning(this, DebugSubject::DEV1, "Can't receive {0} from {1}", netEvent, EventSender());
}

bool ConnectorSkelvanePUN2::Dispatch(NetEvent netEvent, const Params& data) {
  switch (netEvent) {
    case NetEvent::PlayerConnected:
      return ReceivePlayerConnected(data);
    case NetEvent::LoadLevelRequest:
      return ReceiveLoadLevelRequest(data);
    case NetEvent::PlayerLoaded:
      return ReceivePlayerLoaded(data);
    case NetEvent::PlayersLoaded:
      return ReceivePlayersLoaded();
    case NetEvent::MapObjectsSync:
      return ReceiveMapSync(data);
    case NetEvent::DestroyObject:
      return ReceiveDestroyObject(data);
    case NetEvent::Attack:
      return ReceiveAttack(data);
    case NetEvent::Hit:
      return ReceiveHit(data);
    case NetEvent::Respawn:
      return ReceiveRespawn(data);
    case NetEvent::AbilityTriggered:
      return ReceiveAbility(data);
    case NetEvent::SpawnEffect:
      return ReceiveSpawnEffect(data);
    case NetEvent::SpawnObject:
      return ReceiveSpawnObject(data);
    case NetEvent::InteractiveAction:
      return ReceiveInteraction(data);
    case NetEvent::Alert:
      return ReceiveAlert(data);
    case NetEvent::MoveToCage:
      return ReceiveMoveToCage(data);
    case NetEvent::CageCounter:
      return ReceiveCageCounter(data);
    case NetEvent::MiniGame:
      return MiniGameProcess(static_cast<MiniGameType>(data.Get<int32_t>()), data);
    default:
      return ReceiveUnitEvent(netEvent, data);
  }
}

// Who may speak for whom

// An escaped unit is switched off, and may still have events on their way.
template <class T>
T* ConnectorSkelvanePUN2::Below(int32_t viewId) {
  engine::NetworkView* view = Find(viewId);
  return view ? view->object->GetBelow<T>(true) : nullptr;
}

template <class T>
T* ConnectorSkelvanePUN2::SendersOwn(int32_t viewId) {
  return SenderOwns(viewId) ? Below<T>(viewId) : nullptr;
}

bool ConnectorSkelvanePUN2::SenderHostsUnitOf(int32_t team) {
  const auto* units = GameManager()->GetByTeam(team);
  return units && std::ranges::any_of(
                      *units, [&](IUnitController* unit) { return unit && SenderOwns(unit->ViewID()); });
}

// The room

bool ConnectorSkelvanePUN2::ReceivePlayerConnected(const Params& data) {
  Dictionary* record = data.Get<Dictionary>();
  if (!record) return false;
  if (debug) DebugTools::Log(this, DebugSubject::DEV1, "{0}", record);
  auto* bot = New<PlayerSkelvane>(*record);
  if (!bot->IsValid() || owners_.contains(bot->Id())) return false;
  // Bots are announced again for each newcomer.
  if (!players.contains(bot->Id())) SendConnectedReceive(bot);
  if (me_ && IsSurplus(me_)) Start(FindAnotherRoom(), &moving_);
  return true;
}

DataSceneSkelvane* ConnectorSkelvanePUN2::BattleMap(const std::string& id) {
  auto* map = As<DataSceneSkelvane>(KnownRecord(ReferenceType::Scenes, id));
  return map && map->IsBattle() ? map : nullptr;
}

bool ConnectorSkelvanePUN2::ReceiveLoadLevelRequest(const Params& data) {
  const std::string id = data.Get<std::string>();
  if (!BattleMap(id) || isMapRequested_) return false;
  if (debug) {
    DebugTools::Warning(this, DebugSubject::DEV1, "Load request! Players: {0}, Max: {1}; map: {2}",
                        PlayersCount(), MaxPlayersCount(), id);
  }
  loadLevelRequestSent_ = isMapRequested_ = true;
  UI()->Reaction(Message::LoadLevelRequest, {MapType::Battle, id, players});
  return true;
}

bool ConnectorSkelvanePUN2::ReceivePlayerLoaded(const Params& data) {
  const std::string id = data.Get<std::string>();
  const Ref<IPlayer>* player = players.find(id);
  const bool isOwn = PlayerIdOf(EventSender()) == id;
  if (!player || !(SenderIsMaster() || isOwn)) return false;
  // The master speaks for bots, and for players who have left. So he has given up on one who is still here.
  const bool isLeftBehind = !isOwn && !(*player)->Loaded() && owners_.contains(id);
  (*player)->SetLoaded(true);
  if (isLeftBehind) OnLeftBehind(id);
  CountLoaded();
  return true;
}

bool ConnectorSkelvanePUN2::ReceivePlayersLoaded() {
  if (!isMapRequested_) return false;
  // The master may send it again before he has heard it himself.
  if (Ready()) return true;
  SetReady(true);
  UI()->Reaction(Message::NetMessageReceive, {NetEvent::PlayersLoaded});
  return true;
}

// The first one of a match is the master's set-up of the map. Later ones come from the map's machines.
bool ConnectorSkelvanePUN2::ReceiveMapSync(const Params& data) {
  if (!Ready() || !(isMapSetUp_ ? IsMachineSync(data) : SenderIsMaster())) return false;
  isMapSetUp_ = true;
  Params message = data;
  message.Add(NetEvent::MapObjectsSync);
  UI()->Reaction(Message::NetMessageReceive, message);
  return true;
}

// The master closes the cashier with -1 and opens it with 1; whoever pulled the lever tells the power.
bool ConnectorSkelvanePUN2::IsMachineSync(const Params& data) {
  auto* lever = engine::Client::Current().scenes.First<SwitcherManager>();
  if (!lever || data.size() != 1) return false;
  const int32_t funicular = data.Get<int32_t>();
  if (funicular == -1 || funicular == 1) return SenderIsMaster();
  return data.Count<bool>() && lever->WasJustPulled();
}

// Fighting

bool ConnectorSkelvanePUN2::ReceiveDestroyObject(const Params& data) {
  const int32_t viewId = data.Get<int32_t>();
  auto* attacker = Below<IDamageActor>(viewId);
  if (!attacker) {
    DebugTools::Error(this, DebugSubject::DEV1, "damageActor {0} is null!!", viewId);
    return true;
  }
  if (!SenderOwns(viewId) || attacker->Team() != HuntTeams::hunter) return false;
  HPSystemDispatcher()->DestroyReceive(attacker, data.Get<std::string>());
  return true;
}

bool ConnectorSkelvanePUN2::ReceiveAttack(const Params& data) {
  const auto event = AttackEvent::Read(data);
  auto* attacker = Below<IDamageActor>(event.attacker);
  if (!attacker) {
    DebugTools::Error(this, DebugSubject::DEV1, "Actor is null! {0}", event.attacker);
    return true;
  }
  if (!SenderOwns(event.attacker) || attacker->Team() != HuntTeams::hunter) return false;

  auto* target = Below<IDamageProcessor>(event.target);
  if (!target && event.targetId.empty()) {
    DebugTools::Error(this, DebugSubject::DEV1, "Actor is null! viewId: {0}; netId: {1}", event.target,
                      event.targetId);
    return true;
  }
  // A door has no view. The dispatcher reports an id that it doesn't know.
  if (!target) target = HPSystemDispatcher()->GetProcessor(event.targetId);
  if (target) attacker->AttackReceive(target);
  return true;
}

bool ConnectorSkelvanePUN2::ReceiveHit(const Params& data) {
  const auto hit = HitEvent::Read(data);
  if (!hit || !IsWithin(hit->damage, -maxDamage, maxDamage)) return false;
  auto* attacker = Below<IDamageActor>(hit->attacker);
  auto* target = Below<IDamageProcessor>(hit->target);

  if (attacker && SenderOwns(hit->attacker)) {
    // View 0 is a door: the target of his last swing.
    if (attacker->Team() != HuntTeams::hunter || hit->damage < 0 || (!target && hit->target != 0))
      return false;
    attacker->DamageReceive(target, hit->damage, hit->ignoresArmor);
    return true;
  }
  // The victim's host reports traps, blasts and healing. A trap's owner gets the credit but isn't attacking,
  // so nothing that follows a blow follows here.
  if (!target || !SenderOwns(hit->target)) return false;
  target->ProcessDamage(attacker, hit->damage, hit->ignoresArmor);
  return true;
}

bool ConnectorSkelvanePUN2::ReceiveRespawn(const Params& data) {
  auto* unit = SendersOwn<IDamageProcessor>(data.Get<int32_t>());
  if (!unit || !data.Count<bool>()) return false;
  unit->RespawnLocal(data.Get<bool>());
  return true;
}

// Units and their abilities

bool ConnectorSkelvanePUN2::ReceiveUnitEvent(NetEvent netEvent, const Params& data) {
  auto* unit = SendersOwn<IUnitController>(data.Get<int32_t>());
  if (!unit) return false;
  switch (netEvent) {
    case NetEvent::Effect:
      return true;  // every copy of a unit plays its effects by itself
    case NetEvent::AnimationType:
      if (data.Count<int32_t>() < 2) return false;
      unit->AnimationTypeNet(data.Get<int32_t>(1));
      return true;
    case NetEvent::StopChanneling:
      unit->StopChannelingAbility(data.Get<std::string>());
      return true;
    case NetEvent::RemoveAbilityEffect:
      unit->RemoveAbilityEffectReceived(data.Get<std::string>(), data);
      return true;
    case NetEvent::AbilityVisualEffect:
      unit->AbilityVisualEffect(data.Get<std::string>());
      return true;
    case NetEvent::PlayerEscaped:
      if (unit->Team() != HuntTeams::survivors || !unit->IsActive()) return false;
      unit->EscapedLocal();
      return true;
    case NetEvent::QuestObjectComplete:
      return ReceiveQuestObject(unit, data);
    case NetEvent::QuickMessage:
      UI()->Reaction(Message::NetMessageReceive, {netEvent, unit, data.Get<std::string>()});
      return true;
    default:
      return false;  // the codes of other games
  }
}

bool ConnectorSkelvanePUN2::ReceiveAbility(const Params& data) {
  const auto event = AbilityEvent::Read(data);
  auto* caster = Below<IUnitController>(event.caster);
  // A survivor's club parries a blow, which is decided where the hunter is hosted.
  const bool isParry = event.ability == ItemId::club && SenderHostsUnitOf(HuntTeams::hunter);
  if (!caster || !(SenderOwns(event.caster) || isParry) ||
      !KnownRecord(ReferenceType::Abilities, event.ability))
    return false;
  Params use = data;
  if (event.target && AbilitiesController::IsAimed(event.ability)) {
    if (auto* target = Below<IUnitController>(*event.target)) use.Add(target);
  }
  caster->UseAbilityReceived(event.ability, use);
  return true;
}

bool ConnectorSkelvanePUN2::ReceiveSpawnEffect(const Params& data) {
  if (!data.Count<int32_t>()) return ReceiveEffectRemoval(data);
  const auto event = EffectEvent::Read(data);
  auto* owner = event ? SendersOwn<IUnitController>(event->owner) : nullptr;
  if (!owner || event->type < ObjectControllerType::Stench || event->type > ObjectControllerType::Trap ||
      event->id.empty() || effectOwners_.contains(event->id) || !(event->position.Length() < maxDistance))
    return false;
  effectOwners_.set(event->id, owner->ViewID());
  ObjectsContainer()->SpawnLocal(event->id, event->type, event->position, owner);
  return true;
}

bool ConnectorSkelvanePUN2::ReceiveEffectRemoval(const Params& data) {
  const std::string id = data.Get<std::string>();
  const int32_t* owner = effectOwners_.find(id);
  if (!owner || !SenderOwns(*owner) || !data.Count<float>() || !IsWithin(data.Get<float>(), 0, maxDelay))
    return false;
  ObjectsContainer()->DestroyLocal(id, data.Get<float>());
  return effectOwners_.erase(id);
}

// The map's objects

bool ConnectorSkelvanePUN2::ReceiveQuestObject(IUnitController* unit, const Params& data) {
  const std::string netId = data.Get<std::string>();
  IQuestObject* questObject = QuestDispatcher()->GetQuestObjectByNetID(netId);
  if (!questObject) return false;
  DebugTools::Log(this, DebugSubject::DEV2, "ForceCompletionNET {0}", netId);
  questObject->ForceCompletion(unit->Actor(), true);
  return true;
}

bool ConnectorSkelvanePUN2::ReceiveSpawnObject(const Params& data) {
  if (!data.Count<std::string>() || !data.Count<int32_t>()) return false;
  SpawnObjectsContainer()->SpawnReceive(data.Get<std::string>(), data.Get<int32_t>(),
                                        data.Get<std::vector<std::string>>());
  return true;
}

bool ConnectorSkelvanePUN2::ReceiveAlert(const Params& data) {
  IAlertsDispatcher* alerts = OptionalServices::AlertsDispatcher();  // it comes and goes with the map
  if (alerts) alerts->AlertReceive(data.Get<std::string>(), data.Get<bool>());
  return alerts;
}

// The base has checked that a start or a stop comes from the unit's host.
bool ConnectorSkelvanePUN2::ReceiveInteraction(const Params& data) {
  const auto event = InteractionEvent::Read(data);
  const auto& [action, viewId, completion, id, multiplier] = event;
  if (id.empty()) return false;
  if (action == InteractionAction::Complete) {
    if (debug) DebugTools::Log(this, DebugSubject::DEV1, "Complete interact received: {0}", id);
    InteractiveDispatcher()->CompleteInteractReceive(id, completion);
    return true;
  }
  auto* unit = Below<IUnitController>(viewId);
  IActor* actor = unit ? unit->Actor() : nullptr;
  if (!actor) {
    DebugTools::Warning(this, DebugSubject::DEV1, "Can't receive action: {0} because actor is null!", action);
  } else if (action == InteractionAction::Stop) {
    if (debug)
      DebugTools::Log(this, DebugSubject::DEV1, "Stop interact received: {0} {1}", actor->Name(), id);
    InteractiveDispatcher()->StopInteractReceive(actor, id);
  } else if (action == InteractionAction::Start) {
    // The unit's speed is taken from this client's copy, not from the event.
    if (debug) {
      DebugTools::Log(this, DebugSubject::DEV1, "Start interact received: {0}  {1}; own:{2}, net:{3}",
                      actor->Name(), id, unit->UseMultiplier(), multiplier);
    }
    InteractiveDispatcher()->StartInteractReceive(actor, id, unit->UseMultiplier());
  } else {
    return false;
  }
  return true;
}

// Cages and mini-games. A cage checks the ranges of its own values.

bool ConnectorSkelvanePUN2::ReceiveMoveToCage(const Params& data) {
  ICage* cage = CageIn(data);
  const auto event = ImprisonmentEvent::Read(data);
  auto* victim = event ? Below<IUnitController>(event->prisoner) : nullptr;
  if (!cage || !victim || victim->Team() != HuntTeams::survivors || !SenderHostsUnitOf(HuntTeams::hunter))
    return false;
  cage->SetUnit(victim->DamageProcessor(), event->level, event->damage);
  return true;
}

bool ConnectorSkelvanePUN2::ReceiveCageCounter(const Params& data) {
  ICage* cage = CageIn(data);
  if (!cage || !data.Count<int32_t>() || !SenderHostsUnitOf(HuntTeams::survivors)) return false;
  cage->IncrementCounterLocal(data.Get<int32_t>());
  return true;
}

bool ConnectorSkelvanePUN2::MiniGameProcess(MiniGameType type, const Params& data) {
  if (debug)
    DebugTools::Log(this, DebugSubject::DEV2, "MiniGameProcessNet: {0}=>{1}", type,
                    ExtensionMethods::ToStringDebug(data));
  if (type == MiniGameType::Interaction) return ReceiveTap(data);
  if (type != MiniGameType::ManagedAction) return ReceiveCageGame(type, data);
  const auto event = ActionProgressEvent::Read(data);
  if (!event || event->action <= ActionType::None || event->action > ActionType::CageEscapeTool ||
      !IsWithin(event->progress, -1, 2))
    return false;
  // It names no unit, but one of the sender's must be at such a game.
  const auto* survivors = GameManager()->GetByTeam(HuntTeams::survivors);
  const auto plays = [&](IUnitController* unit) {
    return unit && SenderOwns(unit->ViewID()) && PlaysManagedAction(unit);
  };
  if (!survivors || std::ranges::none_of(*survivors, plays)) return false;
  UI()->Reaction(Message::ManagedActionProgressNet, data);
  return true;
}

// A good or a bad tap has moved the progress of a job. It may overshoot either end a little.
bool ConnectorSkelvanePUN2::ReceiveTap(const Params& data) {
  const auto tap = TapEvent::Read(data);
  auto* unit = tap ? SendersOwn<IUnitController>(tap->actor) : nullptr;
  IInteractive* used = unit && unit->Actor() ? unit->Actor()->CurrentInteractive() : nullptr;
  if (!used || used->Id() != tap->interactive || !IsWithin(tap->progress, -1, 2)) return false;
  auto* timer = used->Transform()->object->Get<InteractiveSimpleProcessorTimer>();
  const float before = timer ? timer->CurrentTime() : 0;
  InteractiveDispatcher()->ForceTime(tap->interactive, tap->progress);
  if (timer) timer->CreditSince(before, unit->Actor());
  return true;
}

bool ConnectorSkelvanePUN2::ReceiveCageGame(MiniGameType type, const Params& data) {
  ICage* cage = CageIn(data);
  if (!cage) return false;
  if (type == MiniGameType::CageUpgrade) {
    if (!SenderHostsUnitOf(HuntTeams::hunter)) return false;
    cage->Upgrade(data);
    return true;
  }
  // The others are the prisoner's own games.
  if (!cage->Unit() || !SenderOwns(cage->Unit()->ViewID())) return false;
  switch (type) {
    case MiniGameType::EscapeTool:
      cage->EscapeTool(data);
      return true;
    case MiniGameType::CageStarted:
    case MiniGameType::CageFailure:
      cage->EnableProcessors(type == MiniGameType::CageFailure);
      return true;
    case MiniGameType::CageSuccess:
      cage->CageAbilitySuccessNet();
      return true;
    default:
      return false;
  }
}

}  // namespace Morvik
