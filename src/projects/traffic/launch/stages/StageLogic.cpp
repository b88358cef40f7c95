/*
 * Switches one stage on or off together with its scenery and camera data, and moves its markers to
 * the target and the starting height. Enable works through four lists, two of which follow the
 * switch while the other two do the opposite. The markers are optional, and without them only the
 * target is stored.
 */
#include "projects/traffic/launch/stages/StageLogic.h"

#include "core/debug/DebugTools.h"
#include "engine/graphics/renderers/DetailGroup.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/launch/stages/SelectionPlaceExtraTasks.h"

namespace Morvik {

void StageCamData::Describe(engine::Type& type) {
  type.Field("perspectiveTransf", &StageCamData::perspectiveTransf);
  type.Field("targetViewTransf", &StageCamData::targetViewTransf);
  type.Field("perspectiveViewDistance", &StageCamData::perspectiveViewDistance);
  type.Field("additionAngleOnTargetting", &StageCamData::additionAngleOnTargetting);
}
ENGINE_TYPE(StageCamData)

template <class T, class Switch>
void StageLogic::ForEach(const std::vector<Ref<T>>& list, const char* name, Switch function) {
  // An empty entry is reported and skipped, so the rest of the list is still switched.
  for (T* item : list) {
    if (item) {
      function(item);
    } else {
      DebugTools::Error(this, DebugSubject::ART3D, "[StageLogic]->{0}: an empty entry in {1}", object->name,
                        name);
    }
  }
}

void StageLogic::SetTarget(float value) {
  target = value;
  // With the way (0, 0, 1) a target of 300 puts the goal at (0, 0, 300) below its parent. The
  // place is set and not added to, so repeated calls don't pile up.
  if (goal) goal->SetLocalPosition(goalWay * target);
}

void StageLogic::SetStartHeight(float height) {
  if (!heightScale || !goal) return;
  // For a height of 5 and a parent at 2, the scale rises by 3. The goal's parent has to move along
  // with the scale: then a second call with the same height finds a way of 0.
  const float way = height - goal->Parent()->Position().y;
  heightScale->SetPosition(heightScale->Position() + engine::Vector3::Up() * way);
}

void StageLogic::Enable(bool on) {
  isCurrent_ = on;
  if (camData) camData->Enable(on);
  ForEach(enableObjects, "enableObjects", [on](auto* item) { item->SetActive(on); });
  // Switching a stage off shows these objects again. One that stands in both lists follows this
  // line, as it comes later.
  ForEach(disableObjects, "disableObjects", [on](auto* item) { item->SetActive(!on); });
  ForEach(enableComponents, "enableComponents", [on](auto* item) { item->SetEnabled(on); });
  ForEach(disableComponents, "disableComponents", [on](auto* item) { item->SetEnabled(!on); });
}

void StageLogic::Describe(engine::Type& type) {
  type.Field("camData", &StageLogic::camData);
  type.Field("metric", &StageLogic::metric);
  type.Field("caption", &StageLogic::caption);
  type.Field("target", &StageLogic::target);
  type.Field("goal", &StageLogic::goal);
  type.Field("goalWay", &StageLogic::goalWay);
  type.Field("heightScale", &StageLogic::heightScale);
  type.Field("distanceEnd", &StageLogic::distanceEnd);
  type.Field("enableObjects", &StageLogic::enableObjects);
  type.Field("disableObjects", &StageLogic::disableObjects);
  type.Field("enableComponents", &StageLogic::enableComponents);
  type.Field("disableComponents", &StageLogic::disableComponents);
  type.Field("placeExtraTask", &StageLogic::placeExtraTask);
}
ENGINE_TYPE(StageLogic)

}  // namespace Morvik
