#pragma once

namespace engine {
class Type;
}

namespace Morvik {

// How the hero's body moves and is squashed.
class PlayerBehaviourSettings {
 public:
  float gravityScale = 3.1f;
  float linearDrag = 0;
  float maximumSpeed = 50;      // metres a second, sideways
  float endScaleY = 0.7f;       // of his picture where it is squashed most
  float endPositionY = -0.33f;  // and how high it is then

  float GravityScale() const { return gravityScale; }
  void SetGravityScale(float value) { gravityScale = value; }
  float LinearDrag() const { return linearDrag; }
  void SetLinearDrag(float value) { linearDrag = value; }
  float MaximumSpeed() const { return maximumSpeed; }
  void SetMaximumSpeed(float value) { maximumSpeed = value; }
  float EndScaleY() const { return endScaleY; }
  void SetEndScaleY(float value) { endScaleY = value; }
  float EndPositionY() const { return endPositionY; }
  void SetEndPositionY(float value) { endPositionY = value; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
