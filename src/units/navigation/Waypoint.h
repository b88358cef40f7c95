#pragma once

#include "data/references/ReferenceGetter.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Event.h"
#include "engine/scene/Component.h"
#include "units/navigation/WaypointType.h"

namespace Morvik {

class Settings;

// A point of a way.
class Waypoint : public engine::Component {
 public:
  engine::Event<> callbackOnSelect;
  int32_t index = -1;  // left out, its way numbers it by its place
  WaypointType type = WaypointType::None;
  float radius = 5;                                            // within which a vehicle has arrived
  ReferenceGetter settingsFromUnit{ReferenceType::Units, ""};  // whose stats apply from here on

  int32_t Index() const { return index; }
  void SetIndex(int32_t value) { index = value; }
  WaypointType Type() const { return type; }
  float Radius() const { return radius; }
  // Where it stood at its creation.
  const engine::Vector3& Position() const { return position_; }
  void SetPosition(const engine::Vector3& position) { position_ = position; }
  ReferenceGetter& SettingsFromUnit() { return settingsFromUnit; }
  // Whether it names a unit; and the stats of the player's record of that, or none.
  bool CheckOnChange() const;
  Morvik::Settings* Settings();
  void Select() { callbackOnSelect(); }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  engine::Vector3 position_;
};

}  // namespace Morvik
