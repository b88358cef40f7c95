/*
 * Remembers for whom the effect was switched on, so that it can be switched off again when they
 * leave or the trap goes. OnEnter fills the list, OnExit and OnDestroy empty it, and a unit that
 * is not in it gets no call on leaving.
 */
#include "projects/skelvane/map/traps/TrapLogicBase.h"

#include <utility>

#include "units/controllers/IUnitController.h"

namespace Morvik {

void TrapLogicBase::OnEnter(const TrapContact& contact) {
  if (!contact.victim || contact.victim == contact.owner) return;
  victims.emplace_back(contact.victim);
  contact.victim->TrapEffect(Type(), true, contact.settings);
}

void TrapLogicBase::OnExit(const TrapContact& contact) {
  if (contact.victim && std::erase(victims, contact.victim) > 0)
    contact.victim->TrapEffect(Type(), false, contact.settings);
}

void TrapLogicBase::OnDestroy(ISettingsContainer* settings) {
  for (IUnitController* victim : std::exchange(victims, {})) {
    if (victim) victim->TrapEffect(Type(), false, settings);
  }
}

}  // namespace Morvik
