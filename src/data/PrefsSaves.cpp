/*
 * Passes a save or a load on to each registered parameter, in the list's order.
 */
#include "data/PrefsSaves.h"

#include "data/SaveParameter.h"

namespace Morvik {

void PrefsSaves::Save() {
  for (SaveParameter* parameter : parameters_) parameter->SaveToSystem();
}

void PrefsSaves::Load() {
  for (SaveParameter* parameter : parameters_) parameter->LoadFromSystem();
}

}  // namespace Morvik
