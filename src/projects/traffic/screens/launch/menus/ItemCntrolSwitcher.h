/*
 * Declares two controls that are bound to a record through a ReferenceGetter and keep no copy of
 * its value. Both redraw from the record on enabling as well as on its changes.
 */
#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"
#include "engine/maths/Color.h"

namespace engine {
class Button;
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataBool;

// Chooses a way to drive. All buttons over one record show which is chosen.
class ItemCntrolSwitcher : public engine::Component {
 public:
  ReferenceGetter longControlVersion;
  // Left at -1, the button lights up only for a record that holds -1.
  int64_t curentVersion = -1;  // that this button stands for
  Ref<engine::Image> imageIcon;
  Ref<engine::TextGraphic> textLabel;
  // Tints the icon and the label alike; the background changes its sprite instead.
  engine::Color colorOn = engine::Color::Black();
  engine::Color colorOff = engine::Color::White();
  Ref<engine::Image> imageBG;
  Ref<engine::Sprite> spriteOn, spriteOff;
  Ref<engine::Button> buttonSelect;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  // Brings the look in line with the record even if no change is reported afterwards.
  void WhenEnabled() override { UpdateState(); }
  void WhenDestroyed() override;

 private:
  void OnSelectCurrent();
  void UpdateState();
};

// Turns an option on and off.
class ItemBoolCwitcher : public BehaviourBase, public Subscriber {
 public:
  ReferenceGetter boolData;
  Ref<engine::Image> imageState;
  Ref<engine::Sprite> spriteOn, spriteOff;
  Ref<engine::Button> buttonSwitch;
  Ref<engine::TextGraphic> textState;
  // Keys for translation, not the texts themselves.
  std::string stringBoolOnKey, stringBoolOffKey;

  DataBool* Data();
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override { UpdateState(); }
  void WhenDestroyed() override;

 private:
  void OnSwitch();
  void UpdateState();
};

}  // namespace Morvik
