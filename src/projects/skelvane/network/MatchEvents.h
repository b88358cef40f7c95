#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/maths/Vector3.h"
#include "engine/objects/Params.h"

namespace Morvik {

enum class ActionType : int32_t;
enum class ObjectControllerType : int32_t;

// The payloads of those events of a match that carry more than two values. Units are named by their view ids.
// What has been read is outside input, so the connector checks it.

// NetEvent::Attack: the hunter begins to swing.
struct AttackEvent {
  int32_t attacker = 0;
  int32_t target = 0;         // 0 for a door
  std::string targetId = {};  // of a door

  Params Write() const;
  static AttackEvent Read(const Params& data);
};

// NetEvent::Hit: somebody loses or gains hit points.
struct HitEvent {
  static constexpr int32_t nobody = -1;

  int32_t attacker = nobody;
  int32_t target = 0;
  float damage = 0;
  bool ignoresArmor = false;

  Params Write() const;
  // None unless the data has this shape.
  static std::optional<HitEvent> Read(const Params& data);
};

// NetEvent::AbilityTriggered.
struct AbilityEvent {
  int32_t caster = 0;
  std::optional<int32_t> target = {};  // of an aimed ability
  std::string ability = {};
  Params decided = {};  // by the caster's host, so that all clients agree on it; only written
  uint8_t mode = 0;     // an AbilityMode; only written

  Params Write() const;
  static AbilityEvent Read(const Params& data);
};

// NetEvent::SpawnEffect: a cloud, a puddle or a trap appears.
struct EffectEvent {
  ObjectControllerType type = {};
  std::string id = {};
  engine::Vector3 position = {};
  int32_t owner = 0;

  Params Write() const;
  // None unless the data has this shape. The removal of an effect has another one.
  static std::optional<EffectEvent> Read(const Params& data);
};

// NetEvent::MoveToCage.
struct ImprisonmentEvent {
  std::string cage = {};
  int32_t prisoner = 0;
  int32_t level = 0;  // how often the hunter has succeeded in his mini-game
  float damage = 0;   // a share of the prisoner's life

  Params Write() const;
  // None unless the data has this shape.
  static std::optional<ImprisonmentEvent> Read(const Params& data);
};

// NetEvent::MiniGame, MiniGameType::Interaction: a good or a bad tap has moved the progress of a job.
struct TapEvent {
  int32_t actor = 0;
  std::string interactive = {};
  float progress = 0;

  Params Write() const;
  // None unless the data has this shape.
  static std::optional<TapEvent> Read(const Params& data);
};

// NetEvent::MiniGame, MiniGameType::ManagedAction: the progress of a game that has a window of its own.
struct ActionProgressEvent {
  ActionType action = {};
  float progress = 0;

  Params Write() const;
  // None unless the data has this shape.
  static std::optional<ActionProgressEvent> Read(const Params& data);
};

// NetEvent::MiniGame, MiniGameType::CageUpgrade.
struct CageUpgradeEvent {
  std::string cage = {};
  int32_t successes = 0;

  Params Write() const;
  static CageUpgradeEvent Read(const Params& data);
};

}  // namespace Morvik
