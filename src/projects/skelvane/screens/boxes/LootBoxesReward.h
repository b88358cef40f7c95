#pragma once

#include <vector>

#include "core/values/Clamper.h"
#include "engine/scene/Component.h"

namespace engine {
class ParticleSystem;
class SceneObject;
}  // namespace engine

namespace Morvik {

class SoundGetter;

// The 3D display of the box that a match has brought. Its pieces drop one after the other.
class LootBoxesReward : public engine::Component {
 public:
  // One for each kind of box; its children are the pieces. Those below a child "ExtraReward" come on demand.
  std::vector<Ref<engine::SceneObject>> rewards;
  Ref<Clamper> randomDelay = New<Clamper>(0.2f, 0.2f, 0.44f);  // seconds after each piece
  Ref<engine::ParticleSystem> raisedFire;                      // burns while no box is shown
  Ref<SoundGetter> soundDropLootbox;

  // Drops that box, or the last for a larger index. -1 takes all away.
  void SetReward(int32_t index);
  void ShowExtraReward(int32_t index);

  static void Describe(engine::Type& type);

 private:
  void Reset();
  Routine Drop(Ref<engine::SceneObject> box);

  Link<engine::SceneObject> currentReward_;
};

}  // namespace Morvik
