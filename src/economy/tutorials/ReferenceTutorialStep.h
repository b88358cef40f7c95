#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/messages/Message.h"
#include "data/references/ReferenceBase.h"
#include "data/references/ReferenceCollectionOf.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "ui/pages/Page.h"

namespace Morvik {

// One step of a tutorial: what completes it, and how a game's panel shows it. Its order is its place.
class ReferenceTutorialStep : public ReferenceBase {
 public:
  // It is complete when the message was sent, or the page shown, `count` times.
  Message message = Message::None;
  Page page = Page::None;
  int64_t count = 1;
  // Its message or page also counts during earlier steps, and leads past this one.
  bool forceChangeStep = false;
  // Where a restart resumes once it is complete; -1: at the next step.
  int64_t stepToSave = -1;
  // Of the game, while it is the current step.
  float timeScale = 1;

  // The rest is for the panels. What it points at: the id of an ItemTutorial, or the name of an object.
  std::string item;
  // Of the highlight; 0 hides the hand.
  float scale = 1;
  bool getCase = false;
  bool findUnit = false;
  bool findBox = false;
  bool merge = false;
  bool character = false;
  bool putIntoWay = false;
  bool showHand = true;
  bool quickTransition = false;
  bool hiddenStep = false;  // HiddenStep goes by the tag
  std::vector<std::string> tags;
  engine::Vector2 charPos;
  engine::Vector3 charScale = {1, 1, 1};
  engine::Vector2 hintOffset;
  engine::Vector2 speechPos;

  int64_t Level() const { return order; }
  engine::Vector3 HintOffset() const { return {hintOffset.x, hintOffset.y, 0}; }
  engine::Vector3 SpeechPos() const { return {speechPos.x, speechPos.y, 0}; }

  bool HasTag(std::string_view tag) const;
  bool ShowDirection() const { return HasTag("ShowDirection"); }
  bool Congratulation() const { return HasTag("Congratulation"); }
  bool ShowChar() const { return HasTag("ShowChar"); }
  bool HiddenStep() const { return HasTag("Hidden"); }
  bool LeftArrow() const { return HasTag("LeftArrow"); }
  bool HideDarken() const { return HasTag("HideDarken"); }
  // The messages of the input service count too.
  bool SubscribeToInput() const { return HasTag("SubscribeToInput"); }
  bool ShowHand() const { return showHand || HasTag("ShowHand"); }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceTutorialSteps : public ReferenceCollectionOf<ReferenceTutorialStep> {
 public:
  // By their order, which they get here at the latest.
  const engine::Map<int64_t, Ref<ReferenceTutorialStep>>& ItemsByLevel();

  void Save(const References& list) override;
  void Deserealize(Dictionary* dictionary) override;

 private:
  void Number();

  engine::Map<int64_t, Ref<ReferenceTutorialStep>> itemsByLevel_;
};

}  // namespace Morvik
