#include "projects/crowd/screens/hud/ItemNearBonus.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/map/CrowdBonuses.h"
#include "projects/crowd/match/GameManagerCrowd.h"
#include "projects/crowd/screens/hud/PanelContextPlayers.h"

namespace Morvik {

void ItemNearBonus::Initialize(const Params& parameters) {
  player_ = parameters.Get<PlayerCrowd>();
  Start(GetNear());
}

// Not in each frame, since it looks at all bonuses on the map.
Routine ItemNearBonus::GetNear() {
  constexpr float interval = 0.5f;
  while (player_ && player_->Root() && GameManager()) {
    engine::SceneObject* best = GameManager()->GetNearBonus(player_->Root()->Position());
    if (!KeepsGoal(best)) Follow(best);
    co_await Seconds(interval);
  }
  ExtensionMethods::SafeSetGOstate(enabler, false);
}

// Whoever follows it would be turned round if it went to another bonus each time one appears. So that has to
// be much nearer, worth more, or in sight as the only one of the two, unless the player runs somewhere else.
// But whoever is behind needs people, and not the coins to which it still points. What he sees he may take
// first if it helps to gather them.
bool ItemNearBonus::KeepsGoal(const engine::SceneObject* other) {
  constexpr float clearly = 0.4f, leaves = 12;
  const auto* found = other ? other->Get<BonusCrowd>() : nullptr;
  const auto* current = currentBonus_ ? currentBonus_->Get<BonusCrowd>() : nullptr;
  if (!found || !current) return false;
  const bool bringsPeople =
      As<BonusPlus10>(found) && !As<BonusPlus10>(current) && !(IsOnScreen() && current->MakesGrow());
  if (bringsPeople && GameManager<GameManagerCrowd>()->IsBehind()) return false;
  const bool isWorthMore = found->MakesGrow() || found->worth >= current->worth;
  if (!IsOnScreen() && isWorthMore && Sees(found->transform->Position())) return false;
  const engine::Vector3 here = player_->Root()->Position();
  const float distance = current->transform->Position().DistanceTo(here);
  nearest_ = std::min(nearest_, distance);
  const float way = found->transform->Position().DistanceTo(here);
  const float detour = std::max(leaves, nearest_ / 2);
  return distance < nearest_ + detour && way / found->worth > clearly * distance / current->worth;
}

void ItemNearBonus::Follow(engine::SceneObject* bonus) {
  ExtensionMethods::SafeSetGOstate(enabler, bonus != nullptr);
  if (bonus) nearest_ = bonus->transform->Position().DistanceTo(player_->Root()->Position());
  if (currentBonus_ == bonus) return;
  currentBonus_ = bonus;
  auto* found = bonus ? bonus->Get<BonusCrowd>() : nullptr;
  if (!found) return;
  root_ = found->Root();
  ExtensionMethods::SafeSetSprite(image, found->Sprite());
  ExtensionMethods::SafeSetText(amount, found->Amount());
  ExtensionMethods::SafeSetText(description, ExtensionMethods::Translate(found->descriptionKey));
  if (!root_) return;
  Leap();
  Point();
}

void ItemNearBonus::EachFrame() {
  if (!player_) return;
  if (!root_) return ExtensionMethods::SafeSetGOstate(enabler, false);
  Point();
}

void ItemNearBonus::Point() {
  constexpr float middle = 0.8f;  // metres above the ground
  PointAt(root_->Position(), 0, currentBonus_->transform->Position() + engine::Vector3::Up() * middle);
  const bool isTold = IsOnScreen() && HasRoomToTell();
  ExtensionMethods::SafeSetGOstate(description, isTold);
}

// With the text above it, which it doesn't count for itself: it would move aside for the sake of the text,
// and back when that has no room there.
engine::Vector2 ItemNearBonus::Reserved() const {
  const engine::Vector2 own = Room();
  if (!description || !description->object->IsActive()) return own;
  const auto* place = As<engine::Rectangle>(description->transform);
  return {std::max(own.x, std::min(description->PreferredWidth(), place->Width())), own.y + place->Height()};
}

// Not where the edge of the screen, a panel or the mark of a crowd in sight would cut the text off.
bool ItemNearBonus::HasRoomToTell() const {
  const auto* screen = As<engine::Rectangle>(transform->Parent());
  const auto* place = description ? As<engine::Rectangle>(description->transform) : nullptr;
  if (!screen || !place || !panel) return false;  // until its panel has added it
  const auto edges = screen->WorldCorners(), box = place->WorldCorners();
  const float share = std::min(1.0f, description->PreferredWidth() / place->Width());
  const float middle = (box[0].x + box[2].x) / 2, half = (box[2].x - box[0].x) / 2 * share;
  if (middle - half < edges[0].x || middle + half > edges[2].x) return false;
  const auto isHiddenBy = [&](const engine::Rectangle* part) {
    if (!part || !part->object->IsActive()) return false;
    const auto other = part->WorldCorners();
    return middle - half < other[2].x && middle + half > other[0].x && box[0].y < other[2].y &&
           box[2].y > other[0].y;
  };
  const auto isHiddenByMark = [&](const ScreenPointer* mark) {
    return mark && mark != this && mark->IsOnScreen() && isHiddenBy(mark->rectTransform);
  };
  return std::ranges::none_of(panel->avoided, isHiddenBy) &&
         std::ranges::none_of(panel->Pointers(), isHiddenByMark);
}

void ItemNearBonus::Describe(engine::Type& type) {
  type.Field("image", &ItemNearBonus::image);
  type.Field("amount", &ItemNearBonus::amount);
  type.Field("description", &ItemNearBonus::description);
  type.Field("enabler", &ItemNearBonus::enabler);
}
ENGINE_TYPE(ItemNearBonus)

}  // namespace Morvik
