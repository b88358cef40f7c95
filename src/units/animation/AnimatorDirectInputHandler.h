#pragma once

#include "units/animation/AnimatorHandlerBase.h"

namespace Morvik {

class IMainCamera;

// A handler that hears the input service itself. In each frame it tells the movement as the camera sees it,
// and the point at which the camera aims.
class AnimatorDirectInputHandler : public AnimatorHandlerBase {
 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void OnButton(ButtonKey key, bool isDown) override;

 private:
  Link<IMainCamera> mainCamera_;
};

}  // namespace Morvik
