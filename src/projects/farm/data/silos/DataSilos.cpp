/*
 * Once a second the clock is compared with the time when the player was last here, and a gap of a
 * minute or more becomes gold at the plots' present rate. The gold waits in idleProfit_ until
 * Collect pays it or Reset drops it. Meanwhile the watch leaves the time stamp alone, so that a
 * restart can compute the gold again from the saved one.
 */
#include "projects/farm/data/silos/DataSilos.h"

#include <algorithm>

#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Log.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"
#include "projects/farm/data/season/DataFarm.h"

namespace Morvik {

namespace {

// Seconds. Who is away for less counts as present.
constexpr double shortestAbsence = 60;

}  // namespace

DataFarm* DataSilos::Farm() {
  if (!farm_) farm_ = ExtensionsBase::GetDatas<DataFarm>(Morvik::ReferenceType::Farm);
  return farm_;
}

DataSilo* DataSilos::At(int64_t level) {
  const Records& levels = Items();
  // With 5 levels, At(5) gives null. NextSilo and MaxLevel rely on this to find the end.
  return level >= 0 && level < std::ssize(levels) ? As<DataSilo>(levels[level].Get()) : nullptr;
}

void DataSilos::SaveTS() {
  lastActiveTS_ = ExtensionsBase::CurrentTime();
  Send();
}

void DataSilos::SetSiloReceived(bool received) {
  siloReceived_ = received;
  Send();
}

void DataSilos::Collect(double multiply) {
  // This must come before Reset, which clears the amount. With 500 waiting and a factor of 2, the
  // farm gets 1000.
  if (DataFarm* farm = Farm()) farm->AddGold(idleProfit_ * multiply);
  Reset();
}

void DataSilos::Reset() {
  idleProfit_ = 0;
  // Without a new stamp, the next look would find the same absence and make its gold wait again.
  SaveTS();
  OnCollected();
}

void DataSilos::Buy(IPayer* payer) {
  DataSilo* next = NextSilo();
  ReferenceSilo* level = next ? next->Reference() : nullptr;
  // Pay stands last in the condition, so nothing is charged at the last level or for a level
  // without a price. Price and levelUp are those of the level to be bought, not of the current
  // one.
  if (level && level->price && level->price->Pay(payer, {}, 1)) {
    if (level->levelUp) currentGrade_++;
    currentLevel_++;
    OnLevelBought();
  }
  Send();
}

// The time away

Routine DataSilos::Watch() {
  while (true) {
    co_await engine::Seconds(1);
    engine::Log::Guard(this, [this] { Look(); });
  }
}

void DataSilos::Look() {
  DataSilo* silo = CurrentSilo();
  // Until the silo is received the stamp follows the clock, so the time before it earns nothing.
  if (!siloReceived_ || !silo) return SaveTS();
  // After the clock was set back, nothing would be earned until the old time has come again.
  const double passed = ExtensionsBase::CurrentTime() - lastActiveTS_;
  // The period is in minutes: with 120 of them, 10000 seconds away count as 7200. A negative time
  // falls below the threshold and so renews the stamp.
  const double away = std::min(passed, static_cast<double>(silo->Reference()->period) * 60);
  if (away < shortestAbsence) return SaveTS();
  // The gap goes on growing while gold waits, but the amount stays as first computed.
  if (idleProfit_ != 0) return;
  auto* plots = ExtensionsBase::GetDatas<DataSlotsFarm>(Morvik::ReferenceType::Slots);
  idleProfit_ = plots ? away * plots->EarningPerSecond() : 0;
  if (idleProfit_ != 0) OnIdle();
}

// Loading

void DataSilos::Keys(RecordKeys& keys) {
  // One list serves both reading and writing, so the two can't drift apart.
  keys("currentLevel", currentLevel_);
  keys("lastActiveTS", lastActiveTS_);
  keys("currentGrade", currentGrade_);
  keys("siloReceived", siloReceived_);
}

void DataSilos::Extract(engine::Dictionary* fullData) {
  DataCollection::Extract(fullData);
  if (!fullData) return;
  RecordKeys keys(fullData, RecordKeys::Reading);
  Keys(keys);
}

engine::Dictionary* DataSilos::Serialize() {
  RecordKeys keys(DataCollection::Serialize(), RecordKeys::Writing);
  Keys(keys);
  return keys.dictionary;
}

void DataSilos::Init() {
  DataCollection::Init();
  // The catalogue may have fewer levels than before.
  currentLevel_ = std::clamp<int64_t>(currentLevel_, 0, std::max<int64_t>(std::ssize(Items()) - 1, 0));
  // A new player has no stamp yet, and would otherwise seem to have been away since time 0.
  if (lastActiveTS_ < 1) SaveTS();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

// Not before: the plots don't know yet what multiplies their income.
void DataSilos::Reaction(Message message, const Params&) {
  ICoroutines* routines = message == Message::ProfileLoaded ? OptionalServices::Coroutines() : nullptr;
  // The flag is set only if there is something to run the routine, so a later message can still
  // start it. Once set, it prevents a second watch.
  if (routines && !std::exchange(isWatching_, true)) routines->StartStaticCoroutine(this, Watch());
}

}  // namespace Morvik
