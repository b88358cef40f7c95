/*
 * Draws random numbers, shows each in a cell and checks that the cells are tapped in ascending
 * order within a time limit. The counter that comes with the ability sets how many numbers there
 * are, how long they are and how much time is given. numbersFull keeps the number of each cell by
 * index, while numbers shrinks with each right tap. A wrong tap, the last right one, the timer in
 * Run and a knockdown all end in Finish, which stops the timer and sends the result.
 */
#include "projects/skelvane/screens/minigames/WindowMiniGameNumbers.h"

#include <algorithm>
#include <numeric>

#include "combat/health/IDamageProcessor.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Grid.h"
#include "engine/ui/layout/Rectangle.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowMiniGameNumbers::Reaction(Message message, const Params& parameters) {
  MiniGameWindow::Reaction(message, parameters);
  if (message == Message::ToBattle) ListItem::DestroyAll(items);
  // Stops without sending a result, unlike Finish.
  if (message == Message::EndGame) Stop(UIAnimationEvent::Kill);
}

void WindowMiniGameNumbers::AfterShow(const Params& parameters) {
  MiniGameWindow::AfterShow(parameters);
  auto* ability = parameters.Get<Settings>();
  if (!ability) return Show(false);
  damage = parameters.Get<IDamageProcessor>();
  if (damage) damage->OnDeathCallback().Add(this, &WindowMiniGameNumbers::OnKnockdown);
  const auto counter = parameters.Get<int32_t>();
  // With a Duration of 5, a DeltaTime of 0.5 and a counter of 4, the player has 5 + 0.5 * 4 = 7
  // seconds.
  time = ability->Get(SettingName::Duration)->current +
         ability->Get(SettingName::DeltaTime)->current * static_cast<float>(counter);
  DrawNumbers(counter);
  ShowCells();
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Open);
  Start(Run(), &game_);
}

// Numbers of one digit and of two take turns.
void WindowMiniGameNumbers::DrawNumbers(int32_t counter) {
  // An even counter draws from 0 to 9, an odd one from 10 to 99. The amount grows by one with
  // every second step: counters 0 and 1 give three numbers, 2 and 3 give four.
  const int32_t first = counter % 2 == 1 ? 10 : 0, end = counter % 2 == 0 ? 10 : 100;
  std::vector<int32_t> candidates(end - first);
  std::iota(candidates.begin(), candidates.end(), first);
  const int32_t count = std::max(1, counter / 2 + 3);
  // There may be fewer candidates than cells: a counter of 16 asks for 11 numbers out of ten
  // digits. Ten are drawn then, and the resize below fills the last cell with 0.
  numbers = ExtensionMethods::GetRandomElements(candidates, std::min(count, end - first));
  numbers.resize(count, 0);
  numbersFull = numbers;
}

void WindowMiniGameNumbers::ShowCells() {
  const auto count = static_cast<int32_t>(numbers.size());
  const float cellWidth = itemsRoot->object->Get<engine::Grid>()->CellSize().x;
  // Cells 100 wide give 110 * 5 + 50 = 600 for five numbers, which fits at full size. Eleven need
  // 1260, so the panel is scaled by 1000 / 1260, about 0.79.
  const float width = (cellWidth + 10) * static_cast<float>(count) + 50;
  panel->SetSizeDelta({width, panel->SizeDelta().y});
  constexpr float room = 1000;  // between the stick and the abilities
  const float scale = std::min(room / width, 1.0f);
  panel->SetLocalScale({scale, scale, 1});
  // Cells left from a longer game are only hidden, so that a later game can use them again.
  for (int32_t i = 0; i < std::ssize(items); i++) {
    if (items[i]) ExtensionMethods::SafeSetGOstate(items[i]->View(), i < count);
  }
  for (int32_t i = 0; i < count; i++)
    ShowItem(items, i, UIItemType::ItemMiniGameNumbers, itemsRoot,
             {i, OnItemClickCallback, numbers[i], time});
}

Routine WindowMiniGameNumbers::Run() {
  co_await Seconds(time);
  Play(soundFailure);
  // Finish stops game_, which is this very routine, so it stays the last step.
  Finish(false);
}

void WindowMiniGameNumbers::OnItemClick(int32_t index) {
  // Taps during the closing animation don't count, and min_element below needs at least one
  // number.
  if (IsClosing() || numbers.empty()) return;
  const auto smallest = std::ranges::min_element(numbers);
  // Compares values, not cells, because indices in numbers shift as it shrinks. With 7, 2 and 5, a
  // tap on 2 is right and leaves 5 as the smallest, so a tap on 7 then loses.
  const bool isRight = *smallest == numbersFull.at(index);
  UTExtensions::SafeAnimate(items.at(index)->View(),
                            isRight ? UIAnimationEvent::Select : UIAnimationEvent::Close);
  Play(isRight ? soundSuccess : soundFailure);
  if (isRight) numbers.erase(smallest);
  if (!isRight || numbers.empty()) Finish(isRight);
}

void WindowMiniGameNumbers::Finish(bool success) {
  // Whichever of the taps, the timer and the knockdown comes first decides the game; the others
  // find it closing and return.
  if (!onScreen || IsClosing()) return;
  Stop(success ? UIAnimationEvent::Close : UIAnimationEvent::Kill);
  ExtensionsBase::Reaction(StaticType::UI, Message::MiniGameInspiration, {success});
}

void WindowMiniGameNumbers::Stop(UIAnimationEvent event) {
  game_.Stop();
  HideAfter(viewPanel, event);
}

void WindowMiniGameNumbers::AfterHide(const Params&) {
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Actuate);
  AnimateAll(items, UIAnimationEvent::Actuate);
  if (damage) damage->OnDeathCallback().Remove(this, &WindowMiniGameNumbers::OnKnockdown);
}

void WindowMiniGameNumbers::Describe(engine::Type& type) {
  type.Field("panel", &WindowMiniGameNumbers::panel);
  type.Field("itemsRoot", &WindowMiniGameNumbers::itemsRoot);
  type.Field("viewPanel", &WindowMiniGameNumbers::viewPanel);
}
ENGINE_TYPE(WindowMiniGameNumbers)

}  // namespace Morvik
