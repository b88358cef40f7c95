#pragma once

#include "combat/crashing/CrashableObject.h"

namespace Morvik::Samples {

// A blast names no performer. This barrel remembers who set it off, if need be through the blasts of others.
class FuelBarrel : public CrashableObject {
 public:
  // Who is behind a blast with these stats; -1 if it is nobody, or not that of a barrel.
  static int32_t PerformerOf(const Settings* blast);

  void Process(int32_t performerId, engine::Collider* collider, Settings* parameters,
               const engine::Vector3& point, int32_t team) override;

 private:
  int32_t performerId_ = -1;
};

}  // namespace Morvik::Samples
