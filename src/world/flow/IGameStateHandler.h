#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace Morvik {

enum class Page : int32_t;

// Remembers where the player is and where back leads.
class IGameStateHandler : public virtual IStatic {
 public:
  virtual bool IsLogin() = 0;
  virtual void SetIsLogin(bool login) = 0;
  virtual Page CurrentPage() = 0;
  virtual void SetCurrentPage(Page page) = 0;
  virtual Page LastPage() = 0;
  virtual void SetLastPage(Page page) = 0;
};

}  // namespace Morvik
