#pragma once

#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "engine/objects/Type.h"
#include "online/leaderboards/DataTop.h"
#include "online/leaderboards/views/WindowTournament.h"

namespace Morvik::Samples {

// Who has held the most gold. It keeps that score, reads the table anew at each opening, and asks for the
// page of a reward that waits.
class WindowTournamentHub : public WindowTournament {
 public:
  ReferenceGetter gold{ReferenceType::Resources, "resources.gold"};
  ReferenceGetter tournament{ReferenceType::Tops, "tops.gold"};

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  DataTop* Top() { return tournament.GetData<DataTop>(); }
  void KeepScore();
  void OnTopChanged();
};

}  // namespace Morvik::Samples
