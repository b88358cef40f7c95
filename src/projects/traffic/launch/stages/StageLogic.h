#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class DetailGroup;
}

namespace Morvik {

class SelectionPlaceExtraTasks;

// From where a stage is filmed.
class StageCamData : public BehaviourBase {
 public:
  Ref<engine::Transform> perspectiveTransf;  // where the camera is on its rig then; none: as in the flight
  Ref<engine::Transform> targetViewTransf;   // and while the player aims; none: as on other stages
  float perspectiveViewDistance = 20;        // metres behind the driver
  float additionAngleOnTargetting = -10;

  bool IsCurrent() const { return isCurrent_; }
  void Enable(bool on) { isCurrent_ = on; }

  static void Describe(engine::Type& type);

 private:
  bool isCurrent_ = false;
};

// One stage of the stadium. Its object has the name of its challenge; "highjump" or "longjump" in it says
// what is measured.
class StageLogic : public BehaviourBase {
 public:
  Ref<StageCamData> camData;
  std::string metric = "m";  // text keys
  std::string caption = "label_result";
  float target = 300;
  Ref<engine::Transform> goal;          // shows the player where the target is, as seen from its parent
  engine::Vector3 goalWay = {0, 0, 1};  // by which it moves for each metre of the target
  Ref<engine::Transform> heightScale;   // shows heights, which count from the parent of the goal
  Ref<engine::Transform> distanceEnd;   // lengths count from here, along its forward axis
  std::vector<Ref<engine::SceneObject>> enableObjects;   // shown while it is played
  std::vector<Ref<engine::SceneObject>> disableObjects;  // and hidden
  std::vector<Ref<engine::DetailGroup>> enableComponents;
  std::vector<Ref<engine::DetailGroup>> disableComponents;
  Ref<SelectionPlaceExtraTasks> placeExtraTask;

  StageCamData* CamData() const { return camData; }
  SelectionPlaceExtraTasks* PlaceExtraTask() const { return placeExtraTask; }
  engine::Transform* DistanceEnd() const { return distanceEnd; }
  const std::string& Metric() const { return metric; }
  const std::string& Caption() const { return caption; }
  float Target() const { return target; }
  void SetTarget(float value);
  // Heights count from where the driver is thrown: the scale follows him up the ramp.
  void SetStartHeight(float height);
  bool IsCurrent() const { return isCurrent_; }
  void Enable(bool on);

  static void Describe(engine::Type& type);

 private:
  template <class T, class Switch>
  void ForEach(const std::vector<Ref<T>>& list, const char* name, Switch function);

  bool isCurrent_ = false;
};

}  // namespace Morvik
