/*
 * Shows an achievement by moving the alpha of one group, which starts at 0. A BattleAchieveRequest
 * writes both texts and, if the object is active, starts Display, which runs over several frames
 * and ends with the group at 0 again.
 */
#include "screens/hud/WindowBattleAchievements.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void WindowBattleAchievements::WhenStarted() {
  Window::WhenStarted();
  ExtensionMethods::SafeSetAlpha(group, 0);
}

void WindowBattleAchievements::WhenDisabled() {
  Window::WhenDisabled();
  ExtensionMethods::SafeSetAlpha(group, 0);  // its routines end here, and nothing would fade it out
}

void WindowBattleAchievements::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::BattleAchieveRequest) return;
  // The parameters are picked by type: the string is the key of the action, the number its points,
  // so 50 reads "+50".
  ExtensionMethods::SafeSetText(action, ExtensionMethods::Translate(parameters.Get<std::string>()));
  ExtensionMethods::SafeSetText(points, engine::Text::Format("+{0}", parameters.Get<int32_t>()));
  if (object->IsActive()) Start(Display(1));
}

Routine WindowBattleAchievements::Display(float fadeIn) {
  constexpr float hold = 3, fadeOut = 3;
  // Stops at 0, so a long last frame still ends the fades at exactly 1 and 0.
  const auto lessened = [](float left) {
    return std::max(0.0f, left - engine::Client::Current().clock.Delta());
  };
  // With fadeIn 1 and frames of 0.25 s the alpha goes 0.25, 0.5, 0.75, 1.
  for (float left = fadeIn; left > 0;) {
    left = lessened(left);
    ExtensionMethods::SafeSetAlpha(group, 1 - left / fadeIn);
    co_await FrameEnd();
  }
  co_await Seconds(hold);
  for (float left = fadeOut; left > 0;) {
    left = lessened(left);
    ExtensionMethods::SafeSetAlpha(group, left / fadeOut);
    co_await FrameEnd();
  }
}

void WindowBattleAchievements::Describe(engine::Type& type) {
  type.Field("action", &WindowBattleAchievements::action);
  type.Field("points", &WindowBattleAchievements::points);
  type.Field("group", &WindowBattleAchievements::group);
}
ENGINE_TYPE(WindowBattleAchievements)

}  // namespace Morvik
