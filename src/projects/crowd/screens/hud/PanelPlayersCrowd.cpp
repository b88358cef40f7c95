/*
 * Collects the crowds of a match as they connect and ranks them. Changes of a crowd just set
 * isOutdated_, and the next EachFrame sorts once for them; a change of its collection calls
 * UpdateTop directly. UpdateTop sorts the shared players_ list, and ShowTop and ShowOwn then read
 * their rows from that order, so they have to run after the sort.
 */
#include "projects/crowd/screens/hud/PanelPlayersCrowd.h"

#include <algorithm>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/screens/hud/ItemTopPlayer.h"

namespace Morvik {

namespace {

constexpr size_t rows = 3;

}  // namespace

void PanelPlayersCrowd::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  object->SetActive(true);
}

void PanelPlayersCrowd::Reaction(Message message, const Params& parameters) {
  if (message == Message::Connected) {
    auto* player = parameters.Get<PlayerCrowd>();
    if (!player) return;
    if (player->IsMine()) players_.clear();  // his is the first of each match
    isOutdated_ = true;
    players_.push_back(player);
    player->OnChangeCollection.Add(this, &PanelPlayersCrowd::UpdateTop);
    player->OnChange.Add(this, &PanelPlayersCrowd::OnChange);
  }
  // EndGame empties the list but leaves the last ranking on view, as EachFrame doesn't redraw an
  // empty list.
  if (message == Message::ToHangar || message == Message::EndGame) players_.clear();
  if (message == Message::ToHangar) UpdateTop();  // the next match must not begin with this ranking
}

// A crowd that loses people may fall behind another one while nobody joins any.
void PanelPlayersCrowd::EachFrame() {
  // The flag is lowered before the update, so a change during it counts for the next frame.
  if (std::exchange(isOutdated_, false) && !players_.empty()) UpdateTop();
}

void PanelPlayersCrowd::UpdateTop() {
  // The sort reads through each reference, so empty ones have to go first.
  std::erase_if(players_, [](const Ref<PlayerCrowd>& player) { return !player; });
  std::stable_sort(players_.begin(), players_.end(), [](const auto& a, const auto& b) {
    // The living come before the dead, and two dead ones keep their order: powers 40, 55 (dead)
    // and 12 become 40, 12, 55.
    if (a->IsDead() || b->IsDead()) return !a->IsDead();
    if (a->Power() != b->Power()) return a->Power() > b->Power();
    return a->Position() < b->Position();  // as their rows say
  });
  ShowTop();
  ShowOwn();
}

void PanelPlayersCrowd::ShowTop() {
  const size_t count = std::min(players_.size(), rows);
  // Rows are built anew until there are three: with two rows and a third crowd, both go and three
  // are made. After that they are reused.
  if (topItems_.size() < rows && topItems_.size() != count) {
    ListItem::DestroyAll(topItems_);
    for (size_t i = 0; i < count; i++)
      topItems_.push_back(ExtensionMethods::Create<ItemTopPlayer>(
          UIItemType::ItemBattleTopRating, topMembersPlacer, {players_[i], static_cast<int32_t>(i) + 1}));
  }
  for (size_t i = 0; i < topItems_.size(); i++) {
    if (!topItems_[i]) continue;
    if (i < count) {
      topItems_[i]->UpdateData(players_[i]);
    } else {  // fewer crowds than rows are left
      topItems_[i]->object->SetActive(false);
    }
  }
}

void PanelPlayersCrowd::ShowOwn() {
  const auto own =
      std::find_if(players_.begin(), players_.end(), [](const auto& player) { return player->IsMine(); });
  const auto place = static_cast<size_t>(own - players_.begin());
  // Places count from 0, so the fourth crowd has place 3 and is the first to be shown below.
  const bool isBelow = own != players_.end() && place >= rows;
  ExtensionMethods::SafeSetGOstate(ownNonTopMemberPlacer, isBelow);
  if (!isBelow) return;
  if (ownMemberItem_) return ownMemberItem_->UpdateData(*own);
  ownMemberItem_ = ExtensionMethods::Create<ItemTopPlayer>(
      UIItemType::ItemBattleTopRating, ownNonTopMemberPlacer, {*own, static_cast<int32_t>(place) + 1, true});
}

void PanelPlayersCrowd::Describe(engine::Type& type) {
  type.Field("topMembersPlacer", &PanelPlayersCrowd::topMembersPlacer);
  type.Field("ownNonTopMemberPlacer", &PanelPlayersCrowd::ownNonTopMemberPlacer);
}
ENGINE_TYPE(PanelPlayersCrowd)

}  // namespace Morvik
