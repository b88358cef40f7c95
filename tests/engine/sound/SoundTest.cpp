/*
 * Follows sound from the file to the samples a device would get: loading, the timing of sources,
 * loudness by place and group, and mixing. Wav builds small files, Constant makes a clip of one
 * value, and Source puts a clip on a new object. For mixing, a test opens the output silently and
 * plays the device itself: client.Frame moves the sources on, then Mix fills a buffer with pairs
 * of left and right. The two may run at different speeds, which several tests use.
 */
#include "engine/sound/Sound.h"

#include <numeric>

#include "engine/content/Resources.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundListener.h"
#include "engine/sound/SoundOutput.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Wave.h"
#include "tests/support/ContentFolder.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::FloatNear;

constexpr int32_t rate = 1000;

// So many seconds of one value.
Sound* Constant(double seconds, int16_t value = 16384, int32_t channels = 1) {
  // The count covers the samples of all channels: 0.2 s of one channel are 200, of two 400. The
  // usual value 16384 is half of 32768 and is heard as 0.5.
  return Sound::Create(std::vector<int16_t>(static_cast<size_t>(seconds * rate * channels), value), channels,
                       rate);
}

SoundSource* Source(Sound* clip) {
  auto* source = SceneObject::Create("Source")->Add<SoundSource>();
  source->SetClip(clip);
  return source;
}

std::string Bytes(uint64_t value, int count) {
  std::string bytes;
  // Lowest byte first, as WAV files want it: Bytes(1, 2) gives 1, then 0. The cast keeps the low
  // eight bits of the shifted value.
  for (int i = 0; i < count; i++) bytes += static_cast<char>(value >> 8 * i);
  return bytes;
}

std::string Wav(int channels, uint32_t samplesASecond, const std::string& samples, int bits = 8) {
  const int frameSize = channels * bits / 8;
  std::string format = Bytes(1, 2) + Bytes(channels, 2) + Bytes(samplesASecond, 4) +
                       Bytes(samplesASecond * frameSize, 4) + Bytes(frameSize, 2) + Bytes(bits, 2);
  // The first size counts what follows it: 8 bytes of names, 4 of size, 16 of format and 8 before
  // the samples make 36, plus the samples.
  return "RIFF" + Bytes(36 + samples.size(), 4) + "WAVEfmt " + Bytes(16, 4) + format + "data" +
         Bytes(samples.size(), 4) + samples;
}

TEST(Sound, KnowsTheLengthOfItsFile) {
  ContentFolder content;
  std::string ogg;
  FileSystem::Read("tests/engine/sound/tone.ogg", ogg);
  content.Write("common/Sounds/tone.ogg", ogg);
  // 4000 bytes in frames of two are 2000 frames, which last 0.25 s at 8000 a second.
  content.Write("common/Sounds/step.wav", Wav(2, 8000, std::string(4000, '\xff')));
  Client client(content.Settings());
  EXPECT_DOUBLE_EQ(Resources::Load<Sound>("Sounds/tone")->Length(), 0.5);
  EXPECT_DOUBLE_EQ(Resources::Load<Sound>("Sounds/step")->Length(), 0.25);
}

TEST(Sound, HasTheSamplesOfItsFile) {
  ContentFolder content;
  // Read from the low end in pairs of bytes, this is 0, 0x4000 and 0xc000, so 0, 16384 and -16384.
  content.Write("common/words.wav", Wav(1, 8000, Bytes(0xc0004000'0000, 6), 16));
  // The three bytes at the end don't fill a frame of four and must be left out rather than spoil
  // the sound.
  content.Write("common/pairs.wav", Wav(2, 8000, Bytes(0xc0004000, 4) + "cut", 16));
  Client client(content.Settings());
  const auto samples = [](const char* path) {
    const Wave& wave = *Resources::Load<Sound>(path)->Wave();
    return std::vector(wave.Samples(), wave.Samples() + wave.length * wave.channels);
  };
  EXPECT_THAT(samples("words"), ElementsAre(0, 16384, -16384));
  EXPECT_THAT(samples("pairs"), ElementsAre(16384, -16384));
}

TEST(Sound, SaysInOneLineWhatIsWrongWithAFile) {
  ContentFolder content;
  std::string ogg;
  FileSystem::Read("tests/engine/sound/tone.ogg", ogg);
  content.Write("common/half.ogg", ogg.substr(0, 1000));
  // The header promises 600 bytes of samples, but only 256 of them are left behind its 44 bytes.
  content.Write("common/cut.wav", Wav(1, 8000, std::string(600, 'a')).substr(0, 300));
  content.Write("common/picture.wav", "\x89PNG");
  content.Write("common/many.wav", Wav(6, 8000, std::string(600, 'a')));
  content.Write("common/empty.wav", Wav(1, 8000, ""));
  content.Write("common/slow.wav", Wav(1, 1, "a"));
  Client client(content.Settings());
  LogRecorder log;
  for (const char* path : {"half", "cut", "picture", "many", "empty", "slow", "missing"}) {
    EXPECT_FALSE(Resources::Load<Sound>(path));
    // Asked for a second time, a failed sound must not be reported again: the log below has one
    // line for each path.
    EXPECT_FALSE(Resources::Load<Sound>(path));
  }
  EXPECT_EQ(content.Lines(log),
            "Error: common/half.ogg: The sound is broken\n"
            "Error: common/cut.wav: The sound is broken: its end is missing\n"
            "Error: common/picture.wav: It is neither a WAV nor an Ogg Vorbis sound\n"
            "Error: common/many.wav: The sound has 6 channels; only one or two can be played\n"
            "Error: common/empty.wav: The sound is empty\n"
            "Error: common/slow.wav: The sound has 1 samples a second; 1000 to 192000 can be played\n"
            "Log: There is no Sound \"missing\"\n");
}

TEST(SoundSource, EndsAfterLengthByPitch) {
  struct Case {
    const char* name;
    void (*play)(SoundSource*);
    int frames;  // of 0.02 s for which it plays
  };
  // The clip lasts 0.2 s, so 10 frames, or 5 at pitch 2. The delay of 0.1 s adds 5 frames at
  // either pitch: 10 + 5 = 15 and 5 + 5 = 10.
  const Case cases[] = {
      {"plain", [](SoundSource* source) { source->Play(); }, 10},
      {"twice as fast", [](SoundSource* source) { source->SetPitch(2), source->Play(); }, 5},
      {"after a delay", [](SoundSource* source) { source->PlayDelayed(0.1f); }, 15},
      {"a delay isn't pitched", [](SoundSource* source) { source->SetPitch(2), source->PlayDelayed(0.1f); },
       10},
      {"stopped while it waits", [](SoundSource* source) { source->PlayDelayed(0.1f), source->Stop(); }, 0},
      {"without a clip", [](SoundSource* source) { source->SetClip(nullptr), source->Play(); }, 0},
      {"switched off", [](SoundSource* source) { source->Play(), source->object->SetActive(false); }, 0},
      {"while switched off", [](SoundSource* source) { source->SetEnabled(false), source->Play(); }, 0},
      {"another clip", [](SoundSource* source) { source->Play(), source->SetClip(Constant(1)); }, 0},
      {"game time stands still",
       [](SoundSource* source) { Client::Current().clock.SetScale(0), source->Play(); }, 10},
  };
  for (const Case& test : cases) {
    Client client;
    SoundSource* source = Source(Constant(0.2));
    test.play(source);
    int frames = 0;
    // The limit of 100 ends the loop if a source never stops.
    for (; source->IsPlaying() && frames < 100; frames++) client.Frame(0.02);
    EXPECT_EQ(frames, test.frames) << test.name;
  }
}

TEST(SoundSource, ALoopGoesOnUntilItIsNoLoopAnyMore) {
  Client client;
  SoundSource* source = Source(Constant(0.2));
  source->SetLoop(true);
  source->Play();
  client.Run(0.5);
  EXPECT_TRUE(source->IsPlaying());
  source->SetLoop(false);
  // After 0.5 s the third round is half over, and it is played to its end at 0.6 s: still going at
  // 0.58 s, over at 0.6 s.
  client.Run(0.08);
  EXPECT_TRUE(source->IsPlaying());
  client.Run(0.02);
  EXPECT_FALSE(source->IsPlaying());
}

TEST(SoundSource, BeginsWhenItIsSwitchedOn) {
  Client client;
  SoundSource* source = Source(Constant(0.2));
  source->Play();
  client.Run(0.1);
  source->object->SetActive(false);
  source->object->SetActive(true);
  // 0.28 s have passed since Play, more than the clip lasts. It still plays because switching on
  // began it anew from its start.
  client.Run(0.18);
  EXPECT_TRUE(source->IsPlaying());

  source->playOnEnable = false;
  source->object->SetActive(false);
  source->object->SetActive(true);
  EXPECT_FALSE(source->IsPlaying());
}

TEST(SoundSource, IsHeardByItsPlaceAndItsGroup) {
  Client client;
  auto* listener = SceneObject::Create("Ears")->Add<SoundListener>();
  listener->transform->SetPosition({10, 0, 0});
  listener->transform->SetEulerAngles({0, 90, 0});  // looks along x, so its right is -z
  SoundSource* source = Source(nullptr);
  const auto heard = [&] {
    auto [left, right, distance, doppler] = source->HeardFrom(SoundListener::Current()->transform);
    return std::vector<float>{left, right};
  };
  const auto expect = [](float left, float right) {
    return ElementsAre(FloatNear(left, 0.0001f), FloatNear(right, 0.0001f));
  };

  // Ten metres to the right of the listener. The spatial blend isn't set yet, so the place doesn't
  // matter and both sides are full.
  source->transform->SetPosition({10, 0, -10});
  EXPECT_THAT(heard(), expect(1, 1));
  source->spatialBlend = 1;
  source->maxDistance = 20;
  EXPECT_THAT(heard(), expect(0, 0.1f));
  // Linear falls to nothing at maxDistance, and 10 of 20 leaves 0.5. The custom curve further down
  // is read at the same 10 / 20 and gives 0.25.
  source->rollOff = RollOff::Linear;
  EXPECT_THAT(heard(), expect(0, 0.5f));
  // So wide a spread no longer favours a side: both get half of what was all on the right.
  source->spread = 180;
  EXPECT_THAT(heard(), expect(0.5f, 0.5f));
  source->rollOff = RollOff::Custom;
  source->rollOffCurve = Curve({{0, 1}, {0.5f, 0.25f}});
  EXPECT_THAT(heard(), expect(0.25f, 0.25f));
  // The curve takes the place of the blend of 1 set above, so the sound is no longer spatial and
  // its distance stops counting.
  source->spatialBlendCurve = Curve({{0, 0}});
  EXPECT_THAT(heard(), expect(1, 1));

  auto* mixer = New<Mixer>();
  source->group = New<MixerGroup>();
  source->group->mixer = mixer;
  source->group->parameters = {"SoundVolume", "BattleSound"};
  // The group's two parameters add up in decibels: -26 + 6 = -20, a factor of 0.1. The volume of 3
  // counts as 1, or 0.3 would be heard.
  mixer->Set("SoundVolume", -26);
  mixer->Set("BattleSound", 6);
  source->SetVolume(3);
  EXPECT_THAT(heard(), expect(0.1f, 0.1f));
}

TEST(SoundOutput, MixesWhatPlays) {
  Client client;
  auto& output = client.Of<SoundOutput>();
  // Twice the rate of the clips, so each of their samples has to serve for two. A frame of 0.02 s
  // fills 40 pairs, 80 values.
  output.OpenSilently(2 * rate);
  std::vector<float> samples(2 * 40);
  // What is heard of a frame, on average.
  const auto frame = [&] {
    client.Frame(0.02);
    output.Mix(samples.data(), 40);
    return std::accumulate(samples.begin(), samples.end(), 0.0f) / 80;
  };

  std::vector<int16_t> sides;
  for (int i = 0; i < rate; i++) sides.insert(sides.end(), {8192, -16384});
  SoundSource* stereo = Source(Sound::Create(sides, 2, rate));
  stereo->Play();
  // 8192 and -16384 are 0.25 and -0.5 of the full range, and -0.125 is their mean. The two samples
  // below show that the sides aren't swapped.
  EXPECT_FLOAT_EQ(frame(), -0.125f);
  EXPECT_FLOAT_EQ(samples[10], 0.25f);
  EXPECT_FLOAT_EQ(samples[11], -0.5f);
  stereo->Stop();
  EXPECT_NEAR(frame(), -0.0625f, 0.01f);  // it glides into silence, so that it doesn't crack
  EXPECT_EQ(frame(), 0);

  // Heard to its end, though its source has ended by then.
  SoundSource* second = Source(Constant(0.05));
  second->PlayDelayed(0.01f);
  EXPECT_FLOAT_EQ(frame(), 0.5f);
  EXPECT_FLOAT_EQ(frame(), 0.5f);
  // 0.05 s fill two and a half buffers, so the third averages half of 0.5. By the source's own
  // time, 0.01 s of delay and 0.05 s of sound are over after these three frames.
  EXPECT_FLOAT_EQ(frame(), 0.25f);
  EXPECT_FALSE(second->IsPlaying());
  EXPECT_EQ(frame(), 0);

  // Faster, louder than anything can be, and again and again.
  for (int i = 0; i < 3; i++) {
    // Five samples at this pitch come round many times within a buffer. Three loops of 0.5 add up
    // to 1.5, which must be cut to 1, with no gap where a loop begins again.
    SoundSource* loop = Source(Constant(0.005));
    loop->SetLoop(true);
    loop->SetPitch(3.3f);
    loop->Play();
  }
  EXPECT_FLOAT_EQ(frame(), 1);
  EXPECT_FLOAT_EQ(frame(), 1);
}

TEST(SoundOutput, ASoundIsHeardOnceWhenTheDeviceIsAheadOfIt) {
  Client client;
  auto& output = client.Of<SoundOutput>();
  output.OpenSilently(rate);
  SoundSource* source = Source(Constant(0.05));
  source->Play();
  client.Frame(0.02);
  std::vector<float> samples(2 * 60);
  // The device takes 0.06 s while the game has moved 0.02 s, so it hears the whole clip of 0.05 s.
  output.Mix(samples.data(), 60);
  EXPECT_EQ(samples.front(), 0.5f);
  client.Frame(0.02);
  // By its own time, 0.04 s, the source still plays. The output must remember that the clip has
  // been heard and not begin it again.
  EXPECT_TRUE(source->IsPlaying());
  output.Mix(samples.data(), 60);
  EXPECT_THAT(samples, testing::Each(0));
}

TEST(SoundOutput, WhatHasEndedWhileItPausedIsNotHeardAfterwards) {
  Client client;
  auto& output = client.Of<SoundOutput>();
  output.OpenSilently(rate);
  std::vector<float> samples(2 * 40);
  output.SetPaused(true);
  // Uses up the buffer in which a pause fades, so that the output is silent when the sound begins.
  output.Mix(samples.data(), 40);
  Source(Constant(0.05))->Play();
  client.Run(0.1);
  output.SetPaused(false);
  output.Mix(samples.data(), 40);
  EXPECT_THAT(samples, testing::Each(0));
}

TEST(SoundOutput, PlaysAFileAtItsPitch) {
  Client client;
  auto& output = client.Of<SoundOutput>();
  output.OpenSilently(8000);
  SceneObject::Create("Ears")->Add<SoundListener>();
  std::vector<float> samples(2 * 3200);
  // Hears 0.4 s of a tone of 400 Hz that comes nearer at this speed, and counts its waves.
  const auto waves = [&](float metresASecond) {
    SoundSource* source = Source(Sound::Read("tests/engine/sound/tone.ogg"));
    source->spatialBlend = 1;
    // Keeps the tone strong although it comes from 100 m away, as the check of its peak below
    // shows.
    source->maxDistance = 1;
    source->transform->SetPosition({0, 0, 100});
    source->Play();
    client.Frame(0.02);
    // Moves this far within one frame of 0.02 s, which amounts to the given speed towards the
    // listener.
    source->transform->Move({0, 0, -0.02f * metresASecond});
    client.Frame(0.02);
    output.Mix(samples.data(), 3200);
    EXPECT_NEAR(*std::max_element(samples.begin(), samples.end()), 0.5f, 0.1f);
    int count = 0;
    // Counts where the left side rises through zero, once in each wave.
    for (size_t i = 2; i < samples.size(); i += 2) count += samples[i - 2] < 0 && samples[i] >= 0;
    source->Stop();
    // This frame and buffer take up the fade after Stop, so that the next call doesn't hear the
    // old tone.
    client.Frame(0.02);
    output.Mix(samples.data(), 3200);
    return count;
  };
  EXPECT_NEAR(waves(0), 160, 3);
  // 400 Hz for 0.4 s are 160 waves. 34.3 m/s is a tenth of the speed of sound, which raises the
  // pitch to 160 / 0.9, about 178.
  EXPECT_NEAR(waves(34.3f), 178, 3);
}

TEST(SoundOutput, MusicGoesOnAfterTheDeviceHasPaused) {
  Client client;
  auto& output = client.Of<SoundOutput>();
  output.OpenSilently(8000);
  SoundSource* source = Source(Sound::Read("tests/engine/sound/music.ogg"));  // a tone of 6 s
  source->SetLoop(true);
  source->Play();
  std::vector<float> samples(2 * 800);
  // A buffer of 800 pairs at 8000 a second is 0.1 s. At tenth 30 the source jumps from 3 s to 6.1
  // s, past the end of its 6 s, while 3 s have been mixed; each buffer after that must still
  // sound.
  for (int tenth = 0; tenth < 60; tenth++) {
    // Meanwhile the source has come round to its start, while what is heard stands in the middle.
    client.Frame(tenth == 30 ? 3.1 : 0.1);
    output.Mix(samples.data(), 800);
    ASSERT_GT(*std::ranges::max_element(samples), 0.3f) << tenth;
  }
}

TEST(SoundOutput, FadesWithinOneBufferWhenItPausesAndWhenItGoesOn) {
  Client client;
  auto& output = client.Of<SoundOutput>();
  output.OpenSilently(rate);
  Source(Constant(1))->Play();
  client.Frame(0.02);
  std::vector<float> samples(2 * 40);
  // The first and the last sample of the next buffer.
  const auto ends = [&] {
    output.Mix(samples.data(), 40);
    return std::pair(samples.front(), samples.back());
  };
  EXPECT_EQ(ends(), std::pair(0.5f, 0.5f));
  output.SetPaused(true);
  // The fade falls evenly over 40 pairs: the first is 0.5 * 39 / 40 = 0.4875, the last 0. Going on
  // climbs the same way, from 0.5 / 40 = 0.0125 to 0.5.
  EXPECT_EQ(ends(), std::pair(0.4875f, 0.0f));
  EXPECT_EQ(ends(), std::pair(0.0f, 0.0f));
  output.SetPaused(false);
  EXPECT_EQ(ends(), std::pair(0.0125f, 0.5f));
}

TEST(SoundOutput, PlaysOnAtAnyPitch) {
  Client client;
  auto& output = client.Of<SoundOutput>();
  output.OpenSilently(rate);
  SoundSource* source = Source(Constant(1, 16384, 2));
  source->SetLoop(true);
  source->Play();
  std::vector<float> samples(80);
  // The same source goes through all of these, so a pitch that is no usable number must not leave
  // a broken position behind for the 1 at the end.
  for (const float pitch : {INFINITY, NAN, 1e30f, 1.0f}) {
    source->SetPitch(pitch);
    client.Frame(0.02);
    client.Frame(0.02);
    output.Mix(samples.data(), 40);
    EXPECT_EQ(samples[79], 0.5f) << pitch;
  }
}

TEST(SoundOutput, GoesOnWithoutADevice) {
  Client client;
  LogRecorder log;
  setenv("SDL_AUDIODRIVER", "none such", true);
  client.Of<SoundOutput>().Open();
  // The variable belongs to the whole process, so it is taken back before another test opens a
  // device.
  unsetenv("SDL_AUDIODRIVER");
  EXPECT_THAT(log.Texts(), ElementsAre(testing::HasSubstr("Warning: No sound can be heard: ")));
  SoundSource* source = Source(Constant(1));
  source->Play();
  // Without a device no buffer is ever asked for; the source must keep its time by the client's
  // frames alone.
  client.Run(0.1);
  EXPECT_TRUE(source->IsPlaying());
}

}  // namespace
}  // namespace engine
