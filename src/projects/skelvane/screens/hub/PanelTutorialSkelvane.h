#pragma once

#include <array>
#include <optional>
#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "engine/maths/Vector2.h"
#include "projects/skelvane/screens/markers/WayAhead.h"

namespace engine {
class Canvas;
class Group;
class Image;
class Rectangle;
class SceneObject;
class TextGraphic;
class Transform;
}  // namespace engine

namespace Morvik {

class IInterestPointAI;
class IItemTutorial;
class ReferenceTutorialStep;
class WayTrail;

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
  Ref<WayTrail> trail;               // shows more of that way
  float distanceToDirection = 300;   // from the player; the pointer is hidden when that is nearer

  // Checks at the end of the frame, once for all changes of that frame.
  void OnChangeTutorial();
  void CheckTutorial();
  // What nothing else should cover. Some of them may be hidden.
  std::array<engine::Transform*, 6> Parts() const;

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
  bool IsAtTarget() const;
  bool IsAroundCorner();
  bool ArrowCoversTask() const;
  void LowerTarget();
  void ShowArrow(bool show);  // the step's own, at the target
  float Opacity();
  void AimPointer();
  engine::Vector2 PlaceOfPlayer() const;
  void ChooseNearest();
  IInterestPointAI* Target() const;
  // The player's way to the thing at which the step points. None without one.
  const engine::NavigationPath* WalkToTarget();

  Link<IItemTutorial> currentTutorialItem_;
  Link<ReferenceTutorialStep> currentTutorialStep_;
  WayAhead way_;
  float nextChoice_ = 0;
  float pageHidden_ = 0;  // when the page of the target was last hidden
  Routine pendingCheck_;
};

}  // namespace Morvik
