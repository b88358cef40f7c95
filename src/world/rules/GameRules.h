#pragma once

#include "core/services/StaticBehaviour.h"
#include "world/rules/BattleRoyaleProcessor.h"
#include "world/rules/DeathmatchProcessor.h"
#include "world/rules/IGameRules.h"
#include "world/rules/Rules.h"
#include "world/rules/TeamDeathmatchProcessor.h"

namespace Morvik {

// Chooses one set of rules and hands everything to it. A match never begins anew: the next one needs another
// scene, so switch `dontDestroy` off.
class GameRules : public StaticBehaviour, public virtual IGameRules {
 public:
  Rules rules = Rules::TeamDeathmatch;
  Ref<TeamDeathmatchProcessor> teamDeathmatchProcessor = New<TeamDeathmatchProcessor>();
  Ref<DeathmatchProcessor> deathmatchProcessor = New<DeathmatchProcessor>();
  Ref<BattleRoyaleProcessor> battleRoyaleProcessor = New<BattleRoyaleProcessor>();

  Morvik::StaticType StaticType() override { return StaticType::GameRules; }
  // Chosen once; none for the rules None.
  IGameRulesProcessor* Processor();
  engine::Map<int32_t, Ref<TeamNet>>* Teams() override;
  void OnStartGame();
  void OnPlayerLoaded(INetPlayer* player);
  void OnPlayerDeath(INetPlayer* player, INetPlayer* performer);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  Ref<IGameRulesProcessor> processor_;
};

}  // namespace Morvik
