#pragma once

#include <cstdint>
#include <string>

#include "core/messages/ISubscriber.h"

namespace engine {
struct Vector3;
}

namespace Morvik {

enum class EffectTarget : int32_t;

// The sounds of one object: by their names, or by the occasion.
class ISoundSettings : public virtual ISubscriber {
 public:
  virtual void Play(const std::string& id) = 0;
  virtual void Play(EffectTarget target) = 0;
  virtual void Play(EffectTarget target, const engine::Vector3& position) = 0;
};

}  // namespace Morvik
