/*
 * Gives off particles and moves them step by step, apart from any drawing. AdvanceAll goes through
 * the systems that WhenEnabled put in the client's list and WhenDisabled took out of it. In
 * Advance the living particles move and age first, then new ones come from Emit, so a new one
 * stays where it began until the next step. Play merely sets the clock and flags that the next
 * Advance reads.
 */
#include "engine/graphics/ParticleSystem.h"

#include <random>

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

struct Effects {
  std::vector<ParticleSystem*> on;
  std::mt19937 seeds;  // the same in every run, so that pictures can be compared
};

}  // namespace

void ParticleSystem::AdvanceAll(float seconds) {
  for (ParticleSystem* particles : Client::Current().Of<Effects>().on) particles->Advance(seconds);
}

// Steps a linear congruential generator that wraps at 32 bits. The upper 24 bits fit a float
// exactly, so the result can be 0 but stays below 1.
float ParticleSystem::Random() {
  seed_ = seed_ * 1664525 + 1013904223;
  return static_cast<float>(seed_ >> 8) / (1 << 24);
}

// Does nothing while it already plays, so the round isn't begun anew; after Stop it starts again
// from time 0.
void ParticleSystem::Play() {
  if (playing_ || !IsOn()) return;
  playing_ = bursts_ = true;
  time_ = due_ = 0;
}

void ParticleSystem::Stop() { playing_ = false; }

void ParticleSystem::Clear() { particles_.clear(); }

void ParticleSystem::WhenEnabled() {
  Renderer::WhenEnabled();
  Effects& effects = Client::Current().Of<Effects>();
  effects.on.push_back(this);
  // Drawn once per switching on, so the same order of switching on gives the same particles.
  seed_ = static_cast<uint32_t>(effects.seeds());
  if (playOnEnable) Play();
}

void ParticleSystem::WhenDisabled() {
  Renderer::WhenDisabled();
  std::erase(Client::Current().Of<Effects>().on, this);
  Stop();
  Clear();
}

void ParticleSystem::Emit(int32_t count) {
  const float scale = transform->Scale().x;
  for (int32_t i = 0; i < count && static_cast<int32_t>(particles_.size()) < maxCount; i++) {
    // One `away` serves both tilt and distance: at 0 a particle starts in the middle and flies
    // straight ahead; at 0.5, with spread 25 and radius 2, it tilts 12.5 degrees and starts 1
    // metre out at scale 1.
    float around = Random() * 360, away = Random();
    Quaternion aim = transform->Rotation() * Quaternion::AngleAxis(around, Vector3::Forward());
    Vector3 direction = aim * Quaternion::AngleAxis(spread * away, Vector3::Up()) * Vector3::Forward();
    const Vector3 place = transform->Position() + aim * Vector3::Right() * (radius * away * scale);
    const Vector3 rotation = startRotation3D ? startRotation : Vector3{0, 0, startRotation.z};
    particles_.push_back({place, direction * (startSpeed * scale), rotation, startColor, startSize * scale, 0,
                          startLifetime, 9.81f * gravity * scale});
  }
}

void ParticleSystem::Advance(float seconds) {
  for (Particle& particle : particles_) {
    particle.age += seconds;
    // Speed changes before place, so a fall already shows in its first step.
    particle.velocity.y -= particle.gravity * seconds;
    particle.position += particle.velocity * seconds;
  }
  std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.lifetime; });
  if (!playing_) return;

  // Not in Play, so that code may still set up what has begun to play by itself.
  if (std::exchange(bursts_, false)) Emit(burst);
  // What is left of the round, taken before the clock moves on. With duration 5, time 4.9 and a
  // step of 0.2, about 0.1 seconds count here; a loop adds the other 0.1 below for its next round,
  // whose burst waits for the next step.
  float emitting = duration - time_;
  time_ += seconds;
  due_ += rate * Maths::Clamp(emitting, 0.0f, seconds);
  if (time_ >= duration && looping) {
    due_ += rate * (seconds - Maths::Clamp(emitting, 0.0f, seconds));
    time_ = duration > 0 ? std::fmod(time_, duration) : 0;
    bursts_ = true;
  }
  int32_t count = Maths::ToInt32(due_);
  // The fraction is carried over. What Emit leaves out because of maxCount is dropped, not made up
  // for later.
  due_ -= static_cast<float>(count);
  Emit(count);
  if (time_ >= duration && !looping && particles_.empty()) playing_ = false;
}

void ParticleSystem::Describe(engine::Type& type) {
  type.Field("duration", &ParticleSystem::duration);
  type.Field("looping", &ParticleSystem::looping);
  type.Field("playOnEnable", &ParticleSystem::playOnEnable);
  type.Field("rate", &ParticleSystem::rate);
  type.Field("burst", &ParticleSystem::burst);
  type.Field("maxCount", &ParticleSystem::maxCount);
  type.Field("startLifetime", &ParticleSystem::startLifetime);
  type.Field("startSpeed", &ParticleSystem::startSpeed);
  type.Field("startSize", &ParticleSystem::startSize);
  type.Field("startColor", &ParticleSystem::startColor);
  type.Field("startRotation3D", &ParticleSystem::startRotation3D);
  type.Field("startRotation", &ParticleSystem::startRotation);
  type.Field("spread", &ParticleSystem::spread);
  type.Field("radius", &ParticleSystem::radius);
  type.Field("gravity", &ParticleSystem::gravity);
  type.Field("fades", &ParticleSystem::fades);
  type.Field("liesFlat", &ParticleSystem::liesFlat);
  type.Method("Play", &ParticleSystem::Play);
  type.Method("Stop", &ParticleSystem::Stop);
}
ENGINE_TYPE(ParticleSystem)

}  // namespace engine
