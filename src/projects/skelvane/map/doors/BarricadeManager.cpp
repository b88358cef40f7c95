/*
 * Leads a barricade from unbuilt to standing to gone by switching its processors and its ram.
 * Completing the building opens removal, breaking and ramming; removal, breaking or the loss of
 * its hit points all end in TearDown, which closes everything. Nothing here opens the building
 * again afterwards. The handlers use the parts unchecked and rely on Check having asked for them.
 */
#include "projects/skelvane/map/doors/BarricadeManager.h"

#include <algorithm>

#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "media/effects/EffectPlayer.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/doors/BaseRamSystem.h"

namespace Morvik {

void BarricadeManager::WhenStarted() {
  // Check demands the other parts whenever there is a building processor, so this one test covers
  // them all.
  if (!processor) return;
  processor->onStart.Add(this, &BarricadeManager::OnStart);
  processor->onComplete.Add(this, &BarricadeManager::OnCreated);
  processorRemove->onComplete.Add(this, &BarricadeManager::OnRemove);
  processorCrash->onComplete.Add(this, &BarricadeManager::OnRemove);
  // Blows and the ram destroy it without completing any processor.
  HPSystem->onDeathCallback.Add(this, &BarricadeManager::TearDown);
  behaviour->onStopInteract.Add(this, &BarricadeManager::OnStop);
  // Nothing stands here yet that could be rammed; OnCreated switches it on.
  ramSystem->active = false;
}

InteractiveSimpleBehaviour* BarricadeManager::BehaviourCrash() const { return behaviourCrash; }

InteractiveSimpleBehaviour* BarricadeManager::BehaviourRemove() const { return behaviourRemove; }

// Either effect may be left out, so callers test the result.
EffectPlayer* BarricadeManager::EffectOf(IActor* builder) const {
  return builder->Male() ? effect : effectWoman;
}

void BarricadeManager::OnStart(IActor* builder) {
  // Chosen anew at each start, since the next builder may need the other animation.
  behaviour->animationType = builder->Male() ? 12 : 11;
  if (EffectPlayer* player = EffectOf(builder)) player->Play();
}

void BarricadeManager::OnStop(IActor* builder) {
  // The choice depends on the builder alone, so this is the effect that OnStart played for him.
  if (EffectPlayer* player = EffectOf(builder)) player->Stop();
}

void BarricadeManager::OnCreated(const std::vector<Ref<IActor>>& builders) {
  SimpleEnabler::OnComplete(builders);
  processor->SetAvailable(false);
  processorRemove->SetAvailable(true);
  processorCrash->SetAvailable(true);
  ramSystem->active = true;
  // One builder with the ability is enough, and a second changes nothing, because the value is set
  // and not added to.
  const bool sturdy = std::ranges::any_of(builders, [](IActor* builder) {
    return MapUnits::Available(MapUnits::UnitOf(builder), "ability.survivor.woodWorker") != nullptr;
  });
  if (sturdy) HPSystem->SettingsContainer()->GetSetting(SettingName::HP)->Set(0, 500, 500);
}

// Can run twice for one barricade, say after breaking and again at its death, which does no harm
// as it only switches off. The building is closed here too, in case the hit points are lost before
// it was completed.
void BarricadeManager::TearDown() {
  processorRemove->SetAvailable(false);
  processorCrash->SetAvailable(false);
  processor->SetAvailable(false);
  ramSystem->active = false;
}

void BarricadeManager::Check(engine::Faults& faults) {
  // The effects, behaviourCrash and behaviourRemove aren't demanded, so whoever asks for the
  // latter two may get none.
  if (processor && !(behaviour && processorRemove && processorCrash && ramSystem && HPSystem)) {
    faults.push_back(
        "A barricade needs its behaviour, processorRemove, processorCrash, ramSystem and HPSystem");
  }
}

void BarricadeManager::Describe(engine::Type& type) {
  using Self = BarricadeManager;
  type.Field("behaviour", &Self::behaviour);
  type.Field("processorRemove", &Self::processorRemove);
  type.Field("processorCrash", &Self::processorCrash);
  type.Field("behaviourCrash", &Self::behaviourCrash);
  type.Field("behaviourRemove", &Self::behaviourRemove);
  type.Field("ramSystem", &Self::ramSystem);
  type.Field("HPSystem", &Self::HPSystem);
  type.Field("effect", &Self::effect);
  type.Field("effectWoman", &Self::effectWoman);
  type.Rule<&Self::Check>();
}
ENGINE_TYPE(BarricadeManager)

}  // namespace Morvik
