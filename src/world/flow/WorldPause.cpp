/*
 * Slows the clock and speeds tweens up by the same factor, which cancels out: 10000 / 10000 = 1.
 */
#include "world/flow/WorldPause.h"

#include "engine/scene/Client.h"
#include "engine/tweens/Tweens.h"

namespace Morvik {

using engine::Client;

bool WorldPause::IsOn() { return Client::Current().clock.Scale() == 1 / slowness; }

void WorldPause::Begin() {
  Client::Current().clock.SetScale(1 / slowness);
  Client::Current().Of<engine::Tweens>().SetTimeScale(slowness);
}

void WorldPause::End(float timeScale) {
  // The caller names the scale to return to; Begin doesn't remember it.
  Client::Current().clock.SetScale(timeScale);
  Client::Current().Of<engine::Tweens>().SetTimeScale(1);
}

}  // namespace Morvik
