#pragma once

#include <deque>
#include <optional>
#include <unordered_map>

#include "media/effects/IEffects.h"
#include "media/effects/MaterialBinder.h"
#include "media/resources/ResourcesContainer.h"

namespace Morvik {

class FXEffect;

// Plays the templates in FX/ and uses their copies again, the oldest first. It hears
//
//   Hit [HitType, PhysicsMaterial, point, normal]
//   Destroy [effect id, Transform]
//   LevelLoaded [the player's record of the scene]: a battle begins without the effects of before
class Effects : public ResourcesContainer, public virtual IEffects {
 public:
  // Of one effect. A copy at a transform is always a new one, so more may come back than were taken.
  static constexpr size_t mostParked = 64;

  std::vector<Ref<FXEffect>> effects;
  Ref<engine::PhysicsMaterial> defaultMaterial;  // stands in for one without any binder
  std::vector<MaterialBinder> materialBinders;   // of two for one material and hit the later counts
  bool debug = false;

  Morvik::StaticType StaticType() override { return StaticType::Effects; }
  std::string Description() override;
  void Reaction(Message message, const Params& parameters) override;

  engine::Transform* Container() override { return container ? container.Get() : transform; }
  engine::Transform* Play(int32_t id, engine::Transform* place, bool setParent) override;
  engine::Transform* Play(int32_t id, const engine::Vector3& position,
                          const engine::Quaternion& rotation) override;
  void Play(HitType hit, engine::PhysicsMaterial* material, const engine::Vector3& point,
            const engine::Vector3& normal) override;
  void Play(HitType hit, const engine::RayHit& ray) override;
  // What is returned twice is handed out twice. What finds its pool full is destroyed.
  void PutIntoPool(int32_t id, engine::ParticleSystem* effect) override;

  static void Describe(engine::Type& type);

 protected:
  std::vector<Ref<IResource>> GetResources() override;
  void WhenStarted() override;

 private:
  void Prewarm(int32_t id);
  engine::Transform* MakeCopy(int32_t id);
  engine::Transform* TakeFromPool(int32_t id);
  engine::Transform* PoolRoot();
  // Moves an effect of the UI into its layer, as it stands in its template.
  void PutOnUI(int32_t id, engine::Transform* copy);
  engine::Transform* UILayer();  // none without a UI
  FXEffect* Find(int32_t id);
  // Nothing for a material without binders, -1 for one that has none for this hit.
  std::optional<int32_t> EffectOf(engine::PhysicsMaterial* material, HitType hit) const;
  void DestroyActive();
  void Check(std::vector<std::string>& faults);

  Link<engine::Transform> poolRoot_;  // inactive
  Link<engine::Transform> uiLayer_;
  std::unordered_map<int32_t, std::deque<Link<engine::ParticleSystem>>> pool_;
};

}  // namespace Morvik
