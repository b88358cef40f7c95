#pragma once

#include <cstdint>
#include <string>

#include "core/messages/ISender.h"
#include "core/messages/ISubscriber.h"

namespace Morvik {

// The network identity of a shooter's unit.
class ISync : public virtual ISender, public virtual ISubscriber {
 public:
  // Both bases have them.
  std::string Description() override = 0;
  void SetDescription(const std::string& description) override = 0;

  // This client runs the unit; it is the unit of this client's player.
  virtual bool IsLocal() = 0;
  virtual bool IsMine() = 0;
  virtual int32_t ViewID() = 0;
  virtual std::string NickName() = 0;
  virtual int32_t Team() = 0;
};

}  // namespace Morvik
