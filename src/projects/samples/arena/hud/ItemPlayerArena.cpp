/*
 * The base class fills the row first; then the frags are written from the fighter in the current
 * match whose object carries the same INetPlayer.
 */
#include "projects/samples/arena/hud/ItemPlayerArena.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "online/sync/INetPlayer.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/match/MatchArena.h"

namespace Morvik::Samples {

void ItemPlayerArena::Initialize(const Params& parameters) {
  ItemTeamPlayer::Initialize(parameters);
  for (Fighter* fighter : MatchArena::Current()->Fighters()) {
    // A row whose player matches no fighter keeps what the base class wrote.
    if (fighter && fighter->object->Get<INetPlayer>() == parameters.Get<INetPlayer>())
      ExtensionMethods::SafeSetText(frags, std::to_string(fighter->frags));
  }
}

ENGINE_TYPE(ItemPlayerArena)

}  // namespace Morvik::Samples
