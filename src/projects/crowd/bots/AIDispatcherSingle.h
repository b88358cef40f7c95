#pragma once

#include <deque>
#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "core/values/Clamper.h"
#include "data/references/ReferenceGetter.h"
#include "engine/objects/Map.h"
#include "units/bots/IAIDispacther.h"

namespace Morvik {

namespace BOTS {
class AIBrask;
}

class ColliderInfo;
class DataResource;
class DataUnitCrowd;
class DataUnitsCrowd;
class IPerformer;
class IUnitController;
class PlayerCrowd;

// Fills the map with neutral people and with the crowds of bots. How many people there are goes by how well
// the device did in the last match.
class AIDispatcherSingle : public StaticBehaviour, public virtual IAIDispacther {
 public:
  // These two give the least, the present and the greatest number.
  Ref<Clamper> maxNeutralsCount = New<Clamper>(500.0f, 750.0f, 1000.0f);   // of a whole match
  Ref<Clamper> maxNeutralsOnScene = New<Clamper>(175.0f, 250.0f, 330.0f);  // at one time
  int32_t botsCount = 9;
  float timer = 0.025f;  // seconds between two looks whether there are enough
  // What counts as a full performance: megabytes, megahertz, and pictures a second.
  int32_t referenceMemoryMax = 3072;
  int32_t referenceFrequencyCPU = 2048;
  int32_t referenceMemoryGPU = 1024;
  int32_t referenceFPS = 40;
  Ref<Clamper> agression = New<Clamper>(60.0f, 80.0f, 100.0f);  // the power from which a leader hunts others
  int32_t killBonus = 10;
  ReferenceGetter dataBattles{ReferenceType::Longs, "longs.battlesCount"};
  std::vector<std::string> nicks;
  std::string nicksJson;  // {"nicks": [...]}, read while there are no nicks
  float bonusProbability = 0.15f;
  float weaponProbability = 0.07f;
  std::string dataPerfomanceId = "resources.perfomance";
  ReferenceGetter crowdSettings{ReferenceType::Entities, "entities.crowd"};
  Ref<engine::Transform> poolParent;
  bool spawnNeutrals = true;

  Morvik::StaticType StaticType() override { return StaticType::AIDispatcher; }
  void Reaction(Message message, const Params& parameters) override;

  std::vector<std::string>& Nicks() override { return nicks; }
  int32_t CurrentBots() override { return 0; }
  void SetBot(IColliderInfo* bot, int32_t team, Data* data) override;
  // For -1 as many as a kill brings. They join the crowd of the team, if there is one.
  void SpawnBots(const engine::Vector3& position, int32_t team, int32_t count) override;
  void RemoveBot() override {}
  void SetOwner(int32_t oldTeam, int32_t newTeam, IAI* bot) override;
  // There are no players behind these bots. Both raise NotImplemented.
  std::vector<Ref<IPlayer>>& Players() override;
  void AddBot(IPlayer* player) override;

  void StartGame();
  void EndGame();
  void DestroyBots();
  void CalculatePerfomance();
  ColliderInfo* InstantiateBotToPool(int32_t team, DataUnitCrowd* dataUnit);
  ColliderInfo* InstantiateBot(int32_t team, DataUnitCrowd* dataUnit);
  ColliderInfo* GetBotFromPool(int32_t team, DataUnitCrowd* dataUnit);

  // The people of a team; -1 are the neutral ones. Those who die stay counted.
  int32_t CountOf(int32_t team);
  const std::vector<Ref<IAI>>& Bots() const { return bots_; }
  const std::deque<Ref<ColliderInfo>>& Waiting() const { return pool_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnProfileLoaded();
  void SizeByPerformance(float share);
  void SetLeader(BOTS::AIBrask* brain, PlayerCrowd* player);
  void OnDeath(IUnitController* controller, IPerformer* performer);
  void FillPool(DataUnitCrowd* neutral);
  void ReadNicks();
  std::vector<std::string> DrawNames();
  int64_t Battles();
  engine::Transform* StartOfCrowd();
  float DistanceToCrowds(const engine::Vector3& place);
  int32_t ExtraUnits();
  void Arm(PlayerCrowd* player);
  // The people of a match: the first neutral ones, the crowds of the bots, then more neutral ones.
  Routine BotsRoutine();
  Routine PlaceNeutrals(int32_t count, Ref<DataUnitCrowd> neutral);  // a few a frame
  Routine SpawnCrowd(int32_t team, std::string name, Ref<DataUnitCrowd> neutral);

  bool started_ = false;
  Link<DataUnitsCrowd> dataUnits_;
  Link<DataResource> dataPerfomance_;
  engine::Map<int32_t, int32_t> teams_;
  std::vector<Ref<IAI>> bots_;
  std::deque<Ref<ColliderInfo>> pool_;  // not on the map yet
  int32_t number_ = 0;                  // of those who were set up in this match
  Routine botsRoutine_;
};

}  // namespace Morvik
