/*
 * Passes each registered parameter to or from the preferences, one by one, under its own key.
 */
#include "data/saves/PrefsSaves.h"

#include "data/saves/SaveParameter.h"

namespace Morvik {

void PrefsSaves::Save() {
  for (SaveParameter* parameter : parameters_) parameter->SaveToSystem();
}

void PrefsSaves::Load() {
  for (SaveParameter* parameter : parameters_) parameter->LoadFromSystem();
}

}  // namespace Morvik
