#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "engine/maths/Rect.h"
#include "world/input/AxisValues.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"
#include "world/input/IInput.h"

namespace engine {
class Input;
}

namespace Morvik {

// Turns keys, the mouse, touches and the stick into messages for its subscribers, once a frame: Button [key,
// mode]; Axis [axis, value] for each axis, or Axis [AxisValues] for all; in a battle Aiming [point].
class InputController : public StaticBehaviour, public virtual IInput {
 public:
  bool debug = true;  // logs each button
  // Only these are read, in this order.
  std::vector<ButtonKey> buttonsEnums;
  std::vector<Axis> axisesEnums;
  bool sendAimer = true;
  bool smoothMouseMove = true;
  int32_t mouseLookSmoothSteps = 10;   // samples that count, 1 to 20
  float mouseLookSmoothWeight = 0.5f;  // of each against the next newer one, at 60 frames a second
  bool axisAsDictionary = false;       // as the cameras and controllers of the scene read it
  bool sendMouse = false;
  engine::Rect rectInput;  // pixels in which a finger looks around; the right half of the screen

  Morvik::StaticType StaticType() override { return StaticType::Input; }

  void SetExternalAxis(Axis axis, float value) override { additionDictionary_.set(axis, value); }
  // In place of the authored ones, before the start.
  void AddAxises(std::vector<Axis> axises) { axisesEnums = std::move(axises); }
  void AddButtons(std::vector<ButtonKey> buttons) { buttonsEnums = std::move(buttons); }
  // For controls on the screen; by the place in `buttonsEnums`.
  void ButtonDown(int32_t button);
  void ButtonUp(int32_t button);
  // The length of this frame in sixtieths of a second.
  float Delta() const;
  // A mean of the last samples. Only the first call of a frame adds one; while time stands it is zero.
  virtual engine::Vector2 GetSmoothLook(float x, float y);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void EachFrame() override;

 private:
  template <class E>
  struct Named {
    E value;
    std::string name;
  };

  void NoticeClicks(const engine::Input& input);
  void SendButtons(const engine::Input& input, bool isMobile);
  void SendButton(ButtonKey key, ButtonMode mode);
  void SendAxes(const engine::Input& input, bool isMobile);
  float ReadDesktop(const engine::Input& input, Axis axis, const std::string& name);
  float ReadTouches(const engine::Input& input, Axis axis);
  void SendAiming();

  std::vector<Named<ButtonKey>> buttons_;
  std::vector<Named<Axis>> axises_;
  engine::Map<Axis, float> additionDictionary_;  // what came from outside
  Ref<AxisValues> resultDictionary_;
  std::vector<engine::Vector2> mouseLookSmoothBuffer_;  // the oldest first
  engine::Vector2 currentMouseLook_;
  int64_t lastMouseLookFrame_ = -1;
  double cursorTime_ = -1;  // when there last was a cursor
  bool isClick_ = false;    // what the mouse does since its last press
};

}  // namespace Morvik
