#include "tests/support/TestRecords.h"

#include <cmath>

namespace Morvik {

double TestPrice::GetAmount(IPayer* payer, int64_t count) {
  const int64_t first = payer->GetDependence(dependence.referenceType, dependence.referenceId);
  return amount * std::pow(q, first) *
         (q == 1 ? static_cast<double>(count) : (std::pow(q, count) - 1) / (q - 1));
}

bool TestPrice::Pay(IPayer* payer, const engine::Event<bool>& callback, int64_t count) {
  if (!Check(payer, count)) return false;
  Do(payer, callback, count);
  return true;
}

void TestPrice::Describe(engine::Type& type) {
  type.Field("resource", &TestPrice::resource);
  type.Field("amount", &TestPrice::amount);
  type.Field("q", &TestPrice::q);
  type.Field("dependence", &TestPrice::dependence);
}
ENGINE_TYPE(TestPrice)

void TestContainer::Describe(engine::Type& type) {
  type.Field("tutorials", &TestContainer::tutorials);
  type.Field("levels", &TestContainer::levels);
  type.Field("weapons", &TestContainer::weapons);
  type.Field("features", &TestContainer::features);
}
ENGINE_TYPE(TestContainer)
ENGINE_TYPE(TestTutorialReferences)

void TestProfile::Deserealize(Dictionary* dictionary) {
  ProfileBase::Deserealize(dictionary);
  Loaded();
}
ENGINE_TYPE(TestProfile)

}  // namespace Morvik
