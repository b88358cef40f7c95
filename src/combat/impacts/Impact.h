#pragma once

#include <string>

#include "combat/impacts/IImpact.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class Settings;

// Base of the impacts. Each stat of the delta is a range of shares of the target's maximum: [0.2, 0, 0.3]
// adds 20 to 30 per cent.
class Impact : public engine::Object, public virtual IImpact {
 public:
  // The target's stats take all three numbers from these.
  virtual void Replace(Settings* value);
  void Apply() override;
  virtual void SetTarget(Settings* target);
  // Applies once, and ends.
  void Begin(const Params& parameters) override;
  void End() override {}

 protected:
  explicit Impact(Settings* delta);

  std::string DeltaText() const;
  // For the constructor of the last class, which alone knows the whole text.
  void LogCreation();

  Ref<Settings> delta_;
  Ref<Settings> target_;
};

}  // namespace Morvik
