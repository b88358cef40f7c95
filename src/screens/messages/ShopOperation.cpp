/*
 * Packs a shop question or its answer into message parameters and unpacks either kind. Writers and
 * Read must agree on the types and on the order of values of the same type.
 */
#include "screens/messages/ShopOperation.h"

#include "economy/offers/IShopEntity.h"

namespace Morvik {

Params ShopOperation::Question(const std::string& title, const std::string& text, IShopEntity* entry,
                               ItemOperationType operation) {
  return {false, title, text, entry, operation};
}

Params ShopOperation::Answer(IShopEntity* entry, ItemOperationType operation, bool isAccepted) {
  return {true, entry, operation, isAccepted};
}

ShopOperation ShopOperation::Read(const Params& payload) {
  // The first bool tells the two kinds apart.
  const bool isAnswer = payload.Get<bool>(0);
  return {.isAnswer = isAnswer,
          .isAccepted = isAnswer && payload.Get<bool>(1),
          .entry = payload.Get<IShopEntity>(),
          .operation = payload.Get<ItemOperationType>(),
          .title = payload.Get<std::string>(0),
          .text = payload.Get<std::string>(1)};
}

}  // namespace Morvik
