#pragma once

#include <string>
#include <vector>

#include "core/services/PlainService.h"
#include "world/cameras/ICamera.h"
#include "world/cameras/ICameraSwitcher.h"

namespace Morvik {

// Goes round the cameras of a level at the press of a key, while its object is active: from a Destroy until a
// Respawn or the next level. Give it an object of its own.
class CameraSwitcher : public PlainService, public virtual ICameraSwitcher {
 public:
  std::string slotsTag = "CameraSlot";  // objects with it become cameras
  int32_t cullingMask = 0;              // of the cameras that it makes

  Morvik::StaticType StaticType() override { return StaticType::CameraSwitcher; }
  void Reaction(Message message, const Params& parameters) override;

  void AddCamera(ICamera* camera) override;
  void RemoveCamera(ICamera* camera) override;
  void FindSlots();
  void NextCamera(int32_t direction);
  // Beyond one end it takes the camera at the other.
  void SwitchCameras(int32_t index);
  void SwitchCameras(ICamera* camera);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  // -1 when it isn't listed.
  int32_t IndexOf(ICamera* camera) const;

  std::vector<Ref<ICamera>> cameras_;
  Ref<ICamera> currentCamera_;
  Ref<ICamera> mainCamera_;
};

}  // namespace Morvik
