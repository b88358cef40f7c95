#pragma once

#include <cstdint>

#include "core/messages/ISender.h"

namespace Morvik {

enum class ItemShopType : int32_t;

// The tab of one category of a shop. It sends TabShopSelect when it is chosen.
class IShopTabs : public virtual ISender {
 public:
  // How it looks: as one of the others, or as the chosen one.
  virtual void Collapse() = 0;
  virtual void Open() = 0;
  virtual void Show(bool showFlag) = 0;
  // Whether it can be pressed.
  virtual void SetEnabled(bool state) = 0;
  virtual ItemShopType ItemType() = 0;
};

}  // namespace Morvik
