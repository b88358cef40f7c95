#pragma once

#include <cstdint>
#include <string>

#include "core/services/IStatic.h"

namespace Morvik {

enum class PlatformType : int32_t;

// What the device and the build are, and how fast they run.
class IDevelopmentInfo : public virtual IStatic {
 public:
  // Frames a second since the start; 0 in the first second.
  virtual float AvgFPS() = 0;
  // The version of the network protocol, and that of the application.
  virtual std::string NetVersion() = 0;
  virtual std::string Version() = 0;
  virtual Morvik::PlatformType PlatformType() = 0;
  // The platform's name in download addresses.
  virtual std::string Platform() = 0;
  // A device with good graphics and enough memory.
  virtual bool IsHighTier() = 0;
  virtual void StartAVG() = 0;
  virtual void EndAVG() = 0;
};

}  // namespace Morvik
