#pragma once

#include <string>

#include "core/messages/ISender.h"
#include "core/messages/ISubscriber.h"
#include "core/services/IStatic.h"

namespace RUDevuz {
class UTTextBoxPage;
}

namespace Morvik {

// Where text boxes get the pages that they don't know yet.
class IPedia : public virtual IStatic, public virtual ISender, public virtual ISubscriber {
 public:
  // False, and no page, for an unknown id.
  virtual bool GetPediaItem(const std::string& id, RUDevuz::UTTextBoxPage*& page) = 0;
};

}  // namespace Morvik
