/*
 * Keeps a row of marks and a level text in step with the match. RankUp replaces all the marks and
 * the level, FragUp lights one mark among them, and TranslateAll writes the level anew from the
 * number kept in shownLevel_.
 */
#include "screens/hud/WindowBattleRankSystem.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/statistics/IBattleRankSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Grid.h"
#include "screens/hud/IItemFrag.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

void WindowBattleRankSystem::Init() {
  Window::Init();
  auto* ranks = OptionalServices::BattleRankSystem();
  // Without the service the window starts at level 0 with no marks.
  SetFrags(0, ranks ? ranks->GetData() : 0);
}

void WindowBattleRankSystem::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::TranslateAll) ShowLevel();
  // The message counts kills from 1 and the marks count from 0: the third kill lights index 2.
  if (message == Message::FragUp) SetFrag(parameters.Get<int32_t>() - 1);
  // The ranks of the account send RankUp too, without numbers.
  if (message == Message::RankUp && parameters.Count<int32_t>() > 0)
    SetFrags(parameters.Get<int32_t>(), parameters.Get<int32_t>(1));
}

void WindowBattleRankSystem::ShowLevel() {
  ExtensionMethods::SafeSetText(
      level, engine::Text::Format("{0} {1}", ExtensionMethods::Translate("iLevel"), shownLevel_));
}

void WindowBattleRankSystem::SetFrags(int32_t lev, int32_t frags) {
  shownLevel_ = lev;
  ShowLevel();
  ListItem::DestroyAll(items_);
  // Without a grid no marks are made, but the level is still shown.
  for (int32_t i = 0; grid && i < frags; i++)
    items_.push_back(ExtensionMethods::Create<IItemFrag>(UIItemType::ItemFrag, grid->transform));
}

void WindowBattleRankSystem::SetFrag(int32_t index) {
  // The signed size keeps an index of -1 out of this branch; it then fails the next test too and
  // is passed over without a log.
  if (index >= std::ssize(items_)) {
    engine::Log::Error(engine::Text::Format("{0} to more frags! {1}/{2}", object->name, items_.size(), index),
                       this);
  } else if (index >= 0 && items_[index]) {
    items_[index]->On(true);
  }
}

void WindowBattleRankSystem::Describe(engine::Type& type) {
  type.Field("grid", &WindowBattleRankSystem::grid);
  type.Field("level", &WindowBattleRankSystem::level);
}
ENGINE_TYPE(WindowBattleRankSystem)

}  // namespace Morvik
