/*
 * Gives the screens of a match shared helpers that keep no state of their own: they look up the
 * game manager, camera or colour scheme at each call. Some answer questions about the local
 * player, others colour images or read message payloads. Follow joins DrawnPlace with the camera
 * to lay a flat item over a point in the world, and has to be called again whenever either may
 * have moved.
 */
#include "projects/skelvane/screens/hud/MatchScreens.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "core/services/OptionalServices.h"
#include "engine/physics/Body.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/colors/ColorGetter.h"
#include "media/colors/IColorScheme.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/controllers/IUnitController.h"
#include "world/cameras/IMainCamera.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// Where the next picture shows the point: a body is drawn on its way between two steps of the physics.
engine::Vector3 DrawnPlace(engine::Transform* point) {
  const auto* body = point->object->GetAbove<engine::Body>();
  // The point keeps its offset from the body: if the body is at 10 but drawn at 9.8, a point at 11
  // gives 10.8.
  return body ? point->Position() + body->DrawnPosition() - body->Position() : point->Position();
}

}  // namespace

int32_t MatchScreens::LocalTeam() {
  IGameManager* game = OptionalServices::GameManager();
  return game && game->MyPlayer() ? game->MyPlayer()->Team() : HuntTeams::hunter;
}

bool MatchScreens::IsInMyGroup(IPlayer* player) {
  IPlayer* me = BehaviourBase::GameManager()->MyPlayer();
  return me && me->Group() && me->Group()->Players().contains(player->Id());
}

void MatchScreens::TintBySide(const std::vector<Ref<engine::Image>>& images, int32_t team,
                              ColorGetter* survivorColor, ColorGetter* maniacColor) {
  for (engine::Image* image : images)
    ExtensionMethods::SafeSetColor(image, team == HuntTeams::survivors ? survivorColor : maniacColor);
}

engine::Color MatchScreens::EnergyColor(const std::string& prefix, DataUnitSkelvane* character) {
  // 0.6 gives 2.4 and so quarter 2; a full 1 would give 4 and is held at 3.
  const int32_t quarter = std::clamp(static_cast<int32_t>(character->Rest()->Percent() * 4), 0, 3);
  return BehaviourBase::ColorScheme()->GetColor(prefix + std::to_string(quarter), {1, 0, 0, 1});
}

std::optional<engine::Vector2> MatchScreens::Follow(engine::Transform* item, engine::Transform* point,
                                                    float offset) {
  IMainCamera* camera = OptionalServices::MainCamera();
  if (!point || !camera || !camera->Camera()) return std::nullopt;
  auto* rectangle = As<engine::Rectangle>(item);
  const engine::Vector2 place = ExtensionMethods::From3DToUI(DrawnPlace(point), camera);
  // In a parent of 1000 by 500, the place {0.5, 0.2} becomes {500, 100}. The offset is added after
  // scaling and isn't part of the returned place.
  rectangle->SetAnchoredPosition(place.Scaled(rectangle->Outer()->Size()) + engine::Vector2{0, offset});
  return place;
}

int64_t MatchScreens::WholeNumber(const Params& parameters, int32_t n) {
  for (const Value& value : parameters) {
    const bool isWhole = value.Counts<uint8_t>() || value.Counts<int32_t>() || value.Counts<int64_t>();
    // Only whole numbers lower n: in {"a", 5, 7}, n = 1 gives 7. The sum relies on Get yielding 0
    // for the types the value doesn't hold.
    if (isWhole && n-- == 0) return value.Get<uint8_t>() + value.Get<int32_t>() + value.Get<int64_t>();
  }
  return 0;
}

}  // namespace Morvik
