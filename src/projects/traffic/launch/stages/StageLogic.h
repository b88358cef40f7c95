#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class Collider3D;
class DetailGroup;
}  // namespace engine

namespace Morvik {

class SelectionPlaceExtraTasks;

// From where a stage is filmed.
class StageCamData : public BehaviourBase {
 public:
  Ref<engine::Transform> perspectiveTransf;  // where the camera is on its rig then; none: as in the flight
  Ref<engine::Transform> targetViewTransf;
  float perspectiveViewDistance = 20;  // metres behind the driver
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
  std::vector<std::string> advices;    // text keys: what could help after a lost flight, in turn
  std::string aim = "launch_aim_far";  // a text key: when to let go on this stage. Other advices end with it
  Ref<engine::Collider3D> landing;     // what the driver has to reach for his flight to count
  std::string missed = "launch_missed";      // a text key: what is said if he doesn't
  std::string beyond = "launch_advice_far";  // another one, for whoever has flown over it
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
  const std::vector<std::string>& Advices() const { return advices; }
  const std::string& Aim() const { return aim; }
  const std::string& Missed() const { return missed; }
  // For whoever has come down there, on which side of "landing": a text key, or none if he has reached it.
  std::string MissAdvice(const engine::Vector3& place) const;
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
