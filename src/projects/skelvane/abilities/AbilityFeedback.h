#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Color.h"
#include "engine/objects/Params.h"

namespace engine {
class Transform;
}

namespace Morvik {

class IBuffInfo;
class ReferenceAbility;
class SoundGetter;
enum class CameraAnimation : int32_t;
enum class Message : int32_t;

// What abilities let the player of this device see and hear. The caller decides whether it concerns him.
class AbilityFeedback {
 public:
  // Sends the message to the UI service, and so to everybody who listens there.
  static void Publish(Message message, const Params& parameters);
  static void AnimateCamera(CameraAnimation animation);
  // A blow on the head: the edges of the screen go dark, and the camera reels by so many degrees.
  static void Daze(float angle, float seconds);
  // Lets the screen clear again.
  static void EndDaze();
  // A colour closes in from the edges of the screen within so many seconds.
  static void ShowBorder(const engine::Color& color, float seconds);
  static void HideBorder();
  // How full the ring of a buff is, from 0 to 1. Only the own unit has buffs, so it may be none.
  static void ShowProgress(IBuffInfo* buff, float progress);

  // A sound that is missing or empty is skipped, here and below.
  static void PlayAt(SoundGetter* sound, engine::Transform* place);
  // The places in the `sounds` of the club and the head strike: what rings in the ears of the one who is
  // hit, what he hears when that ends, and the blow itself.
  static constexpr size_t ringing = 0, recovery = 1, impact = 2;
  // One of the `sounds` of an ability, which may be none itself.
  static SoundGetter* SoundOf(ReferenceAbility* ability, size_t index);

  static void CountTask(const std::string& id, double amount = 1);
};

}  // namespace Morvik
