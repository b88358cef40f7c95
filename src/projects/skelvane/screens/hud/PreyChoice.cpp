#include "projects/skelvane/screens/hud/PreyChoice.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/SoundGetter.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/screens/hud/ItemPlayerInfoSkelvane.h"
#include "projects/skelvane/screens/markers/HunterObjectives.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void PreyChoice::MarkFollowed() {
  IUnitController* prey =
      arrow && arrow->LeadsHunter() ? arrow->object->Get<HunterObjectives>()->Chosen() : nullptr;
  IPlayer* followed = prey ? prey->Player() : nullptr;
  for (engine::Transform* child : transform->Children()) {
    auto* face = child->object->Get<ItemPlayerInfoSkelvane>();
    if (!face || !face->Player()) continue;
    ExtensionMethods::SafeSetGOstate(face->followedMark, followed && face->Player()->Id() == followed->Id());
  }
}

void PreyChoice::WhenClicked(const engine::Pointer& pointer) {
  auto* face = pointer.hit ? pointer.hit->GetAbove<ItemPlayerInfoSkelvane>() : nullptr;
  if (!arrow || !face || !face->Player() || !arrow->FollowSurvivor(face->Player()->Id())) return;
  ExtensionMethods::SafePlay(soundOnChoice);
  MarkFollowed();
}

ENGINE_TYPE(PreyChoice)

}  // namespace Morvik
