/*
 * Keeps the list of cages, which they join when they start and leave when they are destroyed, and
 * answers searches by prisoner, by id or for a free one. The entries are links that may have
 * become empty, so each search skips those.
 */
#include "projects/skelvane/map/cages/CagesContainer.h"

#include <algorithm>

#include "combat/quests/ISpecialDispatcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "projects/skelvane/map/cages/ICage.h"

namespace Morvik {

namespace {

bool NobodyIsNear(ICage* cage) {
  constexpr float clearance = 3;  // metres
  ISpecialDispatcher* queries = OptionalServices::SpecialDispatcher();
  // Without the service that measures distances, each cage counts as deserted.
  return !queries || queries->GetClosestUnitDist(cage->Transform()->Position(), -1) > clearance;
}

}  // namespace

ICagesDispatcher* CagesContainer::Find() {
  return As<Morvik::ICagesDispatcher>(StaticContainer::Get(StaticType::CagesDispatcher));
}

void CagesContainer::AddObject(ICage* cage) {
  // A cage listed twice would be drawn twice as often by GetFreeCage.
  if (std::find(cages.begin(), cages.end(), cage) == cages.end()) cages.emplace_back(cage);
}

void CagesContainer::RemoveObject(ICage* cage) {
  std::erase_if(cages, [&](ICage* each) { return !each || each == cage; });
}

ICage* CagesContainer::GetMyCage(IDamageProcessor* unit) {
  const auto found = std::ranges::find_if(cages, [&](ICage* cage) { return cage && cage->Unit() == unit; });
  // Tests `unit` as well, because none would match the first cage without a prisoner.
  return unit && found != cages.end() ? found->Get() : nullptr;
}

ICage* CagesContainer::GetByID(const std::string& id) {
  const auto found = std::ranges::find_if(cages, [&](ICage* cage) { return cage && cage->ID() == id; });
  return found != cages.end() ? found->Get() : nullptr;
}

ICage* CagesContainer::GetFreeCage() {
  std::vector<ICage*> free, lonely;
  for (ICage* cage : cages) {
    if (!cage || cage->IsTaken()) continue;
    free.push_back(cage);
    if (NobodyIsNear(cage)) lonely.push_back(cage);
  }
  // Deserted cages come first. With three free and one of them deserted, that one is chosen; with
  // none deserted, chance decides among all three. Tombs count as taken.
  if (!free.empty()) return ExtensionMethods::GetRnd(lonely.empty() ? free : lonely);
  engine::Log::Error("NO AVAILABLE CAGES", this);
  return nullptr;
}

void CagesContainer::Describe(engine::Type& type) {
  type.Field("debugEnabled", &CagesContainer::debugEnabled);
}
ENGINE_TYPE(CagesContainer)

}  // namespace Morvik
