#pragma once

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"
#include "projects/traffic/screens/launch/run/IUICarControl.h"

namespace engine {
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// The angle of the launch, and the button that is held to aim and let go to launch.
class PanelAimAngle : public BehaviourBase, public virtual IUICarControl {
 public:
  Ref<engine::TextGraphic> textCurrentAimAngle;
  Ref<engine::Rectangle> rectTextCurAngle;  // turns with the arrow; its text stays upright
  Ref<engine::Rectangle> rectAimArrowRotator;
  Ref<engine::Image> imageAimAngleFiller;
  Ref<engine::Rectangle> rectShootBtn;
  ReferenceGetter boolManualAim;  // it is there before the ramp too
  ReferenceGetter dataTutorial{ReferenceType::Tutorials, "tutorials.main"};
  int64_t tutorialUnlockStep = 0;  // of the guide, from which on it is shown

  void OnShoot(bool isDown);
  void UpdateData(ICarStatistics* statistics) override;
  void UpdateGamePhase(GamePhase phase) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDestroyed() override;

 private:
  void UpdateState();
  void UpdateAimAngle();

  GamePhase phase_{};
  bool isAiming_ = false;  // since the button was pressed, in this phase
  Ref<ICarStatistics> statistics_;
};

}  // namespace Morvik
