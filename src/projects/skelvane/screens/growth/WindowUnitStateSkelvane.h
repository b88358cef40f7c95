#pragma once

#include <string>

#include "core/messages/Message.h"
#include "data/references/ReferenceGetter.h"
#include "projects/skelvane/screens/frame/ClosingThroughView.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Font;
class Slider;
class TextGraphic;
class TextInput;
}  // namespace engine

namespace Morvik {

// The player's profile: his rank, his id, and his name, which he can change.
class WindowUnitStateSkelvane : public ClosingThroughView<WindowSkelvane> {
 public:
  Ref<engine::TextGraphic> textUserLevel, textUserProgressVals;
  Ref<engine::Slider> sliderUserProgress;
  Ref<engine::Button> buttonGameCenter, buttonGooglePlay;  // the platform decides which one is shown
  Ref<engine::TextGraphic> userIDText;
  Ref<engine::Button> buttonCopyUserID;
  Ref<UTView> copiedView;             // says that the id was copied
  Ref<engine::TextInput> inputField;  // its `changed` calls OnTextChanged
  int32_t userNameMinCharacters = 3;
  Ref<engine::Button> buttonContinue, buttonCancel;  // keep the new name, and restore the stored one
  Ref<engine::TextGraphic> buttonCaption;            // of the first, in one of these fonts
  Ref<engine::Font> enabledButtonFont, disabledButtonFont;
  ReferenceGetter userNameString, userIDString;

  void Reaction(Message message, const Params& parameters) override;
  void OnTextChanged();
  // Removes the spaces around the name.
  void ClearSpaces();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void ProcessClose(const Params& parameters) override;

 private:
  // The stored name as the other pages show it. The field begins with it, and only another text is saved.
  std::string ShownName();
  bool IsChangeable();
  void UpdateData();
  void UpdateUserProgress();
  void CheckUsername();
  void ContinueButtonClick();
  void OnReturnName();
  void OnCopyIDToBuffer();
  void OnViewEventsEnd(UTView* ended, UIAnimationEvent event);
  void Check(engine::Faults& faults);
};

}  // namespace Morvik
