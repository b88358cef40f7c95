/*
 * Answers ShowEmotion by creating a bubble item for a speaker and removing it after a time. Each
 * bubble has its own routine, so several can be up at once, while bubbles_ holds them together for
 * EndAll.
 */
#include "projects/hero/screens/run/PanelEmotions.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

void PanelEmotions::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void PanelEmotions::Reaction(Message message, const Params& parameters) {
  if (message != Message::ShowEmotion) return;
  if (parameters.Get<bool>()) return EndAll();
  const auto text = parameters.Get<std::string>();
  auto* sprite = parameters.Get<engine::Sprite>();
  auto* speaker = parameters.Get<engine::Transform>();
  // A time of 0 or less means showTime.
  const float time = parameters.Get<float>() > 0 ? parameters.Get<float>() : showTime;
  if (!speaker)
    DebugTools::Error(this, DebugSubject::PROG, "Error: Try to show emotion on Null parent transform!");
  // Text wins when both are given; with neither, nothing is shown.
  if (!text.empty()) {
    Start(Show(UIItemType::ItemTextEmotion, {speaker, text}, time));
  } else if (sprite) {
    Start(Show(UIItemType::ItemSpriteEmotion, {speaker, sprite}, time));
  }
}

Routine PanelEmotions::Show(UIItemType type, Params parameters, float time) {
  Ref<IUIItem> bubble = ExtensionMethods::Create(type, transform, parameters);
  bubbles_.push_back(bubble);
  co_await Seconds(time);
  // A sprite bubble destroys itself when its figure goes, so it may be gone before its time is up.
  if (bubble) bubble->DestroySelf();
  std::erase_if(bubbles_, [](const Ref<IUIItem>& other) { return !other; });
}

void PanelEmotions::EndAll() {
  // Ends the waiting routines too, as their bubbles go with the next line.
  StopAllRoutines();
  ListItem::DestroyAll(bubbles_);
}

void PanelEmotions::Describe(engine::Type& type) { type.Field("showTime", &PanelEmotions::showTime); }
ENGINE_TYPE(PanelEmotions)

}  // namespace Morvik
