/*
 * Turns pedal, arrow and wheel input into values from -1 to 1 on the Vertical and Horizontal axes,
 * all sent through SendAxis. Pedals and arrows remember what is held and send at each press or
 * release, whereas the wheel follows its finger in EachFrame and sends while it is held or turned.
 * UpdateGamePhase shows or hides the panels or their buttons, and for the wheel it also decides
 * whether a drag may begin or go on.
 */
#include "projects/traffic/screens/launch/run/DrivingControls.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/device/Input.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "media/tweens/TweenExtensions.h"
#include "world/input/Axis.h"
#include "world/input/IInput.h"
#include "world/rules/GamePhase.h"

namespace Morvik {

namespace {

bool CanDrive(GamePhase phase) {
  return phase == GamePhase::WaitingForStart || phase == GamePhase::Moving || phase == GamePhase::Aiming;
}

void SendAxis(Axis axis, float value) {
  // Without an input service the value is dropped.
  if (auto* input = OptionalServices::ByKey<IInput>(StaticType::Input)) input->SetExternalAxis(axis, value);
}

void ShowPress(engine::Rectangle* button, bool isDown) {
  if (button) TweenExtensions::TweenScale(button, {}, isDown ? 0.8f : 1, 0.05f, TweenMode::OneWay, 1, false);
}

}  // namespace

void PanelSpeedControls::OnAccelerate(bool isDown) {
  isAccelerating_ = isDown;
  ShowPress(rectAccelBtn, isDown);
  Send();
}

void PanelSpeedControls::OnBreaking(bool isDown) {
  isBreaking_ = isDown;
  ShowPress(rectBreakingBtn, isDown);
  Send();
}

// The brake wins while both pedals are held. As both flags are kept, letting go of it sends 1
// again if the accelerator is still down.
void PanelSpeedControls::Send() { SendAxis(Axis::Vertical, isBreaking_ ? -1 : isAccelerating_ ? 1 : 0); }

void PanelSpeedControls::UpdateGamePhase(GamePhase phase) {
  ExtensionMethods::SafeSetGOstate(rectAccelBtn, CanDrive(phase));
  ExtensionMethods::SafeSetGOstate(rectBreakingBtn, CanDrive(phase));
}

void PanelSpeedControls::Describe(engine::Type& type) {
  type.Field("rectAccelBtn", &PanelSpeedControls::rectAccelBtn);
  type.Field("rectBreakingBtn", &PanelSpeedControls::rectBreakingBtn);
  type.Method("OnAccelerate", &PanelSpeedControls::OnAccelerate);
  type.Method("OnBreaking", &PanelSpeedControls::OnBreaking);
}
ENGINE_TYPE(PanelSpeedControls)

void PanelMoveArrows::OnMoveLeft(bool isDown) {
  wheelToLeft_ = isDown;
  // Set on a press and not on a release, so that Send can tell which of two held arrows came last.
  if (isDown) lastDirection_ = -1;
  ShowPress(rectBtnToLeft, isDown);
  Send();
}

void PanelMoveArrows::OnMoveRight(bool isDown) {
  wheelToRight_ = isDown;
  if (isDown) lastDirection_ = 1;
  ShowPress(rectBtnToRight, isDown);
  Send();
}

void PanelMoveArrows::Send() {
  // With left held, pressing right too gives 1; letting go of right then gives -1 again, without a
  // new press of left.
  const float value = wheelToLeft_ && wheelToRight_ ? lastDirection_
                      : wheelToLeft_                ? -1
                      : wheelToRight_               ? 1
                                                    : 0;
  SendAxis(Axis::Horizontal, value);
}

void PanelMoveArrows::UpdateGamePhase(GamePhase phase) { object->SetActive(CanDrive(phase)); }

void PanelMoveArrows::Describe(engine::Type& type) {
  type.Field("rectBtnToLeft", &PanelMoveArrows::rectBtnToLeft);
  type.Field("rectBtnToRight", &PanelMoveArrows::rectBtnToRight);
  type.Method("OnMoveLeft", &PanelMoveArrows::OnMoveLeft);
  type.Method("OnMoveRight", &PanelMoveArrows::OnMoveRight);
}
ENGINE_TYPE(PanelMoveArrows)

void PanelStickControl::UpdateGamePhase(GamePhase phase) {
  object->SetActive(phase == GamePhase::Moving || phase == GamePhase::Aiming);
}
ENGINE_TYPE(PanelStickControl)

std::optional<float> PanelWheelControl::FingerX() const {
  // Looked up by finger and not by place in the list, which can change as other touches come and
  // go.
  for (const engine::Touch& touch : engine::Client::Current().Of<engine::Input>().Touches()) {
    if (touch.finger == finger_) return touch.position.x;
  }
  return std::nullopt;
}

void PanelWheelControl::OnStartWheel() {
  const auto& touches = engine::Client::Current().Of<engine::Input>().Touches();
  if (phase_ != GamePhase::Moving || touches.empty()) return;
  // OnWheel isn't told which finger pressed, so the last touch in the list is taken for it.
  finger_ = touches.back().finger;
  lastX_ = touches.back().position.x;
  held_ = true;
}

void PanelWheelControl::EachFrame() {
  const std::optional<float> x = held_ ? FingerX() : std::nullopt;
  // A finger that is no longer among the touches ends the drag here, even if no release was
  // reported.
  held_ = x.has_value();
  // The frame in which the wheel gets back to 0 still sends 0. From then on the axis is left alone
  // until the next drag.
  if (!held_ && angle_ == 0) return;
  if (held_) {
    // At 0.3 degrees a pixel, 100 pixels to the right turn the wheel from 0 to -30, which is sent
    // below as 30 / 90, about 0.33.
    Turn(angle_ - (*x - lastX_) * wheelSence);
    // Moves on even where Turn has clamped the angle, so dragging back turns the wheel at once.
    lastX_ = *x;
  } else {
    // A fixed step for each frame, whatever its length: from 90 degrees at 5 a frame it takes 18
    // frames.
    Turn(engine::Maths::MoveToward(angle_, 0.0f, wheelMaxDeltaAngle));
  }
  SendAxis(Axis::Horizontal, -angle_ / wheelMaxAngle);
}

void PanelWheelControl::Turn(float angle) {
  angle_ = std::clamp(angle, -wheelMaxAngle, wheelMaxAngle);
  if (rectWheel) rectWheel->SetLocalEulerAngles({0, 0, angle_});
}

void PanelWheelControl::WhenEnabled() {
  held_ = false;
  // Lets the wheel be grabbed even before a phase has been reported.
  phase_ = GamePhase::Moving;
  Turn(0);
}

// Or it would go on steering the flight.
void PanelWheelControl::WhenDisabled() { SendAxis(Axis::Horizontal, 0); }

void PanelWheelControl::UpdateData(ICarStatistics*) { UpdateGamePhase(GamePhase::Moving); }

void PanelWheelControl::UpdateGamePhase(GamePhase phase) {
  object->SetActive(CanDrive(phase));
  // Stored after the object is switched on, since WhenEnabled sets phase_ to Moving and would
  // otherwise overwrite a phase such as WaitingForStart.
  phase_ = phase;
  // In WaitingForStart and Aiming the wheel is still shown, but it drops the finger and turns back
  // to the middle.
  if (phase != GamePhase::Moving) held_ = false;
}

void PanelWheelControl::Describe(engine::Type& type) {
  type.Field("rectWheel", &PanelWheelControl::rectWheel);
  type.Field("wheelMaxAngle", &PanelWheelControl::wheelMaxAngle);
  type.Field("wheelMaxDeltaAngle", &PanelWheelControl::wheelMaxDeltaAngle);
  type.Field("wheelSence", &PanelWheelControl::wheelSence);
  type.Method("OnWheel", &PanelWheelControl::OnWheel);
}
ENGINE_TYPE(PanelWheelControl)

}  // namespace Morvik
