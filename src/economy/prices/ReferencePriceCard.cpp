/*
 * Shows the balance against the stored amount, not GetAmount, so no count enters the text.
 */
#include "economy/prices/ReferencePriceCard.h"

#include "engine/objects/Text.h"

namespace Morvik {

std::string ReferencePriceCard::GetAmountString(IPayer*) {
  return engine::Text::Format("{0}/{1}", Balance(), amount);
}

ENGINE_TYPE(ReferencePriceCard)

}  // namespace Morvik
