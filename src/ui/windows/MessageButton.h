#pragma once

#include <string>

#include "core/adapters/EventTypes.h"
#include "engine/maths/Color.h"
#include "media/sound/SoundGetter.h"

namespace Morvik {

// One button of a message box.
class MessageButton : public engine::Object {
 public:
  engine::Color colorBG{0, 1, 0, 1};
  engine::Color labelTextColor{1, 1, 1, 1};
  // A resource path, and a text key.
  std::string icon;
  std::string text = "message.compensation.button";
  // None is silent.
  Ref<SoundGetter> sound;
  // Authored callbacks run first, then the sound plays, then those run that code has added.
  OnVoidEvent onClick;

  MessageButton();
  MessageButton(std::string text, SoundGetter* sound, const engine::Color& colorBG,
                const engine::Color& textColor, std::string icon);

  const std::string& Icon() const { return icon; }
  void SetIcon(const std::string& path) { icon = path; }
  const std::string& Text() const { return text; }
  void SetText(const std::string& key) { text = key; }
  engine::Color ColorBG() const { return colorBG; }
  void SetColorBG(const engine::Color& color) { colorBG = color; }
  engine::Color LabelTextColor() const { return labelTextColor; }
  void SetLabelTextColor(const engine::Color& color) { labelTextColor = color; }
  SoundGetter* Sound() const { return sound; }
  void SetSound(SoundGetter* value) { sound = value; }
  OnVoidEvent& OnClick() { return onClick; }
  void OnClickReaction();

  static void Describe(engine::Type& type);

 private:
  // Stands in `onClick` for the button, which its own list would keep alive for ever.
  Ref<engine::Object> listener_ = New<engine::Object>();
};

}  // namespace Morvik
