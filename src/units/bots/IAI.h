#pragma once

#include <cstdint>

#include "core/messages/ISender.h"
#include "engine/maths/Vector3.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik {

class AIActionBase;
class IInteractive;
enum class AIBehaviourName : int32_t;

// The brain of a bot. Its unit holds it and lets it think.
class IAI : public virtual ISender {
 public:
  // Of its unit.
  virtual engine::SceneObject* GameObject() = 0;
  // This device runs the bot.
  virtual bool Main() = 0;
  virtual void SetMain(bool main) = 0;
  virtual bool Enabled() = 0;
  virtual void SetEnabled(bool enabled) = 0;
  virtual int32_t Team() = 0;
  // From 1.
  virtual int32_t Difficult() = 0;
  // It flees from an enemy nearer than this.
  virtual float PanicDistance() = 0;
  virtual void SetPanicDistance(float distance) = 0;
  // The unit tells its own end, creation and start.
  virtual void OnDestroy() = 0;
  virtual void Awake() = 0;
  virtual void Start() = 0;
  // One thought.
  virtual void Update() = 0;
  // The action waits for its turn, in place of a waiting one of its kind. `stopCurrent` ends the first that
  // waits.
  virtual void AddAction(AIBehaviourName status, AIActionBase* action, bool stopCurrent) = 0;
  // The same beside those of its kind, for the parts of a sequence.
  virtual void AppendAction(AIBehaviourName status, AIActionBase* action) = 0;
  // An action tells its end.
  virtual void EndAction(AIActionBase* action) = 0;
  // What actions ask of it, again and again until the answer is true: it is there, has chosen something to
  // do, or the use is over.
  virtual bool MoveToPoint(const engine::Vector3& point, float stopDistance) = 0;
  virtual bool Follow(const engine::Vector3& point, float dist) = 0;
  virtual bool Search(bool enemy) = 0;
  virtual bool Use(IInteractive* interactive) = 0;
};

}  // namespace Morvik
