/*
 * Decides whether an occasion is heard, first by the time since the last try and then by chance,
 * and hands one picked sound to the sound service.
 */
#include "media/sound/players/SoundPositioner.h"

#include "engine/objects/Type.h"
#include "media/sound/ISounds.h"

namespace Morvik {

void SoundPositioner::Play(ISounds* sounds, const engine::Vector3& position) {
  engine::Client& client = engine::Client::Current();
  if (client.clock.NowExact() - lastPlay_ < offset) return;
  // Noted before the roll, so a try that chance turns down also holds back the next: with an
  // offset of 0.25, one at 10.0 blocks another at 10.2.
  lastPlay_ = client.clock.NowExact();
  // A probability of 0.3 lets a roll of 0.2 through and turns 0.5 away.
  if (client.random.Float(0, 1) > probability || randomSounds.empty() || !sounds) return;
  sounds->Play(picks_.Pick(randomSounds, uniqueRandomElementsCount), {position, delay});
}

void SoundPositioner::Describe(engine::Type& type) {
  type.Field("name", &SoundPositioner::name);
  type.Field("uniqueRandomElementsCount", &SoundPositioner::uniqueRandomElementsCount);
  type.Field("randomSounds", &SoundPositioner::randomSounds);
  type.Field("target", &SoundPositioner::target);
  type.Field("delay", &SoundPositioner::delay);
  type.Field("offset", &SoundPositioner::offset);
  type.Field("probability", &SoundPositioner::probability);
  type.Rule<&SoundPositioner::Check>();
}
ENGINE_TYPE(SoundPositioner)

}  // namespace Morvik
