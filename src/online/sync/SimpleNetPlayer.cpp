/*
 * Answers from two neighbours on the same object: ownership comes from the controller, all else
 * from the ISync. Either may be missing, so each answer has a fallback; the player's id is then 0.
 */
#include "online/sync/SimpleNetPlayer.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "online/sync/ISync.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

bool SimpleNetPlayer::IsMine() { return Controller() && Controller()->IsMine(); }

bool SimpleNetPlayer::IsLocal() { return !Sync() || Sync()->IsLocal(); }

int32_t SimpleNetPlayer::PlayerID() { return Sync() ? Sync()->ViewID() : 0; }

int32_t SimpleNetPlayer::TeamID() { return Sync() ? Sync()->Team() : 0; }

std::string SimpleNetPlayer::NickName() { return Sync() ? Sync()->NickName() : ""; }

ISync* SimpleNetPlayer::Sync() {
  // Searched for again while none is found, so an ISync that is added later still counts.
  if (!sync_) sync_ = object->Get<ISync>();
  return sync_;
}

ENGINE_TYPE(SimpleNetPlayer)

}  // namespace Morvik
