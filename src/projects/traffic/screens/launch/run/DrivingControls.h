#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/traffic/screens/launch/run/IUICarControl.h"

namespace Morvik {

// The ways to drive a launch car. Each turns touches into the axes of the input service, and is shown as long
// as it can be used.

// Pedals.
class PanelSpeedControls : public BehaviourBase, public virtual IUICarControl {
 public:
  Ref<engine::Rectangle> rectAccelBtn;
  Ref<engine::Rectangle> rectBreakingBtn;

  void OnAccelerate(bool isDown);
  void OnBreaking(bool isDown);
  void UpdateData(ICarStatistics*) override {}
  void UpdateGamePhase(GamePhase phase) override;

  static void Describe(engine::Type& type);

 private:
  void Send();

  bool isAccelerating_ = false;
  bool isBreaking_ = false;
};

// Arrows to the left and to the right.
class PanelMoveArrows : public BehaviourBase, public virtual IUICarControl {
 public:
  Ref<engine::Rectangle> rectBtnToLeft;
  Ref<engine::Rectangle> rectBtnToRight;

  void OnMoveLeft(bool isDown);
  void OnMoveRight(bool isDown);
  void UpdateData(ICarStatistics*) override {}
  void UpdateGamePhase(GamePhase phase) override;

  static void Describe(engine::Type& type);

 private:
  void Send();

  bool wheelToLeft_ = false;
  bool wheelToRight_ = false;
  float lastDirection_ = 0;  // that was pressed last
};

// Only shows and hides the stick.
class PanelStickControl : public BehaviourBase, public virtual IUICarControl {
 public:
  void UpdateData(ICarStatistics*) override {}
  void UpdateGamePhase(GamePhase phase) override;
};

// A steering wheel, which is dragged to the sides.
class PanelWheelControl : public BehaviourBase, public virtual IUICarControl {
 public:
  Ref<engine::Rectangle> rectWheel;
  float wheelMaxAngle = 90;
  float wheelMaxDeltaAngle = 5;  // by which it turns back in each frame
  float wheelSence = 0.3f;       // degrees a pixel

  void OnWheel(bool isDown) { isDown ? OnStartWheel() : OnStopWheel(); }
  void OnStartWheel();
  void OnStopWheel() { held_ = false; }
  void UpdateData(ICarStatistics* statistics) override;
  void UpdateGamePhase(GamePhase phase) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;

 private:
  // None when the finger has gone.
  std::optional<float> FingerX() const;
  void Turn(float angle);

  GamePhase phase_;
  float angle_ = 0;
  bool held_ = false;
  int32_t finger_ = 0;
  float lastX_ = 0;
};

}  // namespace Morvik
