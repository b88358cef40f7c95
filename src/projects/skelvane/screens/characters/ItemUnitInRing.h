#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "screens/wallet/ItemSkelvane.h"

namespace Morvik {

class DataUnitSkelvane;

// Base of the cards and portraits of the character screen. Those of one side form a ring, and each follows
// the record of its character.
class ItemUnitInRing : public ItemSkelvane, public Subscriber {
 public:
  // The ids of its neighbours.
  std::string PreUnitID, NextUnitID;

  DataUnitSkelvane* Data() const;
  // Empty without a character.
  const std::string& RefID() const { return refId_; }
  bool IsSelected() const { return selected_; }
  std::string Description() override;
  // Shows the state of the character's record.
  virtual void UpdateState() = 0;

 protected:
  // Follows this record, which may be null. Until the window links the ring, it is its own neighbour.
  void Bind(DataUnitSkelvane* unit);

  bool selected_ = false;

 private:
  Link<DataUnitSkelvane> dataUnit_;
  std::string refId_;
};

}  // namespace Morvik
