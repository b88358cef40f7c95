/*
 * Runs the life of a unit. Hits arrive through Process, which leaves the rule to the processor, or
 * through Damage, which tells other clients and then applies the hit by DamageReceive. At minimum
 * hit points, Die tells the subscribers, changes the layer and, where the unit is run locally,
 * starts the respawn timer. Respawn moves the unit and asks the processor to revive it, and
 * HPSystemProcessor then calls back RespawnComplete. WhenStarted enters the unit in the collider
 * and hit point registries, and WhenDestroyed takes it out again.
 */
#include "combat/health/HitPointsSystem.h"

#include <cmath>

#include "combat/aiming/IAimer.h"
#include "combat/aiming/IAimingTarget.h"
#include "combat/health/ColliderType.h"
#include "combat/health/Destroyed.h"
#include "combat/health/ICollidersContainer.h"
#include "combat/health/IHPSystemProcessor.h"
#include "combat/health/IHitPointsContainer.h"
#include "combat/health/IHitPointsSystemHandler.h"
#include "combat/health/IMaster.h"
#include "combat/health/SimpleHPSystemProcessor.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "data/stats/SettingsContainer.h"
#include "data/stats/StatChange.h"
#include "engine/content/Layers.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "media/sound/ISoundSettings.h"
#include "online/connector/NetEvent.h"
#include "online/sync/INetPlayer.h"
#include "online/sync/ISync.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/animation/IAnimatorHandler.h"
#include "units/controllers/IUnitController.h"
#include "units/spawning/IRespawnController.h"
#include "world/flow/ResultContext.h"
#include "world/rules/INetEventsDispatcher.h"

namespace Morvik {

namespace {

using engine::Log;
using engine::Text;

// The name must match exactly, and other names weigh 1. A damage of 5 becomes 50 on "Head", 7.5 on
// "Left" and 2.5 on "Hand".
float WeightOfPart(const std::string& name) {
  if (name == "Head") return 10;
  if (name == "Rear") return 2;
  if (name == "Left" || name == "Right") return 1.5f;
  if (name == "Hand" || name == "Foot") return 0.5f;
  return 1;
}

}  // namespace

void HitPointsSystem::Init() {
  // Both lists are emptied first, so that a second call doesn't list the colliders twice.
  colliders.clear();
  colliderDependences.clear();
  for (engine::Collider* collider : object->GetAllBelow<engine::Collider>()) {
    const std::string& name = collider->object->name;
    colliders.emplace_back(collider);
    colliderDependences.push_back({name, collider, WeightOfPart(name)});
  }
  container = object->Get<SettingsContainer>();
}

void HitPointsSystem::WhenStarted() {
  SubscribeService(StaticType::Statistics);
  SubscribeService(StaticType::Master);
  SubscribeService(StaticType::BattleRankSystem);
  if (IsMine()) SubscribeService(StaticType::MainCamera);
  SubscribeAllBelow<IAnimatorHandler>();
  SubscribeAllBelow<ISoundSettings>();
  SubscribeAllBelow<IHitPointsSystemHandler>();
  SubscribeAllBelow<IUnitController>();

  // Has to happen before the registration below, which would otherwise receive an empty list and
  // leave hits on this unit without an owner.
  if (colliders.empty()) {
    for (const ColliderDependence& dependence : colliderDependences) colliders.push_back(dependence.collider);
  }
  if (ICollidersContainer* registry = OptionalServices::CollidersContainer())
    registry->AddCollidable(colliders, this);
  if (IHitPointsContainer* registry = OptionalServices::HitPointsContainer()) registry->Register(this);
  if (auto* animator = object->Get<AnimatorSystemBase>()) AddSubscriber(animator);
  for (IAimingTarget* target : object->GetAllBelow<IAimingTarget>()) aimingTargets_.emplace_back(target);
}

void HitPointsSystem::WhenDestroyed() {
  if (auto* master = OptionalServices::Master()) {
    master->RemoveSubscriber(this);
    master->RemoveHPSystem(this);
  }
  // Goes by the list as it is now, so a collider dropped from it after the start would stay
  // registered.
  if (ICollidersContainer* registry = OptionalServices::CollidersContainer())
    registry->RemoveCollidable(colliders);
  if (IHitPointsContainer* registry = OptionalServices::HitPointsContainer()) registry->UnRegister(this);
}

// An absent service is skipped quietly, without the warning that AddSubscriber logs for null.
void HitPointsSystem::SubscribeService(StaticType key) {
  if (IStatic* service = OptionalServices::ByKey(key)) AddSubscriber(service);
}

template <class T>
void HitPointsSystem::SubscribeAllBelow() {
  for (T* subscriber : object->GetAllBelow<T>()) AddSubscriber(subscriber);
}

void HitPointsSystem::AddSubscriber(ISubscriber* subscriber) {
  if (!subscriber) return Log::Warning(Text::Format("Subscriber is null! {0}", Name()), this);
  Sender::AddSubscriber(subscriber);
}

std::string HitPointsSystem::Name() { return object->name; }

void HitPointsSystem::SetDescription(const std::string& description) { object->name = description; }

INetPlayer* HitPointsSystem::Player() {
  // The search is repeated until a player is found, and the result is then kept.
  if (!player_) player_ = object->Get<INetPlayer>();
  return player_;
}

bool HitPointsSystem::IsMine() { return Player() && player_->IsMine(); }

// Without a player the team is -1, so CanBeHurtBy rejects only shots that carry team -1 as
// friendly.
int32_t HitPointsSystem::Team() { return Player() ? player_->TeamID() : -1; }

int32_t HitPointsSystem::ViewID() {
  ISync* sync = Player() ? player_->Sync() : nullptr;
  return sync ? sync->ViewID() : -1;
}

Clamper* HitPointsSystem::HitPoints() {
  // Taken from the stat set at first need and kept, so exchanging the container afterwards doesn't
  // change the hit points in use.
  if (!hitPoints_ && container) hitPoints_ = container->GetSetting(SettingName::HP);
  return hitPoints_;
}

// The usual rule is created only when no other has been set by the time one is needed.
IHPSystemProcessor* HitPointsSystem::Processor() {
  if (!processor_) SetProcessor(New<SimpleHPSystemProcessor>());
  return processor_;
}

void HitPointsSystem::SetProcessor(IHPSystemProcessor* processor) {
  processor_ = processor;
  // The processor learns of its system at once, since HPSystemProcessor relies on it in Die,
  // Respawn and Weigh.
  processor->Init(this);
}

// The first matching entry wins; null means that the collider has no weight of its own.
const ColliderDependence* HitPointsSystem::FindDependence(engine::Collider* collider) const {
  for (const ColliderDependence& dependence : colliderDependences) {
    if (dependence.collider == collider) return &dependence;
  }
  return nullptr;
}

void HitPointsSystem::Process(int32_t performerId, engine::Collider* collider, Settings* parameters,
                              const engine::Vector3&, int32_t team) {
  if (!parameters) return;
  Log::Info(Text::Format("[{0}] Process: {1}", Name(), parameters->ToString()), this);
  Processor()->Process(performerId, collider, parameters, team);
}

bool HitPointsSystem::Damage(int32_t performerId, int32_t colliderType, float damage) {
  // Sent before the hit is applied here, so the attack goes out ahead of the PlayerDead event that
  // Die may raise.
  if (IHitPointsContainer* registry = OptionalServices::HitPointsContainer())
    registry->Damage(ViewID(), damage, performerId, colliderType);
  return DamageReceive(performerId, colliderType, damage);
}

// Returns true only for the hit that brings the hit points down to their minimum; a hit that is
// ignored or survived gives false.
bool HitPointsSystem::DamageReceive(int32_t performerId, int32_t colliderType, float damage) {
  const std::string hit = Text::Format("{0} Damage: {1}; Performer: {2}; Collider: {3}", Name(), damage,
                                       performerId, colliderType);
  Log::Warning(hit, this);
  Clamper* hp = HitPoints();
  // NaN would carry through the subtraction and infinity would leave no usable remainder, so such
  // a hit is dropped before it counts.
  if (!hp || !std::isfinite(damage)) return false;
  // The unit is already down. Without this check a further hit would run Die again, with a second
  // Destroy message and another respawn timer.
  if (hp->Minimum()) {
    Log::Error(hit + "! Hit Points MINIMUM! Respawn, please!", this);
    return false;
  }
  hp->current -= damage;
  if (IsMine()) ShowHitPoints();
  if (!hp->Minimum()) return false;
  Die(performerId, colliderType);
  return true;
}

void HitPointsSystem::Die(int32_t performerId, int32_t colliderType) {
  Log::Warning(Text::Format("{0} Die: Performer: {1}; Collider: {2}", Name(), performerId, colliderType),
               this);
  const bool head = colliderType == static_cast<int32_t>(ColliderType::Head);
  const Destroyed destroyed{
      .team = Team(), .viewId = ViewID(), .performerId = performerId, .isHeadShot = head};
  Event(Message::Destroy, destroyed.Write());
  MoveToLayer(layerOnDestroy);
  if (IsMine()) ExtensionsBase::Reaction(StaticType::UI, Message::Result, {ResultContext::PlayerDead, true});
  // A unit without a player is run by nobody else.
  if (!Player() || player_->IsLocal()) {
    // Only the client that runs the unit reports the death and times the return; other clients
    // bring it back when the Respawn event reaches them.
    auto* network = OptionalServices::NetEventsDispatcher();
    if (network && player_) network->RaiseEventAll(NetEvent::PlayerDead, {ViewID(), performerId});
    // The routine is kept in respawn_ so that CancelRespawn can stop it during the wait.
    Start(RespawnLater(), &respawn_);
  }
  OfferToAimAssist(false);
  for (IAimingTarget* target : aimingTargets_) {
    if (target) target->Send();
  }
}

void HitPointsSystem::OfferToAimAssist(bool offer) {
  IAimer* aimer = OptionalServices::AutoAimerContainer();
  if (!aimer) return;
  for (IAimingTarget* target : aimingTargets_) {
    // A target may have been destroyed since WhenStarted gathered it.
    if (!target) continue;
    aimer->RemoveTarget(target);  // or one that hasn't died would be listed twice
    if (offer) aimer->AddTarget(target);
  }
}

Routine HitPointsSystem::RespawnLater() {
  co_await Seconds(respawnSeconds);
  // The routine lets go of its own handle first; otherwise CancelRespawn, called within Respawn,
  // would stop the routine that is still running.
  respawn_ = {};
  constexpr float freeDistance = 2;
  auto* points = OptionalServices::RespawnController();
  // Without a respawn controller the point is null, and Respawn falls back to the unit's own
  // transform.
  Respawn(points ? points->GetPoint(Team(), freeDistance) : nullptr);
}

void HitPointsSystem::CancelRespawn() { respawn_.Stop(); }

void HitPointsSystem::Respawn(engine::Transform* point) {
  CancelRespawn();  // or it would be fetched back a second time
  if (!point) point = transform;
  // Copied out, because the same position and rotation are applied here and then sent to the other
  // clients.
  const engine::Vector3 position = point->Position();
  const engine::Quaternion rotation = point->Rotation();
  RespawnReceive(position, rotation);
  if (IHitPointsContainer* registry = OptionalServices::HitPointsContainer())
    registry->Respawn(ViewID(), position, rotation);
}

void HitPointsSystem::RespawnReceive(const engine::Vector3& position, const engine::Quaternion& rotation) {
  // The unit is moved before it is revived, so subscribers that hear Respawn find it in its new
  // place.
  transform->SetPosition(position);
  transform->SetRotation(rotation);
  Processor()->Respawn();
}

// HPSystemProcessor calls this after refreshing the hit points, so the display gets the new
// values.
void HitPointsSystem::RespawnComplete() {
  MoveToLayer(IsMine() ? "LocalPlayer" : "RemotePlayer");
  OfferToAimAssist(true);
  if (IsMine()) {
    ShowHitPoints();
    ExtensionsBase::Reaction(StaticType::UI, Message::Result, {false});
  }
  Event(Message::Respawn, {});
}

void HitPointsSystem::MoveToLayer(const std::string& name) {
  // An empty name gives -1, and with a negative number the object keeps its layer.
  const int32_t layer = name.empty() ? -1 : engine::Layers::Find(name);
  if (layer >= 0) object->SetLayer(layer, true);
}

// Sends the current and the highest value to the UI; without a stat set nothing is sent.
void HitPointsSystem::ShowHitPoints() {
  if (Clamper* hp = HitPoints())
    ExtensionsBase::Reaction(StaticType::UI, Message::ParameterChanged,
                             StatChange{SettingName::HP, hp->current, hp->max}.Payload());
}

// Covers the fields for setting up a unit; its player and aiming targets are looked up at run
// time.
void HitPointsSystem::Describe(engine::Type& type) {
  type.Field("container", &HitPointsSystem::container);
  type.Field("colliders", &HitPointsSystem::colliders);
  type.Field("colliderDependences", &HitPointsSystem::colliderDependences);
  type.Field("destroyEffect", &HitPointsSystem::destroyEffect);
  type.Field("offsetBar", &HitPointsSystem::offsetBar);
  type.Field("changeLayerOnDestroy", &HitPointsSystem::changeLayerOnDestroy);
  type.Field("layerOnDestroy", &HitPointsSystem::layerOnDestroy);
}
ENGINE_TYPE(HitPointsSystem)

}  // namespace Morvik
