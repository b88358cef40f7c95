#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

// Sells what the game asks for with ItemShopBuy. It has no operations of its own.
class IInGameShop : public virtual IStatic {};

}  // namespace Morvik
