#pragma once

#include <cstdint>
#include <vector>

#include "engine/graphics/Renderer.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"

namespace engine {

// An effect made of many small pictures. It lives its life with or without a screen. The fields say what new
// particles get; those in the air keep what they have. Lengths are those at scale 1 of its object.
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
  };

  float duration = 5;  // seconds for which it gives off particles, in each round
  bool looping = true;
  bool playOnEnable = true;
  float rate = 10;    // particles a second
  int32_t burst = 0;  // particles at once, at the start of each round
  int32_t maxCount = 1000;

  float startLifetime = 5;  // seconds
  float startSpeed = 5;     // metres a second
  float startSize = 1;      // metres
  Color startColor = Color::White();
  bool startRotation3D = false;  // turns about all three axes, not only z
  Vector3 startRotation;         // in radians
  float spread = 25;             // degrees around the object's forward direction
  float radius = 0;              // metres around the object's place
  float gravity = 0;             // 1: falls as things do
  bool fades = true;             // to nothing over its lifetime
  bool liesFlat = false;         // on the object's ground, its top forward, instead of facing the viewer

  void Play();
  // Gives off no more; those in the air live on.
  void Stop();
  void Clear();
  // Until it is stopped; without a loop, until its time is over and the last particle is gone.
  bool IsPlaying() const { return playing_; }
  const std::vector<Particle>& Particles() const { return particles_; }

  // A step in the lives of all that are on. Each frame does it.
  static void AdvanceAll(float seconds);

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void Advance(float seconds);
  void Emit(int32_t count);
  float Random();  // 0 to 1; its own, since effects must not take the draws of the game

  std::vector<Particle> particles_;
  uint32_t seed_ = 1;
  float time_ = 0;  // since the round began
  float due_ = 0;   // parts of particles not yet given off
  bool playing_ = false;
  bool bursts_ = false;  // a round begins
};

}  // namespace engine
