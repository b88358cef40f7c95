/*
 * Runs a timed memory game on a grid whose size depends on the time left in the cage and on a
 * counter. AfterShow gathers these, builds the grid and opens the panel; when that animation ends,
 * the routine Run starts, first showing the marked cells and then counting down while taps are
 * accepted. A wrong tap, the last right tap, the end of the time or a death leads to Finish, which
 * fixes the result and starts the closing. AfterHide then undoes the subscription and the grid and
 * sends the result.
 */
#include "projects/skelvane/screens/minigames/WindowMiniGameCage.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <string>

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IInteractiveProcessor.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Grid.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/cages/ICagesDispatcher.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowMiniGameCage::WhenStarted() {
  MiniGameWindow::WhenStarted();
  UTExtensions::SafeSetComplete(viewPanel, this, &WindowMiniGameCage::OnPanelAnimated);
}

void WindowMiniGameCage::Reaction(Message message, const Params& parameters) {
  MiniGameWindow::Reaction(message, parameters);
  // Hides without going through Finish, so resultSuccess keeps the false from AfterShow unless the
  // game was already won.
  if (message == Message::AbilityEffect && parameters.Get<std::string>() == LogicId::frighten) Show(false);
}

void WindowMiniGameCage::AfterShow(const Params& parameters) {
  MiniGameWindow::AfterShow(parameters);
  // Failure is the default, so a window that is hidden before the game is decided reports a loss.
  resultSuccess = input = false;
  ExtensionMethods::SafeSetGOstate(blocker, true);
  damageProcessor = parameters.Get<IDamageProcessor>();
  if (damageProcessor) damageProcessor->OnDeathCompleteCallback().Add(this, &WindowMiniGameCage::OnDeath);
  auto* cages = CagesContainer::Find();
  ICage* cage = cages && damageProcessor ? cages->GetMyCage(damageProcessor) : nullptr;
  // Rounded up, then halved with the remainder dropped: 15.2 seconds become 16 and give 8 locks,
  // 17 seconds also give 8. Without a cage both values are 0.
  secondsLeft = cage ? static_cast<int32_t>(std::ceil(cage->InteractiveProcessor()->CurrentTime())) : 0;
  locks = secondsLeft / 2;
  ability = parameters.Get<Settings>();
  counter = parameters.Get<int32_t>();
  BuildGrid();
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Open);
}

void WindowMiniGameCage::BuildGrid() {
  constexpr int32_t rows = 3;
  // Five columns are the base, and each point of the counter adds one. Locks 7 to 9 add one each,
  // and from 11 on every second lock adds one more, up to ten. With 13 locks and a counter of 1
  // that is 3 + 2 + 1 + 5 = 11 columns and 7 marked cells.
  const int32_t columns = std::clamp(locks - 6, 0, 3) + std::clamp((locks - 9) / 2, 0, 10) + counter + 5;
  const int32_t marked = counter + (locks <= 5 ? 4 : locks <= 7 ? 5 : 6);
  engine::Log::Info(engine::Text::Format("ZEVEZAD {0} {1} {2} {3}", secondsLeft, columns, marked, counter),
                    this);

  auto* grid = itemsRoot->object->Get<engine::Grid>();
  grid->SetColumns(columns);
  // One gap fewer than there are columns, plus 60 for the margins. With cells of 100 and gaps of
  // 10, 7 columns need 770 - 10 + 60 = 820.
  const float width =
      (grid->CellSize().x + grid->Spacing().x) * static_cast<float>(columns) - grid->Spacing().x + 60;
  panel->SetSizeDelta({width, panel->SizeDelta().y});
  // A wide grid is shrunk to the window's width, while a narrow one keeps its size because the
  // scale is capped at 1.
  const float fit = std::min(1.0f, rectTransform->Width() / width);
  panel->SetLocalScale({fit, fit, 1});

  std::vector<int32_t> cells(rows * columns);
  // Cells are numbered from 0, and the same number serves as the index into items, which
  // OnItemClick relies on.
  std::iota(cells.begin(), cells.end(), 0);
  filled = ExtensionMethods::GetRandomElements(cells, marked);
  for (int32_t cell : cells)
    ShowItem(items, cell, UIItemType::ItemMiniGameCage, itemsRoot,
             {cell, OnItemClickCallback, std::ranges::count(filled, cell) > 0});
}

void WindowMiniGameCage::OnPanelAnimated(UTView*, UIAnimationEvent event) {
  // The same callback hears the panel's other animations, so only Open may start the game. The
  // handle in game_ lets Finish stop it.
  if (event == UIAnimationEvent::Open && onScreen && !IsClosing()) Start(Run(), &game_);
}

Routine WindowMiniGameCage::Run() {
  // The ability's duration grows with the counter. A third of the whole is for memorising and the
  // rest for answering: the default 15 seconds split into 5 and 10.
  const float whole = ability
                          ? ability->Get(SettingName::Duration)->current +
                                ability->Get(SettingName::DeltaTime)->current * static_cast<float>(counter)
                          : 15;
  const float toMemorise = whole / 3, toAnswer = whole - toMemorise;
  for (float spent = 0; spent < toMemorise; spent += Delta()) {
    ExtensionMethods::SafeSetFill(progressShow, spent / toMemorise);
    co_await NextFrame();
  }
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Deselect);
  AnimateAll(items, UIAnimationEvent::Deselect);
  // The cells turn over during this pause. It counts towards neither time, and taps are still
  // refused.
  co_await Seconds(0.2f);

  input = true;
  ExtensionMethods::SafeSetGOstate(blocker, false);
  ExtensionMethods::SafeSetFill(progressShow, 1);
  ExtensionMethods::SafeSetGOstate(progressShow, false);
  ExtensionMethods::SafeSetGOstate(progressAction, true);
  for (float left = toAnswer; left > 0; left -= Delta()) {
    ExtensionMethods::SafeSetFill(progressAction, left / toAnswer);
    co_await NextFrame();
  }
  Play(soundFailure);
  Finish(false);
}

void WindowMiniGameCage::OnItemClick(int32_t index) {
  if (!input) return;
  // A cell leaves the list when it is found, so a second tap on it would count as a mistake.
  const bool wasMarked = std::erase(filled, index) > 0;
  UTExtensions::SafeAnimate(items.at(index)->View(),
                            wasMarked ? UIAnimationEvent::Select : UIAnimationEvent::Close);
  Play(wasMarked ? soundSuccess : soundFailure);
  // An empty list after a right tap means that the last marked cell was found, so wasMarked is
  // also the result of the game.
  if (!wasMarked || filled.empty()) Finish(wasMarked);
}

void WindowMiniGameCage::Finish(bool success) {
  // The first result stands: a death during the closing animation can't turn a win into a loss.
  if (IsClosing()) return;
  resultSuccess = success;
  input = false;
  ExtensionMethods::SafeSetGOstate(blocker, true);
  // Otherwise the countdown would run on during the closing and play the failure sound.
  game_.Stop();
  HideAfter(viewPanel, UIAnimationEvent::Close);
}

void WindowMiniGameCage::AfterHide(const Params&) {
  input = false;
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Actuate);
  ExtensionMethods::SafeSetGOstate(progressAction, false);
  ExtensionMethods::SafeSetFill(progressShow, 0);
  ExtensionMethods::SafeSetGOstate(progressShow, true);
  // Pairs with the Add in AfterShow. Without it each new opening would leave one more subscription
  // behind.
  if (damageProcessor) damageProcessor->OnDeathCompleteCallback().Remove(this, &WindowMiniGameCage::OnDeath);
  ListItem::DestroyAll(items);
  if (firstHideComplete) SendResult();
}

void WindowMiniGameCage::SendResult() {
  ExtensionsBase::Reaction(StaticType::UI, Message::MiniGameCage, {resultSuccess});
  // The message above goes out in any case, but a game with less than two seconds left, or without
  // a cage, isn't reported as an event.
  if (locks < 1) return;
  auto* data = New<engine::Dictionary>();
  data->Set("success", resultSuccess);
  data->Set("locks", locks);
  data->Set("counter", counter);
  MapEvents::Report("minigame_zevezad", data);
}

void WindowMiniGameCage::Describe(engine::Type& type) {
  type.Field("progressShow", &WindowMiniGameCage::progressShow);
  type.Field("progressAction", &WindowMiniGameCage::progressAction);
  type.Field("blocker", &WindowMiniGameCage::blocker);
  type.Field("panel", &WindowMiniGameCage::panel);
  type.Field("itemsRoot", &WindowMiniGameCage::itemsRoot);
  type.Field("viewPanel", &WindowMiniGameCage::viewPanel);
}
ENGINE_TYPE(WindowMiniGameCage)

}  // namespace Morvik
