#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace Morvik::Samples {

// The least that lets somebody walk a unit: it puts the camera on it and keeps that out of the ground and the
// walls, locks the mouse until Cancel, and changes the skin on Use.
class Stroll : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::Transform> cameraPoint;
  Ref<engine::Transform> eye;  // of the camera; its parent pitches
  int32_t obstacles = 0;       // layers

  void Reaction(Message message, const Params& parameters) override;
  // For buttons on the screen.
  void Jump();
  void ToggleSprint();
  void NextSkin();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  float fullDistance_ = 0;
  bool sprints_ = false;
};

}  // namespace Morvik::Samples
