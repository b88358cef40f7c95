#pragma once

#include <optional>
#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "engine/maths/Vector2.h"
#include "engine/navigation/NavigationPath.h"

namespace engine {
class Canvas;
class Group;
class Image;
class Rectangle;
class SceneObject;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IItemTutorial;
class ReferenceTutorialStep;

// Draws the current step of the main tutorial over the screen, and lifts the step's target above the
// darkening. The tutorial service advances the steps.
class PanelTutorialSkelvane : public BehaviourBase, public Subscriber {
 public:
  ReferenceGetter tutorial{ReferenceType::Tutorials, "tutorials.main"};
  std::vector<Ref<engine::Rectangle>> placerHints;  // they follow the target
  Ref<engine::Rectangle> placerChar;                // holds the guide
  Ref<engine::Image> imageChar;
  Ref<engine::Canvas> canvas;
  Ref<engine::Group> alpha;  // hides it all during a mini-game and on other pages
  std::vector<Ref<engine::TextGraphic>> texts;
  Ref<engine::TextGraphic> speech;
  Ref<engine::Rectangle> speechBack;  // optional; it covers what lies below the speech
  Ref<engine::SceneObject> leftArrow, rightArrow, darken, congratulation;
  Ref<engine::Rectangle> direction;  // points along the way to the step's target
  float distanceToDirection = 300;   // the pointer is hidden when that is nearer

  // Checks at the end of the frame, once for all changes of that frame.
  void OnChangeTutorial();
  void CheckTutorial();

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  Routine CheckAtFrameEnd();
  void ShowStep(ReferenceTutorialStep* step);
  void ShowTexts(ReferenceTutorialStep* step);
  void RaiseTarget();
  bool ArrowCoversTask() const;
  void LowerTarget();
  void ShowArrow(bool show);  // the step's own, at the target
  void AimPointer();
  // On the screen, the next steps of the player's way to the thing at which the step points.
  std::optional<engine::Vector2> WalkToTarget();

  Link<IItemTutorial> currentTutorialItem_;
  Link<ReferenceTutorialStep> currentTutorialStep_;
  engine::NavigationPath path_;  // reused, since it is looked for in each frame
  Routine pendingCheck_;
};

}  // namespace Morvik
