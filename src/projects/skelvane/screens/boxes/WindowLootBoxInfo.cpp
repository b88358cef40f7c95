/*
 * Presents one box with its possible rewards and the actions open to the player. Showing the page
 * stores the box and fills the reward rows; the buttons are chosen anew from the box's counters on
 * each update. Row items are kept and reused between boxes, and hiding the page stops the timer.
 */
#include "projects/skelvane/screens/boxes/WindowLootBoxInfo.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/rewards/ReferenceRewardRandom.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/screens/boxes/ItemRewardInfo.h"
#include "projects/skelvane/screens/boxes/LootBoxStates.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

void WindowLootBoxInfo::WhenStarted() {
  LootBoxControls::WhenStarted();
  UTExtensions::SafeSetPress(buttonClose, this, [] {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
  });
}

void WindowLootBoxInfo::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  ShowBox(parameters.Get<DataLootBoxUniversal>());
  UpdateRewards();
}

void WindowLootBoxInfo::AfterHide(const Params& parameters) {
  WindowSkelvane::AfterHide(parameters);
  // The page outlives its hiding, so the countdown would otherwise keep running unseen.
  timerRoutine.Stop();
}

void WindowLootBoxInfo::UpdateLootInfo() {
  LootBoxControls::UpdateLootInfo();
  ExtensionMethods::SafeSetSprite(lootBoxBG, dataLootBox->Reference()->GetIcon({"big"}));
}

void WindowLootBoxInfo::UpdateRewards() {
  std::vector<Ref<ReferenceRewardRandom>> rows;
  if (dataLootBox) rows = dataLootBox->Reference()->rewards->items;
  // The list grows but doesn't shrink. With five items and three rows, items 3 and 4 are only
  // switched off; with three items and five rows, two empty slots are added and filled below.
  rewardItems_.resize(std::max(rewardItems_.size(), rows.size()));
  for (int32_t i = 0; i < std::ssize(rewardItems_); i++) {
    Ref<ItemRewardInfo>& item = rewardItems_[i];
    ExtensionMethods::SafeSetGOstate(item, i < std::ssize(rows));
    if (i >= std::ssize(rows)) continue;
    // A slot is filled once and then updated in place. Its side depends on its index alone, rows
    // 0, 2 and 4 left and 1 and 3 right, so a reused item is already in the right column.
    if (item) {
      item->UpdateItem(rows[i], -1);
    } else {
      item = ExtensionMethods::Create<ItemRewardInfo>(
          UIItemType::ItemRewardInfo, i % 2 == 0 ? leftRewards : rightRewards, {rows[i].Get(), i});
    }
  }
}

void WindowLootBoxInfo::UpdateButtons() {
  HideButtons();
  DataLootBoxUniversal* box = dataLootBox;
  if (!box) return;
  // A box the player doesn't have offers nothing but buying, and that only if it has no timer.
  if (!LootBoxStates::IsHeld(box))
    return ExtensionMethods::SafeSetGOstate(buttonBuy, LootBoxStates::IsBuyOnly(box));
  const bool isReady = box->Opened() > 0;
  // A held box without a waiting time skips the unlock button: it is started and timed out in one
  // go. The return leaves the buttons hidden, as the values read above are out of date by then.
  if (!isReady && box->Reference()->Timer()->seconds <= 0) {
    // Its open button comes with the next redraw.
    box->ActivateProcess();
    return box->TimeOutAtOnce(false);
  }
  ExtensionMethods::SafeSetGOstate(buttonOpen, isReady);
  ExtensionMethods::SafeSetGOstate(buttonUnlock, !isReady && !box->InProcess());
  // For a box that isn't ready, InProcess() chooses between the two: the unlock button before the
  // start, the timer after it.
  ActivateTimer(!isReady && box->InProcess());
}

void WindowLootBoxInfo::OnMissingMoney(MessageBoxParams* warning) {
  ExtensionsBase::Reaction(StaticType::UI, Message::NoResource, {warning, FirstPage()});
}

void WindowLootBoxInfo::Describe(engine::Type& type) {
  type.Field("lootBoxBG", &WindowLootBoxInfo::lootBoxBG);
  type.Field("leftRewards", &WindowLootBoxInfo::leftRewards);
  type.Field("rightRewards", &WindowLootBoxInfo::rightRewards);
  type.Field("buttonClose", &WindowLootBoxInfo::buttonClose);
}
ENGINE_TYPE(WindowLootBoxInfo)

}  // namespace Morvik
