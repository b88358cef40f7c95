#pragma once

#include "ui/pages/UIBase.h"

namespace engine {
class Camera;
class Canvas;
class Group;
}  // namespace engine

namespace Morvik {

// Follows a point of the world on the screen: a name plate, a number of damage. Its anchors belong in the
// lower left corner of the canvas.
class ItemContext : public UIBase {
 public:
  engine::Vector3 localOffset = {0, 1, 0};  // from the target, in the world
  Ref<engine::Group> canvasGroup;           // fades as the target leaves the middle of the view
  float glideSpeed = 15;                    // the share of the way that it makes up in a second

  // With none the element is hidden.
  virtual void SetTarget(engine::Transform* target);
  engine::Vector3 LocalOffset() const { return localOffset; }
  void SetLocalOffset(const engine::Vector3& offset) { localOffset = offset; }

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  // Without a glide, and without waiting for a frame: else it is first seen where it was last.
  void JumpToTarget();
  void JumpTo(const engine::Vector3& world);

  Ref<engine::Transform> target;
  Link<engine::Camera> mainCamera;
  Link<engine::Canvas> canvasScaler;

 private:
  void FindCamera();
  void FindCanvas();
  engine::Vector2 PlaceOver(const engine::Vector3& world) const;
  void Fade(const engine::Vector3& world);
};

}  // namespace Morvik
