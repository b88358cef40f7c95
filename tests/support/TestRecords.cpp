/*
 * Registers the record classes of the test game and the field names by which content fills the
 * container. The profile announces itself as loaded as soon as its data is read.
 */
#include "tests/support/TestRecords.h"

namespace Morvik {

void TestContainer::Describe(engine::Type& type) {
  type.Field("tutorials", &TestContainer::tutorials);
  type.Field("levels", &TestContainer::levels);
  type.Field("weapons", &TestContainer::weapons);
  type.Field("features", &TestContainer::features);
}
ENGINE_TYPE(TestContainer)

void TestProfile::Deserealize(Dictionary* dictionary) {
  // First, so that Loaded() finds the records already filled.
  ProfileBase::Deserealize(dictionary);
  Loaded();
}
ENGINE_TYPE(TestProfile)

}  // namespace Morvik
