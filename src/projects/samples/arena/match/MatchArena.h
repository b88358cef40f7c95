#pragma once

#include <vector>

#include "combat/health/IMaster.h"
#include "core/services/PlainService.h"
#include "screens/hud/BattleResult.h"
#include "world/rules/GamePhase.h"

namespace Morvik {
class GameRules;
enum class StatisticParameter : int32_t;
}  // namespace Morvik

namespace Morvik::Samples {

class Fighter;

// The arbiter of a match, beside its rules and for as long as its scene. It knows the fighters, decides which
// hits count, and tells the UI what the rules don't: GamePhase [its number, the phase, its seconds], the
// player's hits and frags, and who has won. Its subscribers keep the player's statistics: they hear
// GamePhase, StatisticUpdate and Result.
class MatchArena : public PlainService, public virtual IMaster {
 public:
  Ref<GameRules> rules;
  int32_t resultTime = 12;  // seconds; the rules' own wait is too short to read the result

  // None outside a match.
  static MatchArena* Current();

  Morvik::StaticType StaticType() override { return StaticType::Master; }
  void Reaction(Message message, const Params& parameters) override;

  GamePhase Phase() const { return phase_; }
  const std::vector<Link<Fighter>>& Fighters() const { return fighters_; }
  // That of this client's player; none before it has started.
  Fighter* Player();
  // For the player's statistics, while the game runs.
  void Count(StatisticParameter parameter, float amount);
  // By the scores so far, for the player's team: Victory, Defeat or Draw.
  BattleResult Outcome();
  // Answers his number in the match.
  int32_t Add(Fighter* fighter);

  // The player's.
  int32_t Team() override;
  void SetTeam(int32_t) override {}
  INetPlayer* GetPlayerByOwnerID(int32_t ownerId) override;
  bool TeamDamage() override { return false; }
  // Only the living are hurt, only during the game, and never by their own team.
  void Damage(int32_t performerId, int32_t targetId, float damage, ColliderType colliderType) override;
  // The same by a figure or a turret, which says nothing about the player's accuracy. Answers whether it
  // counted.
  bool Wound(int32_t performerId, int32_t targetId, float damage, ColliderType colliderType);
  void RemoveHPSystem(IHitPointsSystem* hpSystem) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Fighter* Find(int32_t id);
  void OnPhase(GamePhase phase);
  void OnFelled(Fighter* fallen, Fighter* killer, bool headShot);
  void NameTheWinner();
  // For frags of the player; a negative number takes their pay back.
  void Pay(int32_t frags);

  std::vector<Link<Fighter>> fighters_;
  int32_t lastId_ = 0;
  GamePhase phase_ = GamePhase::WaitingForPlayers;
  int32_t paidFrags_ = 0;  // before the result
  float hitTime_ = 0;      // when the player's last shot hit somebody
};

}  // namespace Morvik::Samples
