#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace engine {
class SceneObject;
class Sound;
class SoundSource;
}  // namespace engine

namespace Morvik {

// Plays sounds by their numbers.
class ISounds : public virtual IStatic {
 public:
  // The service's own object; the sound settings that all share stand below it.
  virtual engine::SceneObject* SceneObject() = 0;
  // In any order: a Vector3 for the place; a SoundSource to use instead of a pooled one; true to keep the
  // source, which otherwise returns to the pool when it has ended. None when nothing plays.
  virtual engine::SoundSource* Play(int32_t id, const Params& parameters) = 0;
  virtual engine::Sound* GetClip(int32_t id) = 0;
};

}  // namespace Morvik
