/*
 * Puts the common cloud functions on a backend under the names that clients call. The rules come
 * from the game's asset, or are defaults without it, and are read here because the functions later
 * run where there is no client. Each function that needs them gets its own copy or a shared
 * object, so nothing refers to the locals of Register.
 */
#include "online/backend/cloud/CloudFunctions.h"

#include <memory>

#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceType.h"
#include "engine/content/Resources.h"
#include "engine/outside/backend/Backend.h"
#include "engine/scene/Client.h"
#include "online/backend/cloud/AccountRecovery.h"
#include "online/backend/cloud/ItemFunctions.h"
#include "online/backend/cloud/SquadFunctions.h"
#include "online/leaderboards/ReferenceTop.h"

namespace Morvik {

namespace {

// Those of the game's leaderboards, whichever way a client sends its scores, and those that a match adds to.
std::vector<std::string> StatisticsOf(const CloudRules& rules) {
  // The team statistics come first and stay the whole list if the game has no leaderboards.
  std::vector<std::string> statistics = rules.teamStatistics;
  if (auto* tops = ExtensionsBase::GetRefs<ReferenceTops>(ReferenceType::Tops)) {
    // Two statistics for each leaderboard: one under its id and one under the name that MantissaOf
    // makes of it.
    for (ReferenceTop* top : tops->items)
      statistics.insert(statistics.end(), {top->Id(), ReferenceTop::MantissaOf(top->Id())});
  }
  return statistics;
}

}  // namespace

void CloudFunctions::Register(engine::Backend& backend) {
  using engine::store::FunctionCall;
  // These five need no rules and are added as they are. InviteAccept has to wait for the squad
  // size below.
  backend.AddFunction("Periodic", SquadFunctions::Periodic);
  backend.AddFunction("InviteRequest", SquadFunctions::InviteRequest);
  backend.AddFunction("InviteReject", SquadFunctions::InviteReject);
  backend.AddFunction("LeaveFromGroup", SquadFunctions::LeaveFromGroup);
  backend.AddFunction("RemoveFromGroup", SquadFunctions::RemoveFromGroup);

  auto* authored = As<BackendRules>(
      engine::Client::Current().Of<engine::Resources>().Find("Backend/Rules", typeid(BackendRules)));
  // Default rules grant nothing and have no containers, but still allow squads of 4.
  const CloudRules rules = authored ? authored->rules : CloudRules();
  backend.AddStatistics(StatisticsOf(rules));
  backend.AddFunction("InviteAccept", std::bind_front(SquadFunctions::InviteAccept, rules.squadSize));
  AccountRecovery::AddTo(backend, rules);
  // Shared by the five functions below. Each holds a pointer to it, so it lives as long as one of
  // them does.
  const auto items = std::make_shared<const ItemFunctions>(rules);
  // The first entry spells out the pair, from which the type of the others is deduced. A method
  // added here must have the same signature, const included.
  for (auto [name, function] : {std::pair("StartRequest", &ItemFunctions::StartRequest),
                                {"OpenLootBox", &ItemFunctions::OpenLootBox},
                                {"CheckAccount", &ItemFunctions::CheckAccount},
                                {"BattleResult", &ItemFunctions::BattleResult},
                                {"BattleExit", &ItemFunctions::BattleExit}}) {
    backend.AddFunction(name, std::bind_front(function, items));
  }
  // Offers and ranks are paid on the device. The backend keeps nothing of them, unless the game's rules do.
  for (const char* name : {"UseAction", "GetLevelUpReward"})
    backend.AddFunction(name, [](FunctionCall&) { return "{}"; });
  // Comes last because a game's own functions take the place of common ones, such as the two empty
  // ones above.
  if (authored) authored->AddFunctions(backend);
}

}  // namespace Morvik
