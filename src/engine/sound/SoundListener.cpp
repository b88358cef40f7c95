/*
 * Keeps in the current client a list of the listeners that are on, in the order they were switched
 * on; when the last goes off, the one before it counts again.
 */
#include "engine/sound/SoundListener.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

struct Ears {
  std::vector<SoundListener*> on;
};

}  // namespace

SoundListener* SoundListener::Current() {
  const std::vector<SoundListener*>& on = Client::Current().Of<Ears>().on;
  return on.empty() ? nullptr : on.back();
}

void SoundListener::WhenEnabled() { Client::Current().Of<Ears>().on.push_back(this); }
void SoundListener::WhenDisabled() { std::erase(Client::Current().Of<Ears>().on, this); }

ENGINE_TYPE(SoundListener)

}  // namespace engine
