#pragma once

#include <string>
#include <utility>

#include "core/messages/Subscriber.h"
#include "ui/pages/Page.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataSlot;
class DataSlots;
class DataTutorials;
class PanelSlots;
class PanelTrack;
class ReferenceTutorialStep;
enum class UnitState : int32_t;

// Leads the player through the tutorials: it points at what the current step is about, or lets somebody
// speak, and hears every message of the game to see when the step is done.
class PanelTutorial : public UIBase, public Subscriber {
 public:
  Ref<engine::Image> image;           // a highlight that closes in on its target
  Ref<engine::Image> imageInvisible;  // lies on the target
  Ref<engine::Image> hand;
  Ref<engine::Transform> characterPanel;
  Ref<engine::TextGraphic> text;
  Ref<engine::Button> buttonChar;
  Ref<engine::Transform> character1;
  Ref<engine::Transform> character2;
  std::string tutorialId = "tutorials.main";
  int32_t effectTutorialAttention = 1;
  int32_t closeCharacterPanel = 12;  // a sound

  void Reaction(Message message, const Params& parameters) override;
  // Makes a tutorial the current one, unless the player has completed it.
  void ChangeTutorial(std::string id);
  void OnCharacterClick();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  Routine Initialization();
  void OnUpdateTutorial();
  Routine WaitForFrame();

  bool IsPossible(const ReferenceTutorialStep& step);
  void UpdateTutorial();
  void Show(ReferenceTutorialStep* step);
  Routine ShowAgain();
  ReferenceTutorialStep* StepInSight(ReferenceTutorialStep* step);
  bool IsInSight(engine::Transform* target) const;
  engine::Transform* FindTarget(ReferenceTutorialStep* step);
  void GrantHelp(ReferenceTutorialStep* step);
  void Point(ReferenceTutorialStep* step);
  void Pulse(float scale, engine::Transform* target);
  void Slide(float scale, engine::Transform* from, engine::Transform* to);
  void Frame(engine::Transform* target);
  void Speak(ReferenceTutorialStep* step);
  void HidePointers();
  // From one place to another, or twice the same to tap it.
  using Way = std::pair<Link<engine::Transform>, Link<engine::Transform>>;
  Routine ShowWaysOut();
  Way FindWayOut();
  void FollowPair();
  void FollowHelicopter();
  Routine StayOn(Ref<engine::Transform> target);
  void ActivateScaleAnimation(bool active, float startScale);
  Routine ScaleRoutine(float startScale);
  void OnEndTweenHand();

  void FollowOthers(Message message, const Params& parameters);
  void Count(ReferenceTutorialStep* step, Message message, const Params& parameters);
  void CountCrate();
  bool CheckForTrashTutorial();
  bool CheapestUnitAvailable();
  bool IsBoardFull();

  std::pair<DataSlot*, DataSlot*> FindPair();
  DataSlot* GetItem(UnitState state, bool isHelicopter);
  DataSlot* FindTwinOnTrack();
  engine::Transform* GetUnit(UnitState state, int32_t index);
  engine::Transform* GetCheapestUnit(bool anyState);

  Link<PanelTrack> panelTrack_;
  Link<PanelSlots> panelSlots_;
  Link<DataSlots> dataSlots_;
  Link<DataTutorials> dataTutorials_;
  Link<Morvik::DataTutorial> dataTutorial_;
  bool isWaitingForMain_ = false;
  int32_t openedCrates_ = 0;              // that count when their ships can be seen
  Page page_ = Page::None;                // the last that was set
  Link<ReferenceTutorialStep> shown_;     // none while it waits for something to merge
  std::pair<DataSlot*, DataSlot*> pair_;  // at which a step about merging points
  Link<engine::Transform> helicopter_;    // where it was last; none: nowhere
  bool isNewShipComing_ = false;          // its page waits to be shown
  engine::Vector2 highlightSize_;         // around a place without a size
  Routine updateImageRoutine_;
  Routine staying_;
  Way wayOut_;
};

}  // namespace Morvik
