#pragma once

#include "media/sound/nodes/SoundNodeSimple.h"

namespace engine {
class PhysicsMaterial;
}  // namespace engine

namespace Morvik {

// The event for a material.
struct SoundPhysSetting {
  std::string id;
  Ref<engine::PhysicsMaterial> material;

  static void Describe(engine::Type& type);
};

// Asks its output for the event of the material that was hit.
class SoundNodePhysMaterial : public SoundNodeSimple {
 public:
  std::vector<SoundPhysSetting> settingsList;    // of two for one material the later counts
  Ref<engine::PhysicsMaterial> defaultMaterial;  // stands in for one without a setting

  HeldSources Play(const Params& parameters) override;
  // Updates end here: the output would take the name of the parameter for that of an event.
  void UpdateParameter(const Params&) override {}

  static void Describe(engine::Type& type);

 private:
  const SoundPhysSetting* Find(engine::PhysicsMaterial* material) const;
};

}  // namespace Morvik
