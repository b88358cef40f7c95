/*
 * Shows the map, the progress and a chain of tips while a battle loads. ToBattle opens the chain
 * with GetTip; each SendTip that brings a tip shows it and starts a wait for its reading time,
 * after which the next GetTip goes out. isOnScreen_ keeps the chain going until the progress has
 * passed 0.95.
 */
#include "screens/start/WindowLoading.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/levels/ReferenceSceneBase.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/tips/ITipEntity.h"
#include "world/maps/DataSceneBase.h"

namespace Morvik {

void WindowLoading::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::ToBattle) BeginLoad(parameters.Get<DataSceneBase>());
  if (message == Message::LevelLoading) ShowProgress(parameters.Get<float>());
  if (message == Message::SendTip) ShowTip(parameters.Get<ITipEntity>());
}

void WindowLoading::BeginLoad(DataSceneBase* sceneData) {
  isOnScreen_ = true;  // first: the tip comes inside the call that asks for it
  Event(Message::GetTip, {true});
  auto* map = sceneData ? sceneData->Reference() : nullptr;
  // Without a map the title, picture and progress stay as they were, though a tip has been asked
  // for already.
  if (!map) return;
  ExtensionMethods::SafeSetSprite(mapImage, map->Icon());
  const std::string name = map->GetString({"name"});
  ExtensionMethods::SafeSetText(title, name.empty()
                                           ? ExtensionMethods::Translate("iConnection")
                                           : engine::Text::ToUpper(ExtensionMethods::Translate(name)));
  ShowProgress(0);
}

void WindowLoading::ShowProgress(float progress) {
  ExtensionMethods::SafeSetFill(percentImage, progress);
  // Rounded to two places before it becomes a percentage: 0.456 gives 0.46 and shows as "46%".
  ExtensionMethods::SafeSetText(percentText,
                                engine::Text::Fixed(ExtensionMethods::Round(progress, 2) * 100, 0) + "%");
  // At exactly 0.95 tips still go on. Clearing the flag stops no wait: one that is running may
  // still ask for a tip, which is shown but starts no new wait.
  if (progress > 0.95f) isOnScreen_ = false;
}

void WindowLoading::ShowTip(ITipEntity* advice) {
  if (!advice) return;
  ExtensionMethods::SafeSetText(tip, ExtensionMethods::Translate(advice->Title()));
  // Ends the wait of the tip before, so that two chains never ask side by side.
  nextTip_.Stop();
  if (isOnScreen_ && object->IsActive()) Start(AskForTipAfter(advice->TimeToReading()), &nextTip_);
}

Routine WindowLoading::AskForTipAfter(float seconds) {
  co_await Seconds(seconds);
  Event(Message::GetTip, {true});
}

void WindowLoading::Describe(engine::Type& type) {
  type.Field("title", &WindowLoading::title);
  type.Field("tip", &WindowLoading::tip);
  type.Field("percentText", &WindowLoading::percentText);
  type.Field("percentImage", &WindowLoading::percentImage);
  type.Field("mapImage", &WindowLoading::mapImage);
}
ENGINE_TYPE(WindowLoading)

}  // namespace Morvik
