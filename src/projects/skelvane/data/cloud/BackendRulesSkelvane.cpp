/*
 * Registers the game's backend functions by name. Three helpers do the work: one for progress, one
 * for match results and one for the shop. They gather their terms from the rules and the
 * references once, while AddFunctions runs, and later calls use those copies. CompleteTask and
 * StartRequest need more than one helper, so small lambdas chain them.
 */
#include "projects/skelvane/data/cloud/BackendRulesSkelvane.h"

#include <functional>
#include <memory>

#include "engine/objects/Type.h"
#include "engine/outside/backend/Backend.h"
#include "online/backend/cloud/AccountRecovery.h"
#include "projects/skelvane/data/cloud/MatchFunctions.h"
#include "projects/skelvane/data/cloud/ProgressFunctions.h"
#include "projects/skelvane/data/cloud/ShopFunctions.h"

namespace Morvik {

void BackendRulesSkelvane::AddFunctions(engine::Backend& backend) {
  // Each handler bound below holds a share of this one object, so it lives as long as any of them
  // is registered.
  const auto progress =
      std::make_shared<const ProgressFunctions>(rules, ProgressTerms::Gather(backend.Title()), workshop);
  for (auto [name, function] : {std::pair("LevelUpUnit", &ProgressFunctions::LevelUpUnit),
                                {"CompleteUpgradeUnit", &ProgressFunctions::CompleteUpgradeUnit},
                                {"RestoreEnergy", &ProgressFunctions::RestoreEnergy},
                                {"StartUpgradeItem", &ProgressFunctions::StartUpgradeItem},
                                {"SpeedUpUpgradeItem", &ProgressFunctions::SpeedUpUpgradeItem},
                                {"CompleteUpgradeItem", &ProgressFunctions::CompleteUpgradeItem},
                                {"StartItemCraft", &ProgressFunctions::StartItemCraft},
                                {"CollectCraftedItems", &ProgressFunctions::CollectCraftedItems},
                                {"ConsumeInventoryItem", &ProgressFunctions::ConsumeInventoryItem}}) {
    backend.AddFunction(name, std::bind_front(function, progress));
  }
  AccountRecovery::AddTo(backend, rules, std::bind_front(&ProgressFunctions::RecoverWorkshop, progress));
  // The task is noted first, for the modifier of later match rewards, and then pays its own
  // reward. CountTask is static and needs no MatchFunctions object.
  backend.AddFunction("CompleteTask", [progress](ProgressFunctions::Call& call) {
    MatchFunctions::CountTask(call);
    return progress->CompleteTask(call);
  });
  // The constructor reads box costs and the length of a task day from the references, so these
  // must exist by now.
  backend.AddFunction("BattleResult", std::bind_front(&MatchFunctions::BattleResult,
                                                      std::make_shared<const MatchFunctions>(rules)));

  const auto shop = std::make_shared<const ShopFunctions>(ShopTerms::Gather());
  for (auto [name, function] : {std::pair("UseAction", &ShopFunctions::UseAction),
                                {"GetLevelUpReward", &ShopFunctions::GetLevelUpReward},
                                {"StartUnlock", &ShopFunctions::StartUnlock},
                                {"SpeedUpUnlock", &ShopFunctions::SpeedUpUnlock},
                                {"CompleteUnlock", &ShopFunctions::CompleteUnlock},
                                {"OpenLootBox", &ShopFunctions::OpenLootBox}}) {
    backend.AddFunction(name, std::bind_front(function, shop));
  }
  // Shop and progress both have work to do when a request starts. The shop steps come first, and
  // only the answer of the progress step goes back to the caller.
  backend.AddFunction("StartRequest", [progress, shop](engine::store::FunctionCall& call) {
    ShopFunctions::CorrectUnlocks(call);
    shop->PayPlaces(call);
    return progress->StartRequest(call);
  });
}

void BackendRulesSkelvane::Describe(engine::Type& type) {
  // These are the start grades that AddFunctions hands to ProgressFunctions.
  type.Field("workshop", &BackendRulesSkelvane::workshop);
}
ENGINE_TYPE(BackendRulesSkelvane)

}  // namespace Morvik
