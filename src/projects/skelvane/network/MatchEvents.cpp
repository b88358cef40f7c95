/*
 * Turns the larger events of a match into Params and back. Write lays the fields down in a fixed
 * order, and Read finds each value by its type and its index among the values of that type. Two
 * integers must therefore never swap places, while a string or float between them shifts nothing.
 * Enumerations travel as int32_t. Where Read returns an optional, it first counts the values that
 * the event can't do without.
 */
#include "projects/skelvane/network/MatchEvents.h"

#include "combat/interaction/ActionType.h"
#include "media/effects/ObjectControllerType.h"
#include "projects/skelvane/abilities/MiniGameType.h"

namespace Morvik {

namespace {

// The room service knows no enumerations.
template <class Enum>
int32_t Number(Enum value) {
  return static_cast<int32_t>(value);
}

}  // namespace

Params AttackEvent::Write() const { return {attacker, target, targetId}; }

AttackEvent AttackEvent::Read(const Params& data) {
  return {
      .attacker = data.Get<int32_t>(0), .target = data.Get<int32_t>(1), .targetId = data.Get<std::string>()};
}

Params HitEvent::Write() const { return {attacker, target, damage, ignoresArmor}; }

std::optional<HitEvent> HitEvent::Read(const Params& data) {
  // Both integers and the float are required. A missing bool does not reject the event.
  if (data.Count<int32_t>() < 2 || !data.Count<float>()) return std::nullopt;
  return HitEvent{.attacker = data.Get<int32_t>(0),
                  .target = data.Get<int32_t>(1),
                  .damage = data.Get<float>(),
                  .ignoresArmor = data.Get<bool>()};
}

Params AbilityEvent::Write() const {
  // The caster must go in before the target, since Read takes integer 0 for the one and integer 1
  // for the other.
  Params data{caster};
  if (target) data.Add(*target);
  data.Add(ability);
  data.Append(decided);
  data.Add(mode);
  return data;
}

AbilityEvent AbilityEvent::Read(const Params& data) {
  AbilityEvent event{.caster = data.Get<int32_t>(0), .ability = data.Get<std::string>()};
  if (data.Count<int32_t>() > 1) event.target = data.Get<int32_t>(1);
  return event;
}

Params EffectEvent::Write() const { return {Number(type), id, position, owner}; }

std::optional<EffectEvent> EffectEvent::Read(const Params& data) {
  if (data.Count<int32_t>() < 2 || !data.Count<engine::Vector3>()) return std::nullopt;
  // Written as type 3, id, position, owner 7, the integers alone are 3 and 7, so the owner has
  // index 1 although it stands fourth.
  return EffectEvent{.type = static_cast<ObjectControllerType>(data.Get<int32_t>(0)),
                     .id = data.Get<std::string>(),
                     .position = data.Get<engine::Vector3>(),
                     .owner = data.Get<int32_t>(1)};
}

Params ImprisonmentEvent::Write() const { return {cage, prisoner, level, damage}; }

std::optional<ImprisonmentEvent> ImprisonmentEvent::Read(const Params& data) {
  if (data.Count<int32_t>() < 2 || !data.Count<float>()) return std::nullopt;
  return ImprisonmentEvent{.cage = data.Get<std::string>(),
                           .prisoner = data.Get<int32_t>(0),
                           .level = data.Get<int32_t>(1),
                           .damage = data.Get<float>()};
}

// The kind of mini-game comes first and takes integer 0, so the event's own integers start at 1.
Params TapEvent::Write() const { return {Number(MiniGameType::Interaction), actor, interactive, progress}; }

std::optional<TapEvent> TapEvent::Read(const Params& data) {
  // The kind is not compared here. The data of an ActionProgressEvent has a float as well, so the
  // caller must have told the kinds apart before.
  if (!data.Count<float>()) return std::nullopt;
  return TapEvent{
      .actor = data.Get<int32_t>(1), .interactive = data.Get<std::string>(), .progress = data.Get<float>()};
}

Params ActionProgressEvent::Write() const {
  return {Number(MiniGameType::ManagedAction), Number(action), progress};
}

std::optional<ActionProgressEvent> ActionProgressEvent::Read(const Params& data) {
  if (!data.Count<float>()) return std::nullopt;
  return ActionProgressEvent{.action = static_cast<ActionType>(data.Get<int32_t>(1)),
                             .progress = data.Get<float>()};
}

Params CageUpgradeEvent::Write() const { return {Number(MiniGameType::CageUpgrade), cage, successes}; }

CageUpgradeEvent CageUpgradeEvent::Read(const Params& data) {
  // Integer 0 is the kind of mini-game, so the successes are integer 1.
  return {.cage = data.Get<std::string>(), .successes = data.Get<int32_t>(1)};
}

}  // namespace Morvik
