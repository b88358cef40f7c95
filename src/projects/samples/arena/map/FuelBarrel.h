#pragma once

#include <string>

#include "combat/crashing/CrashableObject.h"

namespace Morvik::Samples {

// A blast names no performer. This barrel remembers who set it off, if need be through the blasts of others.
class FuelBarrel : public CrashableObject {
 public:
  std::string icon;  // of its blast

  // By the stats of its blast, or none.
  static const FuelBarrel* Find(const Settings* blast);
  // Who hit it last; -1 for nobody.
  int32_t PerformerId() const { return performerId_; }
  void Process(int32_t performerId, engine::Collider* collider, Settings* parameters,
               const engine::Vector3& point, int32_t team) override;

  static void Describe(engine::Type& type);

 private:
  int32_t performerId_ = -1;
};

}  // namespace Morvik::Samples
