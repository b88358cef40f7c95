#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "data/saves/SaveKey.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Toggle;
}

namespace Morvik {

class SaveParameter;

// A choice of one among toggles, which the device remembers. Each toggle needs a ToggleReactor.
class ToggleContainer : public UIBase, public SenderAndSubscriber {
 public:
  std::vector<Ref<engine::Toggle>> toggles;  // none: all below it
  Message message = Message::None;           // sent to everybody with the index of the choice
  SaveKey saveKey = SaveKey::None;
  int32_t current = 0;

  void Reaction(Message, const Params&) override {}
  std::string Description() override { return "[ToggleContainer] " + object->name; }

  // Joins the toggles into one group, and loads.
  void ReInit();
  // Takes the toggle as the choice if it is on; saves and announces the choice in any case.
  void Select(int32_t index);
  virtual void Load();
  virtual void Save();
  virtual void SelectToggle(int32_t index) { Event(message, {index}); }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

  // Under which the choice is saved.
  SaveParameter* Parameter();
  void SetParameter(SaveParameter* parameter);

 private:
  Ref<SaveParameter> parameter_;
};

}  // namespace Morvik
