/*
 * Copies the stats of a run into resource records and back, so that unpaid damage can outlast a
 * session. Keep, Restore and Forget share these records, and a kept damage above 0 is the sign
 * that something is owed.
 */
#include "projects/minor/krv/run/UnpaidRun.h"

#include <string>

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/ProfileBase.h"
#include "data/statistics/IStatistics.h"
#include "economy/resources/DataResource.h"

namespace Morvik::KRV {

namespace {

constexpr const char* damage = "stats.damage";
constexpr const char* paidDamage = "stats.paid";
constexpr const char* keptStats[] = {damage, "stats.timer", "stats.time", "stats.ammo", "stats.win"};

double Stat(const char* stat) { return BehaviourBase::Statistics()->GetStat("0", stat, 0); }

DataResource* Record(const char* stat) {
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, std::string("resources.") + stat);
}

}  // namespace

void UnpaidRun::Keep() {
  for (const char* stat : keptStats) Record(stat)->Set(Stat(stat));
  // With 300 damage done and 120 of it already paid, 180 is kept.
  Record(damage)->Increment(-Stat(paidDamage));
  if (auto* profile = OptionalServices::Profile<ProfileBase>()) profile->SaveImmediate();
}

bool UnpaidRun::Restore() {
  if (Record(damage)->Value() <= 0) return false;
  for (const char* stat : keptStats) BehaviourBase::Statistics()->SetStat("0", stat, Record(stat)->Value());
  return true;
}

void UnpaidRun::Forget() {
  // All damage so far now counts as paid, so the next Keep records what has come since: after 300
  // paid, a total of 350 keeps 50.
  BehaviourBase::Statistics()->SetStat("0", paidDamage, Stat(damage));
  Record(damage)->Set(0);
}

}  // namespace Morvik::KRV
