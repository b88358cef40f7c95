/*
 * Brings boxes to the board through one queue that two endless routines share. Timer asks for a
 * usual box after each pause of the level settings, and QueueTick tries at a shorter interval to
 * place the box at the front. Golden boxes are also counted in a DataLong, which goes up when one
 * is queued and down when one leaves the queue, and from which Init refills the queue. Nothing
 * runs before ProfileLoaded has come.
 */
#include "projects/merge/services/CaseGenerator.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataLong.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/objects/Type.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/data/units/ReferenceSettingsLevelHelper.h"
#include "projects/merge/data/units/ReferenceUnit.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

constexpr int32_t usualBox = 0;
constexpr int32_t goldenBox = 1;
constexpr float placingInterval = 0.667f;
// More than anybody is owed; a damaged counter may ask for any number.
constexpr int64_t mostOwed = 1000;

}  // namespace

void CaseGenerator::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::ProfileCommon, this); }

void CaseGenerator::Reaction(Message message, const Params&) {
  if (message == Message::ProfileLoaded) Init();
}

void CaseGenerator::Init() {
  // Only the first ProfileLoaded gets past here. Another one would refill the queue and start a
  // second pair of routines.
  if (std::exchange(inited_, true)) return;
  settingsLevelHelper_ = New<ReferenceSettingsLevelHelper>();
  units_ = ExtensionsBase::GetRefs<ReferenceUnits>(ReferenceType::Units);
  slots_ = ExtensionsBase::GetDatas<DataSlots>(ReferenceType::Slots);
  dataTutorial_ = ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, DataTutorials::mainId);
  // A counter of 4 queues four golden boxes, -3 queues none and 5000 queues 1000. The counter
  // itself is not changed here.
  if (DataLong* owed = GoldenBoxes())
    unitsQueue_.assign(std::clamp<int64_t>(owed->Value(), 0, mostOwed), goldenBox);
  Start(Timer());
  Start(QueueTick());
  DebugTools::Warning(this, DebugSubject::DEV1, "Case generator inited!");
}

DataLong* CaseGenerator::GoldenBoxes() {
  return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, goldenBoxesId);
}

Routine CaseGenerator::Timer() {
  while (true) {
    // Read again in each round, so other settings take effect from the next pause on.
    const auto pause = static_cast<float>(settingsLevelHelper_->CurrentSettings()->usualTimer);
    co_await engine::Seconds(pause);
    IUI* ui = OptionalServices::UI();
    const bool isLevelUp = ui && ui->CurrentPage() == Page::LevelUp;
    // On the LevelUp page a box is asked for whatever the step of the tutorial is.
    if (isLevelUp || (dataTutorial_ && dataTutorial_->Step() >= minTutorialStep)) AddToQueue(usualBox);
  }
}

Routine CaseGenerator::QueueTick() {
  while (true) {
    co_await engine::Seconds(placingInterval);
    engine::Log::Guard(this, [this] { PlaceFirst(); });
  }
}

void CaseGenerator::PlaceFirst() {
  if (unitsQueue_.empty()) return;
  const bool isGolden = unitsQueue_.front() == goldenBox;
  // A box that can't be placed stays at the front and holds up those behind it until a later tick
  // succeeds.
  if (!Generate(units_->ItemsByLevel(), isGolden)) return;
  unitsQueue_.pop_front();
  if (DataLong* owed = isGolden ? GoldenBoxes() : nullptr) owed->Increment(-1);
}

void CaseGenerator::AddToQueue(int32_t unitType) {
  // A waiting golden box keeps a usual one out as well. So there is at most one usual box in the
  // queue, and it stands at the front.
  if (unitType == usualBox && unitsQueue_.empty()) unitsQueue_.push_back(usualBox);
  if (unitType != goldenBox) return;
  unitsQueue_.push_back(goldenBox);
  if (DataLong* owed = GoldenBoxes()) owed->Increment(1);
}

// Goes past the queue: a box that finds no slot is dropped and not tried again. Before Init there
// are no units and no settings to choose from, hence the check.
void CaseGenerator::Generate() {
  if (inited_) Generate(units_->ItemsByLevel(), false);
}

bool CaseGenerator::Generate(const Units& unitsDictionary, bool goldenBox) {
  ReferenceSettingsUnitLevel* settings = settingsLevelHelper_->CurrentSettings();
  if (!settings->generatorActive) return false;
  CaseItemGenerationSettings* row = settings->Generate(goldenBox);
  if (!row) {
    DebugTools::Error(this, DebugSubject::DEV1, "Case is null!");
    // True takes the box off the queue although nothing was placed. With false it would be tried
    // again on each tick and block the others.
    return true;
  }
  DataSlot* slot = slots_->GetFree();
  const Ref<ReferenceUnit>* unit = unitsDictionary.find(row->level);
  if (!slot || !unit) return false;
  slot->SetUnit((*unit)->Id(), goldenBox ? UnitAction::GeneratedGold : UnitAction::Generated);
  return true;
}

void CaseGenerator::Describe(engine::Type& type) {
  type.Field("minTutorialStep", &CaseGenerator::minTutorialStep);
  type.Field("goldenBoxesId", &CaseGenerator::goldenBoxesId);
}
ENGINE_TYPE(CaseGenerator)

}  // namespace Morvik
