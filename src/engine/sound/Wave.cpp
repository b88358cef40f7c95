/*
 * Decodes WAV and Ogg Vorbis files to 16-bit samples, which may be played while later ones are
 * still being decoded. Decode() goes by the first four bytes. A WAV file is complete at once,
 * played from its own bytes or converted by SDL; an Ogg file gets all its memory first, and
 * Prepare() fills it piece by piece. `ready_` counts the finished frames and only grows. Prepare()
 * takes no lock, so calls for one wave must not overlap.
 */
#include "engine/sound/Wave.h"

#include <SDL2/SDL.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstring>
#include <stdexcept>

#include "engine/objects/Text.h"

namespace engine {

namespace {

// The order matters: channels and rate are known to be above 0 before anything is divided by them.
// The limit is divided rather than the length multiplied, which can't overflow.
void Check(int64_t channels, int64_t rate, int64_t length) {
  if (channels < 1 || channels > 2) {
    throw std::runtime_error(
        Text::Format("The sound has {0} channels; only one or two can be played", channels));
  }
  if (rate < 1000 || rate > 192000) {
    throw std::runtime_error(
        Text::Format("The sound has {0} samples a second; 1000 to 192000 can be played", rate));
  }
  if (length <= 0) throw std::runtime_error("The sound is empty");
  if (length > Wave::maxSamples / channels) {
    throw std::runtime_error(
        Text::Format("The sound lasts {0} seconds; at its rate more than {1} can't be read", length / rate,
                     Wave::maxSamples / channels / rate));
  }
}

// As it stands in a WAV file.
struct WavFormat {
  // These fields fill 16 bytes without gaps, in the order of the file, so FindSamples() can copy
  // them in one go.
  uint16_t coding, channels;
  uint32_t rate, bytesASecond;
  uint16_t frameSize, bits;

  // Whether its samples are those of a wave.
  bool IsPlain() const {
    return coding == 1 && bits == 16 && (channels == 1 || channels == 2) && frameSize == 2 * channels;
  }
};

// The samples of a WAV file. Raises an exception when the parts up to them don't lie within it: else a small
// file could make the decoder ask for gigabytes.
std::string_view FindSamples(std::string_view bytes, WavFormat& format) {
  // Behind the RIFF header of 12 bytes come the parts, each with a name and a size of 4 bytes.
  size_t place = 12;
  while (place + 8 <= bytes.size()) {
    uint32_t size;
    std::memcpy(&size, &bytes[place + 4], sizeof size);
    const std::string_view name = bytes.substr(place, 4);
    place += 8;
    if (size > bytes.size() - place) throw std::runtime_error("The sound is broken: its end is missing");
    if (name == "data") return bytes.substr(place, size);
    if (name == "fmt " && size >= sizeof format) std::memcpy(&format, &bytes[place], sizeof format);
    // Parts are padded to even sizes: one of 5 bytes takes up 6.
    place += size + size % 2;
  }
  return {};
}

std::shared_ptr<Wave> DecodeWav(std::string bytes) {
  WavFormat plain = {};
  const std::string_view found = FindSamples(bytes, plain);
  if (plain.IsPlain() && !found.empty()) {
    // The wave keeps the file and plays it from there.
    const size_t start = found.data() - bytes.data();
    const auto length = static_cast<int64_t>(found.size() / plain.frameSize);
    const auto file = std::make_shared<std::string>(std::move(bytes));
    // Shares ownership of the whole file while pointing into it, so the bytes live as long as the
    // samples are in use.
    const std::shared_ptr<int16_t[]> samples(file, reinterpret_cast<int16_t*>(file->data() + start));
    return std::make_shared<Wave>(samples, length, plain.channels, plain.rate);
  }

  SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
  SDL_AudioSpec format;
  uint8_t* data = nullptr;
  uint32_t size = 0;
  if (!SDL_LoadWAV_RW(source, true, &format, &data, &size)) {
    throw std::runtime_error(std::string("The sound is broken: ") + SDL_GetError());
  }
  std::unique_ptr<uint8_t, decltype(&SDL_FreeWAV)> owner(data, SDL_FreeWAV);
  const int64_t sampleSize = SDL_AUDIO_BITSIZE(format.format) / 8;
  // The max keeps a file with 0 channels from dividing by 0, so that Check() can report it.
  Check(format.channels, format.freq, size / sampleSize / std::max<int64_t>(format.channels, 1));

  SDL_AudioCVT conversion;
  if (SDL_BuildAudioCVT(&conversion, format.format, format.channels, format.freq, AUDIO_S16SYS,
                        format.channels, format.freq) < 0) {
    throw std::runtime_error(SDL_GetError());
  }
  // SDL converts in place, so the buffer has room for the grown result. The 1 rounds up: 3 bytes
  // that double need 7 / 2 = 3 samples.
  std::vector<int16_t> samples((size_t{size} * conversion.len_mult + 1) / sizeof(int16_t));
  std::memcpy(samples.data(), data, size);
  conversion.buf = reinterpret_cast<uint8_t*>(samples.data());
  conversion.len = conversion.len_cvt = static_cast<int>(size);
  SDL_ConvertAudio(&conversion);
  samples.resize(conversion.len_cvt / sizeof(int16_t));
  return std::make_shared<Wave>(samples, format.channels, format.freq);
}

}  // namespace

// An Ogg Vorbis file in memory.
struct Wave::Decoder {
  // The stream keeps `this` for its callbacks, so a decoder must stay where it is; hence no
  // copies. There is nothing to close, as the bytes are its own.
  explicit Decoder(std::string file) : bytes(std::move(file)) {
    const ov_callbacks calls = {&Read, &Seek, nullptr, &Tell};
    if (ov_open_callbacks(this, &stream, nullptr, 0, calls) != 0)
      throw std::runtime_error("The sound is broken");
  }
  ~Decoder() { ov_clear(&stream); }
  Decoder(const Decoder&) = delete;

  static size_t Read(void* target, size_t size, size_t count, void* self) {
    auto* file = static_cast<Decoder*>(self);
    // Whole items only: with 10 bytes left and items of 4 it reads 2.
    count = std::min(count, (file->bytes.size() - file->place) / size);
    std::memcpy(target, file->bytes.data() + file->place, size * count);
    file->place += size * count;
    return count;
  }
  static int Seek(void* self, ogg_int64_t offset, int from) {
    auto* file = static_cast<Decoder*>(self);
    const auto size = static_cast<int64_t>(file->bytes.size());
    const int64_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? static_cast<int64_t>(file->place) : size;
    // Compared without adding first, so a huge offset can't overflow. In 100 bytes, -100 from the
    // end leads to 0 and -101 fails.
    if (offset < -start || offset > size - start) return -1;
    file->place = static_cast<size_t>(start + offset);
    return 0;
  }
  static long Tell(void* self) { return static_cast<long>(static_cast<Decoder*>(self)->place); }

  std::string bytes;
  size_t place = 0;
  OggVorbis_File stream;
};

std::shared_ptr<Wave> Wave::Decode(std::string bytes) {
  if (bytes.starts_with("RIFF")) return DecodeWav(std::move(bytes));
  if (!bytes.starts_with("OggS")) throw std::runtime_error("It is neither a WAV nor an Ogg Vorbis sound");
  auto decoder = std::make_unique<Decoder>(std::move(bytes));
  // Each could have other channels.
  if (ov_streams(&decoder->stream) != 1) throw std::runtime_error("The file holds several sounds");
  const vorbis_info* format = ov_info(&decoder->stream, -1);
  // Checked before the wave is made, since its constructor asks for memory for the full length.
  Check(format->channels, format->rate, ov_pcm_total(&decoder->stream, -1));
  return std::shared_ptr<Wave>(new Wave(std::move(decoder)));
}

Wave::Wave(const std::vector<int16_t>& samples, int32_t channels, int32_t rate)
    : channels(channels), rate(rate), length(static_cast<int64_t>(samples.size()) / channels) {
  Check(channels, rate, length);
  samples_ = std::make_unique_for_overwrite<int16_t[]>(samples.size());
  std::copy(samples.begin(), samples.end(), samples_.get());
  // Complete from the start, so Prepare() never enters its loop, which needs a decoder.
  ready_ = length;
}

Wave::Wave(std::shared_ptr<int16_t[]> samples, int64_t length, int32_t channels, int32_t rate)
    : channels(channels), rate(rate), length(length), samples_(std::move(samples)), ready_(length) {
  Check(channels, rate, length);
}

// Memory that nobody has written to costs nothing yet.
Wave::Wave(std::unique_ptr<Decoder> decoder)
    : channels(ov_info(&decoder->stream, -1)->channels),
      rate(static_cast<int32_t>(ov_info(&decoder->stream, -1)->rate)),
      length(ov_pcm_total(&decoder->stream, -1)),
      samples_(std::make_unique_for_overwrite<int16_t[]>(length * channels)),
      decoder_(std::move(decoder)) {}

// Here, because destroying the decoder needs its full type.
Wave::~Wave() = default;

bool Wave::Prepare(int64_t frame) {
  bool isSound = true;
  frame = std::min(frame, length);
  int64_t ready = ready_;
  while (ready < frame) {
    int16_t* target = samples_.get() + ready * channels;
    // In bytes, two for each sample, and never more than the memory still to be filled.
    const int64_t room = std::min<int64_t>((length - ready) * channels * 2, 1 << 16);
    int part;
    const long got =
        ov_read(&decoder_->stream, reinterpret_cast<char*>(target), static_cast<int>(room), 0, 2, 1, &part);
    if (got == OV_HOLE) continue;  // it goes on behind the gap
    if (got > 0) {
      ready += got / 2 / channels;
    } else {
      // An end that comes early is no error, anything negative is. Either way the rest must be
      // written, as the memory was left uninitialized, and counting it as ready ends the loop.
      isSound = got == 0;
      std::fill(target, samples_.get() + length * channels, int16_t{0});
      ready = length;
    }
    // Stored after the samples are written, with release order, so that a thread which acquires
    // the new count also sees the samples below it.
    ready_.store(ready, std::memory_order_release);
  }
  // Nothing is left to decode, so the file's bytes can go.
  if (ready == length) decoder_.reset();
  return isSound;
}

}  // namespace engine
