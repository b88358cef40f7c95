#pragma once

#include "core/services/BehaviourBase.h"
#include "projects/skelvane/map/ITerms.h"

namespace Morvik {

class EscapeFunicularManager;

// On what the funicular's kiosk sells. In its texts, {0} is how many coins the player has, {1} is the price,
// and {2} says when the kiosk opens or closes.
class KioskTerms : public BehaviourBase, public virtual ITerms {
 public:
  Ref<EscapeFunicularManager> kiosk;

  std::string Lack() override;
  float Wait() override;
  std::string Fill(const std::string& text) override;

  static void Describe(engine::Type& type);

 private:
  int32_t Price() const;
};

}  // namespace Morvik
