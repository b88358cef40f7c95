/*
 * Keeps the highest amount of gold as the score and shows the table of the tournament. A change of
 * gold may raise the score. A change of the top redraws the rows if their text differs, and queues
 * the reward's page if one waits. A routine started at each showing asks for the table at
 * intervals until the window leaves the screen.
 */
#include "projects/samples/hub/WindowTournamentHub.h"

#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/StaticType.h"
#include "data/values/DataLong.h"
#include "engine/objects/Text.h"
#include "online/leaderboards/DataMember.h"
#include "online/leaderboards/views/TransformMapper.h"
#include "ui/pages/Page.h"

namespace Morvik::Samples {

constexpr int32_t rowsAroundPlayer = 10;

void WindowTournamentHub::WhenStarted() {
  gold.Data()->OnChangedItem.Add(this, &WindowTournamentHub::KeepScore);
  Top()->OnChangedItem.Add(this, &WindowTournamentHub::OnTopChanged);
  WindowTournament::WhenStarted();
  // Called once by hand, so that a reward which already waits is noticed without a change.
  OnTopChanged();
}

void WindowTournamentHub::AfterShow(const Params& parameters) {
  // The score is brought up to date before the base class shows the window.
  KeepScore();
  WindowTournament::AfterShow(parameters);
  drawnTable_ = TableAsText();
  // A routine from the last showing may still be in its pause. Unless it is stopped, two would
  // read side by side.
  reading_.Stop();
  if (object->IsActive()) Start(ReadTable(), &reading_);
}

// Not by GetTops, each call of which leaves one more request that sends scores.
Routine WindowTournamentHub::ReadTable() {
  if (!reader_) reader_ = New<PlayfabGetTopsRequest>(0, false, rowsAroundPlayer);
  while (OnScreen()) {
    reader_->GetTopRequest(Top()->ReferenceId());
    co_await Seconds(secondsBetweenReads);
  }
}

std::string WindowTournamentHub::TableAsText() {
  std::string text;
  for (DataMember* row : Top()->Members()->ItemsOf<DataMember>())
    text += engine::Text::Format("{0} {1} {2}\n", row->Place, row->Nick, row->Score());
  return text;
}

void WindowTournamentHub::KeepScore() {
  // Spent gold does not lower the score: with 500 on record, 400 changes nothing and 650 is
  // stored.
  if (gold.Data()->AmountValue() > Top()->Score())
    As<DataLong>(Top()->Reference()->DataScore())->Set(static_cast<int64_t>(gold.Data()->AmountValue()));
}

void WindowTournamentHub::OnTopChanged() {
  // New rows scroll the list back to the player's.
  const std::string table = TableAsText();
  // Off screen the exchange is skipped and drawnTable_ keeps its old text; AfterShow takes it
  // afresh.
  if (OnScreen() && std::exchange(drawnTable_, table) != table) placers.front()->Rebuild();
  // Show works as a latch. The page is asked for at the first change with a place above zero, and
  // not again until Show has been cleared.
  if (Top()->RewardPlace <= 0) {
    Top()->Show = false;
  } else if (!std::exchange(Top()->Show, true)) {
    EventsQueue()->AddToQueue(StaticType::UI, Message::RequestPage, true,
                              {Page::CongratulationReward, Top()});
  }
}

void WindowTournamentHub::Describe(engine::Type& type) {
  type.Field("gold", &WindowTournamentHub::gold);
  type.Field("tournament", &WindowTournamentHub::tournament);
  type.Field("secondsBetweenReads", &WindowTournamentHub::secondsBetweenReads);
}
ENGINE_TYPE(WindowTournamentHub)

}  // namespace Morvik::Samples
