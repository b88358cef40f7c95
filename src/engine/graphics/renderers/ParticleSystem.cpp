/*
 * Moves particles by a clock that all systems of a client share. AdvanceAll moves the clock on and
 * gives a turn to the systems that are due; CatchUp then takes a system from reached_ to the
 * present through Advance, which flies the old particles before it gives off new ones. A system
 * that rests falls behind the clock, so whatever reads or changes its particles from outside must
 * go through CatchUp first. Particles live in world space, and take the object's place, turn and
 * scale only at birth.
 */
#include "engine/graphics/renderers/ParticleSystem.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>
#include <random>

#include "engine/device/Input.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

// Shared by all systems of a client. WhenEnabled adds an entry and WhenDisabled removes it, so the
// pointers in it last as long as a system is on.
struct Effects {
  struct Turn {
    ParticleSystem* particles;
    // The clock time from which it gets its next turn; 0 means at the next step.
    double due = 0;
    uint32_t version = 0;  // of its place
  };
  std::vector<Turn> on;
  double now = 0;      // seconds of all frames
  std::mt19937 seeds;  // the same in every run, so that pictures can be compared
};

// In which the past of what nobody has watched is made up for.
constexpr float stepsOfALife = 30;

// A lifetime of 0 counts as newly born, which avoids a division by zero.
float PartOfLife(const ParticleSystem::Particle& particle) {
  return particle.lifetime > 0 ? Maths::Clamp01(particle.age / particle.lifetime) : 0;
}

}  // namespace

void ParticleSystem::AdvanceAll(float seconds) {
  // Hundreds of flames and footprints may be about. Where they stand matters only when they give off
  // something: those that stand still are left alone until somebody looks.
  constexpr double longestRest = 0.2;
  Effects& effects = Client::Current().Of<Effects>();
  effects.now += seconds;
  for (Effects::Turn& turn : effects.on) {
    // The longest rest bounds how late a movement is noticed, as the version is compared only when
    // a turn is due.
    if (effects.now < turn.due) continue;
    turn.due = effects.now + longestRest;
    ParticleSystem& particles = *turn.particles;
    const uint32_t version = particles.transform->Version();
    const bool isStill = std::exchange(turn.version, version) == version;
    // One that stands still can make up for its past later with the same result in place. One that
    // has moved must give off its particles now, while the object is where they belong. A cold one
    // gets its first step in any case.
    if (!particles.playing_ || (isStill && !particles.isCold_)) continue;
    particles.CatchUp();
    turn.due = effects.now + std::min<double>(particles.UntilNext(), longestRest);
  }
}

float ParticleSystem::UntilNext() const {
  float next = std::numeric_limits<float>::infinity();
  if (!playing_) return next;
  if (bursts_) return 0;
  // While a loop pauses, time_ is held at duration. This gives 0, so the end of the pause isn't
  // slept through.
  if (looping && burst > 0) next = duration - time_;
  // With a rate of 10 and 0.4 of a particle due, the next one is 0.06 seconds away.
  if (rate > 0 && (looping || time_ < duration)) next = std::min(next, (1 - due_) / rate);
  return next;
}

void ParticleSystem::CatchUp() {
  const double now = Client::Current().Of<Effects>().now;
  if (!IsOn() || reached_ >= now) return;
  // The difference is taken in double and only then narrowed, so short steps stay exact however
  // long the clock has run.
  auto passed = static_cast<float>(now - std::exchange(reached_, now));
  if (isCold_) return Advance(passed);

  // In steps, or all that it has given off meanwhile would be in one place. What it gave off more than a
  // lifetime ago is gone.
  constexpr float longestStep = 0.05f;
  // With lifetimes up to 2 seconds and 10 seconds passed, the first 8 are taken at once: Fly ages
  // what is in the air, and the count from TakeDue is dropped, as is the burst of a round that
  // began in that time. The last 2 seconds are then lived in steps.
  if (const float before = passed - std::max(startLifetime.max, longestStep); before > 0) {
    Fly(before);
    TakeDue(before);
    bursts_ = false;
    passed -= before;
  }
  // Rounding up keeps a step within 0.05 seconds until the cap: 0.12 seconds take 3 steps of 0.04,
  // while 2 seconds take 30 longer ones instead of 40.
  const float steps = Maths::Clamp(std::ceil(passed / longestStep), 1.0f, stepsOfALife);
  for (float step = 0; step < steps; step++) Advance(passed / steps);
}

bool ParticleSystem::IsPlaying() {
  CatchUp();
  return playing_;
}

const std::vector<ParticleSystem::Particle>& ParticleSystem::Particles() {
  CatchUp();
  return particles_;
}

float ParticleSystem::Random() {
  // The product wraps around at 32 bits, as unsigned numbers do. The upper 24 bits fit a float
  // exactly, so the result stays below 1.
  seed_ = seed_ * 1664525 + 1013904223;
  return static_cast<float>(seed_ >> 8) / (1 << 24);
}

void ParticleSystem::Play() {
  // What still plays is not started over. IsPlaying also catches up, so the time before this call
  // is not counted to the new round.
  if (IsPlaying() || !IsOn()) return;
  playing_ = bursts_ = isCold_ = true;
  time_ = paused_ = due_ = 0;
  // Ends its rest, so that the next step begins the effect. The search relies on the entry that
  // WhenEnabled adds before it calls Play.
  std::ranges::find(Client::Current().Of<Effects>().on, this, &Effects::Turn::particles)->due = 0;
}

void ParticleSystem::Stop() {
  // Otherwise the particles due before this moment would be lost.
  CatchUp();
  playing_ = false;
}

void ParticleSystem::Clear() {
  // Without this, the time not yet lived would bring back particles from before the clearing.
  CatchUp();
  particles_.clear();
}

void ParticleSystem::WhenEnabled() {
  Renderer::WhenEnabled();
  Effects& effects = Client::Current().Of<Effects>();
  effects.on.push_back({this});
  // The time for which it was off is not made up for.
  reached_ = effects.now;
  seed_ = static_cast<uint32_t>(effects.seeds());
  if (playOnEnable) Play();
}

void ParticleSystem::WhenDisabled() {
  Renderer::WhenDisabled();
  std::erase_if(Client::Current().Of<Effects>().on,
                [this](const Effects::Turn& turn) { return turn.particles == this; });
  // Play does nothing while playing_ is set, so this is what lets the effect begin anew when it is
  // enabled again.
  Stop();
  Clear();
}

Color ParticleSystem::ColorOf(const Particle& particle) const {
  const float part = PartOfLife(particle);
  Color color = particle.color;
  if (!colorOverLife.empty()) {
    const size_t last = colorOverLife.size() - 1;
    // With three colours and three quarters of the life over, place is 1.5: halfway between the
    // second and the third. At the very end before is already the last index, and min keeps the
    // next one in range.
    const float place = part * static_cast<float>(last);
    const auto before = static_cast<size_t>(place);
    color = color * Maths::Lerp(colorOverLife[before], colorOverLife[std::min(before + 1, last)],
                                place - static_cast<float>(before));
  }
  if (fades) color.a *= 1 - part;
  return color;
}

float ParticleSystem::SizeOf(const Particle& particle) const {
  return particle.size * (sizeOverLife.Keys().empty() ? 1 : sizeOverLife.At(PartOfLife(particle)));
}

void ParticleSystem::Emit(int32_t count) {
  for (int32_t i = 0; i < count && std::ssize(particles_) < maxCount; i++) {
    // A sheltered particle uses up its share of the count; no other is tried in its stead.
    if (const Particle particle = NewParticle(); !IsSheltered(particle)) particles_.push_back(particle);
  }
}

bool ParticleSystem::IsSheltered(const Particle& particle) const {
  // The end is reckoned along a straight way without drag. Gravity can be left out, as it changes
  // neither x nor z.
  const Vector3 begin = particle.position, end = begin + particle.velocity * particle.lifetime;
  return std::ranges::any_of(shelters, [&](const Rect& shelter) {
    return shelter.Contains({begin.x, begin.z}) || shelter.Contains({end.x, end.z});
  });
}

// The draws follow each other in a fixed order, so one more or one fewer changes every later
// particle of the same seed.
ParticleSystem::Particle ParticleSystem::NewParticle() {
  const float scale = transform->Scale().x;
  const float around = Random() * 2 * std::numbers::pi_v<float>, away = Random();
  // The same draw sets the angle and the distance from the middle: with a radius of 2, a spread of
  // 30 and a draw of 0.5, a particle starts 1 metre out and flies 15 degrees off forward. What
  // starts farther out thus leans farther out.
  const float angle =
      (spread.min == spread.max ? spread.max * away : spread.At(away)) * Maths::degreesToRadians;
  const Vector3 side = {std::cos(around), std::sin(around), 0};
  const Vector3 direction = side * std::sin(angle) + Vector3::Forward() * std::cos(angle);
  const Vector3 inBox = {box.x * (Random() - 0.5f), box.y * (Random() - 0.5f), box.z * (Random() - 0.5f)};
  const Quaternion& turn = transform->Rotation();

  Particle particle = {.position = transform->Position() + turn * (side * (radius * away) + inBox) * scale,
                       .velocity = turn * direction * (startSpeed.At(Random()) * scale),
                       .rotation = startRotation3D ? startRotation : Vector3{0, 0, startRotation.z},
                       .color = startColor,
                       .size = startSize.At(Random()) * scale,
                       .age = 0,
                       .lifetime = startLifetime.At(Random()),
                       .gravity = 9.81f * gravity * scale,
                       .spin = spin.At(Random()) * Maths::degreesToRadians};
  particle.rotation.z += startAngle.At(Random()) * Maths::degreesToRadians;
  if (!colorChoices.empty()) {
    const auto choice = static_cast<size_t>(Random() * static_cast<float>(colorChoices.size()));
    particle.color = particle.color * colorChoices[std::min(choice, colorChoices.size() - 1)];
  }
  return particle;
}

void ParticleSystem::Prewarm() {
  // Advance has cleared isCold_ before it comes here, so these calls of Advance don't prewarm
  // again.
  for (float step = 0; step < stepsOfALife; step++) Advance(startLifetime.max / stepsOfALife);
}

void ParticleSystem::Advance(float seconds) {
  if (std::exchange(isCold_, false) && prewarm && looping) Prewarm();
  Fly(seconds);
  if (!playing_) return;
  Emit(TakeDue(seconds));
  if (time_ >= duration && !looping && particles_.empty()) playing_ = false;
}

void ParticleSystem::Fly(float seconds) {
  if (particles_.empty()) return;
  // Exactly, so that short and long steps lead to the same place: how much of the speed is left, how far a
  // speed of 1 carries, and how far a gravity of 1 pulls.
  const double slow = drag, time = seconds, carry = slow > 0 ? -std::expm1(-slow * time) / slow : time;
  // With a drag of 1 over 1 second, 0.37 of the speed is left, a speed of 1 carries 0.63, and a
  // gravity of 1 pulls 0.37 down. Without drag these are 1, 1 and 0.5.
  const auto slowing = static_cast<float>(slow > 0 ? std::exp(-slow * time) : 1);
  const auto way = static_cast<float>(carry);
  const auto fall = static_cast<float>(slow > 0 ? (time - carry) / slow : time * time / 2);
  for (Particle& particle : particles_) {
    particle.age += seconds;
    // The place comes before the speed, because the formulas start from the speed at the beginning
    // of the step.
    particle.position += particle.velocity * way - Vector3{0, particle.gravity * fall, 0};
    particle.velocity *= slowing;
    particle.velocity.y -= particle.gravity * way;
    particle.rotation.z += particle.spin * seconds;
    if (tumbles) particle.rotation.x += 1.7f * particle.spin * seconds;
  }
  std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.lifetime; });
}

int32_t ParticleSystem::TakeDue(float seconds) {
  // Not in Play, so that code may still set up what has begun to play by itself.
  const int32_t first = std::exchange(bursts_, false) ? burst : 0;
  // The part of the step that still lies within the round: 0.02 seconds if 4.98 of 5 are over and
  // the step is 0.05.
  const float emitting = Maths::Clamp(duration - time_, 0.0f, seconds);
  time_ += seconds;
  // Must come after time_ has moved, since it compares that with the end of the round.
  const bool pauses = Pauses(seconds);
  // A loop without a pause gives off particles across the seam of two rounds, so the whole step
  // counts.
  due_ += rate * (looping && !pauses ? seconds : emitting);
  if (pauses) {
    time_ = duration;
  } else if (time_ >= duration && looping) {
    // What goes beyond the round belongs to the next: 5.03 of 5 becomes 0.03. The burst follows
    // with the next call, and is a single one even if the step spanned several rounds.
    time_ = duration > 0 ? std::fmod(time_, duration) : 0;
    bursts_ = true;
  }
  // What is not a whole particle stays due, or a low rate with short steps would never give off
  // any.
  const int32_t count = Maths::ToInt32(due_);
  due_ -= static_cast<float>(count);
  return first + count;
}

bool ParticleSystem::Pauses(float seconds) {
  const bool isDue =
      looping && time_ >= duration && paused_ < pause && Client::Current().Of<Input>().IsLeftAlone();
  // The count begins again as soon as the pause ends, be it by time or because somebody touches
  // the game.
  paused_ = isDue ? paused_ + seconds : 0;
  return isDue;
}

void ParticleSystem::Describe(engine::Type& type) {
  type.Field("duration", &ParticleSystem::duration);
  type.Field("looping", &ParticleSystem::looping);
  type.Field("pause", &ParticleSystem::pause);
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
  type.Field("prewarm", &ParticleSystem::prewarm);
  type.Field("colorChoices", &ParticleSystem::colorChoices);
  type.Field("startAngle", &ParticleSystem::startAngle);
  type.Field("spin", &ParticleSystem::spin);
  type.Field("tumbles", &ParticleSystem::tumbles);
  type.Field("box", &ParticleSystem::box);
  type.Field("shelters", &ParticleSystem::shelters);
  type.Field("drag", &ParticleSystem::drag);
  type.Field("sizeOverLife", &ParticleSystem::sizeOverLife);
  type.Field("colorOverLife", &ParticleSystem::colorOverLife);
  type.Field("stretch", &ParticleSystem::stretch);
  type.Method("Play", &ParticleSystem::Play);
  type.Method("Stop", &ParticleSystem::Stop);
}
ENGINE_TYPE(ParticleSystem)

}  // namespace engine
