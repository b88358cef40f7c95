#pragma once

#include <cstdint>

#include "core/services/IStatic.h"
#include "media/resources/IResourcesContainer.h"

namespace engine {
class ParticleSystem;
class PhysicsMaterial;
class Transform;
struct Quaternion;
struct RayHit;
struct Vector3;
}  // namespace engine

namespace Morvik {

enum class HitType : int32_t;

// Plays particle effects by their numbers and uses them again.
class IEffects : public virtual IStatic, public virtual IResourcesContainer {
 public:
  // New effects are made below it.
  virtual engine::Transform* Container() = 0;
  // A new effect, never a pooled one: below the transform, or only at its place. None when nothing plays.
  virtual engine::Transform* Play(int32_t id, engine::Transform* transform, bool setParent) = 0;
  virtual engine::Transform* Play(int32_t id, const engine::Vector3& position,
                                  const engine::Quaternion& rotation) = 0;
  // What a hit does to a surface of this material.
  virtual void Play(HitType hit, engine::PhysicsMaterial* material, const engine::Vector3& point,
                    const engine::Vector3& normal) = 0;
  virtual void Play(HitType hit, const engine::RayHit& ray) = 0;
  virtual void PutIntoPool(int32_t id, engine::ParticleSystem* effect) = 0;
};

}  // namespace Morvik
