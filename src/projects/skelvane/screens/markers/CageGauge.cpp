/*
 * Follows one player and, on each frame, copies his state into the two bars. `Watch` sets the
 * player and drops the old cage; `EachFrame` then searches for the new one until `FindCage` has
 * it, and keeps it from there on.
 */
#include "projects/skelvane/screens/markers/CageGauge.h"

#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/InteractiveProcessorMGCageEscapeTool.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void CageGauge::Watch(IPlayer* prisoner) {
  prisoner_ = prisoner;
  cage_ = nullptr;
  object->SetActive(prisoner != nullptr);
  // Fills the bars at once if the cage can already be found, rather than on the next frame.
  if (prisoner) EachFrame();
}

// He is called a prisoner a moment before the cage has him.
void CageGauge::FindCage() {
  IGameManager* game = OptionalServices::GameManager();
  const auto* survivors = game ? game->GetByTeam(HuntTeams::survivors) : nullptr;
  // With any of these absent, `cage_` stays null and the next frame tries again.
  if (!survivors || !CagesContainer::Find()) return;
  for (IUnitController* unit : *survivors) {
    if (unit && unit->Player() == prisoner_)
      cage_ = As<Cage>(CagesContainer::Find()->GetMyCage(unit->DamageProcessor()));
  }
}

void CageGauge::EachFrame() {
  // The search through the survivors ends once a cage is found.
  if (!cage_ && prisoner_) FindCage();
  auto* prisoner = cage_ ? As<SimpleHPSystem>(cage_->Unit()) : nullptr;
  if (!prisoner) return;
  const float lifeLeft = prisoner->SettingsContainer()->GetSetting(SettingName::Life)->Percent();
  if (life) MatchScreens::SetShare(life, lifeLeft);
  // Progress counts up while the bar shows what remains: 0.25 done leaves 0.75 of the lock.
  if (lock && cage_->escapeToolProcessor)
    MatchScreens::SetShare(lock, 1 - cage_->escapeToolProcessor->Progress());
}

void CageGauge::Describe(engine::Type& type) {
  type.Field("life", &CageGauge::life);
  type.Field("lock", &CageGauge::lock);
}
ENGINE_TYPE(CageGauge)

}  // namespace Morvik
