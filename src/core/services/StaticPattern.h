#pragma once

#include <string>

#include "core/messages/Sender.h"
#include "core/services/IStatic.h"

namespace Morvik {

// Base for a service that is no scene object. Whoever owns it calls Begin and End.
class StaticPattern : public engine::Object, public Sender, public virtual IStatic {
 public:
  // Registers it; and ends that, with its subscription to the UI service.
  void Begin();
  void End();

  bool IsEmpty() override { return false; }
  Morvik::StaticType StaticType() override;
  void SaveInstance() override;
  // Clears the key, whoever stands under it.
  void DeleteInstance() override;
  std::string Description() override { return "[StaticPattern] "; }
  void SetDescription(const std::string&) override {}
  void Reaction(Message, const Params&) override {}
};

}  // namespace Morvik
