/*
 * Moves the marks on the progress bar every frame, reading the cars and both ends of the road from
 * the game controller.
 */
#include "projects/minor/pellock/screens/ConvoyMap.h"

#include "core/services/OptionalServices.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/minor/pellock/town/GameControllerPellock.h"
#include "projects/minor/pellock/town/LevelGenerator.h"

namespace Morvik::UI::PELLOCK {

void ConvoyMap::EachFrame() {
  using Game = Morvik::PELLOCK::GameControllerPellock;
  const auto* game = OptionalServices::GameManager<Game>();
  const auto* road = game ? game->Generator() : nullptr;
  const engine::Transform* start = road ? road->GetPoint(0, 0) : nullptr;
  const engine::Transform* home = road ? road->GetPoint(Game::lastBlock, 0) : nullptr;
  // Without a road that has both ends, the marks stay as they were.
  if (!start || !home) return;
  const float from = start->Position().z, length = home->Position().z - from;
  for (int32_t i = 0; i < transform->ChildCount(); i++) {
    auto* mark = As<engine::Rectangle>(transform->Child(i));
    // Marks beyond the last car get null and are hidden; cars beyond the last mark aren't shown.
    const Morvik::PELLOCK::UnitPellock* car =
        i < std::ssize(game->currentUnits) ? game->currentUnits[i].Get() : nullptr;
    mark->object->SetActive(car);
    if (!car) continue;
    // With the start at 10 and the end at 210, a car at 60 stands at 0.25.
    const float share = engine::Maths::Clamp01((car->transform->Position().z - from) / length);
    mark->SetAnchors({share, 0.5f}, {share, 0.5f});
  }
}

ENGINE_TYPE(ConvoyMap)

}  // namespace Morvik::UI::PELLOCK
