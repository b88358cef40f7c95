/*
 * Draws a row of attempt marks, one for each state in the list given to UpdateAttempts. The panel
 * creates marks as they are needed and uses them again in later calls, while each mark picks its
 * own sprite and colour in SetState. Without a list it reports an error and fills the row with
 * random states.
 */
#include "projects/traffic/screens/launch/run/PanelAttemps.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"

namespace Morvik {

void ItemAttempt::WhenCreated() {
  UTItem::WhenCreated();
  // Gives a new mark a defined look until the panel sets its state.
  SetState(ObjectState::None);
}

void ItemAttempt::SetState(ObjectState state) {
  // States other than Completed and Fail get the look of an attempt not made yet.
  const bool isWon = state == ObjectState::Completed, isLost = state == ObjectState::Fail;
  ExtensionMethods::SafeSetSprite(imageState, isWon    ? spriteAttemptComplete
                                              : isLost ? spriteAttemptFail
                                                       : spriteAttemptNone);
  ExtensionMethods::SafeSetColor(imageState, isWon    ? colorAttemptComplete
                                             : isLost ? colorAttemptFail
                                                      : colorAttemptNone);
}

void ItemAttempt::Describe(engine::Type& type) {
  type.Field("imageState", &ItemAttempt::imageState);
  type.Field("spriteAttemptNone", &ItemAttempt::spriteAttemptNone);
  type.Field("colorAttemptNone", &ItemAttempt::colorAttemptNone);
  type.Field("spriteAttemptComplete", &ItemAttempt::spriteAttemptComplete);
  type.Field("colorAttemptComplete", &ItemAttempt::colorAttemptComplete);
  type.Field("spriteAttemptFail", &ItemAttempt::spriteAttemptFail);
  type.Field("colorAttemptFail", &ItemAttempt::colorAttemptFail);
}
ENGINE_TYPE(ItemAttempt)

void PanelAttemps::UpdateAttempts(const std::vector<ObjectState>* states) {
  // The list's size replaces the configured count and stays: after a list of 5, a call without one
  // draws 5 marks.
  if (states) attemptsCount = static_cast<int32_t>(states->size());
  // An empty list ends here and leaves the marks already drawn as they were.
  if (attemptsCount < 1) return;
  if (!states)
    DebugTools::Error(this, DebugSubject::DEV1,
                      "[PanelAttempts] {0} Get Null List<ObjectStates> for Attempts. Added random states",
                      object->name);
  for (size_t i = 0; i < static_cast<size_t>(attemptsCount); i++) {
    // Since i grows by one at a time, a single new mark is enough to make index i valid.
    if (i >= attemptsItems_.size())
      attemptsItems_.emplace_back(
          ExtensionMethods::Create<ItemAttempt>(UIItemType::ItemAttempt, rectAttemptsItems));
    // The random states are None or Completed, so a row drawn without a list never shows a lost
    // attempt.
    const ObjectState state = states                       ? (*states)[i]
                              : ExtensionMethods::_50x50() ? ObjectState::None
                                                           : ObjectState::Completed;
    // A mark that couldn't be created keeps its empty place in the list, so the later ones still
    // match their states.
    if (attemptsItems_[i]) attemptsItems_[i]->SetState(state);
  }
}

void PanelAttemps::Describe(engine::Type& type) {
  type.Field("rectAttemptsItems", &PanelAttemps::rectAttemptsItems);
  type.Field("attemptsCount", &PanelAttemps::attemptsCount);
}
ENGINE_TYPE(PanelAttemps)

}  // namespace Morvik
