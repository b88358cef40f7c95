#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Enum.h"

namespace engine {

ENGINE_ENUM(Platform, int32_t, Linux, Windows, Android, IOS, Web)

// What a client knows of the device that it runs on, and does with it: Client::Current().Of<Device>(). It
// begins as an imaginary device that is the same on every machine, and each field may be set. Its actions are
// only noted until it is connected to the real one.
class Device {
 public:
  Device();

  bool isPlaying = true;  // false while a tool works on the content: then services stay unregistered
  bool isEditor = false;  // the client runs inside such a tool
  bool isDevelopmentBuild;
  bool hasInternet = true;
  engine::Platform platform = Platform::Linux;
  bool IsMobile() const { return platform == Platform::Android || platform == Platform::IOS; }

  std::string product = "Morvik";
  std::string version = "1.0";
  // 32 digits that stay the same as long as the data folder does.
  const std::string& Id();
  void SetId(std::string id) { id_ = std::move(id); }

  // The number by which players' choices are stored: 0 to 42 in the order of their English names, but for the
  // last three: simplified and traditional Chinese, and unknown ones.
  int32_t language = english;
  static constexpr int32_t english = 10;
  // Of a locale such as "ru_RU.UTF-8".
  static int32_t LanguageOf(std::string_view locale);

  std::string processor = "Processor";
  int32_t processorCount = 8;
  int32_t processorMegahertz = 2000;
  int32_t memoryMegabytes = 4096;
  std::string graphics = "Software";
  int32_t graphicsMegabytes = 1024;
  int32_t graphicsTier = 2;  // 1 to 3, the fastest
  struct Heap {
    int64_t used, reserved;  // bytes
  };
  Heap MeasureHeap() const;

  std::vector<std::string> qualityLevels = {"Low", "High"};
  int32_t Quality() const { return quality_; }
  void SetQuality(int32_t level);  // clamped

  // Wishes of the client; who runs its frames obeys them.
  int32_t targetFrameRate = 60;  // 0 or below: the usual one
  bool runInBackground = false;

  void SetNeverSleep(bool never);
  void SetClipboard(std::string text);
  std::string Clipboard() const;
  // Shows a page in the system's browser. Only for http and https; false for anything else.
  bool OpenAddress(const std::string& address);
  // For so many milliseconds; or in a pattern of pauses and pulses in turn, from `repeat` on again and again,
  // unless that is -1.
  void Vibrate(int64_t milliseconds) { Vibrate({0, milliseconds}, -1); }
  void Vibrate(std::vector<int64_t> pattern, int32_t repeat);

  // What was asked for so far, the last hundred of each.
  struct Vibration {
    std::vector<int64_t> pattern;
    int32_t repeat;
  };
  const std::vector<Vibration>& Vibrations() const { return vibrations_; }
  const std::vector<std::string>& OpenedAddresses() const { return openedAddresses_; }

  // Takes the figures of the real device, and acts on it from now on. For a client that a person plays.
  void Connect();

 private:
  std::string id_;
  int32_t quality_ = 1;
  bool isConnected_ = false;
  std::string clipboard_;
  std::vector<Vibration> vibrations_;
  std::vector<std::string> openedAddresses_;
};

}  // namespace engine
