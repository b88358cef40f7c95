#pragma once

#include <string>

#include "engine/objects/Params.h"
#include "screens/messages/ItemOperationType.h"

namespace Morvik {

class IShopEntity;

// The payload of ItemShopOperation, which is first a question to the player and then his answer.
struct ShopOperation {
  bool isAnswer = false;
  bool isAccepted = false;  // of an answer
  IShopEntity* entry = nullptr;
  ItemOperationType operation = {};
  std::string title = {}, text = {};  // of a question, translated

  static Params Question(const std::string& title, const std::string& text, IShopEntity* entry,
                         ItemOperationType operation);
  static Params Answer(IShopEntity* entry, ItemOperationType operation, bool isAccepted);
  static ShopOperation Read(const Params& payload);
};

}  // namespace Morvik
