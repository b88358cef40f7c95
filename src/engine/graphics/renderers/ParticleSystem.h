#pragma once

#include <cstdint>
#include <vector>

#include "engine/content/FloatRange.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/maths/Color.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector3.h"

namespace engine {

// An effect made of many small pictures. It lives its life with or without a screen. The fields say what new
// particles get; those in the air keep what they have. Each takes a number of its own from a range. Lengths
// are those at scale 1 of its object.
class ParticleSystem : public Renderer {
 public:
  struct Particle {
    Vector3 position;  // in the world
    Vector3 velocity;
    Vector3 rotation;  // in radians
    Color color;
    float size;
    float age;
    float lifetime;
    float gravity;  // metres a second, in each second
    float spin;     // radians a second
  };

  float duration = 5;  // seconds for which it gives off particles, in each round
  bool looping = true;
  float pause = 0;  // seconds between two rounds of a loop while nobody touches the game, as that of a clip
  bool playOnEnable = true;
  float rate = 10;    // particles a second
  int32_t burst = 0;  // particles at once, at the start of each round
  int32_t maxCount = 1000;
  bool prewarm = false;  // a loop begins as if it had been playing for a lifetime

  FloatRange startLifetime = 5;  // seconds
  FloatRange startSpeed = 5;     // metres a second
  FloatRange startSize = 1;      // metres
  Color startColor = Color::White();
  std::vector<Color> colorChoices;  // each particle is tinted with one of these, if there are any
  bool startRotation3D = false;     // turns about all three axes, not only z
  Vector3 startRotation;            // in radians
  FloatRange startAngle;            // degrees that are added to the rotation about z
  FloatRange spin;                  // degrees a second about z
  bool tumbles = false;             // spins about x too, like a coin or a scrap of paper
  FloatRange spread = 25;           // degrees from the object's forward direction; one number: up to so many
  float radius = 0;                 // metres around the object's place
  Vector3 box;                      // the size of a box around that place in which they start
  std::vector<Rect> shelters;       // x and z in the world; it gives off none that would begin or end there
  float gravity = 0;                // 1: falls as things do

  // These hold for the particles in the air too.
  float drag = 0;                    // how fast they slow down: with 1, to about a third in a second
  Curve sizeOverLife;                // a factor, from time 0 at birth to 1 at the end; 1 without keys
  std::vector<Color> colorOverLife;  // tints that are spread evenly over a particle's life
  bool fades = true;                 // to nothing over its lifetime
  bool liesFlat = false;             // on the object's ground, its top forward, instead of facing the viewer
  float stretch = 0;                 // draws each as a streak, as long as its way in so many seconds

  void Play();
  // Gives off no more; those in the air live on.
  void Stop();
  void Clear();
  // Until it is stopped; without a loop, until its time is over and the last particle is gone.
  bool IsPlaying();
  const std::vector<Particle>& Particles();
  // How a particle looks at its present age.
  Color ColorOf(const Particle& particle) const;
  float SizeOf(const Particle& particle) const;

  // A step in the lives of all that are on. Each frame does it.
  static void AdvanceAll(float seconds);

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  // Lives on up to the present. To be called before anything looks at it.
  void CatchUp();
  void Advance(float seconds);
  void Fly(float seconds);
  // Moves its time on, and tells how many particles it gives off meanwhile.
  int32_t TakeDue(float seconds);
  // Whether its round is over and the next one is yet to wait.
  bool Pauses(float seconds);
  // Seconds until it brings forth the next particle; infinite when it does so only after it is played again.
  float UntilNext() const;
  void Prewarm();
  void Emit(int32_t count);
  Particle NewParticle();
  bool IsSheltered(const Particle& particle) const;
  float Random();  // 0 to 1; its own, since effects must not take the draws of the game

  std::vector<Particle> particles_;
  uint32_t seed_ = 1;
  double reached_ = 0;  // up to when it has lived
  float time_ = 0;      // since the round began
  float paused_ = 0;    // since the round ended
  float due_ = 0;       // parts of particles not yet given off
  bool playing_ = false;
  bool bursts_ = false;  // a round begins
  bool isCold_ = false;  // it has just begun to play and is yet to be prewarmed
};

}  // namespace engine
