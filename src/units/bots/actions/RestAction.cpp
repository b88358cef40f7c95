/*
 * Lets a bot pause; a time of 0 ends at once.
 */
#include "units/bots/actions/RestAction.h"

namespace Morvik {

void RestAction::Process() {
  AIActionBase::Process();
  if (time_ <= Elapsed()) End();
}

}  // namespace Morvik
