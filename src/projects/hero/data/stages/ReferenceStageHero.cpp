/*
 * Gives a stage its default ambience and registers the fields of the stages and of their cycle
 * with the engine.
 */
#include "projects/hero/data/stages/ReferenceStageHero.h"

#include "media/sound/SoundGetter.h"

namespace Morvik {

// The sound is created here and not beside its field, because the header only declares SoundGetter
// and New needs the whole class.
ReferenceStageHero::ReferenceStageHero()
    : soundEvent(New<SoundGetter>("Sounds/Container/container_ambience", "amb_grass")) {}

SoundGetter* ReferenceStageHero::SoundEvent() const { return soundEvent; }

void ReferenceStageHero::Describe(engine::Type& type) {
  type.Field("soundEvent", &ReferenceStageHero::soundEvent);
  type.Stored("backgroundImagePath", &ReferenceStageHero::backgroundImagePath);
  type.Field("menuPrefab", &ReferenceStageHero::menuPrefab);
  type.Stored("backgroundSmokeImagePath", &ReferenceStageHero::backgroundSmokeImagePath);
  type.Stored("isDefault", &ReferenceStageHero::isDefault);
  type.Stored("reward", &ReferenceStageHero::reward);
}
ENGINE_TYPE(ReferenceStageHero)

void ReferenceStagesHero::Describe(engine::Type& type) {
  // DataStagesHero::Current() reads this to find where the stages start over.
  type.Field("startCycle", &ReferenceStagesHero::startCycle);
}
ENGINE_TYPE(ReferenceStagesHero)

}  // namespace Morvik
