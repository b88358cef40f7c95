#pragma once

#include "units/controllers/UnitControllerBase.h"

namespace engine {
class Body;
}  // namespace engine

namespace Morvik {

// A ship on a body: it pushes forward while the stick is held, and once it is under way turns to where that
// points. It reads one message for each axis.
class ShipController : public UnitControllerBase {
 public:
  // The player's own becomes the current unit.
  void SetIsMine(bool mine) override;
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenStarted() override;
  void EachStep() override;

 private:
  Link<engine::Body> rigidbody_;
};

}  // namespace Morvik
