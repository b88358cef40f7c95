#pragma once

#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Map.h"
#include "engine/objects/Type.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik {

class DataUnitsSkelvane;

// Shows the current character of each side in the camp, behind the main page. It survives scene loads, so it
// belongs in the boot scene.
class UnitPreviewSV : public BehaviourBase, public Subscriber {
 public:
  std::vector<Ref<engine::SceneObject>> models;  // inactive, each named by the id of its character

  void Reaction(Message message, const Params& parameters) override;
  // Shows the model of this team's current character.
  void ActivateModel(int32_t team);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnProfileLoaded();
  void OnChangeUnits();
  void Check(engine::Faults& faults);

  engine::Map<std::string, Ref<engine::SceneObject>> modelsById_;
  engine::Map<int32_t, Ref<engine::SceneObject>> currentModels_;
  Link<DataUnitsSkelvane> dataUnits_;
};

}  // namespace Morvik
