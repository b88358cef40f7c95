#pragma once

#include <string>

#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "engine/objects/Type.h"
#include "online/leaderboards/DataTop.h"
#include "online/leaderboards/PlayfabGetTopsRequest.h"
#include "online/leaderboards/views/WindowTournament.h"

namespace Morvik::Samples {

// Who has held the most gold. It keeps that score, reads the table again and again while it is open, and asks
// for the page of a reward that waits.
class WindowTournamentHub : public WindowTournament {
 public:
  ReferenceGetter gold{ReferenceType::Resources, "resources.gold"};
  ReferenceGetter tournament{ReferenceType::Tops, "tops.gold"};
  float secondsBetweenReads = 3;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  DataTop* Top() { return tournament.GetData<DataTop>(); }
  void KeepScore();
  Routine ReadTable();
  std::string TableAsText();
  void OnTopChanged();

  Ref<PlayfabGetTopsRequest> reader_;
  Routine reading_;
  std::string drawnTable_;
};

}  // namespace Morvik::Samples
