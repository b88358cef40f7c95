#pragma once

#include "core/messages/Message.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Morvik {
class UnitControllerBase;
}  // namespace Morvik

namespace Morvik::Samples {

// Lets the first-person player on its object lie for a moment when a dead zone has killed him, and puts him
// back where he began.
class Comeback : public engine::Component {
 protected:
  void WhenStarted() override;

 private:
  Routine LieAndReturn(Link<UnitControllerBase> unit, engine::Vector3 start);
  void Tell(Message message);
};

}  // namespace Morvik::Samples
