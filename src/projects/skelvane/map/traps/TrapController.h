#pragma once

#include <vector>

#include "engine/objects/Map.h"
#include "projects/skelvane/map/traps/ITrapLogic.h"
#include "projects/skelvane/map/traps/ObjectController.h"
#include "projects/skelvane/map/traps/TrapLogicType.h"

namespace engine {
class Animator;
}  // namespace engine

namespace Morvik {

class Clamper;
class CollidersProcessor;
class SettingsContainer;
enum class SettingName : int32_t;

// A trap, a pool of vomit or a cloud of stench. Every client runs its logics on the units that step into it.
class TrapController : public ObjectController {
 public:
  int32_t effectId = -1;                 // played at its start; -1 for none
  Ref<engine::Animator> animator;        // enabled at the first contact
  Ref<engine::SceneObject> modelParent;  // of that effect
  std::vector<TrapLogicType> logicTypes;
  Ref<SettingsContainer> settingsContainer;  // left out, the first on its object or below

  // Has an effect only before its start, that is in the frame in which it is made.
  void AddLogicType(TrapLogicType logic) { logicTypes.push_back(logic); }
  // Replaces one of its stats.
  void SetSetting(SettingName name, Clamper* value);
  // It stops reacting after half of that time.
  void DestoyrIn(float seconds) override;
  // A new logic; none for an unknown type.
  static ITrapLogic* GetTrapLogic(TrapLogicType logic);
  // Counts a contact of a unit or a collider, and answers how many it has now; -1 for none.
  int32_t ChangeInside(engine::Object* key, int32_t delta);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void PlayEffect();
  TrapContact ContactWith(engine::Collider* other) const;
  void OnTriggerEnterProcess(engine::Collider* other);
  void OnTriggerExitProcess(engine::Collider* other);
  Routine Disarm(float delay);

  std::vector<Link<CollidersProcessor>> processors;
  engine::Map<Link<engine::Object>, int32_t> inside;
  std::vector<Ref<ITrapLogic>> logics;
};

}  // namespace Morvik
