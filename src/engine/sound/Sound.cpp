/*
 * Builds sound assets around a shared wave, read from a file or copied from samples, and tells how
 * long they last: 24000 frames at a rate of 48000 are 0.5 seconds.
 */
#include "engine/sound/Sound.h"

#include "engine/objects/Ref.h"
#include "engine/sound/Wave.h"

namespace engine {

Sound::Sound(std::shared_ptr<engine::Wave> wave) : wave_(std::move(wave)) {}

double Sound::Length() const { return static_cast<double>(wave_->length) / wave_->rate; }

Sound* Sound::Read(const std::string& file) { return New<Sound>(Wave::Decode(ReadBytes(file))); }

Sound* Sound::Create(const std::vector<int16_t>& samples, int32_t channels, int32_t rate) {
  return New<Sound>(std::make_shared<engine::Wave>(samples, channels, rate));
}

ENGINE_ASSET(Sound, ".wav", ".ogg")

}  // namespace engine
