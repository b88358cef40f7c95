/*
 * Measures signs, panels, names and units in the units of its own layer, and compares these
 * rectangles to find out what lies over what. WayAside looks for a free place for one sign,
 * WayPastSigns pushes other parts beyond all shown signs, and the remaining questions only test an
 * area. The areas of panels and controls are gathered once a frame, while `taken_` is a shared
 * work list that both searches fill anew before they use it.
 */
#include "projects/skelvane/screens/markers/SignRoom.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "combat/interaction/LocalUnit.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/screens/markers/ItemAlert.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

engine::Rect Around(const engine::Rect& one, const engine::Rect& other) {
  const engine::Vector2 from = {std::min(one.x, other.x), std::min(one.y, other.y)};
  const engine::Vector2 to = {std::max(one.Max().x, other.Max().x), std::max(one.Max().y, other.Max().y)};
  return {from.x, from.y, to.x - from.x, to.y - from.y};
}

// Up to one unit in common still counts as beside each other, so rounding doesn't spoil a place
// that exactly touches its neighbour.
bool Covers(const engine::Rect& part, const engine::Rect& area) {
  const engine::Vector2 common = area.Overlap(part).Size();
  return common.x > 1 && common.y > 1;
}

}  // namespace

// Tries the sign's own place and those where it just touches something taken, each column with
// each row. If a sign 100 wide meets something from 180 to 260, the columns 80 and 260 are added.
engine::Vector2 SignRoom::WayAside(const ItemContextSkelvane* sign, const engine::Vector2& already) {
  FindTaken(sign);
  const engine::Rect area = AreaOf(sign);
  columns_ = {area.x};
  rows_ = {area.y};
  for (const engine::Rect& each : taken_) {
    for (const float column : {each.x - area.width, each.Max().x}) columns_.push_back(column);
    for (const float row : {each.y - area.height, each.Max().y}) rows_.push_back(row);
  }
  engine::Vector2 best;
  float least = std::numeric_limits<float>::max();
  for (const float x : columns_) {
    for (const float y : rows_) {
      const engine::Vector2 way = {x - area.x, y - area.y};
      // A quarter of the distance from the earlier way is added, so the sign doesn't jump between
      // two places that are equally near. With `already` at (40, 0), the way (40, 0) costs 40, but
      // (-40, 0) costs 60.
      const float cost = way.Length() + way.DistanceTo(already) / 4;
      const engine::Rect place = {x, y, area.width, area.height};
      // The cheap comparison comes first and spares the test against everything taken.
      if (cost >= least || !IsOnScreen(place) || !IsFree(place)) continue;
      least = cost;
      best = way;
    }
  }
  return best;
}

// Tries 0, 12, 24 and so on up to 300 times the way, until all parts are free at the same step.
// Only shown signs count here, not panels or the unit.
float SignRoom::WayPastSigns(const std::vector<engine::Rect>& parts, const engine::Vector2& way) {
  constexpr float step = 12, farthest = 300;
  taken_.clear();
  for (engine::Transform* child : transform->Children()) {
    const auto* sign = child->object->Get<ItemContextSkelvane>();
    if (!sign || !sign->IsShown()) continue;
    for (const engine::Rect& part : sign->Areas()) taken_.push_back(part);
  }
  for (float moved = 0; moved <= farthest; moved += step) {
    const engine::Vector2 by = way * moved;
    if (std::ranges::all_of(parts, [&](const engine::Rect& part) {
          return IsFree({part.x + by.x, part.y + by.y, part.width, part.height});
        }))
      return moved;
  }
  // Without a free place the parts stay where they are, which the caller can't tell from having
  // had room at once.
  return 0;
}

bool SignRoom::IsOnScreen(const engine::Rect& area) const {
  const engine::Vector2 screen = As<engine::Rectangle>(transform)->Size();
  return area.x >= 0 && area.y >= 0 && area.Max().x <= screen.x && area.Max().y <= screen.y;
}

bool SignRoom::IsCovered(const engine::Rect& area) { return !IsFree(area, Covered()); }

bool SignRoom::IsHidden(const engine::Rect& area) {
  // Has to come before `hidden_` is read, because this call may count it anew. The panels lie
  // first in the list: with 5 of them and 3 controls, only the first 5 are tested.
  const std::vector<engine::Rect>& covered = Covered();
  return std::ranges::any_of(covered.begin(), covered.begin() + static_cast<std::ptrdiff_t>(hidden_),
                             [&](const engine::Rect& each) { return Covers(each, area); });
}

bool SignRoom::CoversName(const engine::Rect& name, const ItemAlert* last) {
  if (IsCovered(name)) return true;
  const auto covers = [&](const engine::Rect& part) { return Covers(part, name); };
  bool isBefore = true;
  for (engine::Transform* child : transform->Children()) {
    if (!child->object->IsActive()) continue;
    const auto* cry = child->object->Get<ItemAlert>();
    // Checked before the names are, so the `last` cry doesn't cover itself. Of two names that
    // overlap, only the later one finds itself covered, and the earlier can stay.
    if (cry && cry == last) isBefore = false;
    if (cry && isBefore && cry->IsNameShown() && covers(AreaOf(cry->crier))) return true;
    const auto* sign = child->object->Get<ItemContextSkelvane>();
    // Signs count wherever they stand among the children, even after the `last` cry.
    if (sign && sign->IsShown() && std::ranges::any_of(sign->Areas(), covers)) return true;
  }
  return false;
}

const std::vector<engine::Rect>& SignRoom::Covered() {
  const int64_t frame = engine::Client::Current().clock.Frame();
  // Notes the frame and compares it with the former one in a single step; the first caller in a
  // frame gathers, and the others get the same list.
  if (std::exchange(coveredIn_, frame) == frame) return covered_;
  covered_.clear();
  const auto add = [this](const std::vector<Ref<engine::Rectangle>>& parts) {
    for (engine::Rectangle* part : parts) {
      // The children are measured and not the part itself, so a part whose children are all
      // inactive covers nothing.
      for (engine::Transform* child : part->Children()) {
        if (child->object->IsActive()) covered_.push_back(AreaOf(child));
      }
    }
  };
  add(panels);
  // Must stand between the two calls, as it marks where the panels end and the controls begin.
  hidden_ = covered_.size();
  add(controls);
  return covered_;
}

void SignRoom::FindTaken(const ItemContextSkelvane* sign) {
  // A copy, since more is added below and the list of the frame must stay as it is for others.
  taken_ = Covered();
  for (engine::Transform* child : transform->Children()) {
    const auto* other = child->object->Get<ItemContextSkelvane>();
    // A sign gives way only to those before it. If each also minded the later ones, two could keep
    // evading each other.
    if (other == sign) break;
    if (other && other->ShowsTerms()) taken_.push_back(AreaOf(other));
  }
  if (IUnitController* unit = LocalUnit::Current()) taken_.push_back(AreaOf(unit));
}

bool SignRoom::IsFree(const engine::Rect& area, const std::vector<engine::Rect>& taken) {
  return std::ranges::none_of(taken, [&](const engine::Rect& each) { return Covers(each, area); });
}

// Divides world distances from the layer's lower left corner by the world length of one unit. If a
// layer of 1000 units is 10 long in the world, a corner 2.5 away lies at 250.
engine::Rect SignRoom::AreaOf(engine::Transform* part) const {
  const auto* layer = As<engine::Rectangle>(transform);
  const auto whole = layer->WorldCorners(), corners = As<engine::Rectangle>(part)->WorldCorners();
  const float unit = (whole[2].x - whole[0].x) / layer->Width();
  const engine::Vector2 from = (corners[0] - whole[0]).XY() / unit, to = (corners[2] - whole[0]).XY() / unit;
  return {from.x, from.y, to.x - from.x, to.y - from.y};
}

// Narrows the label to its words, which are taken to stand in its middle: in a label 200 wide,
// words of 80 begin at 60. Longer words count only as far as the label reaches.
engine::Rect SignRoom::AreaOf(const engine::TextGraphic* line) const {
  const engine::Rect label = AreaOf(line->transform);
  const float scale = label.width / As<engine::Rectangle>(line->transform)->Width();
  const float width = std::min(line->PreferredWidth() * scale, label.width);
  return {label.Center().x - width / 2, label.y, width, label.height};
}

engine::Rect SignRoom::AreaOf(const ItemContextSkelvane* sign) const {
  // The caption needs at least one child, whose area is joined with that of the sign.
  engine::Transform* plate = sign->captionSize->transform->Child(0);
  return Around(AreaOf(sign->transform), AreaOf(plate));
}

// A box of fixed size about a point above the unit's position, however near or far the unit is.
engine::Rect SignRoom::AreaOf(IUnitController* unit) const {
  constexpr engine::Vector2 body = {70, 130};
  const engine::Vector2 middle = ExtensionsSkelvane::ToUIOnScreen(
      unit->Transform()->Position() + engine::Vector3::Up(), As<engine::Rectangle>(transform)->Area(), 0);
  return {middle.x - body.x / 2, middle.y - body.y / 2, body.x, body.y};
}

void SignRoom::Describe(engine::Type& type) {
  type.Field("panels", &SignRoom::panels);
  type.Field("controls", &SignRoom::controls);
}
ENGINE_TYPE(SignRoom)

}  // namespace Morvik
