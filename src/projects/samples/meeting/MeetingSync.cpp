/*
 * Sets up a networked figure as it is created, handing the player from its data to the unit
 * controller.
 */
#include "projects/samples/meeting/MeetingSync.h"

#include "engine/objects/Type.h"
#include "projects/samples/meeting/MeetingPlayer.h"
#include "units/controllers/IUnitController.h"

namespace Morvik::Samples {

void MeetingSync::WhenCreated() {
  SyncPUN2::WhenCreated();
  const Dictionary* data = InstantiationData().Get<Dictionary>();
  IPlayer* player = data ? New<MeetingPlayer>(*data) : New<MeetingPlayer>();
  player->SetIsMine(IsMe());
  unitController = object->Get<IUnitController>();
  // The player has to be there before Init, which in MeetingUnit reads his name.
  unitController->SetPlayer(player);
  unitController->SetViewID(ViewID());
  unitController->Init(IsMe(), player->Team(), nullptr);
  unitController->UpdateNet();
}

void MeetingSync::CheckIsMe() {
  SyncPUN2::CheckIsMe();
  // The controller is found only in WhenCreated, so a check that comes earlier has nothing to
  // update.
  if (unitController) unitController->UpdateNet();
}

ENGINE_TYPE(MeetingSync)

}  // namespace Morvik::Samples
