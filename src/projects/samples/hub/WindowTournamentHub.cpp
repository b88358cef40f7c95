#include "projects/samples/hub/WindowTournamentHub.h"

#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/StaticType.h"
#include "data/values/DataLong.h"
#include "online/backend/IServer.h"
#include "online/leaderboards/views/TransformMapper.h"
#include "ui/framework/pages/Page.h"

namespace Morvik::Samples {

void WindowTournamentHub::WhenStarted() {
  gold.Data()->OnChangedItem.Add(this, &WindowTournamentHub::KeepScore);
  Top()->OnChangedItem.Add(this, &WindowTournamentHub::OnTopChanged);
  WindowTournament::WhenStarted();
  OnTopChanged();
}

void WindowTournamentHub::AfterShow(const Params& parameters) {
  KeepScore();
  WindowTournament::AfterShow(parameters);
  Server()->GetTops();
}

void WindowTournamentHub::KeepScore() {
  if (gold.Data()->AmountValue() > Top()->Score())
    As<DataLong>(Top()->Reference()->DataScore())->Set(static_cast<int64_t>(gold.Data()->AmountValue()));
}

void WindowTournamentHub::OnTopChanged() {
  if (OnScreen()) placers.front()->Rebuild();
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
}
ENGINE_TYPE(WindowTournamentHub)

}  // namespace Morvik::Samples
