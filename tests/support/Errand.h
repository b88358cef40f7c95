#pragma once

#include <string>

#include "world/flow/GameManager.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Morvik {
class IInteractive;
class InteractiveActor;
}  // namespace Morvik

namespace Morvik::Samples {

// A match for one: the walker does the objectives of a map, and a few widgets tell him how it goes.
class Errand : public GameManager {
 public:
  std::string mapID;
  Ref<IUnitController> walker;
  Ref<InteractiveActor> actor;
  Ref<engine::Transform> cameraPoint;
  Ref<engine::Label> objective;
  Ref<engine::SceneObject> useButton;
  Ref<engine::SceneObject> bar;
  Ref<engine::Image> barFill;

  void Reaction(Message message, const Params& parameters) override;
  bool FastMode() override { return false; }
  // Whatever is nearest.
  void Use();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void ShowObjective(const std::string& key);
  void OnStartUse(IInteractive* interactive);
  void OnStopUse();
  void ShowWorkLeft(float left);
};

}  // namespace Morvik::Samples
