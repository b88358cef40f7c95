#pragma once

#include <cstdint>

#include "engine/animation/AnimationClip.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {

class Renderer;

// Base of what plays clips on its object.
class Animated : public Component {
 public:
  // Without it, no poses are written while the figure below is out of view, and only ten a second where no
  // window shows them; time and calls go on.
  bool animatesUnseen = true;
  // It keeps its pace while the game runs slowly.
  bool inRealTime = false;

  // A step in the lives of all that are on. Each frame does it.
  static void AdvanceAll();

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

  virtual void Advance(float seconds) = 0;
  // Whether the current pose is to be written. In some frames it must be, if anybody can see the figure: what
  // they call may look at its limbs.
  bool ShowsPose(bool isNeeded);
  // On the components of its object.
  void Call(const AnimationClip::Call& call);

 private:
  Renderer* FindLook() const;

  int64_t lastFrame_ = -1;
  double posedAt_ = -1;  // game time
  Link<Renderer> look_;
};

}  // namespace engine
