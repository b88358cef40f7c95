/*
 * Shows the gold, the score, the best score and the progress of the stage, and chooses by the
 * messages it gets which points are visible. Starting and each showing refresh everything; in
 * between, events of the game controller refresh score and progress. The numbers are read from the
 * controller or the data at that moment, not kept here.
 */
#include "projects/hero/screens/hub/WindowMainMenu.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Slider.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/world/IGameController.h"
#include "screens/wallet/ItemResource.h"
#include "ui/lists/UIItemType.h"

namespace Morvik::HERO {

void WindowMainMenu::WhenStarted() {
  Window::WhenStarted();
  // Without a controller there is nothing to listen to, and score and progress keep what they
  // show.
  if (IGameController* game = HeroScreens::GameController()) {
    game->OnChangedStageProgress().Add(this, &WindowMainMenu::UpdateProgress);
    game->OnChangedScore().Add(this, &WindowMainMenu::UpdateCurrent);
  }
  // Until a message says otherwise, the best score is visible and the current one hidden.
  ShowPoints(false, true);
  UpdateData();
}

void WindowMainMenu::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  UpdateData();
}

void WindowMainMenu::UpdateData() {
  // This runs at the start and again at each showing, so the id is looked up first; otherwise each
  // showing would add another item for the same resource.
  if (auto* gold = goldResource.GetData<DataResource>(); gold && !items_.contains(gold->Id()))
    Start(CreateResourceItem(gold, 3));
  UpdateBest();
  // The zeros are placeholders: both methods ignore their argument and ask the controller.
  UpdateCurrent(0);
  UpdateProgress(0);
}

Routine WindowMainMenu::CreateResourceItem(Ref<DataResource> resource, int32_t index) {
  const Params parameters(std::initializer_list<Value>{resource, index});
  // Entered under its id before the wait below, so a refresh during that wait finds it and adds no
  // second one.
  items_.set(resource->Id(), ExtensionMethods::Create<ItemResource>(UIItemType::ItemResource,
                                                                    resourceItemsPlacer, parameters));
  // The background stays off until the end of the frame in which the item is added. Without the
  // wait the two switches would follow each other at once.
  ExtensionMethods::SafeSetGOstate(bGImageGO, false);
  co_await FrameEnd();
  ExtensionMethods::SafeSetGOstate(bGImageGO, true);
}

// The events tell a value that the controller has too.

void WindowMainMenu::UpdateProgress(float) {
  if (IGameController* game = HeroScreens::GameController())
    ExtensionMethods::SafeSetValue(progressSlider, game->StageProgress());
}

void WindowMainMenu::UpdateCurrent(int64_t) {
  if (IGameController* game = HeroScreens::GameController())
    ExtensionMethods::SafeSetText(curPoints, std::to_string(game->Score()));
}

void WindowMainMenu::UpdateBest() {
  auto* best = scoreBestLong.GetData<DataLong>();
  if (!best || !bestPoints) return;
  bestPoints->SetText(std::to_string(best->Value()));
  constexpr float size = 1.3f, time = 0.05f;
  // A refresh can come while the text is still pulsing. Stopping that first keeps two tweens from
  // driving the same scale, and the new one starts from a scale of one rather than from wherever
  // the old one was, then swells to 1.3.
  TweenExtensions::StopAllTweens(bestPoints->transform);
  TweenExtensions::TweenScale(bestPoints->transform, {}, engine::Vector3::One(),
                              engine::Vector3::One() * size, time, TweenMode::PingPong, 1);
}

void WindowMainMenu::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  // Going to battle hides the best score and leaves the current one; a later SetPage for a page of
  // the battle brings the best back beside it.
  if (message == Message::ToBattle) ShowPoints(true, false);
  if (message != Message::SetPage) return;
  switch (parameters.Get<Page>()) {
    case Page::None:
      // No page is no reason to change anything, so the points stay as they are.
      return;
    case Page::Battle:
    case Page::ComboInfo:
    case Page::NewThing:
    // During a run and on the pages that interrupt it both scores are visible; any other page
    // shows just the best.
    case Page::BattleContinue:
      return ShowPoints(true, true);
    default:
      return ShowPoints(false, true);
  }
}

void WindowMainMenu::ShowPoints(bool current, bool best) {
  ExtensionMethods::SafeSetGOstate(curPointsPlace, current);
  ExtensionMethods::SafeSetGOstate(bestPointsPlace, best);
}

// Passes the page that is open at the time of the call to the UI as the last one, so it has to be
// called before the page changes.
void WindowMainMenu::SendLastPage() {
  ExtensionsBase::Reaction(StaticType::UI, Message::LastPage, {UI()->CurrentPage()});
}

void WindowMainMenu::Describe(engine::Type& type) {
  type.Field("curPointsPlace", &WindowMainMenu::curPointsPlace);
  type.Field("curPoints", &WindowMainMenu::curPoints);
  type.Field("bestPointsPlace", &WindowMainMenu::bestPointsPlace);
  type.Field("bestPoints", &WindowMainMenu::bestPoints);
  type.Field("resourceItemsPlacer", &WindowMainMenu::resourceItemsPlacer);
  type.Field("bGImageGO", &WindowMainMenu::bGImageGO);
  type.Field("progressSlider", &WindowMainMenu::progressSlider);
  type.Field("scoreBestLong", &WindowMainMenu::scoreBestLong);
  type.Field("goldResource", &WindowMainMenu::goldResource);
  type.Method("SendLastPage", &WindowMainMenu::SendLastPage);
}
ENGINE_TYPE(WindowMainMenu)

}  // namespace Morvik::HERO
