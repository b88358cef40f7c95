/*
 * Sends pulses to the device's vibrator if the platform is Android and the player's option, once
 * known, is on. A list of patterns is played by a coroutine that asks for a single pulse at each
 * step, so a change of the option takes effect in the middle of it. The overload with a repeat
 * hands its whole pattern to the device and checks the option just once.
 */
#include "media/vibration/VibrationSystem.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataBool.h"
#include "engine/device/Device.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"

namespace Morvik {

void VibrationSystem::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::ProfileCommon, this);
  ExtensionsBase::AddSubscriber(StaticType::UI,
                                this);  // the backend tells there that it has loaded the profile
}

void VibrationSystem::Reaction(Message message, const Params&) {
  if (message == Message::ProfileLoaded)
    option_ = ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, dataBoolId);
}

void VibrationSystem::Vibrate(int64_t milliseconds) {
  if (MayVibrate())
    engine::Client::Current().Of<engine::Device>().Vibrate(std::max<int64_t>(milliseconds, 30));
}

void VibrationSystem::Vibrate(const std::vector<VibroPattern>& patterns) {
  if (patterns.empty()) return Vibrate(100);
  pattern_.Stop();
  Start(PlayPattern(patterns), &pattern_);
}

void VibrationSystem::Vibrate(std::vector<int64_t> pattern, int32_t repeat) {
  if (MayVibrate()) engine::Client::Current().Of<engine::Device>().Vibrate(std::move(pattern), repeat);
}

bool VibrationSystem::MayVibrate() const {
  return (!option_ || option_->Value()) &&
         engine::Client::Current().Of<engine::Device>().platform == engine::Platform::Android;
}

// Takes the list by value, since the coroutine outlives the call and the caller's list may be gone
// by then.
Routine VibrationSystem::PlayPattern(std::vector<VibroPattern> steps) {
  for (VibroPattern step : steps) {
    co_await Seconds(step.Pause / 1000);
    // A Length of 20 gives a pulse of 30 ms, the minimum, but the wait after it is still 20 ms.
    Vibrate(engine::Maths::ToInt64(step.Length));
    co_await Seconds(step.Length / 1000);
  }
}

void VibrationSystem::Describe(engine::Type& type) { type.Field("dataBoolId", &VibrationSystem::dataBoolId); }
ENGINE_TYPE(VibrationSystem)

}  // namespace Morvik
