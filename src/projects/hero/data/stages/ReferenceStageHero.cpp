#include "projects/hero/data/stages/ReferenceStageHero.h"

#include "media/sound/SoundGetter.h"

namespace Morvik {

ReferenceStageHero::ReferenceStageHero()
    : soundEvent(New<SoundGetter>("Sounds/Container/container_ambience", "amb_grass")) {}

SoundGetter* ReferenceStageHero::SoundEvent() const { return soundEvent; }

void ReferenceStageHero::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("isDefault", isDefault);
  keys("backgroundImagePath", backgroundImagePath);
  keys("backgroundSmokeImagePath", backgroundSmokeImagePath);
  keys("reward", reward);
}

void ReferenceStageHero::Describe(engine::Type& type) {
  type.Field("soundEvent", &ReferenceStageHero::soundEvent);
  type.Field("backgroundImagePath", &ReferenceStageHero::backgroundImagePath);
  type.Field("menuPrefab", &ReferenceStageHero::menuPrefab);
  type.Field("backgroundSmokeImagePath", &ReferenceStageHero::backgroundSmokeImagePath);
  type.Field("isDefault", &ReferenceStageHero::isDefault);
  type.Field("reward", &ReferenceStageHero::reward);
}
ENGINE_TYPE(ReferenceStageHero)

void ReferenceStagesHero::Describe(engine::Type& type) {
  type.Field("startCycle", &ReferenceStagesHero::startCycle);
}
ENGINE_TYPE(ReferenceStagesHero)

}  // namespace Morvik
