#pragma once

#include <vector>

#include "core/values/Clamper.h"
#include "engine/scene/Component.h"

namespace Morvik {

class IActor;
class QuestObject;

// Base of what changes a scene once some quest objects are all done.
class QuestSubscriber : public engine::Component {
 public:
  std::vector<Ref<QuestObject>> questObject;

  static void Describe(engine::Type& type);

 protected:
  virtual void Completed() = 0;
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void OnObjectComplete(IActor* actor);
};

// Swaps two objects, perhaps after a random delay. Not while it is disabled.
class QuestShowHide : public QuestSubscriber {
 public:
  Ref<Clamper> delay = New<Clamper>(0.f);  // seconds between its bounds
  Ref<engine::SceneObject> hide;
  Ref<engine::SceneObject> show;

  static void Describe(engine::Type& type);

 protected:
  void Completed() override;

 private:
  Routine SwapAfter(float seconds);
};

// Switches its own object off.
class QuestSimpleDisappear : public QuestSubscriber {
 protected:
  void Completed() override;
};

// A car that has been repaired.
class QuestCar : public QuestSubscriber {
 public:
  Ref<engine::SceneObject> broken;
  Ref<engine::SceneObject> ready;

  static void Describe(engine::Type& type);

 protected:
  void Completed() override;
};

// Switches the first off and the second on; either may be none.
void SwapObjects(engine::SceneObject* hidden, engine::SceneObject* shown);

}  // namespace Morvik
