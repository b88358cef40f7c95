#include "projects/skelvane/screens/hud/MatchScreens.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "core/services/OptionalServices.h"
#include "engine/content/Layers.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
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
  const int32_t quarter = std::clamp(static_cast<int32_t>(character->Rest()->Percent() * 4), 0, 3);
  return BehaviourBase::ColorScheme()->GetColor(prefix + std::to_string(quarter), {1, 0, 0, 1});
}

std::optional<engine::Vector2> MatchScreens::Follow(engine::Transform* item, engine::Transform* point,
                                                    float offset) {
  IMainCamera* camera = OptionalServices::MainCamera();
  if (!point || !camera || !camera->Camera()) return std::nullopt;
  auto* rectangle = As<engine::Rectangle>(item);
  const engine::Vector2 place = ExtensionMethods::From3DToUI(point->Position(), camera);
  rectangle->SetAnchoredPosition(place.Scaled(rectangle->Outer()->Size()) + engine::Vector2{0, offset});
  return place;
}

// Railings have a closed collider too.
bool MatchScreens::IsBehindWall(const engine::Vector3& place, bool isOwn) {
  constexpr int32_t mostRailings = 8;
  const auto hides = [isOwn](engine::SceneObject* wall) {
    auto* shape = wall->Get<engine::MeshRenderer>();
    return wall->tag != "SeeThrough" && !(isOwn && shape && shape->givesWay > 0);
  };
  IMainCamera* camera = OptionalServices::MainCamera();
  if (!camera || !camera->Camera()) return false;
  engine::Vector3 eye = camera->Camera()->transform->Position();
  const engine::Vector3 step = (place - eye).Normalized() * 0.01f;
  for (int32_t i = 0; i < mostRailings; i++) {
    const auto hit = engine::Physics::CastLine(eye, place, engine::Layers::Mask({"Default"}), false);
    if (!hit) return false;
    if (hides(hit->collider->object)) return true;
    eye = hit->point + step;  // a line that begins inside a collider passes it
  }
  return false;
}

void MatchScreens::SetShare(engine::Rectangle* bar, float share) {
  bar->SetWidth(bar->Outer()->Width() * std::clamp(share, 0.0f, 1.0f));
}

int64_t MatchScreens::WholeNumber(const Params& parameters, int32_t n) {
  for (const Value& value : parameters) {
    const bool isWhole = value.Counts<uint8_t>() || value.Counts<int32_t>() || value.Counts<int64_t>();
    if (isWhole && n-- == 0) return value.Get<uint8_t>() + value.Get<int32_t>() + value.Get<int64_t>();
  }
  return 0;
}

}  // namespace Morvik
