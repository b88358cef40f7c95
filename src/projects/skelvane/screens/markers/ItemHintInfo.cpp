#include "projects/skelvane/screens/markers/ItemHintInfo.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <numbers>

#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "projects/skelvane/screens/markers/HintPanel.h"
#include "projects/skelvane/screens/markers/WayAhead.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

constexpr float bubbleOffset = -148;
constexpr engine::Vector2 margins = {72, 56};  // of the bubble with its plate, on both sides together
// Between the bubble and the middle of its thing, which has a button with marks around it.
constexpr engine::Vector2 gap = {140, 150};

template <size_t count>
std::array<engine::Vector2, count> DirectionsAround() {
  std::array<engine::Vector2, count> directions;
  for (size_t i = 0; i < count; i++) {
    const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / count;
    directions[i] = {std::cos(angle), std::sin(angle)};
  }
  return directions;
}

}  // namespace

void ItemHintInfo::Initialize(const Params& parameters) {
  UTExtensions::SafeSetComplete(view, this, [this](UTView*, UIAnimationEvent event) {
    if (event == UIAnimationEvent::Close) object->SetActive(false);
  });
  Show(parameters.Get<engine::Transform>(), parameters.Get<std::string>());
}

void ItemHintInfo::Show(engine::Transform* point, const std::string& text) {
  point_ = point;
  follows_ = point != nullptr;
  auto* own = As<engine::Rectangle>(transform);
  own->SetAnchoredPosition(own->Outer()->Size() * 0.5f);
  ExtensionMethods::SafeSetText(caption, text);
  ExtensionMethods::SafeSetText(captionSize, text);
  MatchScreens::Follow(transform, point_, bubbleOffset);
  if (captionSize)
    As<engine::Rectangle>(captionSize->transform)->SetAnchoredPosition(place_ = FindPlace(true));
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  object->SetActive(true);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void ItemHintInfo::Hide() {
  follows_ = false;
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Close)) object->SetActive(false);
}

void ItemHintInfo::EachFrame() {
  if (!follows_) return;
  if (!point_ || !point_->object->IsActive()) return Hide();
  MatchScreens::Follow(transform, point_, bubbleOffset);
  // Or it would lie half outside, over the buttons, and point at nothing.
  const bool isSeen = IsThingOnScreen();
  ExtensionMethods::SafeSetGOstate(captionSize, isSeen);
  if (!isSeen) return ExtensionMethods::SafeSetGOstate(arrow, false);
  if (captionSize) Glide();
  if (captionSize && arrow) TurnArrow();
}

Routine ItemHintInfo::Search() {
  while (captionSize) {
    if (follows_) place_ = FindPlace(false);
    co_await Seconds(0.2f);
  }
}

void ItemHintInfo::Glide() {
  constexpr float pace = 10;  // of the way, a second
  auto* bubble = As<engine::Rectangle>(captionSize->transform);
  const engine::Vector2 way = place_ - bubble->AnchoredPosition();
  const engine::Vector2 next =
      bubble->AnchoredPosition() + way * std::min(1.0f, pace * engine::Client::Current().clock.Delta());
  const engine::Vector2 own = As<engine::Rectangle>(transform)->AnchoredPosition();
  bubble->SetAnchoredPosition(MovedOntoScreen(own + next) - own);
  if (HidesOfPlayer(Area()) <= 0) return;
  place_ = FindPlace(false);
  bubble->SetAnchoredPosition(place_);
}

float ItemHintInfo::HidesOfPlayer(const engine::Rect& bubble) const {
  const auto* layer = object->GetAbove<HintPanel>();
  IUnitController* player = LocalUnit::Current();
  if (!layer || !player) return 0;
  const engine::Vector2 hidden = bubble.Overlap(layer->AreaOf(player)).Size();
  return hidden.x * hidden.y;
}

bool ItemHintInfo::IsThingOnScreen() const {
  const auto* own = As<engine::Rectangle>(transform);
  const engine::Vector2 screen = own->Outer()->Size();
  return engine::Rect{0, 0, screen.x, screen.y}.Contains(own->AnchoredPosition() -
                                                         engine::Vector2{0, bubbleOffset});
}

engine::Vector2 ItemHintInfo::MovedOntoScreen(const engine::Vector2& middle) const {
  const engine::Vector2 screen = As<engine::Rectangle>(transform)->Outer()->Size(), half = Area().Size() / 2;
  return {std::max(half.x, std::min(middle.x, screen.x - half.x)),
          std::max(half.y, std::min(middle.y, screen.y - half.y))};
}

void ItemHintInfo::TurnArrow() {
  constexpr float shortest = 70, outside = 12;  // from the edge to the thing, and to the arrow
  constexpr float farthest = 200;               // from the thing, or it seems to mean what lies between
  const engine::Vector2 middle = As<engine::Rectangle>(captionSize->transform)->AnchoredPosition();
  const engine::Vector2 way = engine::Vector2{0, -bubbleOffset} - middle, half = Area().Size() / 2;
  const float length = way.Length(), toEdge = length * std::min(half.x / std::max(std::abs(way.x), 1.0f),
                                                                half.y / std::max(std::abs(way.y), 1.0f));
  const engine::Vector2 tip = middle + way * (std::max(toEdge + outside, length - farthest) / length);
  const bool isClear = length > toEdge + shortest && !IsPlayerBetween(tip, middle + way);
  ExtensionMethods::SafeSetGOstate(arrow, isClear);
  if (!isClear) return;
  arrow->SetAnchoredPosition(tip);
  arrow->SetLocalRotation(engine::Quaternion::Euler(0, 0, WayAhead::AngleOf(way)));
}

// Then the arrow would seem to mean him.
bool ItemHintInfo::IsPlayerBetween(const engine::Vector2& tip, const engine::Vector2& thing) const {
  const auto* layer = object->GetAbove<HintPanel>();
  IUnitController* player = LocalUnit::Current();
  if (!layer || !player) return false;
  const engine::Rect body = layer->AreaOf(player);
  const engine::Vector2 own = As<engine::Rectangle>(transform)->AnchoredPosition(), way = thing - tip;
  const float nearest = (body.Center() - own - tip).Dot(way) / way.LengthSquared();
  return body.Contains(own + tip + way * std::clamp(nearest, 0.0f, 1.0f));
}

engine::Rect ItemHintInfo::Area() const {
  const auto* bubble = As<engine::Rectangle>(captionSize->transform);
  const engine::Vector2 size = bubble->Size() + margins;
  const engine::Vector2 middle =
      As<engine::Rectangle>(transform)->AnchoredPosition() + bubble->AnchoredPosition();
  return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
}

// Of the places around the thing, the one where the bubble covers least; rather beside it than above or
// below, and rather near to where the bubble is.
engine::Vector2 ItemHintInfo::FindPlace(bool anew) const {
  const engine::Vector2 now = As<engine::Rectangle>(captionSize->transform)->AnchoredPosition();
  auto* layer = object->GetAbove<HintPanel>();
  if (!layer) return now;
  const engine::Vector2 own = As<engine::Rectangle>(transform)->AnchoredPosition();
  const engine::Vector2 size = Area().Size(), thing = own - engine::Vector2{0, bubbleOffset};
  if (!IsThingOnScreen()) return now;  // it is hidden
  const std::vector<engine::Rect>& closed = layer->AreasClosedTo(this);
  engine::Vector2 best = now;
  float least = std::numeric_limits<float>::max();
  static const std::array directions = DirectionsAround<24>();
  constexpr size_t distances = 13;
  for (size_t i = 0; i < directions.size() * distances; i++) {
    const float distance = 1 + static_cast<float>(i / directions.size()) / 6;
    const engine::Vector2 way = (size / 2 + gap) * distance;
    const engine::Vector2 middle = MovedOntoScreen(thing + way.Scaled(directions[i % directions.size()]));
    const engine::Rect area = {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
    float cost = 10 * std::abs(middle.x - thing.x) + 30 * std::abs(middle.y - thing.y);
    if (!anew) cost += 10 * middle.DistanceTo(own + now);
    // Without its arrow, nobody knows what "it" is.
    constexpr float noArrow = 30000;
    if (cost < least && IsPlayerBetween(middle - own, thing - own)) cost += noArrow;
    // Rather over anything else than over him.
    if (cost < least) cost += 1000 * HidesOfPlayer(area);
    for (const engine::Rect& each : closed) {
      if (cost >= least) break;
      const engine::Vector2 covered = area.Overlap(each).Size();
      cost += 100 * covered.x * covered.y;
    }
    if (cost >= least) continue;
    least = cost;
    best = middle - own;
  }
  return best;
}

void ItemHintInfo::Describe(engine::Type& type) {
  type.Field("caption", &ItemHintInfo::caption);
  type.Field("captionSize", &ItemHintInfo::captionSize);
  type.Field("arrow", &ItemHintInfo::arrow);
  type.Field("view", &ItemHintInfo::view);
}
ENGINE_TYPE(ItemHintInfo)

}  // namespace Morvik
