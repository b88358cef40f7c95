/*
 * Counts frames in windows of about one second, tells what kind of device the program runs on, and
 * writes facts about the build and the device into optional labels. WhenStarted fills the fixed
 * texts, applies `infos` and subscribes to the UI messages; EachFrame then keeps the counters and
 * the texts for RAM and FPS going. Messages arrive in Reaction, which hands cheats to OnCheat and
 * pressed buttons to OnButton. WhenStarted and OnButton both call ShowInfos, which makes the
 * labels agree with `infos`.
 */
#include "core/debug/DevelopmentInfo.h"

#include <algorithm>

#include "core/console/Cheat.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Device.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

using engine::Client;
using engine::Device;
using engine::Text;

// The answer is kept in the field, so a value that was set there beforehand wins over the device.
// IsMobile is asked before the platform: a mobile device counts as Mobile even if its platform is
// Web.
PlatformType DevelopmentInfo::PlatformType() {
  if (platformType != PlatformType::None) return platformType;
  const auto& device = Client::Current().Of<Device>();
  if (device.IsMobile()) return platformType = PlatformType::Mobile;
  return platformType =
             device.platform == engine::Platform::Web ? PlatformType::WebGL : PlatformType::Standalone;
}

std::string DevelopmentInfo::Platform() { return engine::ToText(Client::Current().Of<Device>().platform); }

// Both limits must be met: at tier 2, 3000 megabytes are too few and 3001 are enough.
bool DevelopmentInfo::IsHighTier() {
  const auto& device = Client::Current().Of<Device>();
  return device.graphicsTier >= 2 && device.memoryMegabytes > 3000;
}

void DevelopmentInfo::WhenStarted() {
  auto& device = Client::Current().Of<Device>();
  ExtensionMethods::SafeSetText(textCPU, Text::Format("{0} x{1} {2}GHz", device.processor,
                                                      device.processorCount, device.processorMegahertz));
  ExtensionMethods::SafeSetText(textGPU,
                                Text::Format("{0} {1} Mb", device.graphics, device.graphicsMegabytes));
  ExtensionMethods::SafeSetText(textVersion, version);
  ShowInfos();
  device.targetFrameRate = 60;
  device.runInBackground = runInBackground;
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void DevelopmentInfo::EachFrame() {
  // A full window is closed at the start of the next frame, before that frame is counted, so no
  // frame falls into two windows. AvgFPS divides the two sums: windows of 60 and 58 frames give
  // 118 / 2 = 59.
  if (time_ >= updateTime) {
    summFrames_ += frames_;
    summStep_++;
    frames_ = time_ = 0;
  }
  time_ += Client::Current().clock.Delta();
  frames_++;
  framesAll_++;

  if (textRAM) {
    const auto& device = Client::Current().Of<Device>();
    const Device::Heap heap = device.MeasureHeap();
    // Shifting by 20 bits divides by 1048576, which turns bytes into megabytes, the unit of the
    // third number.
    textRAM->SetText(
        Text::Format("{0}/{1}/{2}", heap.used >> 20, heap.reserved >> 20, device.memoryMegabytes));
  }
  // Written at every 20th frame, from the current window alone: 30 frames in 0.5 seconds show
  // 60.00. While the game's clock stands still time_ may be 0, and the check prevents a division
  // by it.
  if (textFPS && framesAll_ % 20 == 0 && time_ > 0) textFPS->SetText(Text::Format("{0:f2}", frames_ / time_));
}

void DevelopmentInfo::Reaction(Message message, const Params& parameters) {
  if (message == Message::Cheat) OnCheat(parameters);
  if (message == Message::Button && parameters.Get<ButtonMode>() == ButtonMode::Down) {
    OnButton(parameters.Get<ButtonKey>());
  }
}

void DevelopmentInfo::OnCheat(const Params& parameters) {
  const float number = parameters.Get<float>();
  if (parameters.Get<Cheat>() == Cheat::TimeScale) Client::Current().clock.SetScale(number);
  // TimeScale is done by now and needs no id; only Resources reads one.
  if (parameters.Get<Cheat>() != Cheat::Resources) return;
  const auto id = parameters.Get<std::string>();
  auto* resource = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id);
  if (!resource) return engine::Log::Warning(Text::Format("The player has no resource '{0}'", id));
  resource->Set(double{number});
}

void DevelopmentInfo::OnButton(ButtonKey key) {
  constexpr std::pair<ButtonKey, DevelopmentInfoType> switches[] = {
      {ButtonKey::F8, DevelopmentInfoType::Version},
      {ButtonKey::F9, DevelopmentInfoType::FPS},
      {ButtonKey::F10, DevelopmentInfoType::Ping},
      {ButtonKey::F11, DevelopmentInfoType::CPUInfo}};
  for (auto [button, info] : switches) {
    if (button != key) continue;
    // std::erase returns how many entries it took out. With 0 the label was hidden, so its entry
    // is added; otherwise it is now hidden, even if `infos` held the entry twice.
    if (std::erase(infos, info) == 0) infos.push_back(info);
    ShowInfos();
  }
}

void DevelopmentInfo::ShowInfos() {
  auto show = [&](engine::TextGraphic* label, DevelopmentInfoType info) {
    if (label) label->SetEnabled(std::ranges::count(infos, info) > 0);
  };
  show(textVersion, DevelopmentInfoType::Version);
  show(textPing, DevelopmentInfoType::Ping);
  show(textFPS, DevelopmentInfoType::FPS);
  show(textCPU, DevelopmentInfoType::CPUInfo);
  show(textGPU, DevelopmentInfoType::GPUInfo);
  show(textRAM, DevelopmentInfoType::Ram);
}

void DevelopmentInfo::Describe(engine::Type& type) {
  type.Field("platformType", &DevelopmentInfo::platformType);
  type.Field("version", &DevelopmentInfo::version);
  type.Field("netVersion", &DevelopmentInfo::netVersion);
  type.Field("infos", &DevelopmentInfo::infos);
  type.Field("textVersion", &DevelopmentInfo::textVersion);
  type.Field("textPing", &DevelopmentInfo::textPing);
  type.Field("textFPS", &DevelopmentInfo::textFPS);
  type.Field("textCPU", &DevelopmentInfo::textCPU);
  type.Field("textGPU", &DevelopmentInfo::textGPU);
  type.Field("textRAM", &DevelopmentInfo::textRAM);
  type.Field("targetFrameRate", &DevelopmentInfo::targetFrameRate);
  type.Field("runInBackground", &DevelopmentInfo::runInBackground);
}

ENGINE_TYPE(DevelopmentInfo)

}  // namespace Morvik
