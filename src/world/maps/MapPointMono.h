/*
 * Describes a marker that is always shown, never turns and has no text. Floor, team, icon and
 * position come from fields that content can set. The end of the marker is signalled through
 * OnDestroyObject, where whoever draws it can subscribe.
 */
#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "world/maps/IMapObject.h"

namespace Morvik {

// A marker that stays in its place on the map of a match.
class MapPointMono : public BehaviourBase, public virtual IMapObject {
 public:
  int32_t mapLevel = 0;
  int32_t team = -1;
  std::string mapIcon;
  Ref<engine::Transform> mapPoint;  // left out, its own

  int32_t MapLevel() override { return mapLevel; }
  bool IsMyPoint() override { return false; }
  int32_t Team() override { return team; }
  bool ShowOnMap() override { return true; }
  bool IsMapStatic() override { return true; }
  std::string Text() override { return {}; }
  std::string MapIcon() override { return mapIcon; }
  // Stays the object's own transform even when mapPoint puts the marker elsewhere.
  engine::Transform* WorldPoint() override { return transform; }
  engine::Transform* MapPoint() override { return mapPoint ? mapPoint.Get() : transform; }
  float Angle() override { return 0; }
  // Returned by reference, so that subscribers join the event itself and not a copy.
  engine::Event<>& OnDestroyObject() override { return onDestroyObject_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override { onDestroyObject_(); }

 private:
  engine::Event<> onDestroyObject_;
};

}  // namespace Morvik
