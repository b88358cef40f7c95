/*
 * Ties a unit's hit points to the match and the room. On creation it prepares the hit points and
 * notes the place and facing; at the start it gets an id from the match, and only then tells the
 * room. Hits are weighed here but handed to the match, which needs that id to know whom they
 * struck. What the hit points report comes back through Reaction, as an animation or as the return
 * to the first place.
 */
#include "projects/samples/arena/fighters/Fighter.h"

#include <cmath>

#include "combat/health/HPSystemProcessor.h"
#include "combat/health/HitPointsSystem.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/objects/Type.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/scene/SceneObject.h"
#include "online/connector/NetEvent.h"
#include "online/sync/INetPlayer.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "units/animation/AnimatorSystemBase.h"
#include "world/rules/INetEventsDispatcher.h"

namespace Morvik::Samples {

namespace {

// Weighs a hit, and leaves it to the match whether it counts.
class RefereedHits : public HPSystemProcessor {
 public:
  void Process(int32_t performerId, engine::Collider* collider, Settings* parameters, int32_t) override {
    // The random damage loses its fraction before it is weighed: 17.8 goes in as 17.
    const WeighedHit hit = Weigh(std::trunc(parameters->Get(SettingName::Damage)->RandomValue()), collider);
    if (MatchArena* match = MatchArena::Current())
      match->Damage(performerId, hpSystem_->ViewID(), hit.damage, hit.colliderType);
  }
};

// Sends nothing when there is no dispatcher or no current room, so callers needn't ask first.
void TellRoom(NetEvent netEvent, const Params& parameters) {
  auto* events = OptionalServices::NetEventsDispatcher();
  if (events && engine::Client::Current().Of<engine::RoomService>().CurrentRoom())
    events->RaiseEventAll(netEvent, parameters);
}

}  // namespace

void Fighter::WhenCreated() {
  object->SetLayer(object->Layer(), true);
  home_ = transform->Position();
  facing_ = transform->Rotation();
  hitPoints_ = ExtensionMethods::GetOrAdd<HitPointsSystem>(object);
  hitPoints_->Init();
  hitPoints_->SetProcessor(New<RefereedHits>());
  hitPoints_->AddSubscriber(this);
}

void Fighter::WhenStarted() {
  MatchArena* match = MatchArena::Current();
  // Without a match the id stays -1 and isInRoom_ false, so Exit will have nothing to tell either.
  if (!match) return;
  id_ = match->Add(this);
  isInRoom_ = true;
  TellRoom(NetEvent::PlayerInstatiated, {object->Get<INetPlayer>()});
}

void Fighter::Exit() {
  // The flag is cleared as it is read: after a call by hand, the one from WhenDestroyed finds
  // false and sends no second PlayerExit.
  if (std::exchange(isInRoom_, false)) TellRoom(NetEvent::PlayerExit, {id_});
}

void Fighter::Reaction(Message message, const Params&) {
  // Once his points are at their minimum, a Hit message no longer starts the animation.
  if (message == Message::Hit && IsAlive()) {
    if (auto* animator = object->Get<AnimatorSystemBase>()) animator->Hit();
  }
  if (message != Message::Respawn) return;
  transform->SetPosition(home_);
  transform->SetRotation(facing_);
}

// Requires an INetPlayer on the same object.
bool Fighter::IsMine() { return object->Get<INetPlayer>()->IsMine(); }

std::string Fighter::NickName() { return ExtensionMethods::Translate(nickName); }

HitPointsSystem* Fighter::HitPoints() const { return hitPoints_; }

// Until WhenCreated has set the hit points he counts as not alive, so the question may come early.
bool Fighter::IsAlive() const { return hitPoints_ && !hitPoints_->HitPoints()->Minimum(); }

// Straight up in the world, however he is turned: from a height of 2 the point lies at 3.25.
engine::Vector3 Fighter::Chest() const { return transform->Position() + engine::Vector3::Up() * 1.25f; }

void Fighter::Describe(engine::Type& type) {
  type.Field("nickName", &Fighter::nickName);
  type.Field("team", &Fighter::team);
}
ENGINE_TYPE(Fighter)

}  // namespace Morvik::Samples
