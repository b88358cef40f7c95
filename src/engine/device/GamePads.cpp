/*
 * Turns SDL's controller events into key presses, releases and stick tilts on one shared Input.
 * Take sorts the events: buttons go straight on as keys, axes pass through Move, which makes keys
 * of the triggers too. Remove uses the same ways to let go of what an unplugged pad may have held.
 */
#include "engine/device/GamePads.h"

#include <SDL2/SDL.h>

#include "engine/device/Input.h"

namespace engine {

namespace {

Key PadKey(int32_t number) { return static_cast<Key>(static_cast<int32_t>(Key::PadSouth) + number); }

}  // namespace

GamePads::GamePads(Input& input)
    : input_(input), isStarted_(SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) == 0) {}

GamePads::~GamePads() {
  if (isStarted_) SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);  // which closes them
}

void GamePads::Take(const SDL_Event& event) {
  switch (event.type) {
    case SDL_CONTROLLERDEVICEADDED:
      // Here "which" is a device index, on removal an instance id. The handle isn't kept, as
      // Remove finds it by that id.
      SDL_GameControllerOpen(event.cdevice.which);
      break;
    case SDL_CONTROLLERDEVICEREMOVED:
      Remove(event.cdevice.which);
      break;
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
      // SDL has buttons beyond these: number 15 would come out as 559, which is PadLeftTrigger.
      if (const Key key = PadKey(event.cbutton.button); key <= Key::PadRight) {
        event.type == SDL_CONTROLLERBUTTONDOWN ? input_.Press(key) : input_.Release(key);
      }
      break;
    case SDL_CONTROLLERAXISMOTION:
      Move(event.caxis.axis, static_cast<float>(event.caxis.value) / SDL_JOYSTICK_AXIS_MAX);
      break;
  }
}

void GamePads::Move(int32_t axis, float value) {
  switch (axis) {
    case SDL_CONTROLLER_AXIS_LEFTX:
      return input_.TiltPad(PadAxis::LeftX, value);
    case SDL_CONTROLLER_AXIS_LEFTY:
      // SDL counts down as positive, PadAxis up.
      return input_.TiltPad(PadAxis::LeftY, -value);
    case SDL_CONTROLLER_AXIS_RIGHTX:
      return input_.TiltPad(PadAxis::RightX, value);
    case SDL_CONTROLLER_AXIS_RIGHTY:
      return input_.TiltPad(PadAxis::RightY, -value);
  }
  // A trigger lets go later than it takes hold, so that a trembling finger presses it only once.
  const bool isRight = axis == SDL_CONTROLLER_AXIS_TRIGGERRIGHT;
  // A pull to 0.6 presses, 0.4 still holds, 0.2 releases.
  const bool isPulled = value > (isPulled_[isRight] ? 0.3f : 0.5f);
  if (std::exchange(isPulled_[isRight], isPulled) == isPulled) return;
  const Key key = isRight ? Key::PadRightTrigger : Key::PadLeftTrigger;
  isPulled ? input_.Press(key) : input_.Release(key);
}

void GamePads::Remove(int32_t pad) {
  SDL_GameControllerClose(SDL_GameControllerFromInstanceID(pad));
  // For a key that isn't held, Input drops the release.
  for (int32_t number = 0; PadKey(number) <= Key::PadRight; number++) input_.Release(PadKey(number));
  for (int32_t axis = 0; axis < SDL_CONTROLLER_AXIS_MAX; axis++) Move(axis, 0);
}

}  // namespace engine
