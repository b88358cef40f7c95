/*
 * Creates the four collections of the profile in the constructor, so that they exist before any
 * saved dictionary is read into the profile.
 */
#include "projects/crowd/data/profile/ProfileCorvan.h"

#include "data/features/DataFeatureLong.h"
#include "projects/crowd/data/grades/DataObjectGrade.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"
#include "world/maps/DataScenesBase.h"

namespace Morvik {

ProfileCorvan::ProfileCorvan() {
  units = Own<DataUnitsCrowd>("units");
  features = Own<DataFeaturesLong>("features");
  scenes = Own<DataScenesBase>("scenes");
  entities = Own<DataObjectsGrade>("entities");
}

void ProfileCorvan::Deserealize(Dictionary* dictionary) {
  ProfileBase::Deserealize(dictionary);
  // Called last, once the base has dealt with the dictionary.
  Loaded();
}
ENGINE_TYPE(ProfileCorvan)

}  // namespace Morvik
