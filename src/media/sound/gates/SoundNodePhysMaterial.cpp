/*
 * Chooses a setting by the physics material in the parameters and plays the output under that
 * setting's id.
 */
#include "media/sound/gates/SoundNodePhysMaterial.h"

#include "engine/objects/Type.h"
#include "engine/physics/PhysicsMaterial.h"

namespace Morvik {

HeldSources SoundNodePhysMaterial::Play(const Params& parameters) {
  const SoundPhysSetting* setting = Find(parameters.Get<engine::PhysicsMaterial>());
  // Covers both a request without a material and one whose material isn't listed.
  if (!setting) setting = Find(defaultMaterial);
  return setting ? PlayOutput(setting->id, parameters) : HeldSources();
}

const SoundPhysSetting* SoundNodePhysMaterial::Find(engine::PhysicsMaterial* material) const {
  const SoundPhysSetting* found = nullptr;
  for (const SoundPhysSetting& setting : settingsList) {
    // No early exit, so the last of two settings for one material wins. A null material matches
    // nothing, not even a setting without one.
    if (material && setting.material == material) found = &setting;
  }
  return found;
}

void SoundPhysSetting::Describe(engine::Type& type) {
  type.Field("id", &SoundPhysSetting::id);
  type.Field("material", &SoundPhysSetting::material);
}

void SoundNodePhysMaterial::Describe(engine::Type& type) {
  type.Field("settingsList", &SoundNodePhysMaterial::settingsList);
  type.Field("defaultMaterial", &SoundNodePhysMaterial::defaultMaterial);
}
ENGINE_TYPE(SoundNodePhysMaterial)

}  // namespace Morvik
