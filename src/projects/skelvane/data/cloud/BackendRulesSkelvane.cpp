#include "projects/skelvane/data/cloud/BackendRulesSkelvane.h"

#include <functional>
#include <memory>

#include "engine/objects/Type.h"
#include "engine/outside/backend/Backend.h"
#include "projects/skelvane/data/cloud/MatchFunctions.h"
#include "projects/skelvane/data/cloud/ProgressFunctions.h"

namespace Morvik {

void BackendRulesSkelvane::AddFunctions(engine::Backend& backend) {
  const auto progress =
      std::make_shared<const ProgressFunctions>(rules, ProgressTerms::Gather(backend.Title()), workshop);
  for (auto [name, function] : {std::pair("StartRequest", &ProgressFunctions::StartRequest),
                                {"LevelUpUnit", &ProgressFunctions::LevelUpUnit},
                                {"RestoreEnergy", &ProgressFunctions::RestoreEnergy},
                                {"StartUpgradeItem", &ProgressFunctions::StartUpgradeItem},
                                {"SpeedUpUpgradeItem", &ProgressFunctions::SpeedUpUpgradeItem},
                                {"CompleteUpgradeItem", &ProgressFunctions::CompleteUpgradeItem},
                                {"StartItemCraft", &ProgressFunctions::StartItemCraft},
                                {"CollectCraftedItems", &ProgressFunctions::CollectCraftedItems},
                                {"ConsumeInventoryItem", &ProgressFunctions::ConsumeInventoryItem}}) {
    backend.AddFunction(name, std::bind_front(function, progress));
  }
  backend.AddFunction("CompleteTask", [progress](ProgressFunctions::Call& call) {
    MatchFunctions::CountTask(call);
    return progress->CompleteTask(call);
  });
  backend.AddFunction("BattleResult", std::bind_front(&MatchFunctions::BattleResult,
                                                      std::make_shared<const MatchFunctions>(rules)));
}

void BackendRulesSkelvane::Describe(engine::Type& type) {
  type.Field("workshop", &BackendRulesSkelvane::workshop);
}
ENGINE_TYPE(BackendRulesSkelvane)

}  // namespace Morvik
