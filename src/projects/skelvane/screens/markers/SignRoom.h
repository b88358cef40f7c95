#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"

namespace engine {
class Rectangle;
class TextGraphic;
class Transform;
}  // namespace engine

namespace Morvik {

class IUnitController;
class ItemAlert;
class ItemContextSkelvane;

// Finds room for the signs that say what something costs. They are below it.
class SignRoom : public BehaviourBase {
 public:
  std::vector<Ref<engine::Rectangle>> panels;    // no sign lies under their children
  std::vector<Ref<engine::Rectangle>> controls;  // the same, but somebody behind them is seen

  // How far the sign must move to lie beside the panels, the player's unit and the signs before it; nothing
  // if the screen has no such place. Of several places it prefers the one near to where it has moved
  // `already`.
  engine::Vector2 WayAside(const ItemContextSkelvane* sign, const engine::Vector2& already);

  // How far these parts of the screen must move along the way so that no sign lies under them.
  float WayPastSigns(const std::vector<engine::Rect>& parts, const engine::Vector2& way);
  bool IsOnScreen(const engine::Rect& area) const;
  // Whether one of the panels or controls lies over that part of the screen.
  bool IsCovered(const engine::Rect& area);
  // The same without the controls.
  bool IsHidden(const engine::Rect& area);
  // Whether a name there would lie under one of them, the sign of a thing or the name beside a cry. With a
  // `last` cry, only the names before it count.
  bool CoversName(const engine::Rect& name, const ItemAlert* last = nullptr);

  // Of a part of the screen, one line in the middle of its label, a sign with its words, and a unit, counted
  // from the lower left corner of the screen.
  engine::Rect AreaOf(engine::Transform* part) const;
  engine::Rect AreaOf(const engine::TextGraphic* line) const;
  engine::Rect AreaOf(const ItemContextSkelvane* sign) const;
  engine::Rect AreaOf(IUnitController* unit) const;
  // Whether none of the others lies over that part of the screen.
  static bool IsFree(const engine::Rect& area, const std::vector<engine::Rect>& taken);

  static void Describe(engine::Type& type);

 private:
  // Everything that asks in a frame shares one answer.
  const std::vector<engine::Rect>& Covered();
  void FindTaken(const ItemContextSkelvane* sign);
  bool IsFree(const engine::Rect& area) const { return IsFree(area, taken_); }

  std::vector<engine::Rect> covered_;  // by the panels, then by the controls
  size_t hidden_ = 0;                  // how many of them by the panels
  int64_t coveredIn_ = -1;             // the frame in which they were found
  std::vector<engine::Rect> taken_;
  std::vector<float> columns_, rows_;  // where a sign would just fit beside something
};

}  // namespace Morvik
