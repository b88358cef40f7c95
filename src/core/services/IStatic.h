#pragma once

#include <cstdint>
#include <string>

#include "core/messages/ISender.h"
#include "core/messages/ISubscriber.h"

namespace Morvik {

enum class StaticType : int32_t;

// A service, registered under its key. The interfaces of all services derive from this one.
class IStatic : public virtual ISender, public virtual ISubscriber {
 public:
  // The two bases share them.
  std::string Description() override = 0;
  void SetDescription(const std::string& description) override = 0;

  // An unusable service; it counts as missing.
  virtual bool IsEmpty() = 0;
  virtual Morvik::StaticType StaticType() = 0;
  // Registers it under its key, in place of any other, and removes it from there.
  virtual void SaveInstance() = 0;
  virtual void DeleteInstance() = 0;
};

}  // namespace Morvik
