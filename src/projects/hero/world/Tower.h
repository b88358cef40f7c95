#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Map.h"
#include "media/sound/SoundGetter.h"
#include "projects/hero/world/ITowerHero.h"

namespace Morvik {

class DataUnitHero;
class DataUnitsHero;
class Spawn;
class UnitFakeHero;

// Shows the blocks of the tower that the player has built, and around it his other skins.
class Tower : public BehaviourBase, public Subscriber, public virtual ITowerHero {
 public:
  ReferenceGetter tower{ReferenceType::Towers, "towers.main"};
  Ref<engine::Transform> menuPoint;
  std::vector<Ref<TowerLevel>> towerBlocks;  // one for each grade, from the ground up
  Ref<engine::Transform> secondBase;         // stands there from when the first tower is complete
  std::vector<Ref<Spawn>> spawnPoints;       // for the skins
  Ref<SoundGetter> improveTowerSound;
  ReferenceGetter skins{ReferenceType::Units, ""};

  // From where a new block rises: so far above its start is its place.
  static constexpr engine::Vector3 move = {0, 4, -0.2f};

  std::string Description() override;
  void SetDescription(const std::string&) override {}
  void Reaction(Message message, const Params& parameters) override;

  std::vector<Ref<TowerLevel>>& TowerBlocks() override { return towerBlocks; }
  engine::Transform* MenuPoint() override { return menuPoint; }
  void DeactivateAllVisually() override {}

  void InstantlySetHeightAccordingToLevel(int32_t level);
  void SetTowerLevel(int32_t level) { InstantlySetHeightAccordingToLevel(level); }
  // Raises the topmost block of a tower of so many.
  void ImproveVisually(int64_t level);
  void UpdateSkins();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void UpdateData();
  Routine Raise(Ref<engine::Transform> block);
  DataUnitsHero* Skins();

  engine::Map<Ref<DataUnitHero>, Ref<UnitFakeHero>> spawnedSkins_;
  bool listens_ = false;
};

}  // namespace Morvik
