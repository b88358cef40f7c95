/*
 * Counts the shots and levels of a gun, calls Send after each change, and adds only the shots to
 * the record.
 */
#include "projects/minor/belmoth/data/ProfileBelmoth.h"

namespace Morvik::BELMOTH {

void DataWeaponBelmoth::IncrementShots(int64_t count) {
  shots_ += count;
  Send();
}

void DataWeaponBelmoth::Upgrade() {
  level_++;
  Send();
}

void DataWeaponBelmoth::Keys(RecordKeys& keys) {
  DataSelectableObject::Keys(keys);
  keys("shots", shots_);
}

ENGINE_TYPE(ProfileBelmoth)

}  // namespace Morvik::BELMOTH
