/*
 * Shows the name and picture of the map that loads, its progress, and random tips in an endless
 * routine. A showing resets the slider, keeps the record from the request and has UpdateData fill
 * in the rest. StartHelpers is the one place that starts the tips, and it may be called again at
 * will, because it stops the running routine first. Disabling the window stops the tips as well.
 */
#include "screens/start/WindowPreLoadingScreen.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/levels/ReferenceSceneBase.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Slider.h"
#include "world/maps/DataSceneBase.h"

namespace Morvik {

void WindowPreLoadingScreen::WhenStarted() {
  Window::WhenStarted();
  StartHelpers();
}

void WindowPreLoadingScreen::WhenDisabled() {
  Window::WhenDisabled();
  helpers_.Stop();
}

void WindowPreLoadingScreen::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::LoadingProgress || message == Message::LevelLoading)
    LoadingProgress(parameters.Get<float>());
}

void WindowPreLoadingScreen::LoadingProgress(float progress) {
  ExtensionMethods::SafeSetValue(loadingProgressSlider, progress);
}

void WindowPreLoadingScreen::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  ExtensionMethods::SafeSetValue(loadingProgressSlider, 0);
  sceneData = parameters.Get<DataSceneBase>();
  UpdateData();
}

void WindowPreLoadingScreen::UpdateData() {
  // Comes before the test for a map, so tips run even for a request without one; name and picture
  // then stay as they were.
  StartHelpers();
  auto* map = sceneData ? sceneData->Reference() : nullptr;
  if (!map) return;
  const std::string name = ExtensionMethods::Translate(map->Name());
  ExtensionMethods::SafeSetText(mapName, name);
  ExtensionMethods::SafeSetText(mapNameBack, name);
  ExtensionMethods::SafeSetSprite(backImage, map->Icon());
}

void WindowPreLoadingScreen::StartHelpers() {
  // ShowHelpers relies on this test: it draws a random key without checking that there is one.
  // Where the test fails, the message is hidden too.
  const bool hasTips = helperMessage && !helperMessageKeys.empty() && object->IsActive() && IsEnabled();
  ExtensionMethods::SafeSetGOstate(helperMessage, hasTips);
  helpers_.Stop();
  if (hasTips) Start(ShowHelpers(), &helpers_);
}

Routine WindowPreLoadingScreen::ShowHelpers() {
  constexpr float secondsPerCharacter = 0.6f;
  // Has no end of its own; it runs until helpers_ is stopped.
  while (true) {
    const std::string tip = ExtensionMethods::Translate(ExtensionMethods::RandomElement(helperMessageKeys));
    ExtensionMethods::SafeSetText(helperMessage, tip);
    // Longer tips stay longer, measured on the translated text: 20 characters stay for 12 seconds.
    // The same tip may come twice in a row, as nothing keeps the last one.
    co_await Seconds(secondsPerCharacter * static_cast<float>(engine::Text::Length(tip)));
  }
}

void WindowPreLoadingScreen::Describe(engine::Type& type) {
  type.Field("loadingProgressSlider", &WindowPreLoadingScreen::loadingProgressSlider);
  type.Field("backImage", &WindowPreLoadingScreen::backImage);
  type.Field("helperMessage", &WindowPreLoadingScreen::helperMessage);
  type.Field("helperMessageKeys", &WindowPreLoadingScreen::helperMessageKeys);
  type.Field("mapName", &WindowPreLoadingScreen::mapName);
  type.Field("mapNameBack", &WindowPreLoadingScreen::mapNameBack);
}
ENGINE_TYPE(WindowPreLoadingScreen)

}  // namespace Morvik
