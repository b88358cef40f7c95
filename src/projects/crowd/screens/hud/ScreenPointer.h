#pragma once

#include <algorithm>

#include "engine/scene/Scratch.h"
#include "ui/lists/ListItem.h"

namespace Morvik {

class PanelContextPlayers;

// Base of the marks that stand over something in the world. Where that is out of sight, the mark is held at
// the edge of the screen, smaller, and points to it.
class ScreenPointer : public ListItem {
 public:
  engine::Vector2 offsetDown{128, 128};  // nearer to an edge it counts as out of sight
  engine::Vector2 offsetUp{128, 128};    // where it is then held, at the left and the lower edge
  Ref<engine::Rectangle> rotator;        // turned towards it
  engine::Vector3 eulerAngles;           // of the rotator; the third one is its last angle
  engine::Vector2 angle{0, 1};           // its picture points away from there
  float sizeAtEdge = 1;                  // times its usual size
  Link<PanelContextPlayers> panel;       // tells what it must not cover

  bool IsOnScreen() const { return isOnScreen_; }
  // Whether it covers the thing to which another one points.
  bool Hides(const ScreenPointer* other) const;

  static void Describe(engine::Type& type);

 protected:
  // It stands over the first place, lifted by some units of the canvas, and points to the second one: the
  // thing itself, which is lower.
  void PointAt(const engine::Vector3& above, float lift, const engine::Vector3& thing);
  // Whether it would be on the screen if it marked that.
  bool Sees(const engine::Vector3& world) const;
  // It marks something else now, and must not be seen on its way there.
  void Leap() { isPlaced_ = false; }
  // The room that it takes, from the middle of its lower side.
  virtual engine::Vector2 Room() const { return rectTransform->Size() * Scale(); }
  // The room that the others leave it.
  virtual engine::Vector2 Reserved() const { return Room(); }
  // The larger one, while it changes.
  float Scale() const { return isPlaced_ ? std::max(FinalScale(), scale_) : FinalScale(); }
  virtual float SizeAtEdge() const { return sizeAtEdge; }
  // Gives way to all others, and none to it. Since it is small, it is held closer to the edge. Those that
  // lead to the same corner lie on each other there: side by side they would be strewn over the screen.
  virtual bool IsSlight() const { return false; }
  // The player's. No other mark may cover it.
  virtual bool IsOwn() const { return false; }

 private:
  // Where its own place can't be.
  struct Obstacle {
    engine::Vector2 low, high;

    bool Hides(const engine::Vector2& place) const {
      return place.x > low.x && place.x < high.x && place.y > low.y && place.y < high.y;
    }
  };

  float FinalScale() const { return isOnScreen_ || IsOwn() ? 1 : SizeAtEdge(); }
  engine::Vector2 Project(engine::Vector3 world) const;
  Obstacle Cover(const engine::Vector2& thing) const;
  void TurnTo(const engine::Vector2& thing);
  bool Hold(float& place, float size, float nearEdge, float farEdge) const;
  float Overhang() const { return IsSlight() ? 50.0f : 0.0f; }
  bool GivesWayTo(const ScreenPointer* other, bool isEarlier) const;
  engine::Scratch<Obstacle> Obstacles(const engine::Rectangle* screen) const;
  engine::Vector2 Beside(const engine::Scratch<Obstacle>& obstacles, const engine::Vector2& size,
                         const engine::Vector2& place, const engine::Vector2& effort) const;
  void Glide(const engine::Vector2& place);

  engine::Vector2 point_;  // where the thing itself is seen
  engine::Vector2 place_;
  engine::Vector2 lag_;  // from its place to where it is seen, while it glides there
  float scale_ = 1;
  bool isOnScreen_ = true;
  bool isPlaced_ = false;
};

}  // namespace Morvik
