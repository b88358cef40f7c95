#pragma once

#include <cstdint>
#include <string>

#include "core/messages/Sender.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}  // namespace engine

namespace Morvik {

class IHighlightable;

// Highlights what stands under the crosshair in its team's colour. It tells the UI Highlighted [] when
// something loses the highlight, and Highlighted [IHighlightable] when something gets it.
class RaycastHighlighter : public engine::Component, public Sender {
 public:
  Ref<engine::Camera> camera;
  int32_t mask = 0;                // the layers that the ray can hit
  Ref<engine::Camera> fovCamera;   // `camera` zooms with this one
  bool followsScreenSize = false;  // else the middle of the screen is taken once, at the start

  // Of the last hit, in the world.
  engine::Vector3 Point() const { return hit_.point; }

  std::string Description() override;
  void SetDescription(const std::string& description) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void WhenDisabled() override { Set(nullptr); }

 private:
  void FindScreenPoint();
  void Set(IHighlightable* candidate);

  engine::Vector2 screenPoint_;
  engine::Ray ray_;
  engine::RayHit hit_;
  Link<IHighlightable> hoByHover_;
};

}  // namespace Morvik
