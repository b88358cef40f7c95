#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/debug/DevelopmentInfoType.h"
#include "core/debug/IDevelopmentInfo.h"
#include "core/debug/PlatformType.h"
#include "core/services/StaticBehaviour.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

enum class ButtonKey : int32_t;

// Knows the build and the device, measures the frame rate and shows all this in the labels that it is given.
// It also carries out the console's commands Resources and TimeScale.
class DevelopmentInfo : public StaticBehaviour, public virtual IDevelopmentInfo {
 public:
  Morvik::PlatformType platformType = PlatformType::None;  // None: as the device says
  std::string version = "0.01.00221";
  std::string netVersion = "0.01.00221";
  // Whose labels are seen. The buttons F8 to F11 switch the version, FPS, ping and processor.
  std::vector<DevelopmentInfoType> infos = {DevelopmentInfoType::FPS, DevelopmentInfoType::Version,
                                            DevelopmentInfoType::Ping, DevelopmentInfoType::CPUInfo,
                                            DevelopmentInfoType::GPUInfo};
  Ref<engine::TextGraphic> textVersion, textPing, textFPS, textCPU, textGPU, textRAM;  // each may be none
  int32_t targetFrameRate = 60;  // not read: every game asks for 60
  bool runInBackground = false;

  Morvik::StaticType StaticType() override { return StaticType::DevelopmentInfo; }
  void Reaction(Message message, const Params& parameters) override;

  float AvgFPS() override { return summStep_ > 0 ? summFrames_ / static_cast<float>(summStep_) : 0; }
  std::string NetVersion() override { return netVersion; }
  std::string Version() override { return version; }
  Morvik::PlatformType PlatformType() override;
  std::string Platform() override;
  bool IsHighTier() override;
  // The average goes on whatever these say.
  void StartAVG() override { calculateAVG_ = true; }
  void EndAVG() override { calculateAVG_ = false; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  static constexpr float updateTime = 1;  // seconds of game time in one window of measuring

  void OnButton(ButtonKey key);
  void OnCheat(const Params& parameters);
  void ShowInfos();

  float summFrames_ = 0;  // of all completed windows
  int32_t summStep_ = 0;  // their number
  float frames_ = 0;      // of the current window
  float time_ = 0;
  int64_t framesAll_ = 0;
  bool calculateAVG_ = false;
};

}  // namespace Morvik
