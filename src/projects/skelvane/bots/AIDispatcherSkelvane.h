#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/references/ReferenceGetter.h"
#include "engine/maths/Quaternion.h"
#include "units/bots/BotPlayers.h"
#include "units/bots/IAIDispacther.h"

namespace engine {
class Dictionary;
}

namespace Morvik {

class DataUnitSkelvane;
class DataUnitsSkelvane;
class IUnitController;
class PlayerSkelvane;
class ReferenceAbility;

// Stands in for missing people in a hunt: it makes the bots that fill a room, and on the master it spawns
// their units and gives them brains. The units belong to the room, so a new master takes them over.
class AIDispatcherSkelvane : public StaticBehaviour, public virtual IAIDispacther {
 public:
  std::string nicksJson;  // {"nicks": ["Anna", "Ben"]}
  // The place, in its team's list, of the character that every hunter or survivor bot plays; -1 draws one.
  int32_t forceMan = -1;
  int32_t forceSur = -1;
  ReferenceGetter battles{ReferenceType::Longs, "longs.battles"};
  float skinProbability = 0.02f;

  // A new bot, already among the players: a survivor while that team has room, else the hunter.
  PlayerSkelvane* GetPlayer();
  // On the master, once everybody has loaded: spawns the bots that have no unit yet. It runs when a battle
  // map has loaded; a client that becomes master after that calls it again.
  void SpawnBots();
  // On the master: a bot takes over from a hunter who has left. It starts at a spawn point of its team.
  void SpawnBot(IPlayer* player, const engine::Vector3& position, const engine::Quaternion& rotation);
  // Gives the unit a brain. For a beginner, allies play well and enemies badly.
  void InitAI(IUnitController* unit);
  // The items that bots may carry, and the characters that they may play.
  const std::vector<Ref<ReferenceAbility>>& PossibleItems();
  DataUnitsSkelvane* DataUnits();

  Morvik::StaticType StaticType() override { return StaticType::AIDispatcher; }
  void Reaction(Message message, const Params& parameters) override;
  std::vector<Ref<IPlayer>>& Players() override { return players_.list; }
  int32_t CurrentBots() override { return static_cast<int32_t>(players_.list.size()); }
  void AddBot(IPlayer* player) override;
  // A hunt uses none of these; its nicknames are in `nicksJson`.
  std::vector<std::string>& Nicks() override { return noNicks_; }
  void SetBot(IColliderInfo*, int32_t, Data*) override {}
  void SpawnBots(const engine::Vector3&, int32_t, int32_t) override {}
  void RemoveBot() override {}
  void SetOwner(int32_t, int32_t, IAI*) override {}

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  std::string DrawNick();
  int32_t TeamWithRoom();
  DataUnitSkelvane* DrawCharacter(int32_t team);
  int64_t DrawLevel();
  int32_t DrawDifficulty(int32_t team);
  engine::Dictionary* DrawItems(int32_t team);
  Routine SpawnBotsCoroutine();
  void SpawnIfMissing(PlayerSkelvane* player);
  void CreateUnit(PlayerSkelvane* player, engine::Dictionary* items);

  BotPlayers players_;
  std::vector<Ref<IUnitController>> bots_;  // the units that this client has spawned
  std::vector<std::string> nicks_, noNicks_;
  std::vector<Ref<ReferenceAbility>> possibleItems_;
  Link<DataUnitsSkelvane> dataUnits_;
  Routine spawnCoroutine_;
};

}  // namespace Morvik
