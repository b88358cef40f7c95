#pragma once

#include "core/services/StaticBehaviour.h"
#include "engine/objects/Map.h"
#include "units/spawning/IRespawnController.h"

namespace Morvik {

// Hands out the spawn points of the level. Only colliders on the layers "Player", "Neutral" and "Unit" occupy
// one.
class RespawnController : public StaticBehaviour, public virtual IRespawnController {
 public:
  // For Init. What is left out is looked for below "Root", as "StartCorner", "EndCorner" and "Spawns".
  float step = 10;
  Ref<engine::Transform> startCorner;
  Ref<engine::Transform> endCorner;
  Ref<engine::Transform> spawnsRoot;

  Morvik::StaticType StaticType() override { return StaticType::RespawnController; }

  void Register(Spawn* spawn) override;
  void UnRegister(Spawn* spawn) override;
  engine::Transform* GetPoint(int32_t team, float checkDistance) override;
  engine::Transform* GetOwnPoint(int32_t team, float checkDistance, int32_t player,
                                 int32_t playersCount) override;
  std::optional<std::vector<Ref<engine::Transform>>> GetNear(int32_t team, const engine::Vector3& position,
                                                             float radius, int32_t count) override;

  // Lays a grid of neutral points between the corners, where the ground is level and free, in place of all
  // that is below the root.
  void Init();

  static void Describe(engine::Type& type);

 private:
  using Points = std::vector<Link<Spawn>>;

  // Without the destroyed ones; none for a team that never had any.
  Points* PointsOf(int32_t team);
  void ClearRoot();
  void LayPoint(const engine::Vector3& place, const std::string& name);

  engine::Map<int32_t, Points> dictionary_;
};

}  // namespace Morvik
