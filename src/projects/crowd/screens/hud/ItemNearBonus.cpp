/*
 * Points a marker at the bonus nearest to a crowd. A routine looks for that bonus every two
 * seconds and hands it to Follow, which takes over its root and picture, while EachFrame only
 * points at the root already found. So the marker moves smoothly though the search is rare.
 */
#include "projects/crowd/screens/hud/ItemNearBonus.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/map/BonusCrowd.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void ItemNearBonus::Initialize(const Params& parameters) {
  player_ = parameters.Get<PlayerCrowd>();
  Start(GetNear());
}

// Not in each frame, since it looks at all bonuses on the map.
Routine ItemNearBonus::GetNear() {
  constexpr float interval = 2;
  // Once the crowd, its root or the game manager is gone, the search ends for good; only another
  // Initialize starts it again.
  while (player_ && player_->Root() && GameManager()) {
    Follow(GameManager()->GetNearBonus(player_->Root()->Position()));
    co_await Seconds(interval);
  }
  ExtensionMethods::SafeSetGOstate(enabler, false);
}

void ItemNearBonus::Follow(engine::SceneObject* bonus) {
  // Set even when the bonus is the same as before, since EachFrame may have hidden the marker
  // meanwhile.
  ExtensionMethods::SafeSetGOstate(enabler, bonus != nullptr);
  if (currentBonus_ == bonus) return;
  currentBonus_ = bonus;
  auto* found = bonus ? bonus->Get<BonusCrowd>() : nullptr;
  if (!found) return;
  root_ = found->Root();
  ExtensionMethods::SafeSetSprite(image, found->Sprite());
  EachFrame();  // this frame has placed all others already
}

void ItemNearBonus::EachFrame() {
  if (!player_) return;
  // Until a root is known there is nowhere to point, so the marker stays hidden.
  if (!root_) return ExtensionMethods::SafeSetGOstate(enabler, false);
  PointAt(root_->Position(), 0);
}

void ItemNearBonus::Describe(engine::Type& type) {
  type.Field("image", &ItemNearBonus::image);
  type.Field("enabler", &ItemNearBonus::enabler);
}
ENGINE_TYPE(ItemNearBonus)

}  // namespace Morvik
