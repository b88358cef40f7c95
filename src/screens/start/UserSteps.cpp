#include "screens/start/UserSteps.h"

#include <exception>

#include "core/services/BehaviourBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Log.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void UserSteps::Send(int64_t id, const std::string& name) {
  if (!OptionalServices::GameManager()) return;
  try {
    BehaviourBase::GameManager()->SendUserStep(id, name);
  } catch (const std::exception& problem) {
    engine::Log::Info("The step " + name + " isn't reported: " + problem.what());
  }
}

}  // namespace Morvik
