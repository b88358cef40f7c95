/*
 * Starts a client with the records of the merge game and steers its calendar by hand. WithRecords
 * extends the setup before the base class starts, and the constructor then runs frames until
 * loading is through. Afterwards Wait moves the calendar and Play passes frames without moving it.
 */
#include "tests/projects/merge/MergeRecords.h"

#include "engine/objects/Text.h"
#include "projects/merge/data/profile/SummaryInfoDunmarrows.h"

namespace Morvik {

namespace {

constexpr float frameLength = 1.0f / 64;

TestSetup WithRecords(TestSetup setup, double now) {
  setup.content = "merge";
  // The caller's own prepare is moved into the new one and runs last, so it finds the clock, the
  // recorder and the summaries in place and may change them.
  setup.prepare = [now, prepare = std::move(setup.prepare)](engine::Client& client) {
    client.clock.SetUtc(now);
    ServiceRecorder::Add<AdsRecorder>();
    auto* summaries = engine::SceneObject::Create("Summary")->Add<SummaryInfoDunmarrows>();
    for (const SettingName stat :
         {SettingName::Earning, SettingName::Speed, SettingName::Reduction, SettingName::OfflineEarning}) {
      auto* summary = New<DataBonusSummary>();
      summary->settingName = stat;
      if (stat == SettingName::Earning) summary->bonuses.push_back(New<DataBonusInfo>());
      summaries->summary.push_back(summary);
    }
    if (prepare) prepare(client);
  };
  return setup;
}

}  // namespace

MergeRecords::MergeRecords(TestSetup setup, double now)
    : TestClient(WithRecords(std::move(setup), now)), now_(now) {
  for (int32_t frame = 0; frame < 2 * std::ssize(Profile()->Collections()) + 6; frame++) Wait(0);
}

void MergeRecords::Wait(double seconds) {
  now_ += seconds;
  // The clock is set one frame short, so that the frame itself brings it exactly to now_.
  clock.SetUtc(now_ - frameLength);
  Frame(frameLength);
}

void MergeRecords::Play(double seconds) {
  // One second is 64 frames, each of which ends at the same calendar time.
  for (double played = 0; played < seconds; played += frameLength) Wait(0);
}

void MergeRecords::Place(int32_t place, int64_t level, UnitState state) {
  Slot(place)->SetUnit(Unit(level)->ReferenceId(), UnitAction::Moved);
  if (state != UnitState::Normal) Slot(place)->SetState(state);
}

double MergeRecords::Amount(const std::string& resource) {
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, resource)->Value();
}

std::vector<std::string> MergeRecords::Look() {
  std::vector<std::string> slots;
  for (DataSlot* slot : Board()->ItemsOf<DataSlot>()) {
    slots.push_back(
        slot->IsEmpty() ? "-" : engine::Text::Format("{0} {1}", slot->DataUnit()->UnitLevel(), slot->State));
  }
  return slots;
}

}  // namespace Morvik
